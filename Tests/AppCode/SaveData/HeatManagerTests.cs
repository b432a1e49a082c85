/*
 * Tests how heat falls as time passes, both while the game runs and while it is closed, and what a
 * lost race does to it. The tests refresh the expiration before they add heat, and then move the
 * clock. With the catalogue values set here, the first point goes after 300 seconds and the next
 * ones at intervals of 60.
 */
using PDLX.SaveData;
using Tests.AppCode.RaceEvents;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace Tests.AppCode.SaveData;

public sealed class HeatManagerTests : IDisposable
{
    private readonly TestGame game = new(static game =>
    {
        game.Catalogue.HeatDecayStartDelay = 300;
        game.Catalogue.HeatDecayInterval = 60;
    });

    private HeatManager Heat => game.Get<HeatManager>();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// At 450 seconds the steps at 300, 360 and 420 have passed, so 5 becomes 2. At 500 there were
    /// four steps, but 3 stops at 0.
    /// </summary>
    [Theory]
    [InlineData(5, 299, 5)]
    [InlineData(5, 450, 2)]
    [InlineData(3, 500, 0)]
    public void Heat_decays_while_the_game_is_closed(int heat, int closedSeconds, int expected)
    {
        Heat.RefreshHeatExpiration();
        Heat.IncrementHeat(heat);

        game.Restart(TimeSpan.FromSeconds(closedSeconds));

        Assert.Equal(expected, Heat.CurrentHeat);
    }

    /// <summary>
    /// With a heat of 6 the second formula gives 8, which is above the present heat, so 6 stays.
    /// </summary>
    [Theory]
    [InlineData("2", 2)]
    [InlineData("CurrentHeat + 2", 6)]
    public void A_loss_can_only_lower_the_heat(string valueAfterLoss, int expected)
    {
        game.Catalogue.HeatValueAfterLoss = valueAfterLoss;
        Heat.RefreshHeatExpiration();
        Heat.IncrementHeat(6);
        game.Skip(TimeSpan.FromSeconds(200));

        game.Race(game.PlainEvent(), RaceResult.PlayerLost);

        Assert.Equal(expected, Heat.CurrentHeat);
        // The loss starts the delay anew; without that, about 100 seconds would be left after the
        // skip of 200.
        Assert.Equal(300.0, Heat.HeatExpirationTimeRemaining.TotalSeconds, 1.0);
    }

    [Fact]
    public void Heat_decays_by_a_point_per_interval_after_the_grace_period()
    {
        var changes = new List<int>();
        Heat.RefreshHeatExpiration();
        Heat.IncrementHeat(3);
        Heat.HeatChanged += changes.Add;

        // The sums are 290, 301, 331, 362, 423 and 1023 seconds, so points go at the second,
        // fourth and fifth skip. The last skip finds 0 and raises no event.
        foreach (var seconds in (int[])[290, 11, 30, 31, 61, 600])
            game.Skip(TimeSpan.FromSeconds(seconds));

        Assert.Equal([2, 1, 0], changes);
    }
}
