using Engine.Json;
using Lattix.Util.Collections;
using Lattix.Util.Json;

namespace Tests.Runtime.Util.Json;

public class JsonUtilitiesTests
{
    [Fact]
    public void Plain_values_become_the_kinds_that_json_has()
    {
        var map = new Dictionary<string, object?>
        {
            ["whole"] = (1L << 53) + 1,
            ["large"] = ulong.MaxValue,
            ["small"] = (byte)1,
            ["fraction"] = 0.1f,
            ["name"] = DayOfWeek.Friday,
            ["list"] = new[] { 1, 2 },
            ["map"] = new Dictionary<string, int> { ["a"] = 1 },
            ["none"] = null,
        };

        var json = map.ToJsonObject();

        Assert.Equal([(1L << 53) + 1, ulong.MaxValue, 1L, (double)0.1f, "Friday"], json.Values.Take(5));
        Assert.Equal([1L, 2L], json.GetList("list")!);
        Assert.Equal(json.ToJson(), map.ToJson());
        Assert.Equal("{\n\t\"a\": {\n\t\t\"b\": 1\n\t}\n}", new JsonMap { ["a"] = new JsonMap { ["b"] = 1L } }.ToJson(prettyPrint: true));
        Assert.Throws<InvalidCastException>(() => new Dictionary<int, int> { [1] = 1 }.ToJsonObject());
    }

    [Fact]
    public void A_map_that_holds_itself_is_refused()
    {
        var map = new JsonMap();
        map["self"] = map;

        Assert.Throws<InsufficientExecutionStackException>(() => map.ToJsonObject());
    }

    [Fact]
    public void Pruning_leaves_only_what_says_something()
    {
        var map = JsonText.TryParseMap("""{"a":{"b":0},"c":[],"d":[{"e":""},0],"f":0.0,"g":false,"h":null,"i":1}""")!;

        map.RemoveEntriesWithDefaultValues();

        Assert.Equal("""{"d":[{},0],"i":1}""", map.ToJson());
    }

    [Fact]
    public void A_json_field_is_read_again_only_when_its_text_changes()
    {
        JSONField field = """{"a":1}""";

        Assert.Equal(1L, field.Object["a"]);
        Assert.Same(field.Object, field.Object);
        field.JSON = "no json";
        Assert.Empty(field.Object);
        Assert.Empty(new JSONField().Object);
    }

    [Theory]
    [InlineData("[1,2]", """{"op":"add","value":3}""", "[1,2,3]")]
    [InlineData("""{"a":1}""", """[{"op":"add","key":"a","value":2},{"op":"add","key":"b","value":2}]""", """{"a":1,"b":2}""")]
    [InlineData("[1,2]", """[{"op":"insertAt","index":-5,"value":0},{"op":"insertAt","index":99,"value":3}]""", "[0,1,2,3]")]
    [InlineData("[1,2]", """[{"op":"replaceAt","index":1.9,"with":0},{"op":"replaceAt","index":2,"with":0}]""", "[1,0]")]
    [InlineData("""{"a":1}""", """[{"op":"replace","key":"a","with":2},{"op":"replace","key":"b","with":2}]""", """{"a":2}""")]
    [InlineData("""["x",1.0,1,1]""", """{"op":"replace","value":1,"with":2}""", """["x",1,2,1]""")]
    [InlineData("[1,2,3]", """[{"op":"removeAt","index":0},{"op":"remove","value":3},{"op":"remove","value":9}]""", "[2]")]
    [InlineData("""{"a":1}""", """{"op":"remove","key":"a"}""", "{}")]
    [InlineData(
        """{"a":[{"b":[]}]}""",
        """{"key":"a","ops":{"index":0,"ops":{"key":"b","ops":{"op":"add","value":1}}}}""",
        """{"a":[{"b":[1]}]}"""
    )]
    public void Operations_change_collections_in_place(string target, string operations, string expected)
    {
        using var test = new TestWorld();
        var collection = JsonText.Parse(target);

        JSONCollectionModificationUtil.ModifyJSONCollection(collection, JSONCollectionModificationUtil.ParseJSONOperations(operations));

        Assert.Equal(expected, JsonText.Write(collection));
        Assert.DoesNotContain(test.LogLines, line => line.Kind == LogKind.Warning);
    }

    [Theory]
    [InlineData("[1]", "nonsense", "Invalid modification operations provided")]
    [InlineData("1", "[]", "Attempting to modify non-collection value")]
    [InlineData("[1]", """[{"value":1}]""", "Entry 0 is not a modification")]
    [InlineData("[1]", """{"op":"turn"}""", "Unknown operation \"turn\"")]
    [InlineData("[1]", """{"op":"add"}""", "\"value\" not specified")]
    [InlineData("[1]", """{"op":"removeAt","index":"0"}""", "\"index\" is incorrect type")]
    [InlineData("{}", """{"op":"removeAt","index":0}""", "Attempting to remove at an index from a non-array value")]
    [InlineData(
        "[[]]",
        """{"op":"remove","value":[]}""",
        "Removing collections from collections by value is not currently supported. Use \"removeAt\" operation instead."
    )]
    [InlineData("[1]", """{"index":1,"ops":[]}""", "Index 1 out of range when executing child ops")]
    [InlineData("{}", """{"key":"a","ops":[]}""", "Key \"a\" not present when executing child ops")]
    public void Operations_that_do_not_fit_change_nothing_and_say_why(string target, string operations, string warning)
    {
        using var test = new TestWorld();
        var collection = JsonText.Parse(target);

        JSONCollectionModificationUtil.ModifyJSONCollection(collection, JSONCollectionModificationUtil.ParseJSONOperations(operations));

        Assert.Equal(target, JsonText.Write(collection));
        Assert.Equal([warning], test.LogLines.Where(line => line.Kind == LogKind.Warning).Select(line => line.Text));
    }
}
