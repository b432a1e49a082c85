/*
 * Checks a map that gives each long number a value by splitting the whole number line into ranges.
 * It can be built from the first or the last number of the ranges, or changed afterwards with Add
 * and SetLessThan. The text form, which lists the ranges, shows whether equal neighbours were
 * joined.
 */
using Lattix.Util.Collections;

namespace Tests.Runtime.Util.Collections;

public class RangeMapTests
{
    /// <summary>
    /// The pairs are out of order on purpose, as both builders have to sort them.
    /// </summary>
    private static readonly KeyValuePair<long, string>[] Pairs = [new(100, "B"), new(0, "A")];

    /// <summary>
    /// A key belongs to its own range either way. As a start, 100 opens B and "C" covers what lies
    /// before 0. As an end, 100 closes B and "C" covers what lies after it.
    /// </summary>
    [Theory]
    [InlineData(long.MinValue, "C", "A")]
    [InlineData(-1, "C", "A")]
    [InlineData(0, "A", "A")]
    [InlineData(1, "A", "B")]
    [InlineData(99, "A", "B")]
    [InlineData(100, "B", "B")]
    [InlineData(101, "B", "C")]
    [InlineData(long.MaxValue, "B", "C")]
    public void Every_number_lies_in_a_range(long key, string byStart, string byEnd)
    {
        Assert.Equal(byStart, RangeMap<string>.FromKeyAndValuePairs(Pairs, "C").GetValue(key));
        Assert.Equal(byEnd, RangeMap<string>.FromKeyAndValuePairsWithEndKeys(Pairs, "C").GetValue(key));
    }

    [Fact]
    public void Equal_neighbours_are_one_range()
    {
        var one = $"From {long.MinValue}: A";

        Assert.Equal(one, RangeMap<string>.FromKeyAndValuePairs([new(0, "A"), new(10, "A")], "A").ToString());
        Assert.Equal(one, RangeMap<string>.FromKeyAndValuePairs(null, "A").ToString());
        Assert.Equal(one, RangeMap<string>.FromKeyAndValuePairsWithEndKeys([], "A").ToString());
    }

    [Fact]
    public void Adding_flattens_what_lies_above()
    {
        var map = new RangeMap<int>();
        Assert.Equal(0, map.GetValue(5));
        map.Add(5, 5, 1);
        Assert.Equal((0, 1, 0), (map.GetValue(4), map.GetValue(5), map.GetValue(6)));

        map = RangeMap<int>.FromKeyAndValuePairs([new(10, 1), new(20, 2)], 9);
        // Adding 0 to 5 resets what lies above 5 to the default, so the ranges from 10 and 20 are
        // gone and 20 gives 9.
        map.Add(0, 5, 3);
        Assert.Equal((9, 3, 9, 9), (map.GetValue(-1), map.GetValue(0), map.GetValue(6), map.GetValue(20)));
        // The bound is exclusive: 2 becomes 7, while 3 keeps its value.
        map.SetLessThan(3, 7);
        Assert.Equal((7, 3, 3), (map.GetValue(2), map.GetValue(3), map.GetValue(6)));
    }

    [Fact]
    public void Empty_ranges_are_refused()
    {
        Assert.Throws<ArgumentException>(() => new RangeMap<int>().Add(5, 4, 1));
        // A repeated key would leave a range without any number in it.
        Assert.Throws<ArgumentException>(() => RangeMap<int>.FromKeyAndValuePairs([new(1, 1), new(1, 2)], 0));
        Assert.Throws<ArgumentException>(() => RangeMap<int>.FromKeyAndValuePairsWithEndKeys([new(1, 1), new(1, 2)], 0));
    }
}
