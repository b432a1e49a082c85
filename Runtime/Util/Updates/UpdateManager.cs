/*
 * Decides which prompt is due: an update prompt first, else a feedback prompt for the version that
 * the configuration names. The constructor compares the running version with the records in
 * preferences and moves them on, which fixes the first-launch flags for the life of the object and
 * sets the session time that the feedback delay counts from. GetPromptToShow only decides; whoever
 * shows the prompt has to call PromptShown afterwards, or the feedback prompt stays due. The
 * records are reached through World.Current, so a world must exist before construction.
 */
using Engine.Preferences;
using Lattix.Analytics;
using Lattix.GameData;
using Lattix.Util.Maths;
using Lattix.Util.Net.Services.Update;
using Lattix.Util.Time;

namespace Lattix.Util.Updates;

/// <summary>Decides whether an update prompt or a feedback prompt is due, and records the first launch of each version.</summary>
public sealed class UpdateManager
{
    private const string First_Launch_Version_Key = "UpdateManager:firstLaunchVersion";
    private const string First_App_Version_Key = "UpdateManager:firstAppVersion";
    private const string Last_Version_Total_Session_Time_Key = "UpdateManager:lastVersionTotalSessionTime";
    private const string Last_Feedback_Version_Shown_Key = "UpdateManager:lastFeedbackVersionShown";
    private const string Random_Seed_Key = "UpdateManager:randomSeed";

    private readonly LattixConfiguration configuration;
    private readonly GameplayConfigurationConstantsManager constantsManager;
    private readonly Lazy<IUpdateManagerSource> source;
    /// <summary>
    /// Kept in memory with the bounds it was drawn from, so that repeated questions in one run are
    /// measured against the same delay; null until the first draw.
    /// </summary>
    private (TimeSpan Delay, float Min, float Max)? drawnFeedbackDelay;

    public UpdateManager(
        LattixConfiguration configuration,
        GameplayConfigurationConstantsManager constantsManager,
        Lazy<IUpdateManagerSource> source
    )
    {
        this.configuration = configuration;
        this.constantsManager = constantsManager;
        this.source = source;

        // This comparison has to come before the block below, which stores the running version and
        // makes the two equal. Any difference counts, so going back to an older version also
        // restarts the count of session time.
        IsFirstLaunchThisVersion = FirstLaunchVersion != AppVersion;
        if (IsFirstLaunchThisVersion)
        {
            FirstLaunchVersion = AppVersion;
            LastVersionTotalSessionTime = TotalSessionTime;
        }

        // Later updates leave this record alone, so CanShowFeedbackPrompt can tell people who
        // began with the running version from those who updated to it.
        IsFirstAppLaunch = FirstAppVersion.Length == 0;
        if (IsFirstAppLaunch)
            FirstAppVersion = AppVersion;
    }

    public enum UpdatePromptType
    {
        Update = 0,
        Feedback = 1,
        None = 2,
    }

    public enum UpdatePromptResult
    {
        Update = 0,
        Later = 1,
        Support = 2,
        Dismiss = 3,
    }

    public bool IsFirstLaunchThisVersion { get; }

    public bool IsFirstAppLaunch { get; }

    /// <summary>The version that was launched last.</summary>
    public string FirstLaunchVersion
    {
        get => Preferences.GetString(First_Launch_Version_Key);
        private set => Preferences.Set(First_Launch_Version_Key, value);
    }

    /// <summary>The first version that ever ran on this device.</summary>
    public string FirstAppVersion
    {
        get => Preferences.GetString(First_App_Version_Key);
        private set => Preferences.Set(First_App_Version_Key, value);
    }

    /// <summary>The total session time at the first launch of this version.</summary>
    public TimeSpan LastVersionTotalSessionTime
    {
        get => TimeSpan.FromSeconds(Preferences.GetFloat(Last_Version_Total_Session_Time_Key));
        private set => Preferences.Set(Last_Version_Total_Session_Time_Key, (float)value.TotalSeconds);
    }

    public string LastFeedbackVersionShown
    {
        get => Preferences.GetString(Last_Feedback_Version_Shown_Key);
        private set => Preferences.Set(Last_Feedback_Version_Shown_Key, value);
    }

    public int RandomSeed => StoredSeed.Get(Random_Seed_Key);

    /// <summary>Draws the same sequence in every run.</summary>
    public Random Random => field ??= new Random(RandomSeed);

    private static PreferenceStore Preferences => World.Current.Preferences;

    private static string AppVersion => World.Current.Platform.AppVersion;

    private static TimeSpan TotalSessionTime => TimeSpan.FromMilliseconds(TimeUtil.AppTotalSessionTime);

    /// <param name="atPreferredLocationInApp">True at the home page's update step.</param>
    public UpdatePromptType GetPromptToShow(bool atPreferredLocationInApp) => GetPromptToShow(atPreferredLocationInApp, out _);

    public UpdatePromptType GetPromptToShow(bool atPreferredLocationInApp, out string? reason)
    {
        // Stays null for an update prompt. For a feedback prompt it tells only why the update was
        // passed over, and for None it holds both explanations.
        reason = null;
        if (CanShowUpdatePrompt(atPreferredLocationInApp, out var whyNoUpdate))
            return UpdatePromptType.Update;

        reason = $"Not Update: {whyNoUpdate}";
        if (CanShowFeedbackPrompt(out var whyNoFeedback))
            return UpdatePromptType.Feedback;

        reason += $"\nNot Feedback Prompt: {whyNoFeedback}\nNothing left";
        return UpdatePromptType.None;
    }

    public bool IsForcedUpdate(bool atPreferredLocationInApp) =>
        constantsManager.Constants.ForceForcedUpdatePrompt
        || (CanShowUpdatePrompt(atPreferredLocationInApp, out _) && source.Value.IsForcedUpdate);

    public bool CanShowUpdatePrompt(bool atPreferredLocationInApp, out string? whyNot)
    {
        // Tested before the forcing switch, so with both set no update prompt is offered. Either
        // switch decides without reading the lazy source.
        if (constantsManager.Constants.DisallowUpdatePrompt)
        {
            whyNot = "Using cheat to disallow update prompt";
            return false;
        }

        if (constantsManager.Constants.ForceForcedUpdatePrompt)
        {
            // A text is set although the answer is true, so callers must go by the return value
            // and not by whether whyNot is null.
            whyNot = "Using cheat to force the forced update prompt to appear";
            return true;
        }

        return source.Value.CanShowUpdatePrompt(atPreferredLocationInApp, out whyNot);
    }

    public bool CanShowFeedbackPrompt(out string? whyNot)
    {
        // The first failing test supplies the reason. The delay comes last because drawing it
        // advances Random, so numbers are used up only once nothing else rules the prompt out.
        if (configuration.UpdateManager is not { Feedback: { } feedback } section)
            whyNot = "No config found";
        else if (LastFeedbackVersionShown == AppVersion)
            whyNot = $"Last shown feedback version {LastFeedbackVersionShown} == app version {AppVersion}";
        else if (section.ShowFeedbackPrompt is not { } prompt)
            whyNot = "No feedback prompt found";
        else if (prompt.ForAppVersion != AppVersion)
            whyNot = $"Feedback prompt version {prompt.ForAppVersion} != app version {AppVersion}";
        else if (FirstAppVersion == AppVersion)
            whyNot = $"First app version {FirstAppVersion} == app version {AppVersion}";
        else
            return HasWaitedForDelay(DrawFeedbackDelayOnce(feedback), TotalSessionTime, out whyNot);

        return false;
    }

    /// <summary>A random delay between the bounds, more often near the lower one.</summary>
    public TimeSpan GetFeedbackPromptDelay(float minDelay, float maxDelay)
    {
        // The distance between two uniform numbers is below 1 and densest near 0, with a mean of
        // one third, which pulls the delays towards the lower bound.
        var spread = MathF.Abs(Random.NextSingle() - Random.NextSingle());
        // The added 1 lets a whole upper bound be reached after rounding down. With bounds 10 and
        // 20, a spread of 0.5 gives 11 * 0.5 + 10 = 15.5, so 15 seconds, and 0.95 gives 20.45, so
        // 20.
        return TimeSpan.FromSeconds((int)MathF.Floor(((maxDelay + 1f - minDelay) * spread) + minDelay));
    }

    public bool HasWaitedForDelay(TimeSpan delay, TimeSpan totalSessionTime, out string? whyNot)
    {
        // Counts session time, not calendar time. With 5000 seconds in total, 4000 at the first
        // launch of this version and a delay of 1000, the answer is still no: the delay must be
        // exceeded, not just met.
        var elapsed = totalSessionTime - LastVersionTotalSessionTime;
        whyNot = elapsed > delay ? null : $"Feedback delay not reached ({elapsed} < {delay})";
        return whyNot is null;
    }

    public void PromptShown(UpdatePromptType type, UpdatePromptResult result, bool isForced)
    {
        if (type == UpdatePromptType.Feedback)
        {
            // From here on CanShowFeedbackPrompt refuses until the app version changes, whatever
            // the answer was.
            LastFeedbackVersionShown = AppVersion;
            LattixAnalyticsEvents.UpdateFeedbackPromptShown(AppVersion);
            LattixAnalyticsEvents.UpdateFeedbackPromptResponse(result);
        }
        else if (type == UpdatePromptType.Update)
        {
            LattixAnalyticsEvents.NewUpdatePromptShown(isForced, source.Value.VersionToUpdateTo);
            LattixAnalyticsEvents.NewUpdatePromptResponse(result);
        }
    }

    /// <summary>What is new in a version; null when the configuration does not know it.</summary>
    public List<string>? GetChanges(string? version) =>
        version is null ? null : configuration.UpdateManager?.Versions?.GetValueOrDefault(version)?.Changes;

    /// <summary>Makes the next launch count as the first of this version.</summary>
    public void Reset()
    {
        // Only the constructor acts on this, so the flags of the present object do not change.
        // Until the next launch, the zero below makes the whole session time count towards the
        // feedback delay.
        Preferences.Delete(First_Launch_Version_Key);
        LastVersionTotalSessionTime = TimeSpan.Zero;
    }

    public void SetFirstAppVersionForTest(string version) => FirstAppVersion = version;

    public void SetFirstLaunchVersionForTest(string version) => FirstLaunchVersion = version;

    public void SetLastFeedbackVersionShownForTest(string version) => LastFeedbackVersionShown = version;

    public void SetLastVersionTotalSessionTimeForTest(TimeSpan time) => LastVersionTotalSessionTime = time;

    /// <summary>Draws again only when remote configuration has changed the bounds.</summary>
    private TimeSpan DrawFeedbackDelayOnce(FeedbackPromptConfiguration bounds)
    {
        // Each bound may move by up to 1 from its value at the last draw: a minimum of 60 that
        // becomes 61 keeps the delay, while 61.5 replaces it. A new draw takes the next two
        // numbers of Random.
        if (drawnFeedbackDelay is not var (_, min, max) || Math.Abs(min - bounds.MinDelay) > 1f || Math.Abs(max - bounds.MaxDelay) > 1f)
            drawnFeedbackDelay = (GetFeedbackPromptDelay(bounds.MinDelay, bounds.MaxDelay), bounds.MinDelay, bounds.MaxDelay);
        return drawnFeedbackDelay.Value.Delay;
    }
}
