using Lattix.MessageQueue;
using Lattix.Util.Time;
using PDLX.GameData;
using PDLX.Menu.News.Dialog;
using PDLX.Rewards;

namespace PDLX.Menu.News;

/// <summary>Shows news, remembers that they were read, and pays their reward at the first close.</summary>
public sealed class NewsPopupHandler(
    PrefabLocator prefabs,
    SaveData.GameData gameData,
    AppConfiguration configuration,
    MessageQueueManager messages,
    RewardProcessingService rewards,
    EvaluatorVariablesFactory variables,
    ITimeSource time
)
{
    /// <summary>Raised after the reward, also for news that had been read before.</summary>
    public event Action<string>? NewsPopupClosed;

    private List<string> SeenIds => gameData.NewsSeenPopups.SeenPopupIds;

    public bool IsSeen(NewsPopupConfiguration popup) => string.IsNullOrEmpty(popup.Id) || SeenIds.Contains(popup.Id);

    /// <summary>Whether the news are complete and meant for this player at this time.</summary>
    public bool IsCurrent(NewsPopupConfiguration popup) =>
        popup.IsValidForDisplay()
        && popup.IsCurrentTimeInWindow(time)
        && popup.IsCurrentAppVersionInRange()
        && popup.IsConditionMet(variables.Create());

    /// <summary>Shows the unread news that open by themselves, oldest first.</summary>
    public async Task ShowUnseenAsync()
    {
        var unseen = configuration
            .NewsPopups.Where(popup => popup is { TriggersPopup: true } && !IsSeen(popup) && IsCurrent(popup))
            .OrderBy(static popup => popup.TryGetStartUtc(out var start) ? start : default)
            .ThenBy(static popup => popup.Id, StringComparer.Ordinal)
            .ToList();
        foreach (var popup in unseen)
            await ShowAsync(popup, $"News Popup: {popup.Id}", processRewardsAfterGranting: false);
    }

    public async Task ShowAsync(NewsPopupConfiguration? popup, string rewardSourceLabel, bool processRewardsAfterGranting)
    {
        if (popup is null || (popup.FullScreen ? prefabs.NewsFullScreenDialogPrefab : prefabs.NewsPopupDialogPrefab) is not { } prefab)
            return;

        await messages.GameMessages.QueueMessageAsync(
            new LoadedPrefabDialogMessage(prefab, dialog => dialog.GetComponent<NewsPopupDialog>()!.Initialize(popup.Id, popup.Pages))
        );

        if (!IsSeen(popup))
        {
            await MarkSeenAndGrantAsync(popup, rewardSourceLabel);
            if (processRewardsAfterGranting)
                await rewards.ProcessAllRewardsAsync();
        }

        NewsPopupClosed?.Invoke(popup.Id);
    }

    /// <summary>The reward is applied before the task's first await, so no save holds the mark without the reward.</summary>
    private Task MarkSeenAndGrantAsync(NewsPopupConfiguration popup, string rewardSourceLabel)
    {
        SeenIds.Add(popup.Id);
        var granting = rewards.GrantConfigRewardPrepareAndDispenseAsync(popup.DismissReward, rewardSourceLabel);
        if (granting.IsFaulted)
            SeenIds.Remove(popup.Id);
        return granting;
    }
}
