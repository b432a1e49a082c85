/*
 * Gives a guild a challenge from the moment it is constructed and lets a test replace, clear or
 * load it. Two switches steer LoadGuildChallengeAsync: one hands the call to the base class, the
 * other chooses between the current challenge and null.
 */
using Lattix.GameData;
using Lattix.Kelvra.Guilds.Api;
using Lattix.Kelvra.Guilds.Challenges;
using Lattix.Util.Notifications;

namespace Lattix.Kelvra.Guilds.Testing;

/// <summary>A guild with a weekly challenge that needs no leaderboard service.</summary>
public sealed class TestGuild : Guild
{
    public const string GuildCreatedNotification = "TestGuildGuildCreated";
    public const string LeaderboardID = "TEST";

    private readonly GameplayConfigurationConstantsManager constants;

    public TestGuild(
        GuildData data,
        IGuildService guildService,
        ILeaderboardIDProvider leaderboardIDs,
        bool loadGuildObjects,
        GameplayConfigurationConstantsManager constants
    )
        : base(data, guildService, leaderboardIDs, loadGuildObjects)
    {
        // Must come before SetTestChallenge, which passes this field on to the new challenge.
        this.constants = constants;
        SetTestChallenge(LeaderboardID);
        // Posted last, so that observers receive a guild that already has its challenge.
        NotificationCenter.DefaultCenter.PostNotification(GuildCreatedNotification, this);
    }

    public bool LoadRealGuildChallenge { get; set; }

    /// <summary>Makes a load answer with the test challenge instead of none.</summary>
    public bool InvokeOnSuccessAfterLoadGuildChallenge { get; set; }

    public override TimeSpan ChallengeResetFrequency => TimeSpan.FromDays(7);

    /// <summary>
    /// Builds a new challenge with its own leaderboards, so points added to the former one are not
    /// carried over.
    /// </summary>
    public void SetTestChallenge(string id) => GuildChallenge = new TestGuildChallenge(this, id, constants);

    public void ClearCurrentChallenge() => GuildChallenge = null;

    public void TriggerGuildChanged(bool updateIfPending) => RaiseGuildChanged(updateIfPending);

    /// <summary>
    /// LoadRealGuildChallenge takes precedence. Otherwise forceNewFetch is ignored and the result
    /// can be null despite its type.
    /// </summary>
    public override Task<GuildChallenge> LoadGuildChallengeAsync(bool forceNewFetch) =>
        LoadRealGuildChallenge
            ? base.LoadGuildChallengeAsync(forceNewFetch)
            : Task.FromResult((InvokeOnSuccessAfterLoadGuildChallenge ? GuildChallenge : null)!);
}
