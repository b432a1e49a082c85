using Lattix.Kelvra.Guilds.Challenges;

namespace PDLX.Teams;

/// <summary>Names the leaderboard behind the team challenge.</summary>
public sealed class PDLXLeaderboardIDProvider : ILeaderboardIDProvider
{
    public string GuildChallengeLeaderboardID => "guild_challenge_points";
}
