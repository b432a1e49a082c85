/*
 * Tests a ring of timed entries that reads from newest to oldest and grows from its first capacity
 * up to a maximum. Times are passed in by the caller, so no clock is involved. The tests look at
 * the content through the All helper, or ask for the entries within a span of time.
 */
using System.Globalization;
using Lattix.Util.Collections;

namespace Tests.Runtime.Util.Collections;

public sealed class TimedListTests
{
    /// <summary>
    /// In the first case four entries fill the maximum, so 20 takes the place of 1. In the second,
    /// 2 and 0 are older than the newest entry and refused, while a repeated 3 is accepted.
    /// </summary>
    [Theory]
    [InlineData("grows, then overwrites the oldest", 2, 4, 10f, "1 2 3 4 20", "20 4 3 2")]
    [InlineData("refuses times that go back", 2, 4, 10f, "3 2 3 0 4", "4 3 3")]
    [InlineData("keeps young entries after clearing", 3, 10, 10f, "1 2 3 clear 5", "5")]
    public void The_newest_come_first(string rule, int capacity, int maxCapacity, float maxDuration, string steps, string expected)
    {
        var list = new TimedList<string>(capacity, maxCapacity, maxDuration);

        foreach (var step in steps.Split(' '))
        {
            if (step == "clear")
                list.Clear();
            else
                list.Add(step, float.Parse(step, CultureInfo.InvariantCulture));
        }

        Assert.True(expected == string.Join(' ', All(list)), rule);
    }

    [Fact]
    public void A_span_ends_at_the_newest_entry_or_at_a_given_time()
    {
        var list = new TimedList<string>(4, 4, 10f);
        foreach (var time in new[] { 1f, 5f, 8f })
            list.Add($"{time}", time);

        // The span ends at the later of the newest entry and the given time: 8 - 3 = 5 includes
        // "5", and 11 - 3 = 8 includes "8".
        Assert.Equal("5", list.GetOldestElement(3f, 0f));
        Assert.Equal("8", list.GetOldestElement(3f, 11f));
        // The span from 17 to 20 is empty, yet the newest entry is still returned.
        Assert.Equal("8", list.GetOldestElement(out var newest, 3f, 20f));
        Assert.Equal(8f, newest);
        Assert.True(list.Contains("5", 3f, 8f));
        Assert.False(list.Contains("1", 3f, 8f));
    }

    [Fact]
    public void An_entry_can_become_the_newest_from_any_place_of_the_ring()
    {
        var list = new TimedList<string>(4, 4, 10f);
        // Six additions to four slots wrap the ring around, leaving 3 to 6.
        for (var time = 1; time <= 6; time++)
            list.Add($"{time}", time);

        Assert.True(list.UpdateOrAdd("4", 7f, 5f));
        Assert.Equal(["4", "6", "5", "3"], All(list));
        // The result tells whether the entry was recent enough. "5" is 3 old with 2 allowed, so it
        // is false, but the entry still moves to the front without a duplicate.
        Assert.False(list.UpdateOrAdd("5", 8f, 2f));
        Assert.Equal(["5", "4", "6", "3"], All(list));
        Assert.False(list.UpdateOrAdd("new", 9f, 5f));
        Assert.Equal(["new", "5", "4", "6"], All(list));
    }

    [Fact]
    public void What_was_cleared_away_is_added_like_new()
    {
        var list = new TimedList<string>(3, 3, 10f);
        list.Add("a", 1f);
        list.Add("b", 2f);
        list.Clear();

        Assert.False(list.UpdateOrAdd("b", 3f, 5f));
        Assert.Equal(["b"], All(list));
    }

    private static string?[] All(TimedList<string> list)
    {
        var all = new string[10];
        // An infinite span leaves no entry out because of its age, and ten slots cover the largest
        // capacity used here.
        return all[..list.CopyTo(all, float.PositiveInfinity, 0f)];
    }
}
