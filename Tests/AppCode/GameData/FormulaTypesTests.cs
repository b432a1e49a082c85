/*
 * Checks what formulas may do with game objects once FormulaTypes.Register has run, which the
 * TestGame is given as a setup step. Run places one object in a fresh set of the game's variables
 * under a chosen name and executes the code; the tests then look at the object or the result.
 */
using Lattix.Saving;
using Lattix.Util.VKS;
using PDLX.GameData;
using PDLX.Gameplay.Timing;

namespace Tests.AppCode.GameData;

public sealed class FormulaTypesTests : IDisposable
{
    private readonly TestGame game = new(_ => FormulaTypes.Register());

    public void Dispose() => game.Dispose();

    [Fact]
    public void An_ability_changes_the_shift_that_it_is_given()
    {
        var shift = new ShiftData { Quality = QTEResult.Perfect, BoostMultiplier = 1f };

        // The formula works on the very object passed in, so the changes show in shift afterwards.
        Run("$shift->BoostMultiplier = 2f; $shift->BoostDuration = 0.5;", "$shift", shift);

        Assert.Equal((2f, 0.5f), (shift.BoostMultiplier, shift.BoostDuration));
    }

    [Fact]
    public void A_formula_adds_to_the_rewards_and_reads_the_balances()
    {
        game.SetBalance(CurrencyType.Gold, 7);
        var rewards = new RewardData();

        // $SaveGame is not set by the test; it comes from the variables that the factory creates.
        // The 7 Gold are cast to int and added as Dice.
        Run(
            "({RewardData}$rewards)=>$AddCurrency(CurrencyType->Dice, {int}(({ISaveGameBase}$SaveGame)->Currency=>$GetCurrency(CurrencyType->Gold)->Balance));",
            "$rewards",
            rewards
        );

        Assert.Equal(7, rewards.GetCurrency(CurrencyType.Dice)?.Amount);
    }

    [Fact]
    public void A_part_can_be_read_but_not_changed_and_the_refusal_is_logged()
    {
        var part = game.Catalogue.Inventory.GetItems<VehiclePart>().First(part => part.BasePower > 0);
        var power = part.BasePower;

        // The refused assignment does not stop the program: the return still runs and gives the
        // old power.
        Assert.Equal(power, Run("$part->BasePower = 1; return $part->BasePower;", "$part", part));
        Assert.Contains(game.Test.LogLines, line => line.ToString().Contains("Formulas cannot change"));
    }

    private object? Run(string code, string name, object value)
    {
        var context = game.Get<EvaluatorVariablesFactory>().Create();
        context.SetContextValue(name, value);
        return new SerializableProgram(code).GetValue(context);
    }
}
