using System.Text.Json;
using Engine.Platform;
using Lattix.Util.Device;
using Lattix.Util.UI;

namespace Lattix.GameServices;

/// <summary>The game service of this machine. Its one account is created by the first manual sign-in and kept in a file.</summary>
public sealed class LocalSocialPlatform : ISocialPlatform
{
    public const string SignInText = "Sign In";
    public const string FileName = "gameService.json";

    private const string Title = "Game Service";
    private const string UserName = "Local Player";

    private readonly string path = Path.Combine(ApplicationUtils.PersistentDataPath, FileName);
    private Account? account;

    /// <summary>While true, every request fails.</summary>
    public bool IsUnavailable { get; set; }

    public List<AchievementDescription> Achievements { get; } = [];

    public SocialUser? LocalUser { get; private set; }

    private Account? ReachableAccount => IsUnavailable ? null : account;

    public Task<bool> AuthenticateAsync() => Task.FromResult(!IsUnavailable && SignIn(LoadAccount()));

    public async Task<SignInStatus> AuthenticateManuallyAsync()
    {
        if (IsUnavailable)
            return SignInStatus.InternalError;

        if (
            await NativeDialog.AskAsync(Title, $"Sign in as {UserName}? The account exists only on this computer.", SignInText, "Cancel")
            != SignInText
        )
            return SignInStatus.Canceled;

        SignIn(LoadAccount() ?? new Account(RandomHex(16), RandomHex(48), [], []));
        Save();
        return SignInStatus.Success;
    }

    public Task<string?> RequestServerSideAccessAsync() => Task.FromResult(ReachableAccount?.AccessCode);

    public Task<IReadOnlyList<SocialUser>> LoadUsersAsync(IEnumerable<string> userIDs) =>
        Task.FromResult<IReadOnlyList<SocialUser>>(ReachableAccount is { } known && userIDs.Contains(known.PlayerID) ? [LocalUser!] : []);

    public Task<IReadOnlyList<AchievementDescription>> LoadAchievementDescriptionsAsync() =>
        Task.FromResult<IReadOnlyList<AchievementDescription>>(IsUnavailable ? [] : Achievements);

    public Task<IReadOnlyDictionary<string, float>> LoadAchievementProgressAsync() =>
        Task.FromResult<IReadOnlyDictionary<string, float>>(ReachableAccount?.Progress ?? []);

    public Task<bool> ReportProgressAsync(string achievementID, float percent) =>
        Change(known => known.Progress[achievementID] = Math.Max(percent, known.Progress.GetValueOrDefault(achievementID)));

    public Task<bool> ReportScoreAsync(string leaderboardID, long score, string? tag) =>
        Change(known => known.Scores.Add(new StoredScore(leaderboardID, score, tag, World.Time.GetUtcNow())));

    public Task<IReadOnlyList<SocialScore>> LoadTopScoresAsync(string leaderboardID, LeaderboardScope scope, bool friendsOnly, int max)
    {
        var since = scope switch
        {
            LeaderboardScope.Daily => World.Time.GetUtcNow().AddDays(-1),
            LeaderboardScope.Weekly => World.Time.GetUtcNow().AddDays(-7),
            _ => DateTimeOffset.MinValue,
        };
        var best = ReachableAccount
            ?.Scores.Where(score => score.LeaderboardID == leaderboardID && score.Date >= since)
            .MaxBy(static score => score.Value);
        return Task.FromResult<IReadOnlyList<SocialScore>>(
            best is null || max < 1 ? [] : [new SocialScore(account!.PlayerID, best.Value, Rank: 1, best.Tag)]
        );
    }

    public void ShowAchievements() =>
        ShowList(Achievements.Select(achievement => $"{achievement.Title}: {account?.Progress.GetValueOrDefault(achievement.ID):0}%"));

    public void ShowLeaderboards() =>
        ShowList(
            (account?.Scores ?? [])
                .GroupBy(static score => score.LeaderboardID)
                .Select(static board => $"{board.Key}: {board.Max(static score => score.Value)}")
        );

    private static void ShowList(IEnumerable<string> lines) =>
        NativeDialog.Show(Title, string.Join('\n', lines.DefaultIfEmpty("Nothing here yet.")), "OK");

    private static string RandomHex(int length) => System.Security.Cryptography.RandomNumberGenerator.GetHexString(length, lowercase: true);

    private bool SignIn(Account? known)
    {
        account = known;
        LocalUser = known is null ? null : new SocialUser(known.PlayerID, UserName);
        return known is not null;
    }

    private Task<bool> Change(Action<Account> change)
    {
        if (ReachableAccount is not { } known)
            return Task.FromResult(false);

        change(known);
        Save();
        return Task.FromResult(true);
    }

    private Account? LoadAccount()
    {
        try
        {
            return File.Exists(path) ? JsonSerializer.Deserialize<Account>(PatientFile.ReadText(path)) : null;
        }
        catch (JsonException)
        {
            Log.W($"The game service's account is damaged; the file is now {AtomicFile.SetAside(path)}.");
            return null;
        }
    }

    private void Save() => AtomicFile.WriteText(path, JsonSerializer.Serialize(account));

    private sealed record Account(string PlayerID, string AccessCode, Dictionary<string, float> Progress, List<StoredScore> Scores);

    private sealed record StoredScore(string LeaderboardID, long Value, string? Tag, DateTimeOffset Date);
}
