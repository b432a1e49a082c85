/*
 * Checks that payments in Zaps are counted over a time window, both through ZapManager and through
 * the formula ZapsSpentInLastXHours. The constructor sets a balance of 20 Zaps; the tests pay with
 * Spend, then skip time or restart, and count again.
 */
using Lattix.Saving;
using Lattix.Util.VKS;
using PDLX.Currencies;
using PDLX.GameData;

namespace Tests.AppCode.Currencies;

public sealed class ZapManagerTests : IDisposable
{
    private static readonly TimeSpan Hour = TimeSpan.FromHours(1);

    private readonly TestGame game = new();

    public ZapManagerTests() => game.SetBalance(CurrencyType.Zaps, 20);

    private ZapManager Zaps => game.Get<ZapManager>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Each_payment_in_Zaps_counts_once_and_a_load_keeps_the_newest()
    {
        Spend(CurrencyType.Zaps, 3);
        // Only 17 Zaps are left, so this payment fails and is not counted. The one before counts
        // as 1 although it cost 3.
        Spend(CurrencyType.Zaps, 500);
        Spend(CurrencyType.Cash, 1);
        Assert.Equal(1.0, CountByFormula());

        for (var zap = 0; zap < 9; zap++)
            Spend(CurrencyType.Zaps, 1);
        game.Restart();
        // Ten payments were made, but only the newest six survive the load.
        Assert.Equal(6.0, CountByFormula());

        game.Skip(2 * Hour);
        Assert.Equal(0.0, CountByFormula());
    }

    [Fact]
    public void A_formula_parsed_before_a_reload_counts_the_zaps_of_the_new_save_game()
    {
        var formula = new SerializableExpression("@ZapsSpentInLastXHours(1)");
        // Evaluated once before the restart, so that anything the formula kept from the old game
        // would show afterwards.
        Assert.Equal(0.0, Evaluate());

        game.Restart();
        Spend(CurrencyType.Zaps, 1);

        Assert.Equal(1.0, Evaluate());

        double Evaluate() => formula.GetValue<double>(game.Get<EvaluatorVariablesFactory>().Create());
    }

    [Fact]
    public void Observers_hear_when_a_spend_leaves_their_window()
    {
        Zaps.BeginObservingTimeSpan(Hour);
        Zaps.BeginObservingTimeSpan(Hour);
        for (var zap = 0; zap < 2; zap++)
        {
            Spend(CurrencyType.Zaps, 1);
            game.Skip(0.4 * Hour);
        }

        var counts = new List<int>();
        Zaps.ZapHistoryChanged += () => counts.Add(Zaps.GetZapsSpentInTimeWindow(Hour));
        // Observing began twice, so one stop leaves it running. The payments lie at 0 and 0.4
        // hours: at 1.1 hours the first has left the window and 1 is counted. The second leaves at
        // 1.4, after the last stop, and goes unheard.
        Zaps.StopObservingTimeSpan(Hour);
        game.Skip(0.3 * Hour);
        Zaps.StopObservingTimeSpan(Hour);
        game.Skip(Hour);

        Assert.Equal([1], counts);
    }

    private static double CountByFormula() =>
        new SerializableExpression("@ZapsSpentInLastXHours(1)").GetValue<double>(new EvaluatorVariables());

    private void Spend(CurrencyType currency, int amount) => game.Save.Currency.GetSpendable(currency, amount, "test").Spend();
}
