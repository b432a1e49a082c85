/*
 * Two paths lead to the same update dialog: the home page awaits `ShowPromptAsync` as a start-up
 * step, and server messages reach `ProcessNewUpdate` between `BecomeCurrentGame` and
 * `ResignCurrentGame`. Both first ask the `UpdateManager` whether to prompt.
 */
using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Util.Device;
using Lattix.Util.Net.Services.Update;
using Lattix.Util.Updates;
using static Lattix.Util.Updates.UpdateManager;

namespace PDLX.Menu.Home;

/// <summary>Tells the player of a newer version, on the home page and whenever the server announces one. A forced update ends the game.</summary>
public sealed class AppUpdateManager(
    UpdateManager updates,
    IUpdateManagerSource source,
    MessageQueueManager messages,
    IThreadingUtil threading
)
{
    /// <summary>
    /// Needs one `ResignCurrentGame` per call; a second subscription would handle every message
    /// twice.
    /// </summary>
    public void BecomeCurrentGame() => source.NewUpdateReceived += ProcessNewUpdate;

    public void ResignCurrentGame() => source.NewUpdateReceived -= ProcessNewUpdate;

    /// <summary>Never ends after a forced update, so that nothing else is shown while the game shuts down.</summary>
    public Task ShowPromptAsync() =>
        updates.GetPromptToShow(atPreferredLocationInApp: true) == UpdatePromptType.Update
            ? ShowUpdatePromptAsync(updates.IsForcedUpdate(atPreferredLocationInApp: true))
            : Task.CompletedTask;

    /// <summary>
    /// Here the message itself says whether the update is forced.
    /// </summary>
    private void ProcessNewUpdate(UpdateMessage update)
    {
        if (updates.GetPromptToShow(atPreferredLocationInApp: false, out var reason) == UpdatePromptType.Update)
            AsyncUtil.FireAndForget(ShowUpdatePromptAsync(update.Forced));
        else
            Log.D($"Not showing update prompt from new update message because: {reason}");
    }

    private async Task ShowUpdatePromptAsync(bool force)
    {
        // Set before the wait, so it is already true while the dialog is open.
        source.ShownUpdatePromptThisSession = true;
        var (text, title) = force
            ? ($"There is an important update available for {World.Current.Platform.ProductName}.\n\nPlease update.", "Update Required")
            : ("Great news!\n\nA new version of the game is available!", "Update Available");
        var answer = await messages.SystemMessages.QueueMessageAsync(text, title, "Update", force ? null : "Later");
        // A forced update counts as accepted whatever the answer. Otherwise, an answer that is
        // neither yes nor no counts as dismissed.
        var result =
            force || answer.Result == DialogResult.Yes ? UpdatePromptResult.Update
            : answer.Result == DialogResult.No ? UpdatePromptResult.Later
            : UpdatePromptResult.Dismiss;
        // Reported before the store opens and the game quits, as a forced call never gets past its
        // last line.
        updates.PromptShown(UpdatePromptType.Update, result, force);
        if (result == UpdatePromptResult.Update)
            BuildInfo.Store.OpenStore();
        if (!force)
            return;

        threading.RunLater(static () => ApplicationUtils.Quit());
        // No token is passed, so clearing the home page's step queue does not end this wait.
        await Task.Delay(Timeout.InfiniteTimeSpan, World.Time);
    }
}
