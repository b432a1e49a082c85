namespace Lattix.Util.Net.Services.Tournaments;

/// <summary>The scores of the player's friends, under the service's names.</summary>
public sealed class SocialLeaderboard<TScore>
{
    public SocialLeaderboardScore<TScore>[]? scores { get; init; }
}

public sealed class SocialLeaderboardScore<TScore> : TournamentLeaderboardScore<TScore>
{
    public string? socialIdentityProvider { get; init; }

    public string? socialIdentityID { get; init; }

    public int rank { get; init; }
}
