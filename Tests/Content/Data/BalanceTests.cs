/*
 * Lets BalanceTrial run ways of playing on a strip and demands that the worse way loses a
 * noticeable time to the better one. This is checked for one car class per group with the
 * starter's stats, and for the shifts of each vehicle in the inventory at each trial level. The
 * last test measures what upgrades gain the starter car.
 */
using PDLX.Content.Data;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using Tools.Trials;

namespace Tests.Content.Data;

public class BalanceTests
{
    private const double LeastLead = 0.08;

    [Theory]
    [InlineData(PerformanceGroup.Street)]
    [InlineData(PerformanceGroup.Pro)]
    [InlineData(PerformanceGroup.Nitro)]
    public void Better_play_wins(PerformanceGroup group)
    {
        using var test = new TestWorld();

        var results = BalanceTrial.Run(new TrialStrip(test.World), CatalogueLoader.LoadCarClass(group), BalanceTrial.Starter);

        // A play that is its own better has nobody to lose to, so it is left out.
        Assert.All(
            results.Where(result => result.Play != result.Better),
            result =>
                Assert.True(result.LostSeconds > LeastLead, $"{result.Play} loses only {result.LostSeconds:0.000} s to {result.Better}.")
        );
    }

    [Fact]
    public void Better_shifts_win_with_every_car_at_every_level()
    {
        using var test = new TestWorld();
        var (strip, catalogue) = (new TrialStrip(test.World), CatalogueLoader.Load());

        var upsets =
            from car in catalogue.Inventory.GetItems<VehicleBody>()
            from level in BalanceTrial.Levels
            from result in BalanceTrial.Run(strip, car.VehicleConfiguration!, BalanceTrial.StatsOf(catalogue, car, level))
            where result is { IsAboutShifts: true, LostSeconds: < LeastLead }
            select $"{car} at level {level}: {result.Play} loses only {result.LostSeconds:0.000} s to {result.Better}.";

        Assert.Empty(upsets);
    }

    [Theory]
    [InlineData(2, 0.1)]
    [InlineData(10, 1.0)]
    public void Upgrades_of_the_starter_car_are_felt(int level, double leastGain)
    {
        using var test = new TestWorld();

        var gain = BalanceTrial.GainOfUpgrades(new TrialStrip(test.World), CatalogueLoader.Load(), level);

        // The gain has a ceiling too: level 10 must bring between 1 and 3.
        Assert.InRange(gain, leastGain, 3 * leastGain);
    }
}
