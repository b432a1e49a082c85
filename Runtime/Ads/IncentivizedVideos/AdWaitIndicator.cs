using Lattix.MessageQueue;

namespace Lattix.Ads.IncentivizedVideos;

/// <summary>Blocks input while a video is requested, and shows a wait message when the video does not open at once.</summary>
internal sealed class AdWaitIndicator(MessageQueue.MessageQueue queue, IThreadingUtil threadingUtil)
{
    private const float MessageDelaySeconds = 0.1f;

    private IQueueableMessage? message;
    private object? messageTimer;

    /// <param name="closedByPlayer">Called when the message ends in any way but through <see cref="End"/>.</param>
    public void Begin(IQueueableMessage waitMessage, Action closedByPlayer)
    {
        BlockInput();
        messageTimer = threadingUtil.RunLater(ShowMessage, MessageDelaySeconds);

        void ShowMessage()
        {
            RestoreInput();
            message = waitMessage;
            queue.QueueMessage(
                waitMessage,
                end =>
                {
                    if (end.Result != DialogResult.Dismissed)
                        closedByPlayer();
                }
            );
        }
    }

    /// <summary>Until <see cref="End"/>. A wait message covers the game anyway, and the player may close it.</summary>
    public void BlockInput()
    {
        if (message is null)
            World.Current.Ui.Events.IsEnabled = false;
    }

    public void End()
    {
        RestoreInput();
        threadingUtil.CancelRunLater(messageTimer);
        if (message is not { } shown)
            return;

        message = null;
        queue.Remove(shown, DialogResult.Dismissed);
    }

    private static void RestoreInput() => World.Current.Ui.Events.IsEnabled = true;
}
