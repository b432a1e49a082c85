using Lattix.Saving;
using Lattix.Util.VKS;

namespace PDLX.RaceEvents;

/// <summary>Paid with a victory when a condition holds.</summary>
public sealed record SpeculativeReward
{
    public SerializableExpression Condition { get; set; } = "";

    public RewardData Rewards { get; set; } = new();
}
