/*
 * Checks the arithmetic behind the stats of a car: growth by level, loss through wear, and the
 * abilities of its parts. The first two tests call pure functions with numbers. The third follows
 * the whole path, where CalculateStats adds up the parts and runs the early abilities and the
 * post-processing function, and ApplyPartAbilities then runs the later ones on that result.
 */
using Engine.Assets;
using Lattix.Util.VKS;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;

namespace Tests.AppCode.Menu.Garage.Model;

public class PartStatsTests
{
    [Fact]
    public void A_stat_grows_by_larger_steps()
    {
        var values = Enumerable.Range(1, 10).Select(static level => VehiclePartStatsCalculator.ValueAtLevel(level, 100, 10f, 20f, 10));

        // Nine steps rise evenly from 10 to 20, by 1.25 each. Level 3 is 100 + 10 + 11.25 =
        // 121.25, shown as 121. Rounding follows the sum, so errors do not pile up.
        Assert.Equal([100, 110, 121, 134, 148, 163, 179, 196, 215, 235], values);
        // The steps are 0.1 and 0.4, and their sum of 0.5 rounds up to 1.
        Assert.Equal(1, VehiclePartStatsCalculator.ValueAtLevel(3, 0, 0.1f, 1f, 5));
    }

    /// <summary>
    /// There is no loss down to 60 percent. Below that the value falls faster and faster: 27 points
    /// between 60 and 50, but 527 between 30 and 0, where 360 are left.
    /// </summary>
    [Theory]
    [InlineData(100, 1000)]
    [InlineData(60, 1000)]
    [InlineData(59, 998)]
    [InlineData(50, 973)]
    [InlineData(30, 887)]
    [InlineData(0, 360)]
    public void A_worn_car_gets_weaker(int durability, int expected) =>
        Assert.Equal(expected, VehiclePartStatsCalculator.CalculateDurabilityScaledValue(durability, 100f, 1000f));

    [Fact]
    public void Abilities_change_the_stats_in_their_order()
    {
        using var test = new TestWorld();
        var type = DataAsset.Create<VehiclePartType>("Engine");
        var context = new EvaluatorVariables { ["power"] = 5.0 };
        // Evaluating the program defines the function in the context, where CalculateStats finds
        // it by its name.
        new SerializableProgram("func $postProcessStatsDouble() { power = power * 2; return 0; }").GetValue(context);
        // Each part has a base power of 100. The order decides the stage: -11 runs within
        // CalculateStats, while -10 and above wait for ApplyPartAbilities.
        VehiclePartInstanceData[] parts =
        [
            Part(level: 3, order: 0, "power = power + abilityAmount;"),
            Part(level: 1, order: -10, "power = power + 0.5;"),
            Part(level: 1, order: -11, "power = power * 10;"),
            Part(level: 1, order: -1, "power = ;"),
        ];

        test.ExpectError("Error applying part ability for broken");
        test.ExpectError("Invalid expression: power =");
        var stats = VehiclePartStatsCalculator.CalculateStats(parts, null, context);
        // The context's 5 and the parts' 400 are multiplied by 10 by the early ability and doubled
        // by the post-processing, which gives 8100.
        Assert.Equal(2.0 * 10.0 * (5.0 + (4.0 * 100.0)), stats["power"]);
        VehiclePartStatsCalculator.ApplyPartAbilities(parts, stats);

        // The later abilities come after the doubling, so 0.5 and 7 are added as they are. At
        // level 3 the ability amount is 3 + 2 * 2 = 7. The broken program only logs its errors.
        Assert.Equal(8100.0 + 0.5 + 7.0, stats["power"]);
        // The stats are a separate context, so the caller's own variables keep their values.
        Assert.Equal(5.0, context["power"]);
        Assert.Same(parts[^1], stats.GetContextValue<VehiclePartInstanceData>("$Engine"));

        VehiclePartInstanceData Part(int level, int order, string program)
        {
            var part = DataAsset.Create<VehiclePart>($"part {order}");
            (part.Name, part.PartType, part.BasePower, part.AbilityProgram, part.AbilityEvaluationOrder) = (
                order == -1 ? "broken" : "",
                type,
                100,
                program,
                order
            );
            (part.BaseAbilityAmount, part.PerLevelAbilityAmount) = (3f, 2f);
            return new VehiclePartInstanceData(part, level, alreadySeen: true);
        }
    }
}
