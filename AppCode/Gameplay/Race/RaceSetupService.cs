using PDLX.RaceEvents;

namespace PDLX.Gameplay.Race;

/// <summary>Builds the next race into its scene.</summary>
public sealed class RaceSetupService
{
    /// <summary>The scene can be seen now; the cars may still be on their way.</summary>
    public event Action? ReadyToReveal;

    public AbstractRaceEvent? RaceEvent => throw new NotImplementedException();

    /// <summary>The present race of the event.</summary>
    public RaceSetupData? RaceSetup => throw new NotImplementedException();

    /// <summary>No race of the event is left, or none that could still decide it.</summary>
    public bool IsRaceEventComplete => throw new NotImplementedException();

    public Task<RaceSetupOpponentService.Result> SetupRaceAsync(CancellationToken cancellation) => throw new NotImplementedException();

    /// <summary>The player doesn't want to wait any longer.</summary>
    public void ManualCancelSetup() => throw new NotImplementedException();
}
