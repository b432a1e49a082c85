using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.RaceEvents;

/// <summary>Announces the start and the outcome of race events.</summary>
public interface IRaceResultsManager
{
    /// <summary>Raised once per event, also for a series, when the race has been marked as running in the save.</summary>
    event Action? RaceWillStart;

    /// <summary>
    /// With the races run and the races in the event. They are equal when the event is won and paid. With fewer races run, a
    /// series goes on, whatever the last race's result was.
    /// </summary>
    event Action<int, int>? PlayerWonRace;

    /// <summary>Raised when an event ends without a victory.</summary>
    event Action<RaceResult>? PlayerLostRace;

    /// <summary>The pool event being raced; null during a licence race and once the result has been consumed.</summary>
    RaceEvent? LastRaceEvent { get; }

    void SetNextLicenseEvent(AbstractRaceEvent licenseEvent);
}
