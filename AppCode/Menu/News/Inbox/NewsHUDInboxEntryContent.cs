/*
 * Presents one configured piece of news to the inbox. Nothing is cached: read state and visibility
 * are asked of the handler at each access, so they follow the save game and the clock.
 */
using Lattix.Saving;
using PDLX.GameData;

namespace PDLX.Menu.News.Inbox;

/// <summary>A piece of news as a row of the inbox.</summary>
public sealed class NewsHUDInboxEntryContent(
    NewsPopupConfiguration popup,
    AppConfiguration configuration,
    RewardDataContext rewardContext,
    NewsPopupHandler handler
) : IHUDInboxEntryContent
{
    public string Id => popup.Id;

    public string Title => popup.InboxTitle;

    public string Description => popup.InboxDescription;

    public string StatusText => IsRead ? configuration.Inbox.TapToReadAgain : configuration.Inbox.TapToReadNew;

    /// <summary>
    /// Entries without a text are dropped before joining, so "A", "" and "B" give "A, B". No reward
    /// gives an empty string.
    /// </summary>
    public string RewardText =>
        string.Join(
            ", ",
            (popup.DismissReward ?? [])
                .Select(entry => entry.GetDisplayString(rewardContext, includeQuantity: true))
                .Where(static text => !string.IsNullOrEmpty(text))
        );

    public DateTime Date => popup.TryGetStartUtc(out var start) ? start : default;

    public bool IsRead => handler.IsSeen(popup);

    public bool IsVisible => handler.IsCurrent(popup);

    /// <summary>
    /// The task ends only after the news are closed and a first reading has been rewarded.
    /// </summary>
    public Task HandleClickAsync() => handler.ShowAsync(popup, $"News Popup (Inbox): {Id}", processRewardsAfterGranting: true);
}
