/*
 * Checks which player actions move a mission and by how much, one trigger kind at a time. Watch
 * makes the model follow a mission with the given trigger and returns its instance; the test then
 * acts through the game's own controllers and compares Progress. Watching comes before the action,
 * except where a trigger is meant to count what was reached earlier. Missions that must stay at
 * zero are watched beside the others, to show that filters hold.
 */
using Lattix.Saving;
using PDLX.GameData;
using PDLX.Ladder;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.Sponsorships;
using PDLX.Missions;
using PDLX.Missions.Triggers;
using PDLX.RaceEvents;
using PDLX.SaveData;
using Tests.AppCode.RaceEvents;
using static PDLX.Missions.Triggers.MissionTriggerDefinitionBeginnerStep;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace Tests.AppCode.Missions;

/// <summary>The triggers of the menus. Those of the race are driven in <c>Tests.Play.MissionRaceTests</c>.</summary>
public sealed class MissionTriggerTests : IDisposable
{
    /// <summary>
    /// The single career milestone is there to be completed by heat in the test of completed
    /// missions.
    /// </summary>
    private readonly TestGame game = new(static game => game.Catalogue.UseMissions((MissionType.CareerMilestone, 1)));

    private VehiclePartManagementController Parts => game.Get<VehiclePartManagementController>();

    private GarageController Garage => game.Get<GarageController>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Only_the_named_currency_counts_by_its_amount()
    {
        var mission = Watch(new MissionTriggerDefinitionSpendCurrency { Currency = CurrencyType.Gold });

        // Spends 15 of both currencies: 30 would mean that cash counted too, and 1 that purchases
        // were counted instead of amounts.
        foreach (var currency in (CurrencyType[])[CurrencyType.Cash, CurrencyType.Gold])
        {
            game.SetBalance(currency, 100);
            game.Get<CurrencyManager>().GetCurrency(currency).Spend(15, "test");
        }

        Assert.Equal(15, mission.Progress);
    }

    [Fact]
    public void Upgrades_count_by_kind_and_new_level()
    {
        // Leaves out the body, because the mission with Vehicle set has to stay at 0 while an
        // ordinary part is upgraded.
        var part = Garage.GetSelectedParts().First(static owned => owned.Part is not VehicleBody);
        MissionInstance[] missions =
        [
            Watch(new MissionTriggerDefinitionUpgradeVehiclePart()),
            Watch(new MissionTriggerDefinitionUpgradeVehiclePart { MinLevel = part.Level + 2 }),
            Watch(new MissionTriggerDefinitionUpgradeVehiclePart { Vehicle = true }),
        ];
        // Plenty of cash and material, so neither upgrade is refused for its cost.
        game.SetBalance(CurrencyType.Cash, 1_000_000);
        game.Give(part.Part.UpgradeMaterial!, 10_000);

        Parts.UpgradePart(part);
        Parts.UpgradePart(part);

        // Both upgrades count without a filter. Only the second reaches the starting level plus 2,
        // and neither is an upgrade of the vehicle itself.
        Assert.Equal([2, 1, 0], missions.Select(static mission => mission.Progress));
    }

    [Fact]
    public void Fitting_a_part_counts_as_a_swap_and_a_stat_counts_from_its_threshold_on()
    {
        var power = (float)Garage.StatsContext!["power"];
        var swap = Watch(new MissionTriggerDefinitionBeginnerStep { Step = BeginnerStep.SwapPart });
        // Lies just below the current power, so this mission must count as soon as it is watched,
        // before anything is fitted.
        var reached = Watch(new MissionTriggerDefinitionOwnVehicleWithStat { Threshold = power - 1f });
        var tooHigh = Watch(new MissionTriggerDefinitionOwnVehicleWithStat { Threshold = power * 100f });
        Assert.Equal(1, reached.Progress);
        // Needs an engine that isn't fitted yet, as fitting the same one would be no swap.
        var other = game.Catalogue.Inventory.GetItems<EngineVehiclePart>().First(part => !Garage.VehicleSelection.Loadout!.Contains(part));
        game.Give(other);

        Parts.EquipPart(game.Get<GameDataManager>().GetOwnedInstances(other)[0]);

        // The hundredfold threshold stays out of reach, so a changed stat alone must not count.
        Assert.Equal((1, 0), (swap.Progress, tooHigh.Progress));
    }

    [Fact]
    public void A_quick_repair_counts_the_durability_that_it_restores()
    {
        var mission = Watch(new MissionTriggerDefinitionRepairDurability());
        // Durability starts at 1, so the restored amount is the final durability less 1. Progress
        // follows that amount and not the number of repairs.
        game.Get<DurabilityController>().SetDurability(Garage.GetSelectedVehicleData(), 1f);
        game.SetBalance(CurrencyType.Wrenches, 1);

        Assert.True(Garage.TryQuickRepair());

        Assert.Equal(Garage.GetSelectedVehicleSnapshot().Durability - 1, mission.Progress);
    }

    [Fact]
    public void Levels_count_above_the_start_level_including_those_reached_before()
    {
        var early = Watch(new MissionTriggerDefinitionLevelUp { StartFromLevel = 5 });
        var player = game.Get<PlayerManager>();
        // Reaching level 7 passes 6 and 7, two levels above the start level, while only the early
        // mission is watching.
        while (player.Level < 7)
            player.LevelUp();

        var late = Watch(new MissionTriggerDefinitionLevelUp { StartFromLevel = 5 });
        player.LevelUp();

        // At level 8 both stand at 8 - 5 = 3. The late mission saw only the last step, so it must
        // have been credited with the 2 earlier levels.
        Assert.Equal((3, 3), (early.Progress, late.Progress));
    }

    [Fact]
    public void Licence_sponsorships_and_completed_missions_count_once_each()
    {
        MissionInstance[] missions =
        [
            Watch(new MissionTriggerDefinitionCompleteLicense()),
            Watch(new MissionTriggerDefinitionGainSponsorship()),
            Watch(new MissionTriggerDefinitionCompleteMission()),
            Watch(new MissionTriggerDefinitionCompleteMission { MissionTypeFilter = [MissionType.Hard] }),
        ];

        game.Get<LicenseManager>().EarnLicense();
        game.Get<SponsorshipModel>().AddSponsorship(game.Catalogue.Expirables.GetItems<Sponsorship>()[0]);
        // Heat of 3 completes the career milestone. That counts for the mission without a filter,
        // but not for the one that asks for hard missions.
        game.Get<HeatManager>().IncrementHeat(3);

        Assert.Equal([1, 1, 1, 0], missions.Select(static mission => mission.Progress));
    }

    /// <summary>
    /// Two wins of three are needed: a loss in between does no harm, two straight wins count
    /// without a third race, and one win with two losses counts nothing.
    /// </summary>
    [Theory]
    [InlineData(1, RaceResult.PlayerWon, RaceResult.PlayerLost, RaceResult.PlayerWon)]
    [InlineData(1, RaceResult.PlayerWon, RaceResult.PlayerWon)]
    [InlineData(0, RaceResult.PlayerWon, RaceResult.PlayerLost, RaceResult.PlayerLost)]
    public void A_best_of_three_counts_once_when_it_is_won(int expected, params RaceResult[] results)
    {
        var mission = Watch(new MissionTriggerDefinitionCompleteMultiRaceEvent());

        game.Race(game.PlainEvent(races: 3, winsRequired: 2), results);
        game.Get<RaceResultsManager>().ApplyLastRaceResult();

        Assert.Equal(expected, mission.Progress);
    }

    private MissionInstance Watch(MissionTriggerDefinition trigger) => game.Get<MissionsModel>().Watch(game.Data.Missions, trigger);
}
