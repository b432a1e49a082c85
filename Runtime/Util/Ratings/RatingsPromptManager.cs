using Engine.Json;
using Engine.Preferences;
using Lattix.Analytics;
using Lattix.GameData;
using Lattix.Util.Device;
using Lattix.Util.Maths;
using Lattix.Util.Time;
using Lattix.Util.UI;

namespace Lattix.Util.Ratings;

/// <summary>
/// Asks players to rate the game in the store, but never too often. What it remembers belongs to the device and not to the save
/// game.
/// </summary>
public sealed partial class RatingsPromptManager
{
    public const string ResponseOK = "ok";
    public const string ResponseLater = "later";
    public const string ResponseNo = "no";

    private const string ResponseStoreKit = "StoreKit";
    private const string Title = "Rate It?";
    private const string LastShownTimesKey = "RatingsPromptManager:lastShownTimes";
    private const string LastPromptedTimeKey = "RatingsPromptManager:lastPromptedTimeSec";
    private const string LastResponseKey = "RatingsPromptManager:lastResponse";
    private const string TimesRespondedOKKey = "RatingsPromptManager:timesRespondedOK";
    private const string TimesRespondedLaterKey = "RatingsPromptManager:timesRespondedLater";
    private const string ShowingsThisVersionKey = "RatingsPromptManager:showingsThisVersion";
    private const string DontShowAgainKey = "RatingsPromptManager:dontShowAgain";
    private const string LastRatedVersionKey = "RatingsPromptManager:lastRatedVersion";
    private const string RandomSeedKey = "RatingsPromptManager:randomSeed";
    private const string True = "true";
    private const int MaxLastShownTimesStored = 30;

    /// <summary>The buttons of the prompt, and what each of them answers.</summary>
    private static readonly (string Text, string Response)[] Answers = [("Yes", ResponseOK), ("Later", ResponseLater), ("No", ResponseNo)];

    private readonly ITimeSource timeSource;
    private readonly RatingsPromptConfiguration config;

    /// <summary>Best guesses in universal time, the oldest first.</summary>
    private List<DateTime> lastShownTimes = [];

    /// <summary>Unset until this session has asked for the first time.</summary>
    private bool? popupCanBeShown;

    private Action? onComplete;

    public RatingsPromptManager(ITimeSource timeSource, LattixConfiguration configuration, IRatingsPromptDelegate promptDelegate)
    {
        this.timeSource = timeSource;
        config = configuration.RatingsPrompt ?? new RatingsPromptConfiguration();
        RatingsPromptDelegate = promptDelegate;
        promptDelegate.Initialize(this);
    }

    /// <summary>The game's own rules for the prompt.</summary>
    public interface IRatingsPromptDelegate
    {
        /// <summary>The question to the player.</summary>
        string MessagePrompt { get; }

        void Initialize(RatingsPromptManager manager);

        bool ShouldShowPrompt(out string? whyNot);
    }

    public IRatingsPromptDelegate RatingsPromptDelegate { get; }

    public RatingsPromptConfiguration Configuration => config;

    /// <summary>The length of all sessions when the player was asked last.</summary>
    public TimeSpan LastSessionTimePromptWasShown
    {
        get => TimeSpan.FromSeconds(Preferences.GetInt(LastPromptedTimeKey));
        private set => Preferences.Set(LastPromptedTimeKey, (int)value.TotalSeconds);
    }

    /// <summary>Empty before any answer.</summary>
    public string? LastResponse
    {
        get => Preferences.GetString(LastResponseKey);
        set => Preferences.Set(LastResponseKey, value);
    }

    public int TimesRespondedOK
    {
        get => Preferences.GetInt(TimesRespondedOKKey);
        set => Preferences.Set(TimesRespondedOKKey, value);
    }

    public int TimesRespondedLater
    {
        get => Preferences.GetInt(TimesRespondedLaterKey);
        set => Preferences.Set(TimesRespondedLaterKey, value);
    }

    public int TotalTimesShown => lastShownTimes.Count;

    public int RandomSeed => StoredSeed.Get(RandomSeedKey);

    /// <summary>Draws the same sequence in every run.</summary>
    public Random Random => field ??= new Random(RandomSeed);

    private static PreferenceStore Preferences => World.Current.Preferences;

    public void BecomeCurrentGame()
    {
        lastShownTimes = GetLastShownTimes();

        // Times in the future come from a clock that was ahead. They would suppress the prompt until then, so they count as now.
        var now = timeSource.BestGuessCurrentDateTime;
        if (!lastShownTimes.Exists(time => time > now))
            return;

        lastShownTimes = lastShownTimes.ConvertAll(time => time > now ? now : time);
        StoreLastShownTimes();
    }

    public Task<bool> ShowRatingsPromptMessageAsync(bool force = false, bool fromUserRequest = false)
    {
        var completion = new TaskCompletionSource<bool>();
        ShowRatingsPromptMessage(force, () => completion.TrySetResult(true), fromUserRequest);
        return completion.Task;
    }

    /// <param name="force">Asks whatever the rules say.</param>
    /// <param name="callback">Called when the player has answered, or at once when nobody asks.</param>
    public void ShowRatingsPromptMessage(bool force, Action? callback, bool fromUserRequest)
    {
        if (!force && !ShouldShowRatingsPrompt())
        {
            callback?.Invoke();
            return;
        }

        onComplete += callback;
        ThreadingUtil.Instance.RunOnEngineMainThread(() =>
        {
            RecordShowing();
            AnalyticsManager.LogEvent(
                EventParameters.ToBackend("Ratings Prompt Shown", new JsonMap { ["useStorekit"] = ShouldUseStoreKitPrompt() })
            );
            NativeDialog.Show(
                Title,
                RatingsPromptDelegate.MessagePrompt,
                [.. Answers.Select(static answer => answer.Text)],
                NativeCodeComplete
            );
            popupCanBeShown = false;
        });
    }

    /// <summary>Whether to use the store's native prompt. Only one platform has it, for a random share of players.</summary>
    public bool ShouldUseStoreKitPrompt() =>
        PlatformUtil.GetTargetPlatform() == TargetPlatform.IPhone
        && config.IosStoreKitPromptPercentage > 0f
        && Random.NextDouble() <= config.IosStoreKitPromptPercentage;

    private void RecordShowing()
    {
        LastSessionTimePromptWasShown = timeSource.AppTotalSessionTime;
        SetLastShownTime();
    }

    /// <summary>A prompt that was closed without an answer may come again.</summary>
    private void NativeCodeComplete(int button) => HandleRateResponse(Answers.ElementAtOrDefault(button).Response ?? ResponseLater);

    private void HandleRateResponse(string rate)
    {
        AnalyticsManager.LogEvent(EventParameters.ToBackend("Ratings Prompt Result", new JsonMap { ["rate"] = rate }));
        if (rate.Equals(ResponseNo, StringComparison.OrdinalIgnoreCase))
        {
            LastResponse = ResponseNo;
            CountShowingForThisVersion();
            if (config.DelayAfterNo == 0)
                DisallowForever();
        }
        else if (rate.Equals(ResponseOK, StringComparison.OrdinalIgnoreCase))
        {
            LastResponse = ResponseOK;
            TimesRespondedOK++;
            BuildInfo.Store.OpenStore(forReview: true);
            CountShowingForThisVersion();
        }
        else if (rate == ResponseStoreKit)
        {
            LastResponse = ResponseOK;
            CountShowingForThisVersion();
        }
        else
        {
            LastResponse = ResponseLater;
            TimesRespondedLater++;
        }

        Preferences.Save();
        Complete();
    }

    private void Complete()
    {
        var waiting = onComplete;
        onComplete = null;
        waiting?.Invoke();
    }

    private void CountShowingForThisVersion()
    {
        var showings = Preferences.GetInt(ShowingsThisVersionKey) + 1;
        Preferences.Set(ShowingsThisVersionKey, showings);
        if (showings >= config.SameVersionPromptCount)
            DisallowInThisVersion();
    }

    private void DisallowInThisVersion()
    {
        popupCanBeShown = false;
        Preferences.Set(LastRatedVersionKey, World.Current.Platform.AppVersion);
    }

    private void DisallowForever()
    {
        DisallowInThisVersion();
        Preferences.Set(DontShowAgainKey, True);
    }
}
