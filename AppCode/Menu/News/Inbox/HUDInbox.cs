/*
 * Turns the configured news into a sorted list of rows and marks each unread one with a badge.
 * Every trigger, be it new remote configuration, a time change, a level gain or closed news, leads
 * to the same full Refresh, which rebuilds the contents and assigns them to reused rows. A click
 * goes from the row through OnRowClicked to the content, which shows the news. Closing them raises
 * NewsPopupClosed, and that refreshes the list again.
 */
using Engine.Injection;
using Engine.Json;
using Lattix.Badges;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Util.Notifications;
using Lattix.Util.Time;
using PDLX.GameData;
using PDLX.Menu.Widgets;
using PDLX.SaveData;

namespace PDLX.Menu.News.Inbox;

/// <summary>Lists the current news, unread ones first, and keeps their badges.</summary>
public sealed class HUDInbox : Component, IInjectOnLoad, IConfigOverrideHandler
{
    private const int MaxEntries = 20;

    private readonly List<HUDInboxEntryView> rows = [];
    private bool isOpening;

    public required HUDInboxEntryView EntryPrefab { get; init; }

    public required SceneObject NoMessagesText { get; init; }

    public bool ReportCachedConfig => false;

    [InjectedProperty]
    private AppConfiguration Configuration { get; set; } = null!;

    [InjectedProperty]
    private ConfigManager ConfigManager { get; set; } = null!;

    [InjectedProperty]
    private NotificationCenter Notifications { get; set; } = null!;

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    [InjectedProperty]
    private IBadgeService Badges { get; set; } = null!;

    [InjectedProperty]
    private PlayerManager Player { get; set; } = null!;

    [InjectedProperty]
    private NewsPopupHandler News { get; set; } = null!;

    [InjectedProperty]
    private RewardDataContext RewardContext { get; set; } = null!;

    /// <summary>Fills the list, and keeps it up to date from now on.</summary>
    public void Initialize()
    {
        ConfigManager.SubscribeToRemoteConfigUpdates(this, applyLastFetch: true);
        Notifications.AddObserver<TimeChangeNotification>(OnTimeChanged);
        Player.LevelIncreased += OnLevelIncreased;
        News.NewsPopupClosed += OnNewsClosed;
        Refresh();
    }

    public void HandleConfigOverrideCompleted(JsonMap otherConfig) => Refresh();

    public void Refresh()
    {
        // False sorts before true, so unread news come first, then the newest; the title settles
        // equal dates. The limit is applied after sorting, so with more than 20 news the old, read
        // ones drop out first.
        var contents = Configuration
            .NewsPopups.OfType<NewsPopupConfiguration>()
            .Select(popup => new NewsHUDInboxEntryContent(popup, Configuration, RewardContext, News))
            .Where(static content => content.IsVisible)
            .OrderBy(static content => content.IsRead)
            .ThenByDescending(static content => content.Date)
            .ThenBy(static content => content.Title, StringComparer.Ordinal)
            .Take(MaxEntries)
            .ToList();
        DI.ShowCopies(EntryPrefab, rows, contents.Count);
        NoMessagesText.IsActive = contents.Count == 0;

        var unread = Configuration.BadgeLocations.UnreadInboxMessages;
        // Badges are cleared first because news that have expired or fallen out of the list get no
        // row below, and nothing else here would take their badge away.
        Badges.ClearAllChildren(unread);
        foreach (var (content, row) in contents.Zip(rows))
        {
            row.Initialize(content);
            // Rows are reused by later refreshes. Removing the handler first, which does nothing
            // on a new row, keeps one click from being handled several times.
            row.Clicked -= OnRowClicked;
            row.Clicked += OnRowClicked;
            Badges.SetChildVisible(unread, content.Id, !content.IsRead);
        }
    }

    protected override void Start() => Initialize();

    protected override void OnDestroyed()
    {
        ConfigManager.UnsubscribeFromRemoteConfigUpdates(this);
        Notifications.RemoveObserver(this);
        Player.LevelIncreased -= OnLevelIncreased;
        News.NewsPopupClosed -= OnNewsClosed;
    }

    /// <summary>Opens one piece of news at a time. Closing it refreshes the rows.</summary>
    private void OnRowClicked(HUDInboxEntryView row)
    {
        // OpenAsync sets the flag before its first await, so a second click is ignored even when
        // it follows at once.
        if (!isOpening && row.Content is { } content)
            AsyncUtil.FireAndForget(OpenAsync(content));
    }

    private async Task OpenAsync(IHUDInboxEntryContent content)
    {
        isOpening = true;
        try
        {
            await content.HandleClickAsync();
        }
        finally
        {
            // Runs after a failure too; otherwise one failed opening would block all later clicks.
            isOpening = false;
        }
    }

    private void OnTimeChanged(TimeChangeNotification notification) => Refresh();

    private void OnLevelIncreased(int before, int after) => Refresh();

    private void OnNewsClosed(string popupId) => Refresh();
}
