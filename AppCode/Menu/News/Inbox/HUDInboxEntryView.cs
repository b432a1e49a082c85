/*
 * Copies an entry's texts into the labels of one row and passes clicks on, with itself as the
 * argument, so that the list can find the entry in Content. The texts are a snapshot: a change in
 * the entry shows only after the next Initialize.
 */
using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using Lattix.Util.Time;
using PDLX.Kit.Controls;

namespace PDLX.Menu.News.Inbox;

/// <summary>One row of the inbox.</summary>
public sealed class HUDInboxEntryView : Component, IInjectOnLoad
{
    public event Action<HUDInboxEntryView>? Clicked;

    public required ListRow Row { get; init; }

    public required Label Title { get; init; }

    public required Label Description { get; init; }

    public required Label Status { get; init; }

    public required Label Reward { get; init; }

    public required Label Date { get; init; }

    /// <summary>
    /// Null until the first Initialize, so a listener has to check it.
    /// </summary>
    [NotSerialized]
    public IHUDInboxEntryContent? Content { get; private set; }

    [InjectedProperty]
    private ITimeSource Time { get; set; } = null!;

    public void Initialize(IHUDInboxEntryContent content)
    {
        Content = content;
        Title.Text = content.Title;
        Description.Text = content.Description;
        Status.Text = content.StatusText;
        Reward.Text = content.RewardText;
        Date.Text = FormatDateAgo(content.Date);
        Row.IsClaimable = !content.IsRead;
    }

    public void EntryClicked() => Clicked?.Invoke(this);

    /// <summary>
    /// Expects a UTC date. A date still ahead, such as 13:00 when it is 12:00, gives a negative age
    /// and an empty text, as does the zero date.
    /// </summary>
    public string FormatDateAgo(DateTime date) =>
        Time.Now.ToUniversalTime() - date is { Ticks: >= 0 } age && date != default
            ? TimeUtil.FormattedSingleUnitStringFromTimespan(age, "{0}{1}", " {0} ago", "Just now", TimeUtil.TimeIntervalType.Year)
            : "";
}
