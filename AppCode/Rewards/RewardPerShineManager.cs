using Lattix.Saving;
using Lattix.Util.Maths;
using Lattix.Util.VKS;
using PDLX.GameData;

namespace PDLX.Rewards;

/// <summary>Replaces <see cref="RewardPerShine"/> tokens by what they pay for a car's shine.</summary>
public sealed class RewardPerShineManager(AppConfiguration configuration)
{
    /// <summary>The reward itself when it has no such token.</summary>
    /// <param name="context">Holds the car's stats.</param>
    public RewardData ConvertRewards(EvaluatorVariables context, RewardData rewardData) =>
        rewardData.Replace<RewardPerShine>(configuration.Inventory, (token, _) => token.GetRewardData(Mathd.RoundToInt(context["shine"])));
}
