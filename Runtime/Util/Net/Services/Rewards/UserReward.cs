using Engine.Json;
using Lattix.Util.Collections;

namespace Lattix.Util.Net.Services.Rewards;

/// <param name="rawData">The reward as it arrived.</param>
public sealed class UserReward(string rewardType, long rewardAmount, JsonMap rawData)
{
    public string RewardType { get; } = rewardType;

    public long RewardAmount { get; } = rewardAmount;

    /// <summary>A further member of the reward.</summary>
    public T? Get<T>(string key, T? defaultValue = default) => rawData.Get(key, defaultValue);

    public override string ToString() => $"{RewardAmount} {RewardType}";
}
