using System.Globalization;
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Util.Maths;
using Lattix.Util.Notifications;
using Lattix.Util.Time;
using PDLX.Analytics;
using PDLX.Crates.Slots;
using PDLX.GameData;
using PDLX.Ladder;
using PDLX.Missions.Dealing;
using PDLX.Rewards;
using PDLX.Rewards.Entries;

namespace PDLX.Missions;

/// <summary>The only writer of a player's mission records: decides which missions are in play, adds progress and pays claims.</summary>
public sealed class MissionsModel
{
    private const string RefillSource = "Mission Refill";
    private const int DefaultTimeUnits = 2;

    private readonly MissionsSaveData save;
    private readonly MissionDatabase rules;
    private readonly RewardDataContext rewardContext;
    private readonly RewardProcessingService rewardProcessing;
    private readonly CurrencyManager currencies;
    private readonly SpendingService spending;
    private readonly NotificationCenter notifications;
    private readonly MissionClock clock;
    private readonly DailyMissions daily;
    private readonly SeasonalMissions season;
    private readonly CareerMissions career;

    public MissionsModel(
        RewardDataContext rewardContext,
        SaveData.GameData gameData,
        CurrencyManager currencies,
        SpendingService spending,
        EvaluatorVariablesFactory variables,
        AppConfiguration configuration,
        ITimeSource time,
        ScheduledAction.Builder scheduler,
        RandomNumberGenerator random,
        NotificationCenter notifications,
        LicenseManager license,
        RewardProcessingService rewardProcessing
    )
    {
        this.rewardContext = rewardContext;
        this.rewardProcessing = rewardProcessing;
        this.currencies = currencies;
        this.spending = spending;
        this.notifications = notifications;
        save = gameData.Missions;
        rules = configuration.Missions;
        clock = new MissionClock(time, scheduler);

        var deck = new MissionDeck(rules, variables, random);
        daily = new DailyMissions(save, rules, deck, clock);
        season = new SeasonalMissions(save, rules, deck, clock, license);
        career = new CareerMissions(save, rules);
        daily.Updated += () => DailyMissionsUpdated?.Invoke();
        season.Updated += () => SeasonalMissionsUpdated?.Invoke();
        career.Updated += () => CareerMilestonesUpdated?.Invoke();
        season.ProgressUpdated += () => SeasonProgressUpdated?.Invoke();
        foreach (var family in Families)
        {
            family.Activated += instance => MissionActivated?.Invoke(instance);
            family.Deactivated += instance => MissionDeactivated?.Invoke(instance);
        }
    }

    public event Action? DailyMissionsUpdated;

    public event Action? SeasonalMissionsUpdated;

    public event Action? CareerMilestonesUpdated;

    public event Action? SeasonProgressUpdated;

    /// <summary>A mission has entered play; one from the save may be complete already.</summary>
    public event Action<MissionInstance>? MissionActivated;

    /// <summary>A mission is complete or has left play.</summary>
    public event Action<MissionInstance>? MissionDeactivated;

    public int SeasonProgress
    {
        get => season.Progress;
        set => season.Progress = value;
    }

    public bool IsInBeginnerSeason => season.IsInBeginnerSeason;

    public int SeasonWeeks => season.Window.Weeks;

    public int CurrentWeekInSeason => season.CurrentWeek;

    /// <summary>False when every daily mission of the catalogue is in a slot already.</summary>
    public bool HasDailyMissionsToDeal => daily.HasMissionsToDeal;

    private MissionFamily[] Families => [daily, season, career];

    /// <returns>False when the rewards cannot be given now.</returns>
    public static bool ApplyMissionRewards(RewardData? rewards, RewardDataContext context, string source) =>
        rewards is not { Count: > 0 } || rewards.Apply(context, source);

    public void BecomeCurrentGame()
    {
        daily.Start();
        season.Start();
        career.Start();
        notifications.AddObserver<TimeChangeNotification>(OnTimeChanged);
    }

    public void ResignCurrentGame()
    {
        Log.D("Deactivating all missions");
        foreach (var instance in Families.SelectMany(static family => family.InPlay))
            MissionDeactivated?.Invoke(instance);
        daily.Stop();
        season.Stop();
        notifications.RemoveObserver(this);
    }

    /// <summary>By slot; null for an empty one.</summary>
    public IReadOnlyList<MissionInstance?> GetActiveDailyMissions() => save.ActiveDailyMissions;

    public IReadOnlyList<MissionInstance> GetActiveSeasonalMissions() => save.ActiveSeasonalMissions;

    public MissionInstance? GetCurrentCareerMilestone() => save.CurrentCareerMilestone;

    public bool IsInPlay(MissionInstance instance) => FamilyOf(instance).InPlay.Contains(instance);

    public bool CanManuallyRefillDailyMissions() => daily.HasEmptySlot;

    public ISpendable[] GetDailyMissionRefillCost() => [currencies.GetSpendable(rules.RefillCost, RefillSource)];

    public string GetDailyMissionRefillCostText() => string.Join<ISpendable>(", ", GetDailyMissionRefillCost());

    /// <returns>False, with nothing spent, when there is no empty slot, no mission to deal or not enough money.</returns>
    public bool RefillDailyMissionsForCost()
    {
        if (!daily.HasEmptySlot || !daily.HasMissionsToDeal || !spending.Spend(GetDailyMissionRefillCost()))
            return false;

        var hasPlaced = daily.RefillDailyMissions();
        daily.RaiseUpdated();
        return hasPlaced;
    }

    /// <summary>Returns <paramref name="displayedString"/> while the displayed time is still right.</summary>
    /// <param name="format">{0} is the number of missions, {1} the time.</param>
    /// <param name="units">-1 for two.</param>
    public string GetFormattedTimeUntilDailyMissionRefill(string format, string displayedString, ref TimeSpan displayedTime, int units = -1)
    {
        units = units < 0 ? DefaultTimeUnits : units;
        var remaining = clock.TimeUntil(daily.NextRefillTime);
        return TimeUtil.UpdateTimespanUnits(remaining, units, ref displayedTime)
            ? string.Format(
                CultureInfo.InvariantCulture,
                format,
                DailyMissions.RefillCount,
                TimeUtil.StringFromTimespan(remaining, units, showSmallestEmptyUnits: true)
            )
            : displayedString;
    }

    /// <summary>Returns <paramref name="displayedString"/> while the displayed time is still right.</summary>
    public string GetFormattedTimeUntilSeasonalChange(string displayedString, ref TimeSpan displayedTime, int units = DefaultTimeUnits) =>
        season.GetTimerText(displayedString, ref displayedTime, units);

    /// <returns>False when the mission is missing or complete already.</returns>
    public bool AddMissionProgress([NotNullWhen(true)] MissionInstance? instance, int count)
    {
        if (instance is not { IsCompleted: false, Mission: var mission })
        {
            Log.W($"Attempted to add progress to completed mission {instance?.Mission.ID ?? "null"}");
            return false;
        }

        instance.Progress += Math.Min(count, mission.RequiredProgress - instance.Progress);
        var progress = $"{instance.Progress}/{mission.RequiredProgress}";
        if (instance.IsCompleted)
        {
            Log.D($"Added {count} progress to mission {mission.ID}. Deactivating completed mission with progress {progress}");
            AnalyticsTutorialEvents.BeginnerMissionCompleted(mission);
            MissionDeactivated?.Invoke(instance);
        }
        else
        {
            Log.D($"Added {count} progress to mission {mission.ID}. Now at progress {progress}");
            AnalyticsTutorialEvents.BeginnerMissionProgress(instance, count);
        }

        FamilyOf(instance).RaiseUpdated();
        return true;
    }

    /// <summary>What the mission would pay now; null when it has no rewards.</summary>
    public RewardData? FinalizeMissionRewards(Mission? mission) =>
        mission is { Rewards.Count: > 0 } ? rewardProcessing.FinalizeRewardData(new RewardData(mission.Rewards), null) : null;

    /// <summary>Tells the player why claiming now would waste a reward; null when it would not.</summary>
    public string? FindClaimObstacle(RewardData? rewards)
    {
        if (rewards is null)
            return null;
        if (
            rewards
                .OfType<RewardEntryCrateSlot>()
                .Any(crate => crate.GetContentStatus(rewardContext) == RewardEntry.ContentStatus.DoesNotContainContents)
        )
            return CrateSlotModel.SlotsFullText;

        return rewards.FindRefused(rewardContext) is { } full
            ? $"You can't hold any more {full.GetDisplayString(rewardContext, includeQuantity: false)}. Spend some, then claim this reward."
            : null;
    }

    /// <summary>Pays a mission and moves its family on. It does not check that the mission is complete.</summary>
    /// <returns>False, with nothing changed, when it is not in play or claimed already, or when its reward cannot be given now.</returns>
    public bool CompleteMission(MissionInstance instance, RewardData? finalizedRewards = null)
    {
        if (instance.RewardClaimed || !IsInPlay(instance))
            return false;

        var family = FamilyOf(instance);
        var rewards = finalizedRewards ?? FinalizeMissionRewards(instance.Mission);
        var isPaid = false;
        try
        {
            // Listeners of the payment must not find the mission claimable.
            instance.RewardClaimed = true;
            isPaid = ApplyMissionRewards(rewards, rewardContext, family.RewardSourcePrefix + instance.Mission.ID);
        }
        finally
        {
            instance.RewardClaimed = isPaid;
        }

        if (isPaid)
            family.OnClaimed(instance);
        return isPaid;
    }

    // For the developer console

    public void AddActiveDailyMission(Mission mission)
    {
        if (daily.TryAdd(mission))
            daily.RaiseUpdated();
    }

    public void ClearActiveDailyMissions() => daily.Clear();

    public void ReinitializeSeason() => season.Restart();

    public void ReinitializeCareerMilestones() => career.Restart();

    private MissionFamily FamilyOf(MissionInstance instance) =>
        instance.Mission.MissionType switch
        {
            var type when type.IsDaily() => daily,
            var type when type.IsCareerMilestone() => career,
            _ => season,
        };

    private void OnTimeChanged(TimeChangeNotification notification) => season.ProcessSeasonMissions();
}
