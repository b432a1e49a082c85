using Lattix.GameData;
using Lattix.Util.VKS;

namespace PDLX.GameData;

/// <summary>A sponsor whose ability applies for a limited time.</summary>
public sealed class Sponsorship : DurationItem
{
    public SponsorshipRarity? Rarity { get; set; }

    /// <summary>The lowest player level at which it is offered.</summary>
    public int UnlockLevel { get; set; } = 1;

    /// <inheritdoc cref="CrewMember.AbilityProgram"/>
    public SerializableProgram AbilityProgram { get; set; } = "";

    public string Description { get; set; } = "";

    /// <inheritdoc cref="CrewMember.DescriptionExpression"/>
    public SerializableExpression DescriptionExpression { get; set; } = "";

    /// <summary>Matched by <see cref="SponsorshipTagged"/> tokens.</summary>
    public string[] Tags { get; set; } = [];

    /// <summary>Replaces this sponsorship when another of its chain is awarded while it is active.</summary>
    public Sponsorship? NextLevel { get; set; }

    public void ApplyEffects(EvaluatorVariables context) => AbilityProgram.GetValue(context);
}

/// <summary>A reward token that becomes the offer of a sponsorship of this rarity.</summary>
public sealed class SponsorshipRarity : InventoryItem
{
    public float Weight { get; set; } = 1f;
}

/// <summary>A reward token that becomes the offer of a sponsorship with one of these tags.</summary>
public sealed class SponsorshipTagged : InventoryItem
{
    public string[] Tags { get; set; } = [];
}
