/*
 * Accept holds an outside record in memory, and SaveSynchronizer calls ApplyWaitingData at the
 * start of each request, before it checks whether the backing can sync. A support record replaces
 * the stored save directly; any other goes through the backing's conflict handler. The outcome
 * decides whether that request syncs, ends or stays open.
 */
using Engine.Json;
using Lattix.Saving.Backings;
using Lattix.Saving.DataStorage;

namespace Lattix.Saving.Management;

internal enum RecoveryOutcome
{
    /// <summary>The synchronisation goes on as usual.</summary>
    Synchronize,

    /// <summary>The player has to choose between the recovered game and the current one.</summary>
    AwaitsPlayer,

    /// <summary>
    /// The record is in place and the request ends as a success, without a synchronisation.
    /// </summary>
    Done,
    Failed,
}

/// <summary>Holds a record that came from outside until the next synchronisation puts it in place.</summary>
internal sealed class SaveRecovery(SaveContext context, Action reloadGame)
{
    /// <summary>
    /// Null when nothing waits; a later Accept replaces a record that has not been applied.
    /// </summary>
    private string? waitingData;
    private bool isForSupport;

    /// <param name="owner">The identities in the record.</param>
    public Error Accept(string text, IdentityData owner, bool forSupport)
    {
        // One registered provider for which the record is foreign is enough to refuse it; support
        // records skip this check.
        if (
            !forSupport
            && context.Providers.Values.FirstOrDefault(known => SaveOwnership.For(known, owner) == SaveOwnership.Foreign) is { } provider
        )
        {
            var name = owner.GetIdentityName(provider.ProviderKey) ?? "(Invalid; No user specified)";
            return new Error(ErrorCode.InvalidUser, new JsonMap { [Error.RequiredUserKey] = name });
        }

        waitingData = text;
        isForSupport = forSupport;
        return default;
    }

    public RecoveryOutcome ApplyWaitingData()
    {
        if (waitingData is not { } recovered)
            return RecoveryOutcome.Synchronize;

        SaveLog.Write("Applying waiting recovery data instead of synchronizing.");
        // Cleared first, so a record that throws is not tried again by every later
        // synchronisation. Only a cancelled choice puts it back.
        waitingData = null;
        try
        {
            return Apply(recovered);
        }
        catch (Exception failure)
        {
            Log.Ex(failure);
            return RecoveryOutcome.Failed;
        }
    }

    private RecoveryOutcome Apply(string recovered)
    {
        context.Backing.ConsumeLoadError();
        var current = context.Backing.GetData();
        if (isForSupport)
        {
            if (!string.IsNullOrEmpty(current))
                context.Backing.KeepCopy(current, KeptSaveReason.Conflict);
            Install(recovered);
            return RecoveryOutcome.Done;
        }

        var resolution = context.Backing.ConflictHandler!(
            current,
            recovered,
            SaveManager.RecoveryDataConflictKey,
            SaveConflictScenario.Standard
        );
        if (resolution.Type == ConflictResolutionType.Cancel)
        {
            waitingData = recovered;
            return RecoveryOutcome.AwaitsPlayer;
        }

        // The recovered record counts as the remote side. For other answers NewData is installed,
        // and null leaves the stored save untouched.
        if ((resolution.Type == ConflictResolutionType.Remote ? recovered : resolution.NewData) is { } winner)
            Install(winner);
        return RecoveryOutcome.Synchronize;
    }

    private void Install(string text)
    {
        context.Backing.PutData(text);
        reloadGame();
    }
}
