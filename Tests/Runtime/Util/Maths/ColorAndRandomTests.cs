using Lattix.Util.Maths;
using Lattix.Util.Text;

namespace Tests.Runtime.Util.Maths;

public class ColorAndRandomTests
{
    [Theory]
    [InlineData(-1f, 1f)]
    [InlineData(-1.005f, 1f)]
    [InlineData(0.5f, 0.5f)]
    public void Colours_mix_by_weight(float forceAlpha, float alpha) =>
        Assert.Equal(
            new Color(0.25f, 0f, 0.75f, alpha),
            ColorUtilities.BlendColors([new ColorWeight(MoreColors.Red, 1f), new ColorWeight(MoreColors.Blue, 3f)], forceAlpha)
        );

    [Fact]
    public void Replacing_more_than_all_replaces_all() =>
        Assert.Equal(MoreColors.Green, MoreColors.DarkRed.ReplacePortion(MoreColors.Green, 1.7f));

    [Fact]
    public void Java_sequences_are_reproduced()
    {
        var random = new JavaRandom(42);
        Assert.Equal([-1170105035, 234785527, -1360544799], [random.NextInt(), random.NextInt(), random.NextInt()]);

        random.SetSeed(42);
        Assert.Equal([0, 63, 10], [random.NextInt(10), random.NextInt(100), random.NextInt(16)]);
        random.SetSeed(42);
        Assert.Equal(-5025562857975149833L, random.NextLong());
        Assert.Throws<ArgumentException>(() => random.NextInt(0));
    }

    [Fact]
    public void Large_ranges_are_drawn_evenly()
    {
        var random = new Random(3);
        var third = long.MaxValue / 3 * 2;
        var counts = new int[3];
        for (var i = 0; i < 30_000; i++)
            counts[(random.NextLong(long.MinValue, long.MinValue + (3 * (third / 2))) - long.MinValue) / (third / 2)]++;

        Assert.All(counts, count => Assert.InRange(count, 9_500, 10_500));
        Assert.Equal(5, random.NextLong(5, 6));
        Assert.Contains("max must be > min!", Assert.Throws<ArgumentOutOfRangeException>(() => random.NextLong(6, 6)).Message);
    }

    [Fact]
    public void A_prescribed_number_depends_on_nothing_else()
    {
        var numbers = Enumerable.Range(0, 5).Select(step => NumberUtil.PrescribedRandom(7, step)).ToArray();

        Assert.Equal(5, numbers.Distinct().Count());
        Assert.Equal(numbers[3], NumberUtil.PrescribedRandom(7, 3));
        Assert.Equal(-1089046342, NumberUtil.GetSeedFromString("abc"));
    }

    [Fact]
    public void Normal_numbers_lie_around_zero()
    {
        var numbers = Enumerable.Range(0, 20_000).Select(_ => (double)MathUtilities.randomNormal).ToArray();

        Assert.InRange(numbers.Average(), -0.05, 0.05);
        Assert.InRange(numbers.Average(number => number * number), 0.9, 1.1);
    }
}
