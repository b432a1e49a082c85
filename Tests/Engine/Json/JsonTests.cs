/*
 * Pins down the JSON text that JsonText and JsonRecord produce and accept. JsonText is checked on
 * single values, on trees of maps and lists and on broken input; JsonRecord maps text to the
 * members of the private record classes at the end, whose attributes and accessors decide what is
 * written. The expected strings are exact, so a change of member order, number format or escaping
 * shows up here.
 */
using Engine.Json;

namespace Tests.Engine.Json;

public class JsonTests
{
    /// <summary>
    /// The first number is 2^53 + 1, which a double cannot hold, so whole numbers must not pass
    /// through one. In the last case é is written as it is, while € becomes an escape.
    /// </summary>
    [Theory]
    [InlineData("9007199254740993", 9007199254740993L)]
    [InlineData("-9223372036854775808", long.MinValue)]
    [InlineData("18446744073709551615", ulong.MaxValue)]
    [InlineData("0.1", 0.1)]
    [InlineData("0.10000000149011612", (double)0.1f)]
    [InlineData("0.30000000000000004", 0.1 + 0.2)]
    [InlineData("1E+20", 1e20)]
    [InlineData("true", true)]
    [InlineData("null", null)]
    [InlineData("\"\\\"\\\\\\b\\t\\n\\f\\r\\u0001/\u00e9\\u20ac\"", "\"\\\b\t\n\f\r\u0001/\u00e9\u20ac")]
    public void Values_are_written_exactly_and_come_back_the_same(string text, object? value)
    {
        Assert.Equal(text, JsonText.Write(value));
        Assert.Equal(value, JsonText.Parse(text));
    }

    [Fact]
    public void A_text_cut_inside_an_emoji_survives()
    {
        // Half of a surrogate pair is not valid Unicode on its own, and an encoder would normally
        // replace it; the round trip must keep it.
        var cut = "🏁"[..1];

        Assert.Equal(cut, JsonText.Parse(JsonText.Write(cut)));
    }

    [Fact]
    public void A_tree_keeps_its_order_and_can_be_indented()
    {
        var tree = new Dictionary<string, object?>
        {
            ["z"] = new[] { 1, 2 },
            ["a"] = new JsonMap { ["day"] = DayOfWeek.Friday, ["none"] = null },
            ["empty"] = new List<object?>(),
            ["small"] = 0.1f,
        };

        // In a tree an enum is written by name and a float as the double it widens to. JsonRecord
        // differs in both: it writes the enum as a number and 0.1f as 0.1.
        Assert.Equal("""{"z":[1,2],"a":{"day":"Friday","none":null},"empty":[],"small":0.10000000149011612}""", JsonText.Write(tree));
        Assert.Equal("{\n\t\"day\": \"Friday\",\n\t\"none\": null\n}", JsonText.Write(tree["a"], "\t"));
        Assert.Equal(["z", "a", "empty", "small"], JsonText.TryParseMap(JsonText.Write(tree, "  "))!.Keys);
        var endless = new List<object?>();
        // The list contains itself, so writing has to stop with an exception that can be caught
        // instead of recursing until the stack overflows.
        endless.Add(endless);
        Assert.Throws<InvalidOperationException>(() => JsonText.Write(endless));
    }

    [Theory]
    [InlineData("")]
    [InlineData("{")]
    [InlineData("{\"a\":1,}")]
    [InlineData("[1 2]")]
    [InlineData("\"open")]
    [InlineData("\"\\u12")]
    [InlineData("\"\\")]
    [InlineData("1 2")]
    [InlineData("-")]
    [InlineData("nul")]
    [InlineData("NaN")]
    public void Broken_text_is_refused(string text)
    {
        Assert.False(JsonText.TryParse(text, out _));
        Assert.Throws<FormatException>(() => JsonText.Parse(text));
        // Deep nesting must be refused in an orderly way, because a stack overflow would end the
        // whole test process.
        Assert.False(JsonText.TryParse(new string('[', 100_000), out _));
    }

    [Fact]
    public void A_record_writes_every_field_and_reads_what_it_knows()
    {
        var car = new CarRecord
        {
            Name = "Ash",
            Places = [new Vector3(1, 2.5f, -3)],
            Paint = new Color(0.1f, 0, 1),
            Kind = DayOfWeek.Monday,
        };

        var text = JsonRecord.Write(car);

        // The inherited Id comes first. A null string is written as "", a null record as null, and
        // Shared, Left and Read are left out.
        Assert.Equal(
            """{"Id":0,"Name":"Ash","Places":[{"x":1,"y":2.5,"z":-3}],"Paint":{"r":0.1,"g":0,"b":1,"a":1},"Kind":1,"secret":"","Wheel":null}""",
            text
        );
        // Names are matched by case, so "name" leaves Name at its default, and the text "12" is
        // converted to the number 12. Without "secret" in the text, a single AfterReading call
        // makes Read 1.
        var back = JsonRecord.Read<CarRecord>("""{"unknown":[{}],"name":"no","Kind":2,"Wheel":{"Size":17},"Id":"12"}""");
        Assert.Equal((12, "unnamed", DayOfWeek.Tuesday, 17, 1), (back.Id, back.Name, back.Kind, back.Wheel!.Size, back.Read));
        Assert.Equal(text, JsonRecord.Write(JsonRecord.Read<CarRecord>(text)));
        Assert.Throws<FormatException>(() => JsonRecord.Read<CarRecord>("[]"));
    }

    [Fact]
    public void Overwriting_changes_only_what_is_named_and_fits()
    {
        var wheel = new WheelRecord { Size = 15, Label = "old" };
        var car = new CarRecord
        {
            Id = 4,
            Name = "Ash",
            Wheel = wheel,
        };

        // The number 350 fits a string as "350", but "many" fits no int, so Id stays 4. The nested
        // wheel is changed in place: it remains the same object and keeps its Label.
        JsonRecord.Overwrite(
            car,
            JsonText.TryParseMap("""{"Name":350,"Id":"many","Wheel":{"Size":18},"Places":null,"Shared":{"Size":1}}""")!
        );

        Assert.Equal((4, "350"), (car.Id, car.Name));
        Assert.Same(wheel, car.Wheel);
        Assert.Equal((18, "old"), (wheel.Size, wheel.Label));
    }

    private class BaseRecord
    {
        public int Id;
    }

    private sealed class CarRecord : BaseRecord, IRecordCallbacks
    {
        public string Name { get; set; } = "unnamed";

        public List<Vector3> Places = [];

        public Color Paint { get; init; }

        public DayOfWeek Kind;

        /// <summary>
        /// A private field takes part only through this attribute.
        /// </summary>
        [Serialized]
        private string? secret = null;

        public WheelRecord? Wheel { get; set; }

        [NotSerialized]
        public WheelRecord? Shared { get; set; }

        public Dictionary<string, int> Left { get; set; } = [];

        public int Read { get; private set; }

        /// <summary>
        /// Adds 1 when secret was not read and 2 when it was, so Read shows both that the callback
        /// ran and what it found.
        /// </summary>
        public void AfterReading() => Read += secret is null ? 1 : 2;
    }

    private sealed class WheelRecord
    {
        public int Size { get; set; }

        public string Label { get; set; } = "";
    }
}
