/*
 * Covers weighted picks, shuffles, combinations, filling empty slots, and the use of a list as a
 * stack or queue. Randomness is pinned down in different ways: a fixed draw for the weighted
 * picks, where the exact result matters, and a seeded generator for the shuffles, where only the
 * set of reachable orders does.
 */
using Lattix.Util.Collections;

namespace Tests.Runtime.Util.Collections;

public class CollectionUtilTests
{
    /// <summary>
    /// The draw is scaled by the sum of the weights and the first element whose running sum reaches
    /// it wins. For weights 3 and 1, a draw of 0.76 means 3.04, which passes the first element. A
    /// draw of 0 is reached at once, even by a weight of 0.
    /// </summary>
    [Theory]
    [InlineData(new[] { 0f, 0f, 0f }, 0.9, 0)]
    [InlineData(new[] { 1f, 0f, 1f }, 0.5, 0)]
    [InlineData(new[] { 1f, 0f, 1f }, 0.51, 2)]
    [InlineData(new[] { 0f, 1f }, 0.0, 0)]
    [InlineData(new[] { 3f, 1f }, 0.76, 1)]
    public void Weights_decide_what_a_draw_picks(float[] weights, double draw, int expected)
    {
        int[] places = [.. Enumerable.Range(0, weights.Length)];

        Assert.Equal(expected, places.RandomElementWeighted(place => weights[place], new FixedRandom(draw)));
    }

    [Fact]
    public void The_highest_draw_picks_something_whatever_the_rounding()
    {
        // The last weight is 0, so a pick that fell through to the end because of float rounding
        // would return 0 and fail the test.
        var weights = Enumerable.Repeat(0.7f, 10).Append(0f).ToList();

        Assert.Equal(0.7f, weights.RandomElementWeighted(weight => weight, new FixedRandom(Math.BitDecrement(1.0))));
    }

    [Fact]
    public void Shuffling_keeps_every_element_and_reaches_every_order()
    {
        var random = new Random(7);
        var orders = new HashSet<string>();
        for (var i = 0; i < 500; i++)
        {
            var list = new List<char> { 'a', 'b', 'c' };
            list.Shuffle(random);
            orders.Add(string.Concat(list));
            orders.Add("copy " + string.Concat("abc".ToShuffledList(random)));
        }

        // Three letters have 3! = 6 orders, and the "copy " prefix keeps those of the two methods
        // apart, which makes 12.
        Assert.Equal(12, orders.Count);
        Assert.Empty(new List<int>().ToShuffledList((_, _) => throw new InvalidOperationException("Nothing to draw for.")));
    }

    /// <summary>
    /// Size 0 expects one empty combination, not none, because splitting an empty text gives one
    /// empty string.
    /// </summary>
    [Theory]
    [InlineData(2, "ab ac ad bc bd cd")]
    [InlineData(4, "abcd")]
    [InlineData(0, "")]
    public void Combinations_come_in_order(int size, string expected) =>
        Assert.Equal(
            expected.Split(' '),
            CollectionUtil.GenerateAllCombinations([.. "abcd"], size).Select(letters => string.Concat(letters))
        );

    [Fact]
    public void There_is_no_combination_of_more_than_all() => Assert.Empty(CollectionUtil.GenerateAllCombinations([1, 2], 3));

    [Theory]
    [InlineData(2, true, 3)]
    [InlineData(2, false, 1)]
    [InlineData(0, true, 1)]
    public void An_item_takes_the_nearest_empty_slot(int target, bool forwardFirst, int expected)
    {
        // Slots 1 and 3 are equally far from target 2, so only the direction flag decides between
        // them.
        var list = new List<string?> { "A", null, "B", null };

        list.AddToNearestNullPosition(target, "new", forwardFirst);

        Assert.Equal(expected, list.IndexOf("new"));
        Assert.Throws<ArgumentOutOfRangeException>(() => list.AddToNearestNullPosition(list.Count, "outside"));
    }

    [Fact]
    public void Stacks_give_the_last_and_queues_the_first()
    {
        var list = new List<int> { 1, 2, 3 };

        // The tuple is evaluated from left to right: Pop takes 3, Dequeue takes 1, and Peek then
        // sees the 2 that is left.
        Assert.Equal((3, 1, 2), (list.Pop(), list.Dequeue(), list.Peek()));
        list.Clear();
        Assert.Throws<ArgumentOutOfRangeException>(() => list.Pop());
    }

    private sealed class FixedRandom(double draw) : Random
    {
        public override double NextDouble() => draw;
    }
}
