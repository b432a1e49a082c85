/*
 * Drives single console controls through a shown screen, typing and pressing as a user would, and
 * checks the values they write back. Controls are added to the screen first, and Show then returns
 * a driver that finds them by label. A recurring rule is that incomplete or invalid text must not
 * damage the existing value.
 */
using Lattix.DesignConsole;
using Lattix.DesignConsole.Controls;
using Tests.Play.DesignConsole;

namespace Tests.Runtime.DesignConsole;

public sealed class ConsoleControlTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly DesignConsoleScreen screen = new();

    public void Dispose() => test.Dispose();

    /// <summary>
    /// Starting from 5 in a range of 0 to 10, "12" leaves the bound value at 5 but sets the free
    /// one to 10. Surrounding spaces are accepted; "7x" and "NaN" change neither.
    /// </summary>
    [Theory]
    [InlineData(" 7 ", 7f, 7f)]
    [InlineData("12", 5f, 10f)]
    [InlineData("7x", 5f, 5f)]
    [InlineData("NaN", 5f, 5f)]
    public void A_bound_number_field_ignores_what_a_free_one_clamps(string typed, float bound, float free)
    {
        var (first, second) = (5f, 5f);
        // Bound fields read their value through a getter, free ones get just a starting value.
        screen.AddFloatTextField("Bound", 0f, 10f, () => first, value => first = value);
        screen.AddFloatTextField("Free", 0f, 10f, second, value => second = value);

        var console = Show().Type("Bound", typed).Type("Free", typed);

        Assert.Equal((bound, free), (first, second));
        // The bound field goes back to showing the real value, while the free one keeps the text
        // as typed.
        Assert.Equal(($"{bound}", typed), (console.Read("Bound"), console.Read("Free")));
    }

    /// <summary>
    /// The list takes the length of the typed text. In "1,,7" the gap keeps the old 2; in the last
    /// case "x" has no old value at its place and becomes 0.
    /// </summary>
    [Theory]
    [InlineData("1,,7", new[] { 1, 2, 7 })]
    [InlineData("4", new[] { 4 })]
    [InlineData("1, 2, 3, x", new[] { 1, 2, 3, 0 })]
    public void A_list_field_keeps_the_values_whose_text_does_not_parse(string typed, int[] expected)
    {
        List<int> values = [1, 2, 3];
        screen.AddIntListField("Gears", values, null);

        Show().Type("Gears", typed);

        Assert.Equal(expected, values);
    }

    [Fact]
    public void Dates_and_vectors_are_reported_only_when_complete()
    {
        var reports = new List<object>();
        screen.AddDateTimeField("When", new DateTime(2027, 1, 2, 3, 4, 5), date => reports.Add(date));
        screen.AddVectorField("Where", Vector3.Zero, vector => reports.Add(vector));

        // The date is read month first, so 31/02 has no valid month and 02/03 is 3 February. Two
        // numbers are too few for a vector, and three leave w at 0.
        Show().Type("When", "31/02/2027").Type("When", "02/03/2027 04:05:06").Type("Where", "1, 2").Type("Where", "1, 2.5, 3");

        Assert.Equal([new DateTime(2027, 2, 3, 4, 5, 6), new Vector4(1f, 2.5f, 3f, 0f)], reports);
    }

    [Fact]
    public void No_control_writes_by_being_shown()
    {
        var (ticks, writes) = (0, 0);
        // These getters return what a control could be tempted to correct: values out of range,
        // NaN, text that differs on every read, and null.
        screen.AddSlider("Beyond", 0f, 1f, () => 65000f, _ => writes++);
        screen.AddSlider("Unset", 0f, 1f, () => float.NaN, _ => writes++);
        screen.AddTextField("Clock", () => $"{ticks++}", _ => writes++);
        screen.AddTextField("Nothing", () => null, _ => writes++);

        Show();

        Assert.Equal(0, writes);
    }

    [Fact]
    public void An_optional_enum_grid_hands_back_values_that_have_gaps()
    {
        FileShare? chosen = null;
        screen.AddEnumSelectionGrid("Share", chosen, share => chosen = share, () => chosen = null);
        var console = Show();

        // Inheritable has the value 16 after Delete with 4, so a button's position in the grid
        // cannot serve as its value.
        console.Press("Inheritable");
        Assert.Equal(FileShare.Inheritable, chosen);
        console.Press("[Unset]");
        Assert.Null(chosen);
    }

    [Fact]
    public void A_click_may_rebuild_the_screen_in_the_middle_of_a_pass()
    {
        // The handler empties the very list of controls that is being worked through when the
        // click arrives.
        screen.AddButton("Empty", screen.RemoveAllControls);
        screen.AddText("Old");

        Assert.False(Show().Press("Empty").Shows("Old"));
    }

    [Fact]
    public void A_filtered_list_matches_any_case_and_keeps_hidden_items_findable()
    {
        screen.AddFilteredList(
            ["Red Fox", "Red Hen", " "],
            name => [name],
            name => [new DesignConsoleButtonControl($"({name})", () => { })]
        );
        var console = Show();
        Assert.Contains("( )", console.Buttons);

        // The filter is trimmed and ignores case: "red f" fits "Red Fox" but not "Red Hen".
        console.Type("Filter", " rED f ");

        Assert.Equal(["(Red Fox)", "Back", "Dismiss"], console.Buttons);
        // Looking up a control by name ignores the filter but respects case.
        Assert.NotNull(screen.FindControl("(Red Hen)"));
        Assert.Null(screen.FindControl("(red hen)"));
        Assert.Null(screen.FindControl("1"));
    }

    private ConsoleDriver Show() => ConsoleDriver.Show(test, screen);
}
