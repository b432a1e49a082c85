namespace Lattix.Ads.IncentivizedVideos;

public enum IncentivizedAdResult
{
    Canceled = 0,
    ContentUnavailable = 1,
    NotCompleted = 2,
    Completed = 3,
    NoMoreAvailable = 4,
    Error = 5,
}

/// <summary>
/// Loads and shows rewarded videos, and raises its events on the main thread. Features use an
/// <see cref="IncentivizedVideoLoader"/> instead.
/// </summary>
public interface IVideoLoader
{
    event Action? StartedLoad;

    event Action? Loaded;

    event Action<IncentivizedAdResult>? AdFailedToLoad;

    event Action? AdOpened;

    event Action? AdClosed;

    /// <summary>Raised at most once per ad, after it has closed; also for an ad that the player cancelled.</summary>
    event EventHandler<AdRewardedEventArgs>? AdRewarded;

    bool Ready { get; }

    /// <summary>Call it before <see cref="Initialize"/>.</summary>
    void RegisterListeners();

    /// <param name="init">What the network needs, such as an ad unit ID.</param>
    /// <param name="adLoadWaitTime">How many seconds <see cref="ShowAd"/> waits for an ad that is not ready.</param>
    void Initialize(object? init, float adLoadWaitTime);

    void ShowAd(string adPlacement);

    void CancelShowAd();
}
