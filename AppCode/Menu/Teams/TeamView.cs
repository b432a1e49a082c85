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
        team?.GuildChanged -= OnTeamChanged;
        team = shown;
        team.GuildChanged += OnTeamChanged;
        ShowLevel(shown.Data);
        ShowMembers();
        ChatView.Initialize(shown);
        ChallengeDisplayer.Initialize(shown);
    }

    public void Clear()
    {
        if (team is null)
            return;

        team.GuildChanged -= OnTeamChanged;
        team = null;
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

    protected override void Start()
    {
        AddPointsButton.IsActive = TestEnvironment.TestLevel != TestLevelType.None;
        ChatView.SendChatMessageFailed += Owner.ReportFailure;
    }

    protected override void OnDestroyed() => team?.GuildChanged -= OnTeamChanged;

    /// <summary>The highest rank first, then by name.</summary>
    private void ShowMembers()
    {
        if (team is null)
            return;

        var members = team
            .Members.Values.OrderByDescending(static member => member.MemberRank)
            .ThenBy(static member => member.Name)
            .ToList();
        MembersLoadingIndicator.IsActive = members.Count == 0;
        MemberTitle.Text = members.Count == 0 ? "Members" : $"Members ({team.Data.memberCount}/{team.Data.capacity})";
        DI.ShowCopies(MemberEntryPrefab, tiles, members.Count);
        foreach (var (tile, member) in tiles.Zip(members))
            tile.Initialize(member);
        ChatView.ChatLog.RefreshSenders();
    }

    private void ShowLevel(GuildData data)
    {
        var levels = AppConfiguration.TeamsConfig;
        var experience = data.stats?.guildExperience ?? 0;
        var level = levels.GetLevelForExperience(experience).Level;
        var next = levels.TeamLevels.ElementAtOrDefault(level)?.CumulativeExperience;
        TeamName.Text = $"{data.name} - {data.guildKey}";
        TeamLevel.Text = $"Level {level} Team";
        TeamPoints.Text = next is null ? $"{experience:N0} Points" : $"{experience:N0} / {next:N0} Points";
        LevelProgress.Share = (float)experience / next ?? 1f;
    }

    private void OnTeamChanged(bool updateIfPending) => ShowMembers();

    private async Task AddPointsAsync(GuildChallenge challenge, int points)
    {
        var added = await challenge.AddPointsAsync(
            points,
            TimeUtil.ToSecondsSince1970(World.Time.GetUtcNow().UtcDateTime).ToStringInvariant()
        );
        if (added != points)
            MessageQueueManager.GameMessages.QueueAlert($"Limit reached. Added {added} points.");
        Log.D("Added point");
    }
}
