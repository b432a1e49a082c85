using Lattix.Saving;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.Sponsorships;
using PDLX.Rewards;

namespace PDLX.RaceEvents;

/// <summary>Pays the player what a race event owes.</summary>
public sealed class RacePayout(
    RewardDataContext rewardContext,
    CurrencyManager currencies,
    EvaluatorVariablesFactory variables,
    GarageController garage,
    RewardProcessingService rewardProcessing,
    SponsorshipController sponsorships
)
{
    private const string VictoryPostProcess = "$raceVictory";
    private const string VictorySource = "Last Race Result";
    private const string RefundSource = "Race Event Refund";

    /// <summary>Grants the event's rewards and the bonuses of the car's abilities, and lets sponsors make their offers.</summary>
    /// <returns>What the player has received.</returns>
    public RewardData PayVictory(AbstractRaceEvent raceEvent)
    {
        var context = variables.CreateForSelectedCar(garage);
        EvaluatorVariablesFactory.ExecutePostProcess(context, VictoryPostProcess, args: null);

        var earned = raceEvent.CalculateRewards(context);
        BonusPayouts.AddTo(earned, context);
        var rewards = rewardProcessing.FinalizeRewardData(earned, context);

        // Asked before the grant, which may fill the last crate slot.
        var received = new RewardData(
            rewards.Where(entry => entry.GetContentStatus(rewardContext) == RewardEntry.ContentStatus.ContainsContents)
        );
        rewards.Apply(rewardContext, VictorySource);

        sponsorships.PopulateGenericSponsorshipOffers((int)Math.Round(context[VehiclePartStatsCalculator.Shine]) + 1);
        sponsorships.PopulateTaggedSponsorshipOffers();
        return received;
    }

    public void RefundEntryFee(RaceEvent raceEvent)
    {
        if (raceEvent.EntryFee is { } fee)
            currencies.GetCurrency(fee.Currency).AwardInFull(fee.Amount, RefundSource);
    }
}
