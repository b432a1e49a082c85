namespace PDLX.Notifications;

/// <summary>A snapshot of the crate slots and the shop's free crate. Times are those of the game clock.</summary>
public readonly record struct CrateNotificationState(DateTime Now)
{
    public bool HasSlottedCrate { get; init; }

    public bool HasReadyCrate { get; init; }

    public bool HasActivelyUnlockingCrate => UnlockingCompleteTime is not null;

    /// <summary>When the next of the unlocking crates is ready.</summary>
    public DateTime? UnlockingCompleteTime { get; init; }

    /// <summary>When the first ready crate became ready, or else when the first unlocking one will.</summary>
    public DateTime? ForgottenCrateReadyTime { get; init; }

    /// <summary>The name of that crate; null when the catalogue no longer has it.</summary>
    public string? ForgottenCrateName { get; init; }

    public DateTime? FreeCrateNextAvailable { get; init; }
}
