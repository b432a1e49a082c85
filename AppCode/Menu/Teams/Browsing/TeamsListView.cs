/*
 * Fills a scrollable list with teams from the guild service, either page by page under the chosen
 * tags or as the single match for a typed key. A new key or filter first clears the old entries,
 * then calls PopulateGuilds, which takes a new number from latestSearch and hands it down through
 * PopulateAsync and TrySearchAsync to FindAsync or BrowseAsync. After awaiting, PopulateAsync,
 * FindAsync and BrowseAsync check that number with IsLatest and leave the list alone if a newer
 * search has begun. Logins and changes of the maintenance state start a search too. Joining a team
 * runs apart from this, through Owner.
 */
using Engine.Injection;
using Engine.Text;
using Engine.UI.Controls;
using Lattix.DependencyInjection;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Api;
using Lattix.MessageQueue;
using PDLX.GameData;
using PDLX.Kit.Controls;
using PDLX.Menu.Widgets;
using PDLX.Teams;

namespace PDLX.Menu.Teams.Browsing;

/// <summary>Lets a player without a team browse teams by tag, find one by its key, and join.</summary>
public sealed class TeamsListView : Component, IInjectOnLoad
{
    private readonly List<TeamsListEntry> entries = [];
    private readonly List<Tab> tagFilters = [];
    /// <summary>
    /// The page fetched last. BrowseAsync hands it back to the service to get the page after it,
    /// and null asks for the first one.
    /// </summary>
    private IGuildSearchResult? lastSearchResult;
    private bool isJoining;

    /// <summary>Only the answer to the latest search is shown.</summary>
    private int latestSearch;

    public required TeamsPage Owner { get; init; }

    public required TextInput SearchField { get; init; }

    public required Tab TagSearchPrefab { get; init; }

    public required ScrollView List { get; init; }

    public required TeamsListEntry TeamEntryPrefab { get; init; }

    /// <summary>Ends the list while the service has further pages.</summary>
    public required SceneObject MoreButton { get; init; }

    public required SceneObject EmptyNote { get; init; }

    /// <summary>Stands in an empty list when the service did not answer, and offers another try.</summary>
    public required SceneObject FailureNote { get; init; }

    public required SceneObject LoadingIndicator { get; init; }

    [InjectedProperty]
    private IGuildService GuildService { get; set; } = null!;

    [InjectedProperty]
    private MessageQueueManager MessageQueueManager { get; set; } = null!;

    [InjectedProperty]
    private TeamService TeamService { get; set; } = null!;

    [InjectedProperty]
    private AppConfiguration AppConfiguration { get; set; } = null!;

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    /// <summary>Searches for the key in the field; without one, appends the next page of teams.</summary>
    public void PopulateGuilds() => AsyncUtil.FireAndForget(PopulateAsync(++latestSearch));

    public void SearchForTeam(string guildKey)
    {
        SearchField.Text = guildKey;
        // SearchForTag listens to the Changed event of these toggles and empties the field, so a
        // change that raised it would lose the key just written there.
        foreach (var filter in tagFilters)
            filter.Toggle.SetSilently(false);
        ClearSearchResults();
        PopulateGuilds();
    }

    public void SearchForTypedKey() => SearchForTeam(SearchField.Text);

    public void ShowAllTeams() => SearchForTeam("");

    /// <summary>
    /// Starts over without a key when the choice of filters changes. Going from tag A to tag B
    /// raises two changes: A going off is skipped if B is already on, and B going on searches.
    /// Switching off the last filter passes the check and lists teams without a tag.
    /// </summary>
    public void SearchForTag(bool isOn)
    {
        // The group also switches the previous filter off when another one is chosen.
        if (!isOn && tagFilters.Exists(static filter => filter.Toggle.IsOn))
            return;

        SearchField.Text = "";
        ClearSearchResults();
        PopulateGuilds();
    }

    /// <summary>Repeats the login if that is what failed; its success fills the list.</summary>
    public void Retry()
    {
        // Without a logged-in user TrySearchAsync returns false before asking the service, so
        // another search alone could not succeed.
        if (GuildService.LoggedInUser is null)
            Owner.AwaitTaskWithLoadingIndicator(GuildService.TryAuthenticateAsync);
        else
            PopulateGuilds();
    }

    /// <summary>
    /// Empties the list and forgets the page position, so that the next BrowseAsync starts at the
    /// first page. A running search is not stopped here; the search methods call PopulateGuilds
    /// afterwards, and its new number makes the older answer stale.
    /// </summary>
    public void ClearSearchResults()
    {
        lastSearchResult = null;
        foreach (var entry in entries)
            entry.SceneObject.Discard();

        entries.Clear();
        MoreButton.IsActive = false;
        List.NormalizedPosition = Vector2.UnitY;
    }

    public void JoinGuild(TeamsListEntry entry)
    {
        // The flag blocks a second join until the second callback handed to Owner clears it. An
        // entry without a team, such as the template, is ignored.
        if (isJoining || entry.Guild is not { } team)
            return;

        isJoining = true;
        Owner.AwaitTaskWithLoadingIndicator(() => JoinAsync(team.guildID), () => isJoining = false);
    }

    protected override void Start()
    {
        GuildService.SessionMaintenanceStateChanged += PopulateGuilds;
        GuildService.AuthenticationSuccess += PopulateGuilds;
        GuildService.AuthenticationFailure += OnLoginFailed;
        SearchField.Submitted.Add(SearchForTeam);

        var tags = AppConfiguration.TeamsConfig.Tags;
        DI.ShowCopies(TagSearchPrefab, tagFilters, tags.Length);
        // Copies and tags are paired by position. The title set here is more than a caption:
        // BrowseAsync reads it back as the tag to search for.
        foreach (var (filter, tag) in tagFilters.Zip(tags))
        {
            filter.Title.Text = tag;
            filter.Toggle.Changed.Add(SearchForTag);
        }

        PopulateGuilds();
    }

    protected override void OnDestroyed()
    {
        // The service's events refer to this view and would go on calling it after its
        // destruction.
        GuildService.SessionMaintenanceStateChanged -= PopulateGuilds;
        GuildService.AuthenticationSuccess -= PopulateGuilds;
        GuildService.AuthenticationFailure -= OnLoginFailed;
    }

    /// <summary>
    /// Stays hidden while teams are listed or the empty note already fills the list.
    /// </summary>
    private void OnLoginFailed(Exception failure) => FailureNote.IsActive = entries.Count == 0 && !EmptyNote.IsActive;

    private async Task PopulateAsync(int search)
    {
        LoadingIndicator.IsActive = true;
        EmptyNote.IsActive = false;
        FailureNote.IsActive = false;
        var isAnswered = await TrySearchAsync(search);
        // A newer search now owns the indicator and the notes, or the view is gone.
        if (!IsLatest(search))
            return;

        LoadingIndicator.IsActive = false;
        if (GuildService.ServiceState == GuildStatus.Cohortis)
            (isAnswered ? EmptyNote : FailureNote).IsActive = entries.Count == 0;
    }

    /// <summary>
    /// Returns false when there is no user, during maintenance, or when the request threw.
    /// Exceptions end here and go to Owner, so PopulateAsync still gets to take down the loading
    /// indicator.
    /// </summary>
    private async Task<bool> TrySearchAsync(int search)
    {
        if (GuildService is not { LoggedInUser: not null, SessionMaintenanceState: SessionMaintenanceState.NotInMaintenance })
            return false;

        try
        {
            await (string.IsNullOrWhiteSpace(SearchField.Text) ? BrowseAsync(search) : FindAsync(SearchField.Text, search));
            return true;
        }
        catch (Exception failure)
        {
            Owner.ReportFailure(failure);
            return false;
        }
    }

    private async Task FindAsync(string key, int search)
    {
        // Trimming and upper-casing let a typed " ab12 " find the key AB12.
        var found = await GuildService.GuildLoader.GetGuildWithKeyAsync(key.Trim().ToUpperInvariant());
        if (!IsLatest(search))
            return;

        ClearSearchResults();
        if (found.guildSurfaceInfo is { } team)
            AddEntry(team);
        else
            MessageQueueManager.GameMessages.QueueAlert($"No team found with key '{Markup.Escape(key)}'");
    }

    private async Task BrowseAsync(int search)
    {
        // The last page is already listed, so there is nothing to append.
        if (lastSearchResult is { MoreAfter: false })
            return;

        var tags = tagFilters.Where(static filter => filter.Toggle.IsOn).Select(static filter => filter.Title.Text).ToList();
        var page = await GuildService.GuildLoader.GetAvailableGuildsAsync(lastSearchResult, tags);
        if (!IsLatest(search))
            return;

        lastSearchResult = page;
        page.Items.ForEach(AddEntry);
        MoreButton.IsActive = page.MoreAfter;
        // The new entries were added after the button, which has to move to remain at the end of
        // the list.
        MoreButton.MoveToFront();
    }

    /// <summary>
    /// Also false once the view is destroyed, so a late answer creates no entries in it.
    /// </summary>
    private bool IsLatest(int search) => search == latestSearch && this.IsAlive();

    private void AddEntry(GuildData team)
    {
        var entry = DI.Instantiate(TeamEntryPrefab, TeamEntryPrefab.SceneObject.Parent)!;
        entry.Initialize(team);
        entry.SceneObject.IsActive = true;
        entries.Add(entry);
    }

    /// <summary>
    /// Loads the team by its ID at the moment of joining, because it may have gone since it was
    /// listed; the exception then surfaces in the task that Owner awaits. TeamService learns of the
    /// join before it serializes the summary, so the data sent for the player is built after the
    /// change.
    /// </summary>
    private async Task JoinAsync(string guildID)
    {
        var team =
            await GuildService.GuildLoader.LoadGuildAsync(guildID) ?? throw new InvalidOperationException("This team no longer exists.");
        await team.JoinAsync();
        TeamService.JoinedTeam();
        if (GuildService.LoggedInUser is { } user)
            await user.UpdatePlayerDataAsync(user.Name, TeamService.UpdateAndSerializeSummaryPlayerData());
    }
}
