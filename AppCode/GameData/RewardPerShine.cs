using Lattix.GameData;
using Lattix.Saving;

namespace PDLX.GameData;

/// <summary>A reward token for races that becomes a reward for each point of the car's shine.</summary>
public sealed class RewardPerShine : InventoryItem
{
    /// <summary>The reward for one point.</summary>
    public RewardData RewardData { get; set; } = new();

    /// <summary>Null for a car without shine.</summary>
    public RewardData? GetRewardData(int shine) => shine < 1 ? null : new RewardData(RewardData.Select(entry => entry.Times(shine)));
}
