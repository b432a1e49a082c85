/*
 * Drives Configuration and ConfigManager, which carry loosely typed JSON maps into typed assets
 * and out to listeners. Most tests work on one Settings asset, made afresh for each case, whose
 * nested classes offer one property for each kind of value: numbers, lists, arrays, assets, curves
 * and expressions. A map is parsed, applied with ApplyDictionary and compared with what the asset
 * then holds. The last test leaves Settings aside and publishes maps through ConfigManager to
 * listeners that count what reaches them.
 */
using Engine.Assets;
using Engine.Drawing;
using Engine.Json;
using Lattix.GameData;
using Lattix.Util.Collections;
using Lattix.Util.VKS;

namespace Tests.Runtime.GameData;

public sealed class ConfigurationTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly Settings settings;

    public ConfigurationTests() => settings = DataAsset.Create<Settings>();

    public void Dispose() => test.Dispose();

    /// <summary>
    /// Each row gives the values to apply, the top-level fields that must differ afterwards and, if
    /// one is due, part of the error. A JSON list builds new elements, so a Gear gets the label
    /// "new", while a map with indexes changes elements in place and keeps "old". Index 3 on [1,2]
    /// fills the gap and gives [1,2,0,9], but 99999 is refused. An array given as many elements as
    /// it has is changed in place; with fewer it is replaced. Nulls, unknown names and the asset's
    /// own AssetName and IsDestroyed are passed over without an error.
    /// </summary>
    [Theory]
    [InlineData("""{"Count":5,"count":7,"Unknown":1}""", """{"Count":5}""")]
    [InlineData("""{"HIDDEN":350}""", """{"hidden_":"350"}""")]
    [InlineData("""{"Day":"Friday"}""", """{"Day":5}""")]
    [InlineData("""{"Day":3}""", """{"Day":3}""")]
    [InlineData("""{"Numbers":[4,5]}""", """{"Numbers":[4,5]}""")]
    [InlineData("""{"Numbers":{"3":9}}""", """{"Numbers":[1,2,0,9]}""")]
    [InlineData("""{"Numbers":{"a":9}}""", "{}", "Settings.Numbers")]
    [InlineData("""{"Numbers":{"99999":9}}""", "{}", "Settings.Numbers")]
    [InlineData("""{"Gears":[{"Ratio":3}]}""", """{"Gears":[{"Ratio":3,"Label":"new"}]}""")]
    [InlineData("""{"Gears":{"1":{"Ratio":3}}}""", """{"Gears":[{"Ratio":1,"Label":"old"},{"Ratio":3,"Label":"old"}]}""")]
    [InlineData(
        """{"Gears":{"2":{"Ratio":3}}}""",
        """{"Gears":[{"Ratio":1,"Label":"old"},{"Ratio":2,"Label":"old"},{"Ratio":3,"Label":"new"}]}"""
    )]
    [InlineData("""{"Gears":[1]}""", "{}", "Settings.Gears")]
    [InlineData("""{"Fixed":[{"Ratio":3},{"Label":"x"}]}""", """{"Fixed":[{"Ratio":3,"Label":"old"},{"Ratio":2,"Label":"x"}]}""")]
    [InlineData("""{"Fixed":[{"Ratio":3}]}""", """{"Fixed":[{"Ratio":3,"Label":"new"}]}""")]
    [InlineData("""{"Fixed":{"7":{"Ratio":3}}}""", "{}")]
    [InlineData("""{"First":{"Ratio":8}}""", """{"First":{"Ratio":8,"Label":"old"}}""")]
    [InlineData("""{"First":null,"Count":null,"Numbers":null}""", "{}")]
    [InlineData("""{"First":"{\"Ratio\":8"}""", "{}", "Settings.First")]
    [InlineData("""{"Place":{"y":8}}""", """{"Place":{"x":1,"y":8,"z":3}}""")]
    [InlineData("""{"Count":{"a":1}}""", "{}", "Settings.Count")]
    [InlineData("""{"Text":{"a":[1]}}""", """{"Text":"{\"a\":[1]}"}""")]
    [InlineData("""{"AssetName":"x","IsDestroyed":true}""", "{}")]
    public void Values_find_their_fields_by_name_or_change_nothing(string values, string changes, string? error = null)
    {
        if (error is not null)
            test.ExpectError(error);
        // The expectation starts from the asset as it is written before the change, so it must be
        // taken ahead of ApplyDictionary. Overwriting just the named fields makes the comparison
        // below cover the untouched ones too.
        var expected = JsonText.TryParseMap(JsonRecord.Write(settings))!;
        foreach (var (name, value) in JsonText.TryParseMap(changes)!)
            expected[name] = value;

        Configuration.ApplyDictionary(settings, JsonText.TryParseMap(values));

        Assert.Equal(JsonText.Write(expected), JsonRecord.Write(settings));
        // This works in both directions: a row without an error text also fails if something was
        // logged as an error.
        Assert.Equal(error is not null, test.LogLines.Any(line => line.Kind == LogKind.Error));
    }

    /// <summary>
    /// A text stands for an existing asset of that name, while a map changes the asset that the
    /// field already refers to.
    /// </summary>
    [Fact]
    public void Assets_are_named_and_what_lies_under_their_name_changes_them()
    {
        // Both parts must exist before the values are applied, because "Roof" and "Hood" are
        // looked up by these names.
        var hood = DataAsset.Create<Part>("Hood");
        var roof = DataAsset.Create<Part>("Roof");
        (settings.Favourite, settings.Parts) = (hood, [hood]);

        // Parts starts as [hood]. Index 0 becomes roof and index 1 is appended as hood, which
        // gives [roof, hood]. The second call then reaches roof through Favourite and hood through
        // index 1, and "Nobody" leaves index 0 as it was.
        Configuration.ApplyDictionary(settings, JsonText.TryParseMap("""{"Favourite":"Roof","Parts":{"0":"Roof","1":"Hood"}}"""));
        Configuration.ApplyDictionary(
            settings,
            JsonText.TryParseMap("""{"Favourite":{"Weight":9},"Parts":{"1":{"Weight":4},"0":"Nobody"}}""")
        );

        Assert.Equal((roof, 9, 4), (settings.Favourite, roof.Weight, hood.Weight));
        Assert.Equal([roof, hood], settings.Parts);

        Configuration.ApplyDictionary(
            settings,
            JsonText.TryParseMap("""{"Parts":["Hood"],"Formula":"1 + 2","Picture":"icons[coin]","Extras":{"a":{"b":1}}}""")
        );
        // A list in the values replaces the whole property, so roof is gone, unlike with the
        // indexed maps above.
        Assert.Equal([hood], settings.Parts);
        Assert.Equal(
            (3, "icons[coin]", 1L),
            (settings.Formula!.GetValue<int>(), settings.Picture!.Address, settings.Extras.Get<JsonMap>("a")!["b"])
        );
    }

    /// <summary>
    /// When one element of a list cannot be made, the whole property keeps its old content. "Hood"
    /// could be found, but "Nobody" beside it makes the new Parts list fail as a whole. Offer is
    /// abstract, so no element can be built from a weight.
    /// </summary>
    [Fact]
    public void A_list_keeps_elements_that_values_cannot_replace()
    {
        test.ExpectError("Settings.Offers cannot be");
        test.ExpectError("Settings.Curves cannot be");
        test.ExpectError("Settings.Parts cannot be");
        var hood = DataAsset.Create<Part>("Hood");
        settings.Parts = [hood];

        Configuration.ApplyDictionary(
            settings,
            JsonText.TryParseMap("""{"Offers":[{"Weight":1}],"Curves":[{"Keys":[]}],"Parts":["Hood","Nobody"]}""")
        );

        Assert.Equal([hood], settings.Parts);
        Assert.IsType<Discount>(Assert.Single(settings.Offers));
        Assert.Equal(5f, Assert.Single(settings.Curves).Evaluate(1f));
    }

    /// <summary>
    /// CreateNewAssetsForDictionary runs first so that ApplyDictionary finds assets to write into.
    /// Even the empty map under Favourite is enough to have one made, while the outer Favourite is
    /// not named at that level and stays null.
    /// </summary>
    [Fact]
    public void Missing_assets_are_made_as_deep_as_they_are_named()
    {
        var values = JsonText.TryParseMap("""{"Inner":{"Inner":{"Count":3},"Favourite":{}}}""")!;

        Configuration.CreateNewAssetsForDictionary(settings, values);
        Configuration.ApplyDictionary(settings, values);

        Assert.Equal(3, settings.Inner!.Inner!.Count);
        Assert.NotNull(settings.Inner.Favourite);
        Assert.Null(settings.Favourite);
    }

    /// <summary>
    /// ReportCachedConfig matters when a listener subscribes and asks for the last fetch, not when
    /// something is published. So late gets nothing on subscribing, since the remembered values
    /// came from the cache, but it does get the cached publication that follows. Early counts
    /// publications one to three and late two to four, which makes 3 each.
    /// </summary>
    [Fact]
    public void Everyone_gets_a_copy_and_only_some_want_what_is_remembered()
    {
        test.ExpectError("no such car");
        var manager = new ConfigManager();
        // A listener that throws has its exception logged and must not keep the values from the
        // others.
        manager.SubscribeToRemoteConfigUpdates(new FailingListener(), applyLastFetch: true);
        Listener early = new(wantsCached: true),
            late = new(wantsCached: false);
        manager.SubscribeToRemoteConfigUpdates(early, applyLastFetch: true);
        // The second subscription of the same listener must not count twice, or early would have
        // received 2 after the first publication.
        manager.SubscribeToRemoteConfigUpdates(early, applyLastFetch: true);

        manager.PublishFetchCompleted(new JsonMap { ["a"] = new JsonMap { ["b"] = 1L } }, fromCache: true);
        manager.SubscribeToRemoteConfigUpdates(late, applyLastFetch: true);
        Assert.Equal((1, 0), (early.Received, late.Received));

        manager.PublishFetchCompleted(new JsonMap { ["a"] = new JsonMap { ["b"] = 1L } }, fromCache: false);
        manager.PublishFetchCompleted(new JsonMap { ["a"] = new JsonMap { ["b"] = 1L } }, fromCache: true);
        manager.UnsubscribeFromRemoteConfigUpdates(early);
        manager.PublishFetchCompleted(new JsonMap { ["a"] = new JsonMap { ["b"] = 1L } }, fromCache: false);
        Assert.Equal((3, 3), (early.Received, late.Received));
    }

    private sealed class Listener(bool wantsCached) : IConfigOverrideHandler
    {
        public int Received { get; private set; }

        public bool ReportCachedConfig => wantsCached;

        public void HandleConfigOverrideCompleted(JsonMap otherConfig)
        {
            // Emptying the inner map shows whether the copies are deep. If listeners shared it,
            // the next one would count 0 instead of 1.
            var inner = otherConfig.Get<JsonMap>("a")!;
            Received += inner.Count;
            inner.Clear();
        }
    }

    private sealed class FailingListener : IConfigOverrideHandler
    {
        public bool ReportCachedConfig => true;

        public void HandleConfigOverrideCompleted(JsonMap otherConfig) => throw new KeyNotFoundException("no such car");
    }

    private sealed class Settings : DataAsset
    {
        /// <summary>
        /// Private, so it is written and found just because of the attribute. The key "HIDDEN"
        /// reaches it, which shows that case and the trailing underscore do not matter, and the
        /// number 350 arrives as text.
        /// </summary>
        [Serialized]
        private string hidden_ = "";

        public int Count { get; set; } = 1;

        public DayOfWeek Day { get; set; }

        public List<int> Numbers { get; set; } = [1, 2];

        /// <summary>
        /// The label "old" differs from the "new" that a fresh Gear carries, which tells an element
        /// changed in place from one made anew.
        /// </summary>
        public List<Gear> Gears { get; set; } = [new() { Ratio = 1, Label = "old" }, new() { Ratio = 2, Label = "old" }];

        public Gear[] Fixed { get; set; } = [new() { Ratio = 1, Label = "old" }, new() { Ratio = 2, Label = "old" }];

        public Gear First { get; set; } = new() { Ratio = 1, Label = "old" };

        public Vector3 Place { get; set; } = new(1f, 2f, 3f);

        public string Text { get; set; } = "";

        public Part? Favourite { get; set; }

        public List<Part> Parts { get; set; } = [];

        /// <summary>
        /// The declared element type is abstract and the element is a concrete Discount, so the
        /// list can be filled in code but not from plain values.
        /// </summary>
        public List<Offer> Offers { get; set; } = [new Discount()];

        public List<AnimationCurve> Curves { get; set; } = [AnimationCurve.Constant(5f)];

        /// <summary>
        /// The type refers to itself so that values can be nested to more than one level. It starts
        /// as null, which keeps the creation of a Settings from going on without end.
        /// </summary>
        public Settings? Inner { get; set; }

        /// <summary>
        /// Computed from hidden_ and left out of the written JSON, so a change of hidden_ shows up
        /// there once.
        /// </summary>
        [NotSerialized]
        public int Secret => hidden_.Length;

        public AssetReference<Sprite>? Picture { get; set; }

        public SerializableExpression? Formula { get; set; }

        public JsonMap Extras { get; set; } = [];
    }

    private sealed class Part : DataAsset
    {
        public int Weight { get; set; }
    }

    private abstract class Offer : DataAsset;

    private sealed class Discount : Offer;

    private sealed class Gear
    {
        public int Ratio { get; set; }

        public string Label { get; set; } = "new";
    }
}
