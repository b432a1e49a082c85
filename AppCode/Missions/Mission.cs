using Lattix.GameData;
using Lattix.Saving;
using Lattix.Util.VKS;

namespace PDLX.Missions;

/// <summary>A task that a game event advances, and that pays a reward when it is complete.</summary>
public sealed class Mission : Item
{
    public string Text { get; set; } = "";

    /// <summary>How often it is drawn in comparison to others.</summary>
    public float Weight { get; set; } = 1f;

    public int RequiredProgress { get; set; }

    public MissionType MissionType { get; set; }

    /// <summary>Explains the task; empty for none.</summary>
    public string TipId { get; set; } = "";

    public RewardData Rewards { get; set; } = new();

    /// <summary>Explains what the player has got; empty for none.</summary>
    public string RewardTipId { get; set; } = "";

    /// <summary>A factor of <see cref="Weight"/>.</summary>
    public SerializableExpression OfferConditions { get; set; } = "";

    public MissionTriggerDefinition? TriggerDefinition { get; set; }

    /// <param name="context">For the conditions.</param>
    public float GetOfferWeight(EvaluatorVariables context) =>
        OfferConditions.IsEmpty ? Weight : OfferConditions.GetValue<float>(context) * Weight;
}
