using Lattix.MessageQueue;

namespace Lattix.Ads.IncentivizedVideos;

/// <summary>Blocks input while a video is requested, and shows a wait message when the video does not open at once.</summary>
internal sealed class AdWaitIndicator(MessageQueue.MessageQueue queue, IThreadingUtil threadingUtil)
{
    private const float MessageDelaySeconds = 0.1f;

    private IQueueableMessage? message;
    private object? messageTimer;
    private bool hasBlockedInput;

    /// <param name="closedByPlayer">Called when the message ends in any way but through <see cref="HideMessage"/>.</param>
    public void Begin(IQueueableMessage waitMessage, Action closedByPlayer)
    {
        hasBlockedInput |= World.Current.Ui.Events.IsEnabled;
        World.Current.Ui.Events.IsEnabled = false;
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

    public void HideMessage()
    {
        threadingUtil.CancelRunLater(messageTimer);
        if (message is not { } shown)
            return;

        message = null;
        queue.Remove(shown, DialogResult.Dismissed);
    }

    public void End()
    {
        HideMessage();
        RestoreInput();
        hasBlockedInput = false;
    }

    private void RestoreInput()
    {
        if (hasBlockedInput)
            World.Current.Ui.Events.IsEnabled = true;
    }
}
