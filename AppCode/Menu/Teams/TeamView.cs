/*
 * Binds the team screen to one guild. TeamsPage calls Initialize when there is a current team and
 * Clear when there is none; in between, the guild's GuildChanged event redraws the level, members,
 * chat senders and edit caption through OnTeamChanged. The tiles are refilled by position on each
 * redraw, and a tile asks for SortMembers itself when its member's rank changes. The team field is
 * null while no team is shown, so the actions test it before they use it.
 */
using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Challenges;
using Lattix.MessageQueue;
using Lattix.Startup;
using Lattix.Util.Text;
using Lattix.Util.Time;
using PDLX.GameData;
using PDLX.Kit.Controls;
using PDLX.Menu.Teams.Challenge;
using PDLX.Menu.Teams.Chat;
using PDLX.Menu.Teams.Editing;
using PDLX.Menu.Teams.Members;
using PDLX.Menu.Widgets;

namespace PDLX.Menu.Teams;

/// <summary>The player's own team: its level, members, chat and challenge.</summary>
public sealed class TeamView : Component, IInjectOnLoad
{
    private readonly List<TeamMemberTile> tiles = [];
    private Guild? team;

    public required TeamsPage Owner { get; init; }

    public required Label TeamName { get; init; }

    public required Label TeamLevel { get; init; }

    public required ProgressBar LevelProgress { get; init; }

    public required Label TeamPoints { get; init; }

    public required Label MemberTitle { get; init; }

    public required TeamMemberTile MemberEntryPrefab { get; init; }

    public required SceneObject MembersLoadingIndicator { get; init; }

    public required ChatView ChatView { get; init; }

    public required TeamChallengeInfoView ChallengeDisplayer { get; init; }

    public required CreateOrEditTeamView EditTeamView { get; init; }

    /// <summary>Opens the settings, which members below admin can only read.</summary>
    public required Label EditTitle { get; init; }

    /// <summary>For testers; hidden in production.</summary>
    public required SceneObject AddPointsButton { get; init; }

    [InjectedProperty]
    private AppConfiguration AppConfiguration { get; set; } = null!;

    [InjectedProperty]
    private IGuildService GuildService { get; set; } = null!;

    [InjectedProperty]
    private MessageQueueManager MessageQueueManager { get; set; } = null!;

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    public void Initialize(Guild shown)
    {
        // Initialize can run again for a team that is already shown, so the old handler goes
        // first; otherwise each call would add another redraw per change.
        team?.GuildChanged -= OnTeamChanged;
        team = shown;
        team.GuildChanged += OnTeamChanged;
        OnTeamChanged(updateIfPending: false);
        ChatView.Initialize(shown);
        ChallengeDisplayer.Initialize(shown);
    }

    public void Clear()
    {
        // TeamsPage calls this on each refresh without a current team, so there is often nothing
        // to clear.
        if (team is null)
            return;

        team.GuildChanged -= OnTeamChanged;
        team = null;
        EditTeamView.SceneObject.IsActive = false;
        ChatView.Clear();
        ChallengeDisplayer.Clear();
    }

    public void Leave()
    {
        if (GuildService.GuildInstanceManager.CurrentlyLeavingGuild)
            return;

        MessageQueueManager.GameMessages.QueueMessage(
            "Are you sure you want to leave this team?",
            callback: answer =>
            {
                // The answer comes later, and by then the team can have been cleared or the view
                // destroyed.
                if (answer.Result == DialogResult.Yes && team is not null && this.IsAlive())
                    Owner.AwaitTaskWithLoadingIndicator(team.LeaveAsync);
            }
        );
    }

    public void EditTeam()
    {
        if (team is not null)
            EditTeamView.InitializeWithExistingTeam(team);
    }

    public void AddPoints(int points)
    {
        if (team?.GuildChallenge is { } challenge)
            AsyncUtil.FireAndForget(AddPointsAsync(challenge, points));
    }

    public void OnTeamChanged(bool updateIfPending)
    {
        if (team is null)
            return;

        ShowLevel(team.Data);
        ShowMembers(team);
        ChatView.ChatLog.RefreshSenders();
        EditTitle.Text = team.LocalMember is { CanAdministrate: true } ? "Edit" : "Details";
    }

    /// <summary>The highest rank first, then by name.</summary>
    public void SortMembers()
    {
        // Each move puts a tile after the ones moved before it, so the order of the loop becomes
        // the order in the list.
        foreach (var tile in tiles.OrderByDescending(static tile => tile.Member?.MemberRank).ThenBy(static tile => tile.Member?.Name))
            tile.SceneObject.MoveToFront();
    }

    protected override void Start()
    {
        AddPointsButton.IsActive = TestEnvironment.TestLevel != TestLevelType.None;
        ChatView.SendChatMessageFailed += Owner.ReportFailure;
    }

    protected override void OnDestroyed() => team?.GuildChanged -= OnTeamChanged;

    private void ShowMembers(Guild shown)
    {
        var members = shown.Members.Values.ToList();
        // An empty member list counts as still loading: the spinner shows and the title leaves out
        // the numbers, which come from the guild's data and not from this list.
        MembersLoadingIndicator.IsActive = members.Count == 0;
        MemberTitle.Text = members.Count == 0 ? "Members" : $"Members ({shown.Data.memberCount}/{shown.Data.capacity})";
        DI.ShowCopies(MemberEntryPrefab, tiles, members.Count);
        // Tiles and members are paired by index. Initialize detaches a tile from its former
        // member, so a tile can pass from one member to another.
        foreach (var (tile, member) in tiles.Zip(members))
            tile.Initialize(shown.LocalMember, member);
        SortMembers();
    }

    private void ShowLevel(GuildData data)
    {
        var levels = AppConfiguration.TeamsConfig;
        var experience = data.stats?.guildExperience ?? 0;
        var level = levels.GetLevelForExperience(experience).Level;
        // The level serves as a zero-based index, which makes it point to the next threshold:
        // level 3 reads index 3, the fourth entry. Past the last entry the result is null, which
        // stands for the highest level.
        var next = levels.TeamLevels.ElementAtOrDefault(level)?.CumulativeExperience;
        TeamName.Text = $"{data.name} - {data.guildKey}";
        TeamLevel.Text = $"Level {level} Team";
        TeamPoints.Text = next is null ? $"{experience:N0} Points" : $"{experience:N0} / {next:N0} Points";
        // The division binds before the null fallback, so the bar is full when there is no next
        // level. With 1,500 points and a next threshold of 2,000 the share is 0.75, counted from
        // zero points and not from the start of the level.
        LevelProgress.Share = (float)experience / next ?? 1f;
    }

    private async Task AddPointsAsync(GuildChallenge challenge, int points)
    {
        var submissionID = TimeUtil.ToSecondsSince1970(World.Time.GetUtcNow().UtcDateTime).ToStringInvariant();
        var added = await challenge.AddPointsAsync(points, submissionID);
        // The challenge answers with the number of points it added; asking for 5 and getting 3
        // shows the alert.
        if (added != points)
            MessageQueueManager.GameMessages.QueueAlert($"Limit reached. Added {added} points.");
        Log.D("Added point");
    }
}
