/*
 * Pins down the rules for money: the first balance, awards up to a maximum, spending, reports to
 * analytics, the text of amounts and prices of several parts. Most tests adjust the settings of
 * the economy, act through Cash and compare the balance. CashEvents narrows the analytics lines to
 * those of cash, so that events of other items do not disturb the comparison.
 */
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Util.VKS;

namespace Tests.Runtime.Saving;

public sealed class CurrencyTests : IDisposable
{
    private readonly TestEconomy economy = new();

    private Currency Cash => economy.Game.Currency.GetCurrency(CurrencyType.Cash);

    private IEnumerable<string> CashEvents =>
        economy.Analytics.Lines.Where(static line => line.StartsWith("Cash", StringComparison.Ordinal));

    public void Dispose() => economy.Dispose();

    [Fact]
    public void A_new_game_gets_its_first_balance_once()
    {
        // The settings come before the first use of Cash, because the new game takes its first
        // balance and items from them.
        economy.Cash.InitialValue = 500;
        economy.Settings.DefaultInventoryItems.Add(new() { ID = "hood" });
        economy.Settings.DefaultInventoryItems.Add(new() { ID = "wheel", Quantity = 4 });

        Assert.True(Cash.Spend(500, "shop"));
        Assert.True(economy.Game.Inventory.Spend("wheel", 4));
        Assert.True(economy.Game.GameData.Validate());
        // Everything but the hood is spent, so the loaded game holds zeros that must not be taken
        // for a game still waiting for its first balance. A second gift would show as 500 cash, 4
        // wheels or another event.
        var later = economy.Load(economy.Game.GameData);
        later.Currency.BecomeCurrentGame();
        later.Currency.ResignCurrentGame();

        Assert.Equal(0, later.Currency.GetCurrency(CurrencyType.Cash).Balance);
        Assert.Equal((1, 0), (later.Inventory["hood"], later.Inventory["wheel"]));
        Assert.Equal(["Cash Currency Earned New game balance 500", "Cash Currency Spent shop 500"], CashEvents);
    }

    [Theory]
    [InlineData("nothing", 0, 0, 0)]
    [InlineData("a debt", 0, -5, 0)]
    [InlineData("one below the maximum is filled beyond it", 99, 50, 149)]
    [InlineData("at the maximum nothing more", 100, 50, 100)]
    public void Awards(string rule, int before, int amount, int after)
    {
        // The maximum is a formula and comes to 100 here. It decides whether an award is accepted
        // but does not cut it: 99 + 50 gives 149, while 100 accepts nothing.
        economy.Cash.MaxBalance = "2 * 50";
        Cash.AwardInGame(before, "start");

        // The return value is the amount really credited, which is 0 for a negative award.
        Assert.Equal(after - before, Cash.AwardInGame(amount, "race"));
        Assert.True(Cash.Balance == after, rule);
    }

    [Fact]
    public void After_the_largest_balance_there_is_more_to_earn()
    {
        // In total int.MaxValue + 600 is earned here, more than an int can count, yet the balance
        // must still come to int.MaxValue - 1,000 + 600. The next award has to stop at the largest
        // int and not wrap round.
        Cash.AwardInGame(int.MaxValue, "console");
        Cash.Spend(1_000, "shop");
        Cash.AwardInGame(600, "race");
        Assert.Equal(int.MaxValue - 400, Cash.Balance);

        Cash.AwardInGame(int.MaxValue, "console");
        Assert.Equal(int.MaxValue, Cash.Balance);
    }

    [Fact]
    public void Coins_in_flight_cannot_be_spent_but_formulas_see_what_the_player_sees()
    {
        InventoryManager.Initialize();
        CurrencyManager.Initialize();
        Cash.AwardInGame(300, "race");
        // Of the 300 only 200 can be spent, so 201 is refused and 150 passes. That leaves 150 in
        // the inventory, and Currency.Cash gives 150 - 100 = 50.
        Cash.Offset = -100;

        Assert.False(Cash.Spend(201, "shop"));
        Assert.False(Cash.Spend(-1, "shop"));
        Assert.True(Cash.Spend(150, null));
        Assert.Equal(50.0, new SerializableExpression("Currency.Cash").GetValue<double>());
        Assert.Equal(150.0, new SerializableExpression("""@Inventory("Cash")""").GetValue<double>(economy.Game.AsContext()));
        // The context of another game yields that game's 0, so a context given to the formula
        // takes precedence over the current game.
        Assert.Equal(0.0, new SerializableExpression("Currency.Cash").GetValue<double>(economy.Load().AsContext()));
    }

    [Fact]
    public void Small_changes_are_reported_together_and_at_a_pause()
    {
        // Awards from "race" are gathered until they reach 100: the fourth brings 4 x 30 = 120 and
        // sends the event, and the fifth waits for the pause. The 7 without a source raises
        // neither an event nor Earned but does count in the balance of 157.
        economy.Cash.EventCoalescingLimits = [new() { Source = "race", MinChange = 100 }];
        var earned = new List<int>();
        economy.Game.Currency.Earned += (_, amount) => earned.Add(amount);

        for (var i = 0; i < 5; i++)
            Cash.AwardInGame(30, "race");
        Cash.AwardInGame(7, null);
        Assert.Equal(["Cash Currency Earned race 120"], CashEvents);
        economy.World.World.SetPaused(true);

        Assert.Equal(["Cash Currency Earned race 120", "Cash Currency Earned race 30"], CashEvents);
        Assert.Equal([30, 30, 30, 30, 30], earned);
        Assert.Equal(157, Cash.Balance);
    }

    /// <summary>
    /// Shortening starts at 10,000 and keeps at most three significant digits. The unit is chosen
    /// before rounding, so 999,999 becomes 1,000K and not 1M.
    /// </summary>
    [Theory]
    [InlineData(9_999, "9,999")]
    [InlineData(10_000, "10K")]
    [InlineData(12_345, "12.3K")]
    [InlineData(999_999, "1,000K")]
    [InlineData(1_500_000, "1.5M")]
    [InlineData(1_234_567, "1.23M")]
    [InlineData(25_000_000, "25M")]
    [InlineData(1_000_000_000, "1B")]
    [InlineData(-20_000, "-20K")]
    public void Short_amounts(int amount, string text) => Assert.Equal(text, CurrencyType.Cash.ToString(amount, shortStr: true));

    [Fact]
    public void Amounts_have_the_format_of_their_range()
    {
        // The entry with the highest MinValue not above the amount applies, and -3, below them
        // all, falls to the first. 16,777,217 is the first whole number a float cannot hold, so it
        // shows up any detour through single precision.
        economy.Cash.FormatStrings =
        [
            new() { FormatString = "{0} coins" },
            new() { MinValue = 1, FormatString = "{0} coin" },
            new() { MinValue = 2, FormatString = "{0} coins" },
        ];

        Assert.Equal(
            ["-3 coins", "1 coin", "16,777,217 coins"],
            new[] { -3, 1, 16_777_217 }.Select(static amount => CurrencyType.Cash.ToString(amount, shortStr: false))
        );
    }

    [Fact]
    public void A_price_of_several_parts_is_paid_whole_or_not_at_all()
    {
        var (spending, game) = (new SpendingService(), economy.Game);
        Cash.AwardInGame(100, "race");
        game.Inventory.AwardInGame("hood", 3);
        var cash = game.Currency.GetSpendable(CurrencyType.Cash, 60, "shop");
        var hoods = game.Inventory.GetSpendable(economy.Catalogue.Inventory.Get("hood")!, 3);

        // Each part could be paid alone, but 60 + 60 exceeds the 100 cash. The refusal must leave
        // the hoods untouched too.
        Assert.False(spending.Spend([cash, hoods, game.Currency.GetSpendable(CurrencyType.Cash, 60, "shop")]));
        Assert.Equal((100, 3), (Cash.Balance, game.Inventory["hood"]));
        Assert.True(spending.Spend([cash, hoods]));
        Assert.Equal((40, 0), (Cash.Balance, game.Inventory["hood"]));
        Assert.Equal("Cash 60 + hood 3: Hood x3", $"{cash:I} {cash:N0} + {hoods:I} {hoods:N0}: {hoods}");
        Assert.Throws<FormatException>(() => cash.ToString("X"));
    }
}
