namespace Lattix.Saving;

/// <summary>What only the game can decide when the device's record and the cloud's have both changed.</summary>
public interface IConflictPolicy<in TMainData>
{
    /// <summary>Whether the record holds no progress that would be lost with it.</summary>
    bool IsNonmergeableDataTrivial(TMainData record);

    /// <summary>Whether the later record holds any progress beyond the earlier one, from which it has grown.</summary>
    bool HasBeenPlayedSince(TMainData earlier, TMainData later);

    bool ConflictResolutionRequiresUserAction(TMainData local, TMainData remote);

    /// <summary>Which side wins a conflict that the player need not decide.</summary>
    ConflictResolution AutomaticResolution(TMainData local, TMainData remote);

    /// <summary>Predicts whether a server that checks balances would refuse the local record, in which case the player is not asked.</summary>
    bool LocalResolutionWillBeDiscarded(
        TMainData local,
        TMainData remote,
        IReadOnlyDictionary<string, (int Earned, int Spent)> pendingInventoryDelta
    );

    /// <summary>The player is about to be asked, which interrupts the game. The last chance to write into it before it is saved.</summary>
    void WillAskPlayer();

    /// <summary>Asks the player, and hands the answer to <see cref="SaveManager.ResolveAsync"/>.</summary>
    void PresentConflictToUser(TMainData local, TMainData remote, string? resolutionKey);
}
