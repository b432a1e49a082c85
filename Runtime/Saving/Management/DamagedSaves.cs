using Lattix.Saving.Backings;
using Message = Lattix.Saving.SaveManager.Message;

namespace Lattix.Saving.Management;

/// <summary>Sets unusable saves aside, and tells the player what happened to their game.</summary>
internal sealed class DamagedSaves(SaveContext context, SaveSynchronizer synchronizer)
{
    /// <summary>A loss that the next synchronisation may still repair.</summary>
    private Error untoldLoss;

    private bool hasSettledForeignSave;

    public static bool IsDamage(Error error) => error.Code is not (ErrorCode.NoError or ErrorCode.NoData or ErrorCode.IncompatibleData);

    /// <summary>Makes room for the previous version of the stored data, or for none.</summary>
    public bool TrySetAside() =>
        Protect(() =>
        {
            context.Backing.SetAsideDamagedData();
            context.Backing.ConsumeLoadError();
        });

    /// <summary>Keeps a copy of what is stored now, which the next save may overwrite.</summary>
    public void KeepStoredData(KeptSaveReason reason) => Protect(() => context.Backing.KeepCopy(context.Backing.GetData() ?? "", reason));

    /// <summary>The save that is stored needs a newer version of the game. It stays, and a copy of it is kept.</summary>
    public void RefuseNewer(Error error)
    {
        KeepStoredData(KeptSaveReason.Newer);
        context.ReportIncompatibleVersionError(error);
    }

    /// <summary>Another user's save blocks all writing. It is kept as a copy, so that the signed-in user can save.</summary>
    public void SettleForeignSave()
    {
        if (hasSettledForeignSave || context.Backing.UserIDMismatchDataFromInvalidUser is not { } foreign)
            return;

        hasSettledForeignSave = true;
        Protect(() =>
        {
            context.Backing.KeepCopy(foreign, KeptSaveReason.Foreign);
            context.Backing.WipeLocalData();
        });
        context.Tell(Message.SaveBelongsToAnotherUser);
    }

    /// <summary>Nothing on this device could be loaded. With a cloud save to hope for, the player is told after the next synchronisation.</summary>
    public void ReportLoss(Error error)
    {
        if (!context.Backing.SupportsSyncing || context.Backing.SavingId is null || context.IsSavingDisabled)
        {
            Tell(error);
            return;
        }

        untoldLoss = error;
        synchronizer.Ended += OnSyncEnded;
    }

    /// <summary>A synchronisation has replaced the running game.</summary>
    public void NoteCloudSaveLoaded()
    {
        if (untoldLoss.IsFailure)
            context.Tell(Message.RestoredCloudSave);
        untoldLoss = default;
    }

    public void Tell(Error error)
    {
        SaveLog.Write($"The save could not be loaded. {error}");
        if (error.Code == ErrorCode.ValidationError)
        {
            context.Tell(Message.ValidationFailed);
        }
        else if (error.Code is ErrorCode.IncomprehensibleData or ErrorCode.DeserializationError or ErrorCode.ForbiddenData)
        {
            context.Tell(Message.ErrorLoadingData, error.Code.ToUserFriendlyString());
        }
        else
        {
            Log.E($"Unhandled error: {error.Code}");
            context.Tell(Message.UnknownErrorLoadingData, error.Code.ToUserFriendlyString());
        }
    }

    private void OnSyncEnded(EventArgs outcome)
    {
        synchronizer.Ended -= OnSyncEnded;
        if (untoldLoss.IsFailure && outcome is SyncFailedEventArgs failure)
            SaveLog.Write($"The cloud save could not be fetched in place of the damaged one: {failure.ErrorMessage}");
        if (untoldLoss.IsFailure)
            Tell(untoldLoss);
        untoldLoss = default;
    }

    /// <summary>Data that could not be copied must not be overwritten, so saving stops.</summary>
    private bool Protect(Action keepCopy)
    {
        try
        {
            keepCopy();
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            Log.Ex(failure, logToCrashReport: true);
            context.IsSavingDisabled = true;
            return false;
        }
    }
}
