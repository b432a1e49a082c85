/*
 * Turns a team's challenge points into a ladder of reward steps, a fill level and the progress
 * towards the next reward. The base class loads the data and calls DisplayChallengeReward, whose
 * result decides whether the standing or the empty note is shown. Update runs apart from that and
 * refreshes only the time left.
 */
using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using Lattix.Kelvra.Guilds;
using Lattix.Kelvra.Leaderboards;
using Lattix.Util.Time;
using PDLX.GameData;
using PDLX.Menu.Widgets;

namespace PDLX.Menu.Teams.Challenge;

/// <summary>The team's points on the ladder of rewards, the way to the next reward, and the time that is left.</summary>
public sealed class TeamChallengeInfoView : GuildChallengeInfoView, IInjectOnLoad
{
    private readonly List<ChallengeStepRow> steps = [];
    private readonly Countdown countdown = new(units: 2);

    public required Label TimeLeft { get; init; }

    public required Label Points { get; init; }

    /// <summary>Stands beside the steps and fills upwards, by an equal share for each.</summary>
    public required Image Ladder { get; init; }

    public required ChallengeStepRow StepTemplate { get; init; }

    public required TeamChallengeRewardView RewardDisplayer { get; init; }

    [InjectedProperty]
    private AppConfiguration AppConfiguration { get; set; } = null!;

    [InjectedProperty]
    private ITimeSource TimeSource { get; set; } = null!;

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    protected override bool DisplayChallengeReward(Guild guild, LeaderboardResult leaderboardResult)
    {
        var config = AppConfiguration.TeamsConfig;
        var points = guild.CurrentChallengePoints;
        var level = config.GetLevelForExperience(guild.Data.stats?.guildExperience ?? 0);
        var rewards = config
            .TeamChallengeRewards.CalculateRewards(level, points, guild.Data.capacity * leaderboardResult.maxTotalScore)
            .Rewards;
        // Besides showing the empty note, this protects the index and the division below, which
        // need at least one reward.
        if (rewards.Count == 0)
            return false;

        Points.Text = $"{points:N0} Points";
        DI.ShowCopies(StepTemplate, steps, rewards.Count);
        // Reversed, so that the highest threshold gets the first row. The list itself keeps its
        // rising order, on which the steps below rely.
        foreach (var (row, step) in steps.Zip(rewards.Reverse()))
            row.Show(step, isReached: points >= step.Threshold);

        // With thresholds 100, 300 and 600, 200 points have reached one step, so next is 1, gained
        // is 100 of 200 needed, and the ladder fills to (1 + 0.5) / 3 = 0.5. At 700 points the cap
        // keeps next at 2, the share is 1 and the ladder is full.
        var next = Math.Min(rewards.Count(step => step.Threshold <= points), rewards.Count - 1);
        var start = next == 0 ? 0 : rewards[next - 1].Threshold;
        var (gained, needed) = (points - start, rewards[next].Threshold - start);
        RewardDisplayer.DisplayPrize(gained, needed, next + 1, rewards[next].Reward);
        Ladder.FillAmount = (next + TeamChallengeRewardView.ShareOf(gained, needed)) / rewards.Count;
        return true;
    }

    protected override void Update()
    {
        if (Team is { } team && countdown.TryUpdate(team.ChallengeResetTime - TimeSource.Now, out var text))
            TimeLeft.Text = text;
    }
}
