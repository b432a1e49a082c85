/*
 * Pins down how loosely typed map entries are read, converted, nested, merged, cloned and
 * compared. Most tests store one value under "key" through the Map helper and read it back, so the
 * stored type is the input that matters. The main distinctions are between a missing key, a stored
 * null and a value that can't be converted, since the readers treat these differently.
 */
using Engine.Json;
using Lattix.Util.Collections;
using Lattix.Util.Json;

namespace Tests.Runtime.Util.Collections;

public class DictionaryExtensionsTests
{
    public enum Size
    {
        Small,
        Medium,
        Large,
    }

    /// <summary>
    /// Halves round to the even neighbour, so 2.5 gives 2 and 3.5 gives 4. Text may have spaces
    /// around it but must be a whole number, and 5,000,000,000 doesn't fit an int. What can't be
    /// converted, like a stored null, gives the default of -1.
    /// </summary>
    [Theory]
    [InlineData(5L, 5)]
    [InlineData(5_000_000_000L, -1)]
    [InlineData(2.5, 2)]
    [InlineData(3.5, 4)]
    [InlineData(-2.5, -2)]
    [InlineData(" 12 ", 12)]
    [InlineData("12.0", -1)]
    [InlineData(true, 1)]
    [InlineData(Size.Large, 2)]
    [InlineData(null, -1)]
    public void Whole_numbers_come_from_many_kinds(object? stored, int expected) => Assert.Equal(expected, Map(stored).Get("key", -1));

    /// <summary>
    /// Names are case-sensitive, so "medium" falls back to the zero value, Small. Numeric text is
    /// accepted even without a matching member, while a double is refused although 2.0 is whole.
    /// </summary>
    [Theory]
    [InlineData("Medium", Size.Medium)]
    [InlineData("medium", Size.Small)]
    [InlineData("7", (Size)7)]
    [InlineData(2L, Size.Large)]
    [InlineData(2.0, Size.Small)]
    public void Enumerations_come_from_names_and_whole_numbers(object stored, Size expected)
    {
        Assert.Equal(expected, Map(stored).Get<Size>("key"));
        // TryGetValue doesn't convert to an enumeration, so it fails even for the entries that Get
        // has just read.
        Assert.False(Map(stored).TryGetValue("key", out Size _));
    }

    /// <summary>
    /// Numbers count as true when they aren't zero, even 0.5. Text that isn't a boolean gives the
    /// default, false.
    /// </summary>
    [Theory]
    [InlineData(" true ", true)]
    [InlineData("yes", false)]
    [InlineData(0.5, true)]
    public void Booleans(object stored, bool expected) => Assert.Equal(expected, Map(stored).Get<bool>("key"));

    [Theory]
    [InlineData("1.5", 1.5)]
    [InlineData("1,500.25", 1500.25)]
    [InlineData("1e3", 1000.0)]
    public void Fractions_are_read_the_same_in_every_country(string stored, double expected) =>
        Assert.Equal(expected, Map(stored).Get<double>("key"));

    [Fact]
    public void A_stored_null_is_a_text_but_no_number()
    {
        var map = Map(null);

        // A stored null is a valid text and wins over the default, which only stands in for a
        // missing key. For an int the same null counts as no value.
        Assert.Null(map.Get("key", "default"));
        Assert.Equal("default", map.Get("other", "default"));
        Assert.True(map.TryGetValue("key", out string? text));
        Assert.Null(text);
        Assert.False(map.TryGetValue("key", out int _));
        Assert.Equal(7, ((JsonMap?)null).Get("key", 7));
    }

    [Fact]
    public void Maps_of_texts_and_types_known_late_convert_the_same_way()
    {
        var texts = new Dictionary<string, string?> { ["key"] = "12" };

        Assert.Equal(12, texts.Get<int>("key"));
        Assert.Equal(12L, Map("12").Get(typeof(long), "key"));
        // The same entry that Get<int> reads as 12 gives the default here: with the type passed as
        // an argument, the map of texts doesn't convert. The default comes back as it is, even
        // though it is no int.
        Assert.Equal("default", texts.Get(typeof(int), "key", "default"));
    }

    [Fact]
    public void Dates_keep_their_zone_and_bad_ones_are_told_from_missing_ones()
    {
        // Two different markers let a caller tell an absent date from an unreadable one: a stored
        // null gives the first, "soon" the second.
        var (none, invalid) = (DateTime.MinValue, DateTime.MaxValue);
        var date = Map("2024-03-05T14:07:09Z").GetDateTime("key", none, invalid);

        // Comparing DateTime values ignores their Kind, so it is checked separately.
        Assert.Equal((new DateTime(2024, 3, 5, 14, 7, 9), DateTimeKind.Utc), (date, date.Kind));
        Assert.Equal(DateTimeKind.Unspecified, Map("2024-03-05").GetDateTime("key", none, invalid).Kind);
        Assert.Equal(none, Map(null).GetDateTime("key", none, invalid));
        Assert.Equal(invalid, Map("soon").GetDateTime("key", none, invalid));
    }

    /// <summary>
    /// Splitting keeps empty parts and spaces, and the separator '\0' turns it off. A single value
    /// becomes a list of one, an array a list of its elements.
    /// </summary>
    [Theory]
    [InlineData("a,,b", ',', "a||b")]
    [InlineData("a, b", ',', "a| b")]
    [InlineData("a,b", '\0', "a,b")]
    [InlineData("", ',', "")]
    [InlineData(5, ',', "5")]
    [InlineData(new[] { 1, 2 }, ',', "1|2")]
    public void Whatever_is_stored_can_be_read_as_a_list(object stored, char separator, string expected) =>
        Assert.Equal(expected, string.Join('|', Map(stored).GetList("key", separator)!));

    [Fact]
    public void A_stored_list_or_map_is_handed_out_itself()
    {
        var list = new List<object?>();
        var inner = Map(1);

        // No copy is made, so changes to the returned list reach the map.
        Assert.Same(list, Map(list).GetList("key"));
        Assert.Same(inner, Assert.Single(Map(inner).GetList("key")!));
        Assert.Null(Map(list).GetList("other"));
        // A stored null is a list holding one null, whereas a missing key gives no list.
        Assert.Equal([null], Map(null).GetList("key")!);
    }

    [Fact]
    public void A_path_is_followed_or_made()
    {
        var map = Map(5);

        // The path is blocked by the 5, so this returns a map that isn't attached and the write to
        // it is lost. CreateChildDictionary instead replaces the 5 with new maps.
        map.GetChildDictionary("key", "inner")["lost"] = 1;
        Assert.Equal(5, map["key"]);
        map.CreateChildDictionary("key", "inner")["kept"] = 1;
        Assert.Equal("""{"key":{"inner":{"kept":1}}}""", map.ToJson());
        Assert.Same(map, map.GetChildDictionary());
    }

    [Fact]
    public void Merging_replaces_whole_entries()
    {
        // Entries are replaced, not merged in depth: the inner "key" of 1 disappears when the map
        // holding "y" arrives. A null is copied like any other value.
        var merged = Map(Map(1)).MergeDictionary(new JsonMap { ["key"] = new JsonMap { ["y"] = 2 } }, new JsonMap { ["new"] = null });

        Assert.Equal("""{"key":{"y":2},"new":null}""", merged.ToJson());
    }

    [Fact]
    public void A_clone_shares_no_map_or_list()
    {
        var map = Map(new List<object?> { Map("old"), new[] { 1, 2 } });
        var before = map.ToJson();

        var clone = map.Clone();
        Assert.Equal(before, clone.ToJson());
        ((JsonMap)clone.GetList("key")![0]!)["key"] = "new";

        Assert.Equal(before, map.ToJson());
    }

    [Fact]
    public void Equality_looks_at_the_kinds_of_values()
    {
        Assert.True(Map(5L).DictionaryEquals(Map(5L)));
        Assert.True(Map(null).DictionaryEquals(Map(null)));
        Assert.False(Map(5L).DictionaryEquals(Map(5)));
        // Lists aren't compared by content, so two empty ones already differ.
        Assert.False(Map(new List<object?>()).DictionaryEquals(Map(new List<object?>())));
        Assert.False(Map(5L).DictionaryEquals(null));
        // The hash is built from the key's own hash because .NET string hashes change from one
        // process to the next. A null value counts as 13.
        Assert.Equal("key".GetHashCode() ^ 13, Map(null).DeepHashCode());
    }

    [Fact]
    public void Required_entries_must_hold_something()
    {
        // Without any key named there is nothing to check, so even a map holding null passes.
        Assert.True(Map(null).VerifyExistsNotNull());
        Assert.False(Map(null).VerifyExistsNotNull("key"));
        Assert.True(Map(0).VerifyExistsNotNull("key"));
    }

    private static JsonMap Map(object? value) => new() { ["key"] = value };
}
