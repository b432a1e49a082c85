/*
 * Plays a menu's sounds for rewards, parts, cards and flying coins. Requests arrive in two ways:
 * through GeneralAudioManager, where PostInject registers this controller, and through the coin
 * and reward events to which Start subscribes. Start also loads the fanfares and the default coin
 * sound, whereas a coin type's own sounds are loaded at its first event. OnDestroyed undoes the
 * registration and the subscriptions.
 */
using Engine.Audio;
using Engine.Injection;
using Lattix.DependencyInjection;
using PDLX.FlyingCoins;
using PDLX.Rewards;

namespace PDLX.Gameplay.Sounds;

/// <summary>Plays the fanfares of a menu and the sounds of its flying coins.</summary>
public sealed class MenuAudioController : Component, IInjectOnLoad, IInjectionCallback
{
    /// <summary>
    /// Filled by SoundsOf. Keeping one state for each type avoids loading its clips again and
    /// preserves its memory of the last sound played.
    /// </summary>
    private readonly Dictionary<ScriptableFlyingCoinType, CoinTypeAudioState> audioStateByCoinType = [];
    /// <summary>
    /// Negative infinity lets the first default sound pass the interval check at whatever time it
    /// comes.
    /// </summary>
    private double lastDefaultPlayTime = double.NegativeInfinity;
    /// <summary>
    /// Tells OnDestroyed whether Start has run, since a component can be destroyed before that.
    /// </summary>
    private bool hasSubscribed;

    /// <summary>
    /// The clips are null until Start, so a request that arrives between injection and Start is
    /// silent.
    /// </summary>
    private LoadedGameplayClip? defaultCoin;
    private LoadedGameplayClip? newCar;
    private LoadedGameplayClip? restoration;
    private LoadedGameplayClip? reward;
    private LoadedGameplayClip? bundle;
    private LoadedGameplayClip? partsSwapped;
    private LoadedGameplayClip? partsUpgraded;
    private LoadedGameplayClip? cardFlip;

    public required AudioSource AudioSource { get; set; }

    /// <summary>For coins without sounds of their own.</summary>
    public ContentAudioClipWithVolume? DefaultFlyingCoinCollection { get; set; }

    /// <summary>The shortest time between two default coin sounds, in seconds.</summary>
    public float DefaultCollectionMinInterval { get; set; } = 0.5f;

    public ContentAudioClipWithVolume? NewCarUnlockReveal { get; set; }

    public ContentAudioClipWithVolume? RestorationCompleteFanfare { get; set; }

    public ContentAudioClipWithVolume? DefaultReward { get; set; }

    public ContentAudioClipWithVolume? RewardBundleClaimChime { get; set; }

    public ContentAudioClipWithVolume? PartsSwapped { get; set; }

    public ContentAudioClipWithVolume? PartsUpgradeSuccessful { get; set; }

    public ContentAudioClipWithVolume? SponsorshipCardFlip { get; set; }

    [InjectedProperty]
    private FlyingCoinService Coins { get; set; } = null!;

    [InjectedProperty]
    private RewardProcessingService Rewards { get; set; } = null!;

    [InjectedProperty]
    private GeneralAudioManager Manager { get; set; } = null!;

    /// <summary>
    /// The latest controller takes the slot unconditionally, because each menu scene brings its
    /// own.
    /// </summary>
    public void PostInject(Action<object> inject) => Manager.MenuController = this;

    public void PlayRewardBundleClaimSound() => Play(bundle);

    public void PlayPartsSwapped() => Play(partsSwapped);

    public void PlayPartsUpgradeSuccessful() => Play(partsUpgraded);

    public void PlaySponsorshipCardFlip() => Play(cardFlip);

    protected override void Start()
    {
        defaultCoin = new LoadedGameplayClip(this, DefaultFlyingCoinCollection);
        newCar = new LoadedGameplayClip(this, NewCarUnlockReveal);
        restoration = new LoadedGameplayClip(this, RestorationCompleteFanfare);
        reward = new LoadedGameplayClip(this, DefaultReward);
        bundle = new LoadedGameplayClip(this, RewardBundleClaimChime);
        partsSwapped = new LoadedGameplayClip(this, PartsSwapped);
        partsUpgraded = new LoadedGameplayClip(this, PartsUpgradeSuccessful);
        cardFlip = new LoadedGameplayClip(this, SponsorshipCardFlip);

        hasSubscribed = true;
        Coins.CoinDispensePreparing += OnCoinDispensePreparing;
        Coins.CoinDispenseStarted += OnCoinDispenseStarted;
        Coins.CoinCollected += OnCoinCollected;
        Rewards.NewCarUnlockShown += OnNewCarUnlockShown;
        Rewards.CarRestorationCompletedShown += OnCarRestorationCompletedShown;
        Rewards.DefaultRewardShown += OnDefaultRewardShown;
    }

    protected override void OnDestroyed()
    {
        // The next menu's controller may have registered already, and its entry must survive the
        // end of this one.
        if (Manager.MenuController == this)
            Manager.MenuController = null;
        if (!hasSubscribed)
            return;

        Coins.CoinDispensePreparing -= OnCoinDispensePreparing;
        Coins.CoinDispenseStarted -= OnCoinDispenseStarted;
        Coins.CoinCollected -= OnCoinCollected;
        Rewards.NewCarUnlockShown -= OnNewCarUnlockShown;
        Rewards.CarRestorationCompletedShown -= OnCarRestorationCompletedShown;
        Rewards.DefaultRewardShown -= OnDefaultRewardShown;
    }

    private void Play(LoadedGameplayClip? sound) => sound?.PlayOn(AudioSource);

    private void OnNewCarUnlockShown() => Play(newCar);

    private void OnCarRestorationCompletedShown() => Play(restoration);

    private void OnDefaultRewardShown() => Play(reward);

    /// <summary>Loads the sounds of the coins before they fly.</summary>
    private void OnCoinDispensePreparing(IFlyingCoinType type) => SoundsOf(type);

    /// <summary>
    /// If no preparing event came first, SoundsOf creates the state here, and the sound is skipped
    /// unless its clip has loaded by now.
    /// </summary>
    private void OnCoinDispenseStarted(IFlyingCoinType type) => Play(SoundsOf(type)?.Presentation);

    private void OnCoinCollected(IFlyingCoinType type, int amount)
    {
        // A type's own sounds have no rate limit. ChooseNext returns null while none of them has
        // loaded, so such a coin falls back to the default sound as well.
        if (SoundsOf(type)?.ChooseNext() is { } own)
        {
            Play(own);
            return;
        }

        var now = Clock.UnscaledTime;
        // With an interval of 0.5, coins landing at 10.0, 10.3 and 10.5 seconds are heard at 10.0
        // and 10.5. A skipped coin leaves the stored time alone, so a dense stream of coins still
        // sounds at intervals.
        if (now - lastDefaultPlayTime < DefaultCollectionMinInterval)
            return;

        lastDefaultPlayTime = now;
        Play(defaultCoin);
    }

    /// <returns>Null for coins without sounds of their own.</returns>
    private CoinTypeAudioState? SoundsOf(IFlyingCoinType type)
    {
        if (type is not ScriptableFlyingCoinType coin)
            return null;

        // The new state is owned by this controller, which keeps its clips loaded for as long as
        // the controller lives.
        if (!audioStateByCoinType.TryGetValue(coin, out var sounds))
            audioStateByCoinType[coin] = sounds = new CoinTypeAudioState(this, coin);
        return sounds;
    }
}
