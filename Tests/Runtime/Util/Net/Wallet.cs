/*
 * Plays the game's part in reward delivery for tests, keeping rewards as text and the highest
 * applied ID in memory.
 */
using Engine.Json;
using Lattix.Util.Net.Services.Rewards;

namespace Tests.Runtime.Util.Net;

/// <summary>Writes down the server's rewards; those of a set share a line.</summary>
internal sealed class Wallet : IUserRewardsDelegate
{
    private long highestID;

    public List<string> Applied { get; } = [];

    public long GetHighestAppliedRewardId() => highestID;

    /// <summary>
    /// The ID is stored as given, without comparison, so a lower one would replace a higher.
    /// </summary>
    public void UpdateHighestAppliedRewardId(long id) => highestID = id;

    public void ProcessSingleReward(UserReward reward) => Applied.Add($"{reward}");

    public void ProcessRewardSet(IReadOnlyList<UserReward> rewards, JsonMap fullRewardData) => Applied.Add(string.Join(", ", rewards));
}
