using PDLX.GameData;
using PDLX.RaceEvents;

namespace PDLX.Ladder;

/// <summary>Tracks the player's way through the races of the racing licence, which unlocks the rest of the game.</summary>
public sealed class LicenseManager(SaveData.GameData gameData, AppConfiguration configuration)
{
    private const int FirstMiddleEvent = 2;
    private const int FirstEndEvent = 4;

    public event Action? LicenseEventCompleted;

    public LicenseEventDatabase? LicenseEventsDb => configuration.LicenseEvents;

    /// <summary>In the order in which they are raced.</summary>
    public IReadOnlyList<AbstractRaceEvent> AllEvents => LicenseEventsDb?.GetItems<AbstractRaceEvent>() ?? [];

    public int LicenseEventCount => AllEvents.Count;

    public int TotalEventCount => LicenseEventCount;

    public int CompletedEventCount => Save.CompletedEventCount;

    /// <summary>Completions that the licence dialog has already shown.</summary>
    public int AnimatedEventCount => Save.AnimatedEventCount;

    public int CurrentEventIndex => CompletedEventCount;

    public bool IsLicenseComplete => CompletedEventCount >= LicenseEventCount;

    /// <summary>Null once the licence is complete.</summary>
    public AbstractRaceEvent? CurrentEvent => AllEvents.ElementAtOrDefault(CurrentEventIndex);

    public bool NeedsAnimation => AnimatedEventCount < CompletedEventCount;

    /// <summary>The index of the first completion that has not been shown.</summary>
    public int EventToAnimate => AnimatedEventCount;

    private LicenseSaveData Save => gameData.License;

    public void MarkCurrentEventCompleted()
    {
        Save.CompletedEventCount++;
        LicenseEventCompleted?.Invoke();
    }

    public void MarkAnimationPlayed() => Save.AnimatedEventCount = CompletedEventCount;

    /// <summary>Completes the remaining events one by one, without their animations. For the developer console.</summary>
    public void CompleteAllEvents()
    {
        for (var index = CompletedEventCount; index < LicenseEventCount; index++)
            MarkCurrentEventCompleted();
        MarkAnimationPlayed();
    }

    /// <summary>Goes back to the first event, and tells the listeners. For the developer console.</summary>
    public void ResetProgress()
    {
        Save.CompletedEventCount = 0;
        Save.AnimatedEventCount = 0;
        LicenseEventCompleted?.Invoke();
    }

    /// <summary>The next event becomes active only after the completion before it has been shown.</summary>
    public LicenseEventState GetEventState(int index) =>
        index < CompletedEventCount ? LicenseEventState.Completed
        : index == CompletedEventCount && !NeedsAnimation ? LicenseEventState.Active
        : LicenseEventState.Locked;

    public RaceEventColor? GetEventColor(int index) =>
        GetEventState(index) switch
        {
            LicenseEventState.Completed => LicenseEventsDb?.CompletedEventColor,
            LicenseEventState.Active => LicenseEventsDb?.ActiveEventColor,
            _ => LicenseEventsDb?.LockedEventColor,
        };

    public RaceEventRarity? GetEventRarity(int index) =>
        index switch
        {
            < FirstMiddleEvent => LicenseEventsDb?.BeginningRarity,
            < FirstEndEvent => LicenseEventsDb?.MiddleRarity,
            _ => LicenseEventsDb?.EndRarity,
        };
}
