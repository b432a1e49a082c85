using System.Text;
using Engine.Json;
using Lattix.Util.Collections;
using Lattix.Util.Json;

namespace Tests.Runtime.Util.Json;

public class PropertyListTests
{
    [Theory]
    [InlineData(0.5, 0.5f)]
    [InlineData(0.1, 0.1)]
    [InlineData(200, 200L)]
    [InlineData(-1, -1L)]
    [InlineData(uint.MaxValue, 4294967295L)]
    [InlineData(long.MinValue, long.MinValue)]
    [InlineData(true, true)]
    [InlineData(null, null)]
    [InlineData("fifteen letters", "fifteen letters")]
    [InlineData("Zündkerze", "Zündkerze")]
    [InlineData("", "")]
    public void Plain_values_come_back(object? value, object? expected) => Assert.Equal(expected, ReadBack(value));

    [Fact]
    public void Whole_trees_come_back_with_shared_values_shared()
    {
        var shared = new List<object?> { "a", null, new byte[] { 1, 2 } };
        var long300 = Enumerable.Range(0, 300).Select(object? (i) => i).ToList();
        var root = new JsonMap
        {
            ["first"] = shared,
            ["second"] = shared,
            ["long"] = long300,
            ["map"] = new JsonMap { ["a"] = 1.25 },
        };

        var read = Assert.IsType<JsonMap>(ReadBack(root));

        Assert.Equal(root.ToJson(), read.ToJson());
        Assert.Same(read["first"], read["second"]);
    }

    [Fact]
    public void A_list_may_hold_itself_and_a_map_may_not()
    {
        var list = new List<object?>();
        list.Add(list);
        var read = Assert.IsType<List<object?>>(ReadBack(list));
        Assert.Same(read, read[0]);

        var map = new JsonMap();
        map["inner"] = new List<object?> { map };
        Assert.Throws<ArgumentException>(() => ReadBack(map));
    }

    [Fact]
    public void Deferred_values_are_built_when_read_by_key()
    {
        var root = new JsonMap { ["map"] = new JsonMap { ["a"] = "b" } };

        var read = Assert.IsAssignableFrom<IDictionary<string, object?>>(
            new PropertyList(new MemoryStream(Write(root)), deferLoading: true).RootObject
        );

        Assert.IsNotAssignableFrom<IDictionary<string, object?>>(Assert.Single(read).Value);
        Assert.Equal("b", read.GetChildDictionary("map")["a"]);
        Assert.IsAssignableFrom<IDictionary<string, object?>>(Assert.Single(read).Value);
    }

    [Theory]
    [InlineData(3_000, 0)]
    [InlineData(7_000, 1)]
    public void Dates_are_kept_to_the_millisecond(long ticks, int milliseconds)
    {
        var date = new DateTime(2024, 3, 5, 14, 7, 9);

        var nearest = PropertyList.NearestPListDateTime(date.AddTicks(ticks));

        Assert.Equal((date.AddMilliseconds(milliseconds), DateTimeKind.Utc), (nearest, nearest.Kind));
        Assert.Equal(nearest, ReadBack(date.AddTicks(ticks)));
    }

    [Fact]
    public void A_date_that_never_comes_stays_one() =>
        Assert.Equal(DateTime.MaxValue, PropertyList.NearestPListDateTime(DateTime.MaxValue), TimeSpan.FromMilliseconds(1));

    [Fact]
    public void Damaged_files_are_refused()
    {
        var bytes = Write(new List<object?> { "a" });
        Assert.Equal("Unsupported File Format", Assert.Throws<FormatException>(() => new PropertyList([1, 2, 3])).Message);

        // An object count far beyond the file.
        bytes[^22] = 0x40;
        Assert.ThrowsAny<Exception>(() => new PropertyList(bytes));
        Assert.Contains("of unknown type: System.Version", Assert.Throws<ArgumentException>(() => Write(new Version(1, 2))).Message);
    }

    [Fact]
    public void The_xml_form_is_read()
    {
        const string text = """
            <?xml version="1.0" encoding="UTF-8"?>
            <!DOCTYPE plist PUBLIC "-//Apple//DTD PLIST 1.0//EN" "http://www.apple.com/DTDs/PropertyList-1.0.dtd">
            <plist version="1.0"><dict>
              <key>list</key><array><string>a b</string><integer>-5</integer><real>1.5</real><true/><array/></array>
              <key>data</key><data> AQID </data>
              <key>date</key><date>2024-03-05T14:07:09Z</date>
              <key>empty</key><dict/>
            </dict></plist>
            """;

        var root = Assert.IsType<JsonMap>(ReadXml(text));

        Assert.Equal("""["a b",-5,1.5,true,[]]""", JsonText.Write(root["list"]));
        Assert.Equal(new byte[] { 1, 2, 3 }, root["data"]);
        Assert.Equal(new DateTime(2024, 3, 5, 14, 7, 9, DateTimeKind.Utc), root["date"]);
        Assert.Empty(Assert.IsType<JsonMap>(root["empty"]));
        Assert.Null(ReadXml("<plist/>"));
        Assert.Equal("Unknown type color", Assert.Throws<FormatException>(() => ReadXml("<plist><color/></plist>")).Message);
        Assert.Throws<FormatException>(() => ReadXml("<list/>"));
    }

    private static object? ReadXml(string text) => new XmlPropertyList(new MemoryStream(Encoding.UTF8.GetBytes(text))).Root;

    private static object? ReadBack(object? value) => new PropertyList(Write(value)).RootObject;

    private static byte[] Write(object? value)
    {
        var stream = new MemoryStream();
        PropertyListWriter.WriteObjectToStream(value, stream);
        return stream.ToArray();
    }
}
