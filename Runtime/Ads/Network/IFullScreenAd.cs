namespace Lattix.Ads.Network;

/// <summary>A loaded ad, which can be shown once.</summary>
public interface IFullScreenAd
{
    event Action? Opened;

    event Action<AdValue>? Paid;

    /// <summary>Only rewarded ads raise it, before they close.</summary>
    event Action? RewardEarned;

    event Action? Closed;

    /// <summary>Raised in place of <see cref="Closed"/>.</summary>
    event Action<AdError>? FailedToShow;

    AdResponseInfo ResponseInfo { get; }

    /// <summary>Raises no event before it has returned.</summary>
    void Show();
}
