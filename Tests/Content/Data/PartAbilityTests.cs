/*
 * Checks that the abilities of vehicle parts have an effect. Fit puts a part into the player's
 * car, and DescribeRace writes down as text what a launch, a shift and the shift window look like
 * with the selected parts. The first test compares that text with and without a part's ability;
 * the second runs a race through the game and counts the prize.
 */
using Lattix.Saving;
using Lattix.Util.VKS;
using PDLX.GameData;
using PDLX.Gameplay.Timing;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using PDLX.Rewards.Entries;
using PDLX.SaveData;
using Tests.AppCode.RaceEvents;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace Tests.Content.Data;

public class PartAbilityTests
{
    [Fact]
    public void Every_ability_changes_something_in_a_well_driven_race()
    {
        using var game = new TestGame();
        var parts = game.Catalogue.Inventory.GetItems<VehiclePart>().Where(static part => part.AbilityProgram is { IsEmpty: false });

        Assert.All(
            parts,
            part =>
            {
                Fit(game, part);
                var withAbility = DescribeRace(game);
                // The program is not put back. A part that stays fitted while later ones are
                // tested thus adds no ability to their races.
                part.AbilityProgram = null;
                Assert.NotEqual(DescribeRace(game), withAbility);
            }
        );
    }

    [Fact]
    public void Parts_that_pay_for_victories_add_to_the_prize()
    {
        using var game = new TestGame();
        Fit(game, (VehiclePart)game.Catalogue.Inventory.Get("CopperMind")!);
        Fit(game, (VehiclePart)game.Catalogue.Inventory.Get("FerrymanSix")!);
        // The balance is emptied after the parts are fitted, so what is there after the race is
        // the prize alone.
        game.SetBalance(CurrencyType.Cash, 0);

        game.Race(game.PlainEvent(), RaceResult.PlayerWon);

        Assert.Equal(220, game.Balance(CurrencyType.Cash));
        Assert.Single(game.Get<RaceResultsManager>().GetLastRaceResultRewards()!.OfType<RewardEntryHeat>());
    }

    private static void Fit(TestGame game, VehiclePart part)
    {
        var garage = game.Get<GameDataManager>();
        game.Give(part);
        // The garage must take note of the gift before the part can be selected. Single throws if
        // the player owns no instance of it, or more than one.
        garage.UpdateOwnedParts();
        garage.SelectPart(garage.GetOwnedInstances(part).Single());
    }

    /// <summary>Everything that abilities can have changed after a perfect launch and a perfect shift.</summary>
    private static string DescribeRace(TestGame game)
    {
        var garage = game.Get<GarageController>();
        var parts = garage.GetSelectedParts();
        // The stats become the variables on which the abilities work, so changes to either end up
        // in the same text.
        var context = VehiclePartStatsCalculator.CalculateStats(
            parts,
            garage.GetSelectedVehicleSnapshot(),
            new EvaluatorVariables { ["CurrentHeat"] = 5 }
        );
        VehiclePartStatsCalculator.ApplyPartAbilities(parts, context);
        var window = new QTEDifficulty { PerfectWindow = 100f };
        var shift = new ShiftData
        {
            Quality = QTEResult.Perfect,
            BoostMultiplier = 1f,
            BoostDuration = 1f,
        };
        var launch = new LaunchData(QTEResult.Perfect, null, 0f, QTEResult.Perfect, 1f, 0f, 0f);
        // The hooks get the objects themselves and may change them. The window and the shift are
        // read again below, whereas the launch counts only through the variables it leads to.
        EvaluatorVariablesFactory.ExecutePostProcess(context, "$onRaceLaunch", [launch]);
        EvaluatorVariablesFactory.ExecutePostProcess(context, "$onRaceShift", [shift]);
        EvaluatorVariablesFactory.ExecutePostProcess(context, "$postProcessShiftQTEWindow", [window]);

        // Abilities keep their strength in variables that end in "Amount", which are no effect.
        var effects = context.Where(static variable =>
            variable.Key != "level" && !variable.Key.EndsWith("Amount", StringComparison.Ordinal)
        );
        // Window and boosts start at the round values 100, 1 and 1, so an ability that touches
        // them shows in the text.
        return $"{string.Join(' ', effects)} {window.PerfectWindow} {shift.BoostMultiplier} {shift.BoostDuration}";
    }
}
