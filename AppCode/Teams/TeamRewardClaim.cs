using Lattix.Kelvra.Guilds;
using Lattix.MessageQueue;
using Lattix.Saving;
using PDLX.GameData;
using PDLX.Rewards;

namespace PDLX.Teams;

/// <summary>Pays the rewards of a finished team challenge.</summary>
public sealed class TeamRewardClaim(
    SaveData.GameData gameData,
    IGuildService guilds,
    AppConfiguration configuration,
    MessageQueueManager messages,
    RewardDataContext context,
    RewardProcessingService rewardProcessing
)
{
    private const string Source = "Team Challenge Reward";

    private TeamData Data => gameData.TeamData;

    /// <summary>Pays for the challenge that ended last, once, if the player was in the team when it began.</summary>
    public async Task ClaimPreviousChallengeAsync(CancellationToken cancellation)
    {
        if (guilds.IsKnownToHaveNoTeam())
            Data.LastEventVersionClaimed = TeamData.NoneClaimed;
        if (guilds.GuildInstanceManager.CurrentGuild is not { } team)
            return;

        var challenge = await team.LoadGuildChallengeAsync(forceNewFetch: false);
        cancellation.ThrowIfCancellationRequested();
        if (challenge?.PreviousVersionLeaderboard is not { } previous || !IsDue(team, previous.GetVersion()))
            return;

        var maxScore = team.Data.capacity * (await previous.FetchLeaderboardAsync()).maxTotalScore;
        cancellation.ThrowIfCancellationRequested();

        // With a maximum of 0 every step would count as reached.
        if (maxScore <= 0 || !IsDue(team, previous.GetVersion()))
            return;

        // Nothing is awaited between granting and marking, so a save holds both or neither.
        var announcement = Grant(team.Data.stats!.guildExperience, Math.Min(team.LastChallengePoints, maxScore), maxScore);
        Data.LastEventVersionClaimed = previous.GetVersion();
        await PresentAsync(announcement, cancellation);
    }

    /// <summary>Grants and announces the rewards for a score.</summary>
    public async Task GiveAsync(int teamExperience, int totalScore, int maxScore, CancellationToken cancellation) =>
        await PresentAsync(Grant(teamExperience, totalScore, maxScore), cancellation);

    /// <summary>The team holds the points of only the last version, and moves on when the next one ends.</summary>
    private bool IsDue(Guild team, int version) =>
        version == team.ChallengeVersion - 1
        && Data.LastEventVersionClaimed < version
        && team.LocalMember is { } member
        && member.JoinedTime <= team.PreviousVersionStartTime;

    /// <returns>What to tell the player; null when there was nothing to grant.</returns>
    private string? Grant(int teamExperience, int totalScore, int maxScore)
    {
        var level = configuration.TeamsConfig.GetLevelForExperience(teamExperience);
        var rewards = configuration.TeamsConfig.TeamChallengeRewards.GetAllRewards(level, totalScore, maxScore);
        if (rewards.Count == 0)
            return null;

        rewards.Apply(context, Source);
        var lines = string.Join('\n', rewards.Select(entry => entry.GetDisplayString(context, includeQuantity: true)));
        return $"Your level {level.Level} team scored {totalScore} points in the previous challenge.\n\n{lines}";
    }

    private async Task PresentAsync(string? announcement, CancellationToken cancellation)
    {
        if (announcement is null)
            return;

        await messages.GameMessages.QueueAlertAsync(announcement, "Team Challenge Complete!");
        cancellation.ThrowIfCancellationRequested();
        await rewardProcessing.ProcessAllRewardsAsync();
    }
}
