namespace Lattix.Saving.Management;

/// <param name="Key">The conflict that it answers.</param>
/// <param name="IsManual">The player chose, not the game.</param>
internal sealed record ConflictAnswer(string? Key, bool UseRemote, bool IsManual);

/// <summary>Where a conflict stands: detected, answered, applied by the next synchronisation, and cleared by the reload after it.</summary>
internal sealed class ConflictState
{
    /// <summary>The player has been asked. Saves are refused until the game is reloaded with the outcome.</summary>
    public bool AwaitsPlayer { get; set; }

    /// <summary>Null until the player has answered. It holds until the game is reloaded with the outcome, and for no other conflict.</summary>
    public ConflictAnswer? Answer { get; set; }

    /// <summary>The running synchronisation keeps the remote data, which a save would overwrite.</summary>
    public bool RemoteHasWon { get; set; }

    /// <summary>
    /// The answer could not be applied, so the player goes on with the local save. That choice still holds for what is saved until the
    /// next synchronisation; whoever chose the remote one is asked again.
    /// </summary>
    public void Postpone()
    {
        if (Answer is null)
            return;

        AwaitsPlayer = false;
        if (Answer.UseRemote)
            Answer = null;
    }

    public void Clear()
    {
        AwaitsPlayer = false;
        Answer = null;
        RemoteHasWon = false;
    }
}
