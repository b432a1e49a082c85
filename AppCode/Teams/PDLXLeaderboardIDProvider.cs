using Lattix.Kelvra.Guilds.Challenges;

namespace PDLX.Teams;

public sealed class PDLXLeaderboardIDProvider : ILeaderboardIDProvider
{
    public string GuildChallengeLeaderboardID => "guild_challenge_points";
}
