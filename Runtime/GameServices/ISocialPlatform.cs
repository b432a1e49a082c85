using Engine.Rendering.Materials;

namespace Lattix.GameServices;

public enum SignInStatus
{
    Success = 0,
    InternalError = 1,
    Canceled = 2,
}

public enum LeaderboardScope
{
    Daily = 0,
    Weekly = 1,
    Overall = 2,
}

public sealed record SocialUser(string ID, string Name)
{
    /// <summary>Null until it has been downloaded.</summary>
    public Texture? Image { get; set; }
}

public sealed record AchievementDescription(string ID, string Title, string AchievedDescription, string UnachievedDescription, int Points);

/// <param name="Tag">The text that was submitted with the score, if any.</param>
public sealed record SocialScore(string UserID, long Value, int Rank, string? Tag);

/// <summary>The platform's game service: its player account, achievements and leaderboards. Tasks resume on the main thread.</summary>
public interface ISocialPlatform
{
    /// <summary>Null while nobody is signed in.</summary>
    SocialUser? LocalUser { get; }

    /// <summary>Signs in without asking the player.</summary>
    Task<bool> AuthenticateAsync();

    /// <summary>Shows the service's own sign-in dialog.</summary>
    Task<SignInStatus> AuthenticateManuallyAsync();

    /// <summary>The code that proves the local user to the authentication service; null while nobody is signed in.</summary>
    Task<string?> RequestServerSideAccessAsync();

    /// <summary>Unknown IDs are left out.</summary>
    Task<IReadOnlyList<SocialUser>> LoadUsersAsync(IEnumerable<string> userIDs);

    /// <summary>Empty when the request has failed.</summary>
    Task<IReadOnlyList<AchievementDescription>> LoadAchievementDescriptionsAsync();

    /// <summary>The local user's progress in percent, by achievement ID.</summary>
    Task<IReadOnlyDictionary<string, float>> LoadAchievementProgressAsync();

    Task<bool> ReportProgressAsync(string achievementID, float percent);

    Task<bool> ReportScoreAsync(string leaderboardID, long score, string? tag);

    /// <summary>The best scores first; empty when the request has failed.</summary>
    Task<IReadOnlyList<SocialScore>> LoadTopScoresAsync(string leaderboardID, LeaderboardScope scope, bool friendsOnly, int max);

    void ShowAchievements();

    void ShowLeaderboards();
}
