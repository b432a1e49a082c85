/*
 * Loads the platform's achievements into a dictionary by ID and sends progress to the platform as
 * a percentage. LoadSocialAchievements schedules LoadAsync on the main thread; an empty answer
 * leads through RetryOrGiveUp back to it after a delay. Reports go through
 * SetOrIncrementAchievementProgress to ReportAsync, which raises AchievementUnlocked once the
 * platform accepts a full one. Subscribers, achievements and the retry count live in the State of
 * the current world.
 */
namespace Lattix.GameServices;

/// <summary>Loads the platform's achievements and reports progress in them. Without a signed-in player, reports do nothing.</summary>
public static class AchievementsManager
{
    private const int MaxRetryDelaySeconds = 32;

    /// <summary>The argument is the achievement's ID.</summary>
    public static event Action<string>? AchievementUnlocked
    {
        add => Current.Unlocked += value;
        remove => Current.Unlocked -= value;
    }

    /// <summary>Also raised when loading is given up.</summary>
    public static event Action? AchievementsReloaded
    {
        add => Current.Reloaded += value;
        remove => Current.Reloaded -= value;
    }

    public static IReadOnlyCollection<AchievementMetadata> AllAchievements => Current.Achievements.Values;

    private static State Current => World.State<State>();

    public static AchievementMetadata? GetMetadata(string id) => Current.Achievements.GetValueOrDefault(id);

    /// <summary>Loads the list once. Empty answers are retried with growing delays.</summary>
    public static void LoadSocialAchievements()
    {
        if (Current.IsLoading || Current.Achievements.Count > 0)
            return;

        // Set before the work is scheduled, so a second call that comes before LoadAsync has run
        // does not start another load.
        Current.IsLoading = true;
        ThreadingUtil.Instance.RunOnEngineMainThread(static () => AsyncUtil.FireAndForget(LoadAsync()));
    }

    /// <returns>False when nobody is signed in, or the achievement is unknown or completed.</returns>
    public static bool UnlockAchievementOnce(string id)
    {
        // The pattern fails for null too, so an achievement whose metadata is not loaded is not
        // reported.
        if (!GameServices.IsLoggedIn || GetMetadata(id) is not { Completed: false })
            return false;

        UnlockAchievement(id);
        return true;
    }

    /// <summary>
    /// One step of one is 100 percent. Unlike UnlockAchievementOnce, this reports again even if the
    /// achievement is completed.
    /// </summary>
    public static void UnlockAchievement(string id) => SetOrIncrementAchievementProgress(id, stepsToAdd: 1, totalSteps: 1, maxSteps: 1);

    /// <param name="stepsToAdd">For platforms that count by themselves; this one takes the total.</param>
    public static void SetOrIncrementAchievementProgress(string id, int stepsToAdd, int totalSteps, int maxSteps)
    {
        if (!GameServices.IsLoggedIn)
            return;

        // Marked before the report is sent, so UnlockAchievementOnce refuses the same achievement
        // while the answer is pending.
        if (totalSteps >= maxSteps)
            GetMetadata(id)?.Completed = true;
        // ReportAsync divides by this, and Math.Clamp throws when the upper bound is below the
        // lower. With 7 of 5 steps the total is clamped to 5, which gives 100 percent.
        maxSteps = Math.Max(1, maxSteps);
        AsyncUtil.FireAndForget(ReportAsync(id, Math.Clamp(totalSteps, 0, maxSteps), maxSteps));
    }

    public static void ShowAchievements()
    {
        if (GameServices.IsLoggedIn)
            GameServices.Platform.ShowAchievements();
    }

    private static async Task LoadAsync()
    {
        var descriptions = await GameServices.Platform.LoadAchievementDescriptionsAsync();
        if (descriptions.Count == 0)
        {
            // Cleared before the retry, because LoadSocialAchievements returns at once while
            // loading is marked.
            Current.IsLoading = false;
            RetryOrGiveUp();
            return;
        }

        Current.EmptyAnswerCount = 0;
        var progress = await GameServices.Platform.LoadAchievementProgressAsync();
        // An achievement without an entry in the progress starts at 0 percent.
        foreach (var description in descriptions)
            Current.Achievements[description.ID] = new AchievementMetadata(description, progress.GetValueOrDefault(description.ID));
        Current.IsLoading = false;
        // Raised after the list is filled and IsLoading is cleared, so handlers can read
        // AllAchievements.
        Current.Reloaded?.Invoke();
    }

    private static void RetryOrGiveUp()
    {
        // The count goes up first, so the delays are 2, 4, 8, 16 and 32 seconds. The sixth empty
        // answer in a row gives 64, which is over the limit.
        var delaySeconds = MathF.Pow(2f, ++Current.EmptyAnswerCount);
        if (delaySeconds > MaxRetryDelaySeconds)
        {
            Log.W("No achievement descriptions returned. Giving up.");
            Current.Reloaded?.Invoke();
            return;
        }

        Log.D($"No achievement descriptions returned. Trying again in {delaySeconds} seconds.");
        ThreadingUtil.Instance.RunLater(LoadSocialAchievements, delaySeconds);
    }

    private static async Task ReportAsync(string id, int steps, int maxSteps)
    {
        // The 100f makes this a float division: 3 of 4 steps give 75, where integers would give 0.
        // A refused or partial report ends here without the event.
        if (!await GameServices.Platform.ReportProgressAsync(id, 100f * steps / maxSteps) || steps < maxSteps)
            return;

        if (GetMetadata(id) is null)
            Log.W($"No metadata loaded for achievement {id}");
        Current.Unlocked?.Invoke(id);
    }

    private sealed class State
    {
        public Action<string>? Unlocked { get; set; }

        public Action? Reloaded { get; set; }

        public Dictionary<string, AchievementMetadata> Achievements { get; } = [];

        public bool IsLoading { get; set; }

        /// <summary>
        /// Counts empty answers in a row; only an answer with achievements sets it back to 0.
        /// </summary>
        public int EmptyAnswerCount { get; set; }
    }
}
