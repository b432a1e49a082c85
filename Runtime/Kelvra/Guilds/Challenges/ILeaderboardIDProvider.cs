namespace Lattix.Kelvra.Guilds.Challenges;

/// <summary>Names the game's leaderboards.</summary>
public interface ILeaderboardIDProvider
{
    string GuildChallengeLeaderboardID { get; }
}
