/*
 * Tests loading sprites, atlas sprites and object templates for an owner in the scene, and giving
 * them back when the owner is destroyed or gets something else. The constructor registers the
 * content and puts a gate in front of its loading, so a test starts loads, changes the scene while
 * they wait, and then calls Finish to let them through. Results are read from the list of events,
 * which the callbacks fill, and from Loaded, which shows the assets still held.
 */
using Engine.Assets;
using Engine.Drawing;
using Engine.Rendering;
using Engine.UI.Graphics;
using Lattix.Util.Content;

namespace Tests.Runtime.Util.Content;

public sealed class ContentLoaderTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly List<string> events = [];
    /// <summary>
    /// Holds the gate of the latest load by address, exactly as the load asked for it, so an atlas
    /// sprite is found under "icons[coin]" and not "icons".
    /// </summary>
    private readonly Dictionary<string, TaskCompletionSource> held = [];
    private readonly Image image;

    public ContentLoaderTests()
    {
        var content = test.World.Content;
        foreach (var name in (string[])["a", "b"])
            content.Register<Sprite>(name, () => new Picture(name));
        content.Register("icons", static () => new SpriteAtlas("icons", [new Picture("coin")]));
        content.RegisterTemplate("card", static () => new SceneObject("card"));
        content.BeforeLoad = address =>
        {
            // Loads of one address that wait at the same time share a gate. Once it has opened,
            // the next load gets a new one, so a test must finish that load again.
            if (!held.TryGetValue(address, out var gate) || gate.Task.IsCompleted)
                held[address] = gate = new TaskCompletionSource();
            return gate.Task;
        };
        image = test.Scene.CreateUi("image").AddComponent<Image>();
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void Only_the_newest_load_reaches_an_image()
    {
        ContentLoaderHelper.LoadSprite("a", image, Note, () => events.Add("a cancelled"));
        // A blank address loads nothing and calls neither of its callbacks, but it does cancel the
        // load of "a" that is still waiting.
        ContentLoaderHelper.LoadSprite(" ", image, Note, () => events.Add("never"));
        ContentLoaderHelper.LoadSprite("b", image, Note, () => events.Add("b cancelled"));
        Assert.Equal(["a cancelled"], events);

        // Both gates open, yet "a" neither reaches the image nor stays loaded, as it was replaced.
        Finish("b", "a");

        Assert.Equal(["a cancelled", "b"], events);
        Assert.Equal("b", image.Sprite?.Name);
        Assert.Equal(["b"], Loaded);
    }

    [Fact]
    public void An_asset_stays_until_another_takes_its_place_or_its_object_goes()
    {
        ContentLoaderHelper.LoadSprite("a", image);
        Finish("a");
        var first = image.Sprite;
        // Loading the same address again still reports to the callback, but the image keeps the
        // same sprite instance.
        ContentLoaderHelper.LoadSprite("a", image, Note);
        Finish("a");
        Assert.Same(first, image.Sprite);

        ContentLoaderHelper.LoadSpriteAtlasSprite("icons[coin]", image, Note);
        Finish("icons[coin]");
        Assert.Equal(["a", "coin"], events);
        // A sprite from an atlas keeps its atlas loaded too, while "a" has been given back.
        Assert.Equal(["icons", "coin"], Loaded);

        // The cast picks the overload for any component, which only reports the sprite and doesn't
        // show it. With allowMultiples the asset is held beside the earlier one, so "coin" stays
        // on the image.
        ContentLoaderHelper.LoadSprite("b", (Component)image, Note, allowMultiples: true);
        Finish("b");
        Assert.Equal("coin", image.Sprite!.Name);
        image.SceneObject.Destroy();
        test.AdvanceFrames(1);
        Assert.Empty(Loaded);
        Assert.Throws<ArgumentException>(() => ContentLoaderHelper.LoadSpriteAtlasSprite("icons", image));
    }

    [Fact]
    public void A_sprite_in_the_scene_shows_what_was_loaded_for_it()
    {
        var renderer = test.Scene.Create("coin").AddComponent<SpriteRenderer>();
        ContentLoaderHelper.LoadSprite("a", renderer, Note);
        Finish("a");

        Assert.Equal("a", renderer.Sprite?.Name);
        Assert.Equal(["a"], events);
    }

    /// <summary>
    /// Cancelling has to work for inactive objects as well.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_load_for_an_object_that_is_gone_is_cancelled_and_given_back(bool wasActive)
    {
        image.SceneObject.IsActive = wasActive;
        ContentLoaderHelper.LoadSprite("a", image, Note, () => events.Add("cancelled"));
        image.SceneObject.Destroy();
        test.AdvanceFrames(1);
        Assert.Equal(["cancelled"], events);

        // The load ends only after its owner is gone: the asset is given back and no callback runs
        // a second time.
        Finish("a");
        Assert.Equal(["cancelled"], events);
        Assert.Empty(Loaded);
    }

    [Fact]
    public void An_object_belongs_to_its_parent_and_holds_its_template()
    {
        var parent = test.Scene.Create("parent");
        SceneObject? made = null;
        ContentLoaderHelper.InstantiateGameObject("card", parent, card => made = card);
        Finish("card");
        Assert.Same(parent, made!.Parent);
        Assert.Single(Loaded);

        using var cancellation = new CancellationTokenSource();
        var cancelled = ContentLoaderHelper.InstantiateGameObjectAsync("card", parent, cancellation.Token);
        cancellation.Cancel();
        // Cancelling ends the wait although the gate is still closed. Opening it afterwards must
        // not add a second child.
        Assert.Throws<TaskCanceledException>(() => test.Await(cancelled));
        Finish("card");
        Assert.Equal([made], parent.Children);

        // Both loads wait at one gate when their parent is destroyed. Neither fails: the callback
        // gets null and the awaited task returns null.
        var late = ContentLoaderHelper.InstantiateGameObjectAsync("card", parent);
        ContentLoaderHelper.InstantiateGameObject("card", parent, card => events.Add(card?.Name ?? "none"));
        parent.Destroy();
        test.AdvanceFrames(1);
        Finish("card");
        Assert.Equal(["none"], events);
        Assert.Null(test.Await(late));
        Assert.False(made.IsAlive());
        Assert.Empty(Loaded);
    }

    [Fact]
    public void A_template_that_does_not_exist_is_told()
    {
        // The expected errors are announced before the load that logs them. The callback form logs
        // the failure and passes null, while the awaited form throws to its caller.
        test.ExpectError("Error instantiating Content object.");
        test.ExpectError("There is no content 'nothing'");
        ContentLoaderHelper.InstantiateGameObject("nothing", null, card => events.Add(card?.Name ?? "none"));
        var awaited = ContentLoaderHelper.InstantiateGameObjectAsync("nothing");
        Finish("nothing");

        Assert.Equal(["none"], events);
        Assert.Throws<KeyNotFoundException>(() => test.Await(awaited));
    }

    /// <summary>
    /// Looks only at sprites, atlases and templates, so other named objects in the world don't
    /// disturb the counts.
    /// </summary>
    private IEnumerable<string> Loaded =>
        test
            .World.Assets.FindAll<INamedObject>()
            .Where(found => found is Sprite or SpriteAtlas or ObjectTemplate)
            .Select(found => found.Name);

    private void Note(Sprite? sprite) => events.Add(sprite?.Name ?? "none");

    /// <summary>
    /// Opens the gates first and then runs five frames, so that the waiting loads can continue. An
    /// address for which no load was started throws.
    /// </summary>
    private void Finish(params string[] addresses)
    {
        foreach (var address in addresses)
            held[address].TrySetResult();
        test.AdvanceFrames(5);
    }

    private sealed class Picture(string name) : Sprite(name, new Vector2(8f, 8f));
}
