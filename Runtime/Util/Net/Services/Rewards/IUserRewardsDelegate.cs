using Engine.Json;

namespace Lattix.Util.Net.Services.Rewards;

/// <summary>Applies the rewards that the server grants, and remembers how far it has come.</summary>
public interface IUserRewardsDelegate
{
    long GetHighestAppliedRewardId();

    void UpdateHighestAppliedRewardId(long id);

    void ProcessSingleReward(UserReward reward);

    void ProcessRewardSet(IReadOnlyList<UserReward> rewards, JsonMap fullRewardData);
}
