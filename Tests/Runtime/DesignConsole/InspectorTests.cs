/*
 * Edits plain objects through two console screens and checks that the changes reach the real
 * instance. The object editor opens nested values, lists and dictionaries on screens of their own,
 * so tests walk in by pressing and out with "Back". The live inspector shows members as fields and
 * buttons and has to cope with getters that throw and text that does not convert. The small
 * classes at the end supply one awkward shape each.
 */
using Engine.Input;
using Engine.Json;
using Lattix.DesignConsole.Inspection;
using Tests.Play;
using Tests.Play.DesignConsole;

namespace Tests.Runtime.DesignConsole;

public sealed class InspectorTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly Truck truck = new();

    private enum Fuel
    {
        Petrol,
        Diesel,
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void Edits_of_nested_structs_reach_their_owner()
    {
        // Hitch and Offset are structs, so changing Y alters a copy that must be written back into
        // Hitch and then into the truck. The enum is edited through its underlying number, where 1
        // is Diesel.
        Edit().Type("Fuel.value__", "1").Press("Hitch", "Offset").Type("Y", "2.5");

        Assert.Equal(new Vector2(0f, 2.5f), truck.Hitch.Offset);
        Assert.Equal(Fuel.Diesel, truck.Fuel);
        // One call of AfterReading for each of the two edits.
        Assert.Equal(2, truck.Refreshes);
    }

    [Fact]
    public void A_list_grows_shrinks_and_is_dropped_and_created()
    {
        // The list goes from [1, 2] to three items, and the new one at index 2 is set to 9.
        var console = Edit().Press("Gears (list of 2 items)", "Add Item").Type("[2]", "9");
        Assert.DoesNotContain("Delete [0]", console.Buttons);

        // Delete buttons appear only after being enabled. Removing index 0 from [1, 2, 9] leaves
        // [2, 9].
        console.Press("Enable Item Deletion", "Delete [0]");
        Assert.Equal([2, 9], truck.Gears);

        console.Press("Delete list (set to null)", "Back");
        Assert.Null(truck.Gears);
        console.Press("Gears (null list)", "Create Empty List", "Back");
        Assert.Contains("Gears (list of 0 items)", console.Buttons);
    }

    [Fact]
    public void Arrays_and_dictionaries_take_new_items()
    {
        // Adding to a null array creates it first. For the dictionary, the typed key "Diesel" is
        // converted to the enum and then labels the field for its value.
        Edit()
            .Press("Owners (null array)", "Add Item")
            .Type("[0]", "Gale")
            .Press("Back", "Prices (dictionary of 0 items)")
            .Type("New Key", "Diesel")
            .Press("Add Item")
            .Type("Diesel", "1.5");

        Assert.Equal(["Gale"], truck.Owners!);
        Assert.Equal(1.5f, truck.Prices[Fuel.Diesel]);
    }

    [Fact]
    public void A_list_behind_a_read_only_interface_is_edited_in_place()
    {
        // Axles has no setter, so the edit can succeed only by changing the list behind the
        // interface.
        Edit().Press("Axles (list of 1 items)").Type("[0]", "4");

        Assert.Equal([4], truck.Axles);
    }

    [Fact]
    public void A_loop_of_objects_with_one_field_ends_in_a_button()
    {
        var link = new Link();
        // An object with a single field is folded into its parent's label, so a link to itself
        // would unfold forever without a limit.
        link.Next = link;

        var console = ConsoleDriver.Show(test, new DesignConsoleObjectEditorScreen("Link", link));

        Assert.StartsWith("Next.Next.", console.Buttons.First(), StringComparison.Ordinal);
    }

    [Fact]
    public void The_live_inspector_converts_text_and_survives_a_failing_member()
    {
        // Comes from typing "wide" into an int; the 12 entered before it must survive.
        test.ExpectError("FormatException");
        var sign = new Sign();
        var console = ConsoleDriver.Show(test, new DesignConsoleEditObjectScreen(sign, "Sign", ["Hidden"]));

        // Typing the word null into a text field sets a real null, and a colour is typed as JSON.
        console.Type("Width", "12").Type("Width", "wide").Type("Text", "null").Type("Tint", """{"r":1,"g":0.5,"b":0,"a":1}""");
        // Fuel values are pressed directly, while Day opens a list of its own to choose from.
        console.Press("Diesel", "Day=Sunday", "Friday", "Back");

        Assert.Equal(
            (12, null, new Color(1f, 0.5f, 0f), Fuel.Diesel, DayOfWeek.Friday),
            (sign.Width, sign.Text, sign.Tint, sign.Fuel, sign.Day)
        );
        // A getter that throws has its message shown in place of a value, and the other members
        // stay usable.
        Assert.True(console.Shows("Broken=<color=red>No power.</color>"));
        Assert.True(console.Shows("(Value is actually null)"));
        Assert.False(console.Shows("Hidden"));
    }

    [Fact]
    public void A_fraction_is_typed_into_a_vector_key_by_key()
    {
        test.ExpectError("FormatException");
        var pin = new Pin();
        ConsoleDriver.Show(test, new DesignConsoleEditObjectScreen(pin, "Pin", null));
        var keyboard = new UiDriver(test);
        keyboard.PressAt(new Vector2(860f, 617f));
        keyboard.PressKey(Key.Left);
        keyboard.PressKey(Key.Backspace);

        // On the way the text is "-", which is no number, and "-0.0", which equals zero. The field
        // has to keep such text, because rewriting it from the value would lose what was typed so
        // far.
        foreach (var key in "-0.05")
        {
            test.World.Input.Enqueue(new TypedText($"{key}"));
            // A frame after every character makes the field handle each partial text separately.
            test.AdvanceFrames(1);
        }

        Assert.Equal(new Vector2(0f, -0.05f), pin.Place);
    }

    private ConsoleDriver Edit() => ConsoleDriver.Show(test, new DesignConsoleObjectEditorScreen("Truck", truck));

    private record struct Hitch(Vector2 Offset, bool IsLocked);

    private sealed class Truck : IRecordCallbacks
    {
        public Fuel Fuel { get; set; }

        public Hitch Hitch { get; set; }

        public List<int>? Gears { get; set; } = [1, 2];

        public IReadOnlyList<int> Axles { get; } = new List<int> { 2 };

        public string[]? Owners { get; set; }

        public Dictionary<Fuel, float> Prices { get; } = [];

        /// <summary>
        /// Counts the callbacks, so a test can see how often an edit was reported.
        /// </summary>
        public int Refreshes { get; private set; }

        public void AfterReading() => Refreshes++;
    }

    private sealed class Pin
    {
        public Vector2 Place { get; set; }
    }

    private sealed class Link
    {
        public Link? Next { get; set; }
    }

    private sealed class Sign
    {
        public int Broken => throw new InvalidOperationException("No power.");

        public int Width { get; set; }

        public string? Text { get; set; } = "Open";

        public Color Tint { get; set; }

        public Fuel Fuel { get; set; }

        public DayOfWeek Day { get; set; }

        public bool Hidden { get; set; }
    }
}
