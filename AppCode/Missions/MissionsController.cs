/*
 * Carries a mission from activation to payout. The model's activation event creates a trigger,
 * whose counts come back through AddMissionProgress; the model writes them, and this class then
 * queues a banner and raises the events for screens. When a count completes the mission, the
 * model's deactivation event disposes the trigger before that call returns, and a banner and a
 * badge are left for the player. Claims and refills look for obstacles first, then let the model
 * pay or charge. BecomeCurrentGame has to connect the model's events before this flow can start.
 */
using Lattix.Badges;
using Lattix.MessageQueue;
using PDLX.Analytics;
using PDLX.GameData;
using PDLX.Ladder;
using PDLX.Rewards;
using PDLX.Tips;

namespace PDLX.Missions;

/// <summary>
/// Connects the missions with the rest of the game: keeps a live trigger for each open mission, announces progress, and runs
/// claims and paid refills with their dialogs. Screens talk to it and not to the model.
/// </summary>
public sealed class MissionsController(
    MissionsModel model,
    MessageQueueManager messages,
    MissionTriggerFactory triggerFactory,
    RewardProcessingService rewardProcessing,
    AppConfiguration configuration,
    IBadgeService badges,
    LicenseManager license,
    TipsService tips
)
{
    private const string RefillTimerFormat = "<color=white>{0} missions</color> refill in <color=white><b>{1}</b></color>";

    /// <summary>
    /// Keyed by reference, so two instances of the same mission each have their own trigger. A
    /// completed mission has no entry.
    /// </summary>
    private readonly Dictionary<MissionInstance, MissionTrigger> triggers = new(ReferenceEqualityComparer.Instance);
    /// <summary>
    /// At most one entry per instance, sorted by GetBannerPriority. GetPendingBanners hands out
    /// this very list, so a reader must not remove banners while enumerating it.
    /// </summary>
    private readonly List<PendingBannerInfo> pendingBanners = [];

    public event Action? DailyMissionsUpdated;

    public event Action? SeasonalMissionsUpdated;

    public event Action? CareerMilestonesUpdated;

    public event Action<MissionInstance>? MissionCompleted;

    /// <summary>Not raised for the progress that completes a mission.</summary>
    public event Action<MissionInstance>? MissionProgressUpdated;

    /// <summary>
    /// Raised when the reward is already paid, but before its presentation starts. A refused claim
    /// does not raise it.
    /// </summary>
    public event Action<MissionInstance>? MissionRewardClaimed;

    public event Action? SeasonProgressUpdated;

    public int SeasonProgress => model.SeasonProgress;

    /// <summary>Lower values are shown first: completed before open missions, and daily before other ones.</summary>
    public static int GetBannerPriority(PendingBannerInfo info) =>
        (info.Mission.IsCompleted ? 0 : 2) + (info.Mission.Mission.MissionType.IsDaily() ? 0 : 1);

    /// <summary>Must run before the model's, which announces the saved missions.</summary>
    public void BecomeCurrentGame()
    {
        // The lambdas read the event when it is raised, so screens may subscribe later. Call this
        // once per model, because each call adds another set of handlers.
        model.DailyMissionsUpdated += () => DailyMissionsUpdated?.Invoke();
        model.SeasonalMissionsUpdated += () => SeasonalMissionsUpdated?.Invoke();
        model.CareerMilestonesUpdated += () => CareerMilestonesUpdated?.Invoke();
        model.SeasonProgressUpdated += () => SeasonProgressUpdated?.Invoke();
        model.MissionActivated += ActivateMission;
        model.MissionDeactivated += DeactivateMission;
    }

    public void ActivateMission(MissionInstance instance)
    {
        var mission = instance.Mission;
        if (instance.IsCompleted)
        {
            Log.D($"Not activating completed mission {mission.ID}.");
            return;
        }

        // Without a trigger the mission stays in play, but no game event advances it.
        if (triggerFactory.CreateTrigger(mission.TriggerDefinition, instance.Progress) is not { } trigger)
        {
            Log.W($"Failed to create trigger for mission {mission.ID}");
            return;
        }

        Log.D($"Activating mission {mission.ID}");
        // The old trigger goes only after the new one exists, so a failed creation leaves it
        // working. It must go before the entry is overwritten, or both would count.
        DisposeTrigger(instance);

        // Subscribing delivers the counts that the trigger holds, which may complete the mission and dispose the trigger.
        triggers[instance] = trigger;
        // The entry above must exist by now. With 3 of 5 done and 2 held, this statement completes
        // the mission, and DeactivateMission finds the trigger to dispose only through that entry.
        trigger.Triggered += count => AddMissionProgress(instance, count);
    }

    public void DeactivateMission(MissionInstance instance)
    {
        Log.D($"Deactivating mission {instance.Mission.ID}");
        DisposeTrigger(instance);
        // A mission that was just completed is still in play and waits for its claim. Clearing its
        // notices here would also lose the PreviousProgress of a banner not shown yet.
        if (!model.IsInPlay(instance))
            ClearNotices(instance);
    }

    public void AddMissionProgress(MissionInstance? instance, int count)
    {
        // Read before the model changes it. At 8 of 10, a count of 5 is capped to 10 and the
        // banner remembers 8. A null instance gives 0 here and is refused by the model.
        var previous = instance?.Progress ?? 0;
        if (!model.AddMissionProgress(instance, count))
            return;

        AddPendingBannerInfo(instance, previous);
        if (!instance.IsCompleted)
        {
            MissionProgressUpdated?.Invoke(instance);
            return;
        }

        AnalyticsMissionsEvents.MissionCompleted(instance.Mission.ID, instance.Mission.MissionType.ToString());
        MissionCompleted?.Invoke(instance);
        SetBadge(instance, isVisible: true);
    }

    public void AddSeasonProgress(int amount) => model.SeasonProgress += amount;

    /// <summary>Pays at once; the presentation follows. Call it only for a claimable mission.</summary>
    /// <param name="source">Where the coins start.</param>
    public void ClaimMissionReward(MissionInstance instance, SceneObject? source) => AsyncUtil.FireAndForget(ClaimAsync(instance, source));

    /// <summary>Asks before it charges.</summary>
    public void RefillDailyMissions()
    {
        // RefillDailyMissionsForCost returns the same false for full slots, nothing to deal and
        // too little money, so the first two get their own alerts before the player is asked.
        if (!model.CanManuallyRefillDailyMissions())
            messages.GameMessages.QueueAlert("No available mission slots!");
        else if (!model.HasDailyMissionsToDeal)
            messages.GameMessages.QueueAlert("No more missions available!");
        else
            messages.GameMessages.QueueMessage(
                $"Spend {model.GetDailyMissionRefillCostText()} to refill missions?",
                callback: OnRefillAnswered
            );
    }

    /// <summary>The daily slots; null for an empty one.</summary>
    public IReadOnlyList<MissionInstance?> GetMissionBoardViewModel() => model.GetActiveDailyMissions();

    public MissionInstance? GetCurrentCareerMilestone() => model.GetCurrentCareerMilestone();

    public DailyMissionPanelViewModel GetDailyMissionScreenViewModel() =>
        new(model.CanManuallyRefillDailyMissions(), model.GetDailyMissionRefillCostText());

    public SeasonalMissionPanelViewModel GetSeasonalMissionScreenViewModel() =>
        new(model.GetActiveSeasonalMissions(), LockedForLicense: !license.IsLicenseComplete);

    public string GetSeasonProgressText() => $"Season Progress: <sprite name=\"seasonProgress\">{SeasonProgress}";

    /// <summary>
    /// The caller keeps the returned text and displayedTime as a pair and passes both back, since
    /// the old text is returned until the time units change.
    /// </summary>
    public string GetFormattedTimeUntilDailyMissionRefill(string displayedString, ref TimeSpan displayedTime) =>
        model.GetFormattedTimeUntilDailyMissionRefill(RefillTimerFormat, displayedString, ref displayedTime);

    public string GetFormattedTimeUntilSeasonalChange(string displayedString, ref TimeSpan displayedTime) =>
        model.GetFormattedTimeUntilSeasonalChange(displayedString, ref displayedTime);

    /// <summary>Progress that the player has not seen yet, in the order in which to show it.</summary>
    public IReadOnlyList<PendingBannerInfo> GetPendingBanners() => pendingBanners;

    /// <summary>
    /// Takes away only the banner; the badge of a completed mission stays until the claim or until
    /// the mission leaves play.
    /// </summary>
    public void RemovePendingBanner(MissionInstance instance) => pendingBanners.RemoveAll(info => info.Mission == instance);

    public BadgeLocation? GetMissionCompleteLeaf(MissionType type)
    {
        var locations = configuration.BadgeLocations;
        if (type.IsSeasonal())
            return locations.SeasonMissionComplete;
        if (type.IsCareerMilestone())
            return locations.CareerMissionComplete;
        // A number outside the enum, say 9, fails all three tests and still gets a leaf, so
        // progress and claims go on.
        if (!type.IsDaily())
            Log.W($"No mission-complete badge leaf for mission type {type}; using daily leaf.");
        return locations.DailyMissionComplete;
    }

    /// <summary>
    /// Does nothing for an instance without an entry, as when a completed mission later leaves
    /// play.
    /// </summary>
    private void DisposeTrigger(MissionInstance instance)
    {
        if (triggers.Remove(instance, out var trigger))
            trigger.Dispose();
    }

    /// <summary>
    /// Runs synchronously up to the first await, so payment is settled before ClaimMissionReward
    /// returns, and a second tap finds the mission claimed.
    /// </summary>
    private async Task ClaimAsync(MissionInstance instance, SceneObject? source)
    {
        try
        {
            var mission = instance.Mission;
            // Finalized once, so that the check, the payment and the presentation use the same
            // rewards.
            var rewards = model.FinalizeMissionRewards(mission);
            // The obstacle matters only while the reward is still due. Otherwise a second tap,
            // after the first claim filled the last crate slot, would show an alert about a reward
            // already received.
            if (!instance.RewardClaimed && model.IsInPlay(instance) && model.FindClaimObstacle(rewards) is { } obstacle)
            {
                messages.GameMessages.QueueAlert(obstacle);
                return;
            }

            if (!model.CompleteMission(instance, rewards))
                return;

            AnalyticsMissionsEvents.MissionRewardClaimed(mission.ID, mission.MissionType.ToString());
            MissionRewardClaimed?.Invoke(instance);
            // Done before the await, because a cancelled presentation would otherwise leave the
            // badge on a paid mission. The tip below is skipped in that case.
            ClearNotices(instance);
            if (rewards is { Count: > 0 })
                rewardProcessing.PrepareToDispenseCoinsFromReward(rewards, source, -1);
            await rewardProcessing.ProcessAllRewardsAsync(rewards);
            if (mission.RewardTipId.Length > 0)
                tips.ShowTip(mission.RewardTipId, "missionReward");
        }
        catch (OperationCanceledException)
        {
            // The player left the menu during the presentation. The reward is paid.
        }
        catch (Exception failure)
        {
            Log.E($"Exception while claiming mission reward: {failure.Message}");
        }
    }

    /// <summary>
    /// If the slots have filled up meanwhile, RefillDailyMissions ends in its alert about missing
    /// slots and nothing is charged.
    /// </summary>
    private void OnRefillAnswered(MessageQueue.MessageResult answer)
    {
        if (answer.Result != DialogResult.Yes)
            return;

        // A refill hour may have passed while the question was open.
        if (model.CanManuallyRefillDailyMissions())
            messages.GameMessages.QueueAlert(model.RefillDailyMissionsForCost() ? "Missions refilled!" : "Not enough resources!");
        else
            RefillDailyMissions();
    }

    private void AddPendingBannerInfo(MissionInstance instance, int previous)
    {
        // An existing entry keeps its older start: after unseen steps from 2 to 3 and from 3 to 5,
        // the banner still begins at 2. The lookup must therefore come before the removal.
        var info = pendingBanners.Find(other => other.Mission == instance) ?? new PendingBannerInfo(instance, previous);
        RemovePendingBanner(instance);
        // Goes before the first entry with a higher value, thus behind its equals: a 2 put into 0,
        // 2, 3 lands at index 2. With no higher value FindIndex gives -1 and the entry goes last.
        var place = pendingBanners.FindIndex(other => GetBannerPriority(other) > GetBannerPriority(info));
        pendingBanners.Insert(place < 0 ? pendingBanners.Count : place, info);
    }

    private void ClearNotices(MissionInstance instance)
    {
        RemovePendingBanner(instance);
        SetBadge(instance, isVisible: false);
    }

    /// <summary>
    /// The badge is found by leaf and mission ID, not by instance, so hiding must use the same pair
    /// as showing.
    /// </summary>
    private void SetBadge(MissionInstance instance, bool isVisible) =>
        badges.SetChildVisible(GetMissionCompleteLeaf(instance.Mission.MissionType), instance.Mission.ID, isVisible);

    /// <param name="PreviousProgress">The progress before the first change that has not been shown yet.</param>
    public sealed record PendingBannerInfo(MissionInstance Mission, int PreviousProgress);

    /// <summary>
    /// Holds the state at the time of the call; a screen has to ask again after the slots or the
    /// cost change.
    /// </summary>
    public sealed record DailyMissionPanelViewModel(bool CanRefill, string RefillButtonText);

    public sealed record SeasonalMissionPanelViewModel(IReadOnlyList<MissionInstance> ActiveSeasonalMissions, bool LockedForLicense);
}
