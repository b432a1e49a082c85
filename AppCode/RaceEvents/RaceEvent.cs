using Engine.Assets;
using Engine.Drawing;
using Lattix.Saving;
using Lattix.Util.VKS;
using PDLX.Menu.Garage.Model;

namespace PDLX.RaceEvents;

/// <summary>An event that players can choose.</summary>
public sealed class RaceEvent : AbstractRaceEvent
{
    private const string RewardsKey = "$rewards";

    public RaceEventColor? Color { get; set; }

    public RaceEventRarity? Rarity { get; set; }

    public AssetReference<Sprite>? Background { get; set; }

    public CurrencyAmount EntryFee { get; set; } = new(CurrencyType.Tickets, 0);

    public List<SpeculativeReward> SpeculativeRewards { get; set; } = [];

    /// <summary>The player's level from which the event is offered; 0 or less when something else offers it.</summary>
    public int UnlockLevel { get; set; }

    /// <summary>A multiplier of the event's offer weight.</summary>
    public SerializableExpression? OfferConditions { get; set; }

    // What a victory changes in the offer.

    public List<RaceEvent> EventsToRemoveUponVictory { get; set; } = [];

    public List<RaceEvent> EventsToAddUponVictory { get; set; } = [];

    // The chain that the event belongs to.

    public RaceEvent? FirstEvent { get; set; }

    public RaceEvent? NextEvent { get; set; }

    /// <summary>The selected car must meet all.</summary>
    public List<RaceVehicleRequirement> VehicleRequirements { get; set; } = [];

    /// <summary>Formulas see the reward as it grows, under "$rewards".</summary>
    /// <inheritdoc/>
    public override RewardData CalculateRewards(EvaluatorVariables context)
    {
        var rewards = new RewardData();
        context.SetContextValue(RewardsKey, rewards);
        rewards.AddRange(Rewards);
        foreach (var extra in SpeculativeRewards.Concat(Color?.SpeculativeRewards ?? []))
        {
            if (extra.Condition.GetValue<bool>(context))
                rewards.AddRange(extra.Rewards);
        }

        return rewards.AddRange((Rarity ?? FirstEvent?.Rarity)?.Rewards);
    }

    /// <summary>How often the event is offered in comparison to others; at 0 or less it never is.</summary>
    /// <param name="context">The car's stats.</param>
    public float GetOfferWeight(EvaluatorVariables context)
    {
        var weight = Rarity?.Weight ?? 0f;
        if (weight > 0f && OfferConditions is { IsEmpty: false })
            weight *= OfferConditions.GetValue<float>(context);
        if (!(weight > 0f))
            return 0f;
        if (Color?.OfferConditionModifier is not { IsEmpty: false } modifier)
            return weight;

        context["weight"] = weight;
        return modifier.GetValue<float>(context);
    }

    /// <inheritdoc cref="RaceVehicleRequirement.IsSatisfiedBy"/>
    public bool IsValidForVehicle(VehicleInstanceSnapshot car, EvaluatorVariables context) =>
        VehicleRequirements.TrueForAll(requirement => requirement.IsSatisfiedBy(car, context));
}
