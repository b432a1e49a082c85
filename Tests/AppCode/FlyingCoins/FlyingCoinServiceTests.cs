/*
 * Checks how FlyingCoinService holds back part of the shown balance while coins fly and releases
 * it as they land. A test prepares an amount, which starts to be held back at once, then dispenses
 * it and lets game time pass until the flight's task ends. HeldBack, read from the currency's
 * offset, must return to 0 however the flight ends: by landing, by withdrawal, by a change of
 * scene or for want of a dispenser.
 */
using Lattix.Saving;
using PDLX.FlyingCoins;

namespace Tests.AppCode.FlyingCoins;

public sealed class FlyingCoinServiceTests : IDisposable
{
    private readonly TestGame game = new();

    private FlyingCoinService Coins => game.Get<FlyingCoinService>();

    private CurrencyFlyingCoinType Cash => game.Catalogue.CurrencyConfiguration.FlyingCoinTypes[0];

    /// <summary>
    /// The offset is negative while coins are under way; turned round, it is the amount that has
    /// yet to land.
    /// </summary>
    private int HeldBack => -game.Save.Currency.GetCurrency(CurrencyType.Cash).Offset;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// An amount is split over at most ten coins, with the remainder spread one by one: 25 gives 2
    /// each and 5 over, so five coins of 3 and five of 2. An amount of 4 gives only four coins.
    /// </summary>
    [Theory]
    [InlineData(25, "3 3 3 3 3 2 2 2 2 2")]
    [InlineData(4, "1 1 1 1")]
    [InlineData(1000, "100 100 100 100 100 100 100 100 100 100")]
    public void The_balance_rises_coin_by_coin_at_the_target_with_the_highest_priority(int amount, string values)
    {
        var landed = new List<int>();
        AddTarget(priority: 0).CoinCollected.Add(_ => Assert.Fail("The coins went to the lesser target."));
        var target = AddTarget(priority: 10);
        target.CoinCollected.Add(landed.Add);
        // At each landing the held amount must equal what has not yet landed, so the balance
        // neither runs ahead nor lags.
        Coins.CoinCollected += (_, _) => Assert.Equal(amount - landed.Sum(), HeldBack);

        Coins.PrepareToDispenseCoins(Cash, amount);
        var flight = Coins.DispenseAllCoinsAsync();
        game.Test.Advance(0.3);
        Assert.Equal(amount, HeldBack);
        // The target moves before the first coin lands, and the coins must still reach it.
        target.Transform.Position += new Vector3(-300f, 100f, 0f);
        game.Test.Await(flight);

        Assert.Equal(values, string.Join(' ', landed.OrderDescending()));
        Assert.Equal(0, HeldBack);
    }

    /// <summary>
    /// 30 and 50 are prepared. Withdrawing 50 leaves 30, 40 matches neither and leaves 80, and 0
    /// withdraws both.
    /// </summary>
    [Theory]
    [InlineData(50, 30)]
    [InlineData(40, 80)]
    [InlineData(0, 0)]
    public void Only_a_flight_of_the_very_amount_or_all_flights_are_withdrawn(int withdrawn, int left)
    {
        var landed = 0;
        Coins.CoinCollected += (_, value) => landed += value;
        Coins.PrepareToDispenseCoins(Cash, 30);
        Coins.PrepareToDispenseCoins(Cash, 50);

        Coins.CancelDispenseCoins(Cash, withdrawn);
        Assert.Equal(left, HeldBack);

        // No target was added, yet the coins must land and release what they hold.
        game.Test.Await(Coins.DispenseAllCoinsAsync());
        Assert.Equal((left, 0), (landed, HeldBack));
    }

    [Fact]
    public void A_temporary_source_serves_one_flight()
    {
        game.Test.Scene.Create("Anywhere").AddComponent<FlyingCoinSourceComponent>().Transform.Position = new Vector3(10f, 10f, 0f);
        game
            .Test.Scene.Create("Card")
            .AddComponent(new FlyingCoinSourceComponent { CoinType = Cash, Temporary = true })
            .Transform.Position = new Vector3(500f, 10f, 0f);
        Coins.PrepareToDispenseCoins(Cash, 10);
        Coins.PrepareToDispenseCoins(Cash, 10);

        _ = Coins.DispenseAllCoinsAsync();
        game.Test.Advance(0.7);

        // The temporary source at 500 serves one flight; the other starts from the lasting source
        // at 10, which names no coin type.
        Assert.Equal([500f, 10f], game.Test.World.Scenes.FindAll<FlyingCoinDispenser>().Select(static flight => flight.Origin.X));
    }

    /// <summary>
    /// The scene is left at once, early in the flights and later on; the task must end and all 320
    /// be released in each case.
    /// </summary>
    [Theory]
    [InlineData(0.0)]
    [InlineData(0.2)]
    [InlineData(0.9)]
    public void Leaving_the_scene_leaves_no_money_in_the_air(double after)
    {
        AddTarget(priority: 0);
        Coins.PrepareToDispenseCoins(Cash, 250);
        Coins.PrepareToDispenseCoins(Cash, 70);
        var flights = Coins.DispenseAllCoinsAsync();

        game.Test.Advance(after);
        game.Test.World.Scenes.Load("Test");
        game.Test.Await(flights);

        Assert.Equal(0, HeldBack);
    }

    [Fact]
    public void Coins_without_a_dispenser_land_at_once()
    {
        Cash.DispenserPrefab = null;
        game.Test.ExpectError("Failed to instantiate dispenser for CashCoins.");
        Coins.PrepareToDispenseCoins(Cash, 250);

        // The task must already be complete when it is returned, as no time is advanced here.
        Assert.True(Coins.DispenseCoinsOfTypeAsync(Cash).IsCompletedSuccessfully);
        Assert.Equal(0, HeldBack);
    }

    private SingleFlyingCoinTargetComponent AddTarget(int priority)
    {
        var target = game
            .Test.Scene.Create("Counter")
            .AddComponent(new SingleFlyingCoinTargetComponent { CoinType = Cash, Priority = priority });
        target.Transform.Position = new Vector3(1000f, 600f, 0f);
        return target;
    }
}
