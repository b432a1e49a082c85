using PDLX.Content.Data;
using PDLX.Gameplay.Cars;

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

        Assert.All(
            results.Where(result => result.Play != result.Better),
            result =>
                Assert.True(result.LostSeconds > LeastLead, $"{result.Play} loses only {result.LostSeconds:0.000} s to {result.Better}.")
        );
    }
}
