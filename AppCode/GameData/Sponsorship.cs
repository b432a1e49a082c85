using Lattix.GameData;
using Lattix.Util.VKS;

namespace PDLX.GameData;

/// <summary>A firm that helps for some time.</summary>
public sealed class Sponsorship : DurationItem
{
    public SponsorshipRarity? Rarity { get; set; }

    /// <summary>The player's level from which it is offered.</summary>
    public int UnlockLevel { get; set; } = 1;

    /// <inheritdoc cref="CrewMember.AbilityProgram"/>
    public SerializableProgram AbilityProgram { get; set; } = "";

    public string Description { get; set; } = "";

    /// <inheritdoc cref="CrewMember.DescriptionExpression"/>
    public SerializableExpression DescriptionExpression { get; set; } = "";

    /// <summary>By which tokens ask for it.</summary>
    public string[] Tags { get; set; } = [];

    /// <summary>Takes its place when it is awarded again while it runs.</summary>
    public Sponsorship? NextLevel { get; set; }

    public void ApplyEffects(EvaluatorVariables context) => AbilityProgram.GetValue(context);
}

/// <summary>A token for the offer of a sponsorship of this rarity.</summary>
public sealed class SponsorshipRarity : InventoryItem
{
    public float Weight { get; set; } = 1f;
}

/// <summary>A token for the offer of a sponsorship with one of its tags.</summary>
public sealed class SponsorshipTagged : InventoryItem
{
    public string[] Tags { get; set; } = [];
}
