using Engine.Assets;
using Lattix.MessageQueue;

namespace Lattix.Ads.Network;

/// <summary>The dialog in which a house ad plays. The game lists it under <see cref="Address"/>.</summary>
public interface IAdScreen : IDialog
{
    const string Address = "Ads/Video";

    /// <param name="watched">Called when the ad has played to its end.</param>
    void Play(bool isRewarded, Action watched);
}

/// <summary>One house ad of the <see cref="LocalAdNetwork"/>. It pays nothing.</summary>
internal sealed class LocalAd(
    AdResponseInfo responseInfo,
    AdFormat format,
    AdError? showFailure,
    IThreadingUtil threadingUtil,
    MessageQueueManager messages
) : IFullScreenAd
{
    private static readonly AdError NoScreen = new(1, "There is no screen to show the ad on.");

    private bool hasOpened;

    public event Action? Opened;

    public event Action<AdValue>? Paid;

    public event Action? RewardEarned;

    public event Action? Closed;

    public event Action<AdError>? FailedToShow;

    public AdResponseInfo ResponseInfo => responseInfo;

    private bool IsRewarded => format == AdFormat.Rewarded;

    public void Show() => threadingUtil.RunLater(Open);

    private void Open()
    {
        if (showFailure is not null || !messages.DialogRoot.IsAlive())
            FailedToShow?.Invoke(showFailure ?? NoScreen);
        else
            messages.PlatformMessages.QueueMessage(
                new ContentDialogMessage(new AssetReference<SceneObject>(IAdScreen.Address), Play),
                _ => OnEnded()
            );
    }

    /// <summary>Runs again when a scene change has made the queue build a new screen.</summary>
    private void Play(SceneObject screen)
    {
        screen.GetComponent<IAdScreen>()!.Play(IsRewarded, OnWatched);
        if (hasOpened)
            return;

        hasOpened = true;
        Opened?.Invoke();
        Paid?.Invoke(new AdValue(0, "USD"));
    }

    private void OnWatched()
    {
        if (IsRewarded)
            RewardEarned?.Invoke();
    }

    private void OnEnded()
    {
        if (hasOpened)
            Closed?.Invoke();
        else
            FailedToShow?.Invoke(NoScreen);
    }
}
