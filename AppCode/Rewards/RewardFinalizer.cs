/*
 * Replaces tokens in a fixed chain of steps, each of which receives the reward that the one before
 * returned.
 */
using Lattix.Saving;
using Lattix.Util.VKS;
using PDLX.Crates;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.SaveData;

namespace PDLX.Rewards;

/// <summary>Turns the tokens of a configured reward into what they stand for at this moment.</summary>
public sealed class RewardFinalizer(
    CrateService crates,
    CarRestorationModel restoration,
    RewardPerShineManager perShine,
    AppConfiguration configuration,
    GameDataManager garage
)
{
    /// <inheritdoc cref="RewardProcessingService.FinalizeRewardData"/>
    public RewardData Convert(RewardData rewards, EvaluatorVariables? context)
    {
        // Runs from the inside out: crates, project parts, then material for the current vehicle.
        // A later step can thus replace tokens that an earlier one has put in.
        var converted = ConvertCurrentVehicleParts(restoration.ConvertProjectParts(crates.SelectCrates(rewards)));
        return context is null ? converted : perShine.ConvertRewards(context, converted);
    }

    /// <summary>
    /// The result depends on the vehicle in the loadout at the time of the call.
    /// </summary>
    private RewardData ConvertCurrentVehicleParts(RewardData rewards) =>
        rewards.Replace<CurrentVehicleUpgradeMaterial>(
            configuration.Inventory,
            (_, amount) => new RewardData().AddInventory(garage.GetCurrentLoadout().VehicleBody.UpgradeMaterial?.ID, amount)
        );
}
