using Engine.Assets;
using Lattix.GameData;
using Lattix.Util.Content;

namespace Tests.Runtime.Util.Content;

public sealed class PrefabLoaderTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly List<string> events = [];

    public PrefabLoaderTests()
    {
        var dialogs = new AssetBundle("dialogs");
        dialogs.AddTemplate("Alert", () => Build("Alert", new Marker()));
        dialogs.AddTemplate("Plain", static () => new SceneObject("Plain"));
        PrefabLoader.AddAssetBundle(dialogs);
        test.World.Resources.AddTemplate("UI/Plain", () => Build("Built-in", new Marker()));
        test.World.Resources.Add("UI/Text", () => new TextAsset("Text", "hello"));
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void Bundles_come_first_and_a_component_must_be_there()
    {
        Assert.Equal("Alert", PrefabLoader.GetPrefabComponent<Marker>("UI/Alert")!.Name);
        Assert.Equal("Plain", PrefabLoader.LoadObject<SceneObject>("UI/Plain")!.Name);
        Assert.Equal("Built-in", PrefabLoader.GetPrefabComponent<Marker>("UI/Plain")!.Name);
        Assert.Equal(["Alert", "Plain"], PrefabLoader.GetPrefabs());
        Assert.Equal(["build Alert", "build Built-in"], events);
    }

    [Fact]
    public void One_load_serves_all_who_wait_for_it()
    {
        PrefabLoader.Load("Alert", found => events.Add($"1 {found}"), asynchronous: true);
        PrefabLoader.Load("Alert", found => events.Add($"2 {found}"), asynchronous: true);
        Assert.Null(PrefabLoader.LoadObject<SceneObject>("Alert"));
        Assert.Empty(events);

        test.AdvanceFrames(2);
        Assert.Equal(["build Alert", "1 Alert", "2 Alert"], events);
    }

    [Fact]
    public void What_is_nowhere_is_told()
    {
        test.ExpectError("Unable to load a game object named \"UI/Nothing\" from any asset bundle or resources.");
        Assert.Null(PrefabLoader.LoadObject<SceneObject>("UI/Nothing"));
        Assert.Contains(test.LogLines, static line => line.Text.Contains("Checked 1 asset bundles: dialogs"));
    }

    [Fact]
    public void Item_resources_are_forgotten_with_their_last_user()
    {
        var loader = new ItemResourceLoader();
        loader.LoadResource<TextAsset>("", found => events.Add($"nothing {found is null}"));
        loader.LoadResource<TextAsset>("UI/Text", found => events.Add($"1 {found}"));
        loader.LoadResource<TextAsset>("UI/Text", found => events.Add($"2 {found}"));
        Assert.Null(loader.GetResource<TextAsset>("UI/Text"));
        test.AdvanceFrames(2);
        Assert.Equal(["nothing True", "1 hello", "2 hello"], events);

        var first = loader.GetResource<TextAsset>("UI/Text");
        loader.Release("UI/Text");
        Assert.Same(first, loader.GetResource<TextAsset>("UI/Text"));
        loader.Release("UI/Text");
        Assert.Null(loader.GetResource<TextAsset>("UI/Text"));
        Assert.NotSame(first, PrefabLoader.LoadObject<TextAsset>("UI/Text"));
    }

    private SceneObject Build(string name, Component component)
    {
        events.Add($"build {name}");
        var made = new SceneObject(name);
        made.AddComponent(component);
        return made;
    }

    private sealed class Marker : Component;
}
