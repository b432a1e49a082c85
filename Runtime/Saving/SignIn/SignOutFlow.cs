/*
 * Confirms the sign-out with the player, uploads the game and only then lets the save manager sign
 * out and reset it. RunAsync asks and checks that the backing can sync, SaveAsync saves and
 * uploads, and AskToLoseProgressAsync gets two further confirmations when the upload failed. A
 * false from any stage leaves the player signed in.
 */
using Lattix.MessageQueue;
using Lattix.Saving.Identities;
using Lattix.Util.Time;
using static Lattix.Saving.AbstractSaveManager;
using static Lattix.Saving.SignIn.SignInText;

namespace Lattix.Saving.SignIn;

/// <summary>Signs the player out once the game is safe in the cloud, or once they have accepted that it is not.</summary>
public sealed class SignOutFlow(AbstractSaveManager saveManager, IWaitMessageHandler waitMessages, IStringFetcher strings)
{
    public void StartFlow(MessageQueue.MessageQueue queue) => AsyncUtil.FireAndForget(RunAsync(queue));

    private async Task RunAsync(MessageQueue.MessageQueue queue)
    {
        if (!await AskAsync(queue, SignOutConfirm, SignOutReminderTitle))
            return;

        // Without syncing the game could not be uploaded before the reset, so the flow ends with a
        // message and the game is kept.
        if (!saveManager.Backing.SupportsSyncing)
            queue.QueueMessage(
                strings.Get(SignOutInitError, IdentityProviderErrorMethods.SupportEmailAddress),
                "Error",
                null,
                "OK",
                "Cancel"
            );
        else if (await SaveAsync(queue))
            saveManager.SignOutAndResetGame();
    }

    /// <returns>True when the sign-out may go ahead.</returns>
    private async Task<bool> SaveAsync(MessageQueue.MessageQueue queue)
    {
        var wait = queue.QueueMessage(
            waitMessages.CreateWaitMessage(strings.Get(SignOutSaving), strings.Get(SignOutWaitTitle), cancelable: false)
        );
        var result = await saveManager.SaveDataAsync(synchronize: true, force: false);

        // Signing out deletes the game from the device, so only the upload counts. An unchanged game may still be waiting for it, and a full
        // disk does not prevent it.
        var isDiskFull = result == SaveSyncResult.SavePersistenceException && saveManager.Backing.WriteFailure is not null;
        // A pending upload is awaited and its result replaces that of the save; with nothing
        // pending the sign-out may go ahead. The cast goes by number, so SyncResult and
        // SaveSyncResult must keep equal values for the same outcome.
        if (result == SaveSyncResult.SaveNotRequired || isDiskFull)
            result = saveManager.Backing.HasUnsynchronizedData
                ? (SaveSyncResult)await saveManager.WaitForSyncToComplete(synchronize: true)
                : SaveSyncResult.Success;
        queue.Remove(wait);
        if (result == SaveSyncResult.Success)
            return true;

        SaveLog.Write($"Unable to sync data. {result}");
        if (result is SaveSyncResult.SyncFailed or SaveSyncResult.SyncError)
            return await AskToLoseProgressAsync(queue);

        // A conflict ends the sign-out without an alert here.
        if (result != SaveSyncResult.SyncConflict)
            queue.QueueAlert(strings.Get(SignOutSaveError), strings.Get(SignOutNotSavedTitle));
        return false;
    }

    private async Task<bool> AskToLoseProgressAsync(MessageQueue.MessageQueue queue)
    {
        // With a wrong clock the player is told to set it and is not offered the choice to lose
        // progress.
        if (TimeUtil.IsSystemClockDefinitelySetIncorrectly)
        {
            queue.QueueAlert(strings.Get(SignOutClockIncorrect), strings.Get(SignOutClockTitle));
            return false;
        }

        return await AskAsync(queue, SignOutSaveError, SignOutNotSavedTitle, strings.Get(SignOutButton), "Cancel")
            && await AskAsync(queue, SignOutConfirmUnsaved, SignOutReminderTitle);
    }

    /// <summary>
    /// True only for Yes; a refusal and a destroyed dialog both stop the sign-out.
    /// </summary>
    private async Task<bool> AskAsync(
        MessageQueue.MessageQueue queue,
        SignInText message,
        SignInText title,
        string yes = "Yes",
        string no = "No"
    ) => (await queue.QueueMessageAsync(strings.Get(message), strings.Get(title), yes, no)).Result == DialogResult.Yes;
}
