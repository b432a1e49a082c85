/*
 * Tests the three conditions of a news popup separately: the time window, the range of game
 * versions and the validity of its content. The first two are tables of cases, and the third
 * breaks and repairs one valid popup step by step.
 */
using System.Globalization;
using Lattix.Util.Time;
using PDLX.Menu.ContentElements;
using PDLX.Menu.News;
using static PDLX.Menu.ContentElements.NewsContentEntryType;

namespace Tests.AppCode.Menu.News;

public class NewsPopupTests
{
    private const string Day = "2030-03-01T00:00:00";
    private const string NextDay = "2030-03-02T00:00:00";

    /// <summary>
    /// Times without a zone are read as Chicago time, six hours behind UTC in winter. Midnight on 1
    /// March is thus 06:00 UTC, and 05:59:59 is one second early. With +02:00 the same midnight is
    /// 22:00 UTC on the day before.
    /// </summary>
    [Theory]
    [InlineData("both ends count", Day + "Z", NextDay + "Z", "2030-03-01T00:00:00Z", true)]
    [InlineData("both ends count", Day + "Z", NextDay + "Z", "2030-03-02T00:00:00Z", true)]
    [InlineData("a moment later they are over", Day + "Z", NextDay + "Z", "2030-03-02T00:00:01Z", false)]
    [InlineData("without a zone it is winter in Chicago", Day, NextDay, "2030-03-01T05:59:59Z", false)]
    [InlineData("without a zone it is winter in Chicago", " 2030-03-01 ", NextDay, "2030-03-02T06:00:00Z", true)]
    [InlineData("an offset counts", Day + "+02:00", NextDay, "2030-02-28T22:00:00Z", true)]
    [InlineData("half a window is none", Day, "", "2030-03-01T12:00:00Z", false)]
    [InlineData("nor is a wish", "soon", NextDay, "2030-03-01T12:00:00Z", false)]
    public void They_are_shown_for_a_time(string rule, string start, string end, string now, bool expected)
    {
        // AdjustToUniversal keeps the time in UTC. Without it, Parse would convert to the zone of
        // the machine and the result would depend on where the test runs.
        var clock = new FakeTimeSource { Now = DateTime.Parse(now, CultureInfo.InvariantCulture, DateTimeStyles.AdjustToUniversal) };
        var news = new NewsPopupConfiguration { StartTime = start, EndTime = end };

        Assert.True(expected == news.IsCurrentTimeInWindow(clock), rule);
    }

    /// <summary>
    /// An empty bound is open, and both bounds include the version itself.
    /// </summary>
    [Theory]
    [InlineData("", "", true)]
    [InlineData("1.2.0", "1.2.0", true)]
    [InlineData("1.2.1", "", false)]
    [InlineData("", "1.1.9", false)]
    public void They_are_for_some_versions_of_the_game(string from, string to, bool expected)
    {
        using var test = new TestWorld();
        test.Device.AppVersion = "1.2.0";
        Assert.Equal(expected, new NewsPopupConfiguration { MinAppVersion = from, MaxAppVersion = to }.IsCurrentAppVersionInRange());
    }

    [Fact]
    public void One_mistake_anywhere_holds_them_back()
    {
        var text = new NewsContentEntry
        {
            EntryType = Text,
            Configuration = new() { ["Text"] = "Hello" },
        };
        var button = new NewsContentEntry
        {
            EntryType = CancelButton,
            Configuration = new() { ["Text"] = "Close" },
            DismissDialogOnClick = true,
        };
        // The button sits in a box inside the layout, so its mistakes are only found if the check
        // descends through all children.
        var page = new NewsContentEntry { EntryType = Layout, Children = [text, new() { EntryType = Box, Children = [button] }] };
        var news = new NewsPopupConfiguration
        {
            Id = "news",
            StartTime = Day,
            EndTime = NextDay,
            Pages = [page],
        };
        Assert.True(news.IsValidForDisplay());

        // Now the button neither closes the popup nor does anything else. The action set below is
        // enough to make it valid again.
        button.DismissDialogOnClick = false;
        Assert.False(news.IsValidForDisplay());

        button.Action = "Shop:GoldHeader";
        Assert.True(news.IsValidForDisplay());

        text.Configuration.Clear();
        Assert.False(news.IsValidForDisplay());

        (text.EntryType, text.Configuration["Text"]) = ((NewsContentEntryType)11, "Hello");
        // The text has been put back, so only the changed entry type can be the mistake.
        Assert.False(news.IsValidForDisplay());
    }
}
