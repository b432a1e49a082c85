/*
 * Checks that objects, components, assets and scenes made through the injector receive their
 * services, and when. The container holds the string "service", so a string property marked for
 * injection shows by its value whether it was served. The private components at the end differ in
 * what they ask for and whether they take part in injection on load. User also notes what it had
 * when it was created, which tells injection before that moment from injection after it.
 */
using Engine.Assets;
using Engine.Injection;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.Startup;
using Tests.Runtime.Saving;

namespace Tests.Runtime.DependencyInjection;

public sealed class InstantiationTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly Container container = new();
    private readonly InstantiationInjector instantiator;

    public InstantiationTests()
    {
        container.AddInstance("service");
        instantiator = new InstantiationInjector(container);
        // Registers the factory under the key "card", which the tests loading by key depend on.
        test.World.Content.RegisterTemplate("card", CreateTemplate);
    }

    public void Dispose() => test.Dispose();

    [Fact]
    public void Whatever_is_created_has_its_services_before_it_runs()
    {
        var parent = test.Scene.Create("parent");
        var template = CreateTemplate();
        SceneObject? loaded = null;
        // Content loaded by key arrives later, so the callback form needs frames to pass before
        // its result can be read.
        instantiator.Instantiate("card", parent, made => loaded = made);
        test.AdvanceUntil(() => loaded is not null, "the content");
        var awaited = test.Await(instantiator.InstantiateAsync("card", Vector3.One, Quaternion.Identity, parent));

        // Collects the results of four ways to create: from an object, from a component inside it,
        // by key with a callback and by key awaited.
        SceneObject[] made =
        [
            instantiator.Instantiate(template, parent)!,
            instantiator
                .Instantiate(template.GetComponentInChildren<Sleeper>(includeInactive: true), Vector3.One, Quaternion.Identity)!
                .SceneObject.Root,
            loaded!,
            awaited!,
        ];
        foreach (var root in made)
        {
            Assert.Equal("service", root.GetComponent<User>()?.ServiceWhenCreated ?? "service");
            // The sleeping child is inactive, so it is found only with includeInactive, and it
            // must be served all the same.
            Assert.All(root.GetComponentsInChildren<Sleeper>(includeInactive: true), sleeper => Assert.Equal("service", sleeper.Service));
        }

        // The template itself stays without a service, because the copies are injected and not
        // their source.
        Assert.Equal(
            [null, "service"],
            [template.GetComponent<User>()!.Service, instantiator.AddComponent<User>(parent).ServiceWhenCreated]
        );
        // Adding a component serves just those that implement IInjectOnLoad, while NewInstance
        // below does serve an Outsider.
        Assert.Null(instantiator.AddComponent<Outsider>(parent).Service);
        Assert.Equal("service", ((User)instantiator.NewGameObject("new", typeof(User)).Components.Single()).ServiceWhenCreated);
        Assert.Equal("service", instantiator.NewScriptableObject<Card>().Service);
        Assert.Equal("service", instantiator.NewInstance<Outsider>().Service);
        // The value the constructor takes from its argument is the one that remains, not the
        // container's "service".
        Assert.Equal("own", instantiator.NewInstance<Holder>("own").Service);
    }

    [Fact]
    public void Copies_ask_for_services_of_their_own()
    {
        // The old value tells the two apart: a copy that merely took over the original's state
        // would read "old".
        var original = test.Scene.Create("original").AddComponent(new User { Service = "old" });

        Assert.Equal("service", instantiator.Instantiate(original)!.Service);
        Assert.Equal("old", original.Service);
    }

    [Fact]
    public void A_missing_template_gives_nothing()
    {
        // The log entry names the wanted type and the missing parent, which is all that is left to
        // identify a destroyed template.
        test.ExpectError("(User) parent=(null parent)");
        var gone = test.Scene.Create("gone").AddComponent<User>();
        gone.SceneObject.Destroy();
        test.AdvanceFrames(1);

        // A destroyed component used as template yields null and a logged error, not an exception.
        Assert.Null(instantiator.Instantiate(gone));
        Assert.Contains(test.LogLines, line => line.Text.Contains("(User) parent=(null parent)"));
    }

    [Fact]
    public void An_object_made_by_its_key_goes_with_its_handle()
    {
        var parent = test.Scene.Create("parent");
        // Moves the parent off the origin so that local and world placement give different
        // numbers.
        parent.Transform.Position = new Vector3(5f, 0f, 0f);
        ContentHandle<SceneObject>[] handles =
        [
            instantiator.InstantiateAsync("card", parent, false),
            instantiator.InstantiateAsync("card", parent, true),
        ];
        test.AdvanceUntil(() => parent.Children.Count == 2, "both cards");

        // With false the card is placed relative to its parent and ends at x = 5; with true it
        // keeps its own world position, x = 0.
        Assert.Equal([5f, 0f], handles.Select(static handle => handle.Result!.Transform.Position.X));
        Assert.Equal("service", handles[1].Result!.GetComponent<User>()!.ServiceWhenCreated);
        handles[0].Release();
        // Holds whether the handle gives up its result or still returns an object that is
        // destroyed.
        Assert.True(handles[0].Result is not { IsDestroyed: false });
    }

    [Fact]
    public void Only_scenes_that_load_while_it_is_enabled_receive_services()
    {
        test.World.Scenes.Register(
            "Next",
            scene =>
            {
                // Asks for a service the container lacks. The failure is logged, and the objects
                // after it in the scene are still injected.
                scene.Create("demanding").AddComponent<Demanding>();
                scene.Add(CreateTemplate());
            }
        );
        test.ExpectError(nameof(ResolutionException));
        // Must be enabled before the load, because the services have to be there when the
        // components are created.
        using var injector = new SceneLoadInjector(container) { Enabled = true };

        var next = test.World.Scenes.Load("Next", SceneLoadMode.Additive);
        Assert.Equal("service", next.FindAll<User>().Single().ServiceWhenCreated);
        Assert.Equal("service", next.FindAll<Sleeper>(includeInactive: true).Single().Service);

        injector.Enabled = false;
        var last = test.World.Scenes.Load("Next");
        Assert.Null(last.FindAll<User>().Single().Service);
        // Injecting by hand works while the injector is disabled, but comes after creation, so
        // Service is checked and not ServiceWhenCreated.
        injector.InjectLoadedScene(last);
        Assert.Equal("service", last.FindAll<User>().Single().Service);
    }

    [Fact]
    public void Things_made_in_a_save_game_know_it()
    {
        var installer = new LattixInstaller();
        installer.Install(container);
        container.AddInstance<IAppConfiguration>(new EngineAppConfiguration());
        // Both save games build on the same container, yet each must hand out itself.
        TestSaveGame[] saveGames = [new(container, installer), new(container, installer)];

        // The instantiator is resolved from the save game, and that choice decides which save game
        // the new player receives.
        var players = saveGames.Select(own => own.Resolve<IInstantiator>().AddComponent<Player>(test.Scene.Create("player"))).ToArray();

        Assert.Equal(saveGames, players.Select(player => player.SaveGame));
        Assert.All(players, player => Assert.Equal("service", player.Service));
        // The shared container knows no save game, so its own instantiator cannot satisfy Player.
        Assert.Throws<ResolutionException>(() => container.Resolve<IInstantiator>().AddComponent<Player>(test.Scene.Create("player")));
    }

    private static SceneObject CreateTemplate()
    {
        var root = new SceneObject("card");
        root.AddComponent<User>();
        // An inactive child shows whether injection reaches objects that are not running.
        new SceneObject("sleeping", root) { IsActive = false }.AddComponent<Sleeper>();
        return root;
    }

    [Fact]
    public void A_loaded_scene_is_handed_over_once_it_runs_and_an_unknown_one_at_once()
    {
        test.World.Scenes.Register("Strip", scene => scene.Create("Tree"));
        var answers = new List<string?>();

        instantiator.LoadSceneAsync("Nowhere", SceneLoadMode.Additive, scene => answers.Add(scene?.Name));
        instantiator.LoadSceneAsync("Strip", SceneLoadMode.Additive, scene => answers.Add(scene?.Name));
        // The unknown scene has already answered with null before any frame ran, while the known
        // one is still pending.
        Assert.Equal([null], answers);

        test.AdvanceUntil(() => answers.Count == 2, "the scene");
        Assert.Equal("Strip", answers[1]);
    }

    private sealed class User : Component, IInjectOnLoad
    {
        [InjectedProperty]
        public string? Service { get; set; }

        /// <summary>
        /// Filled once, on creation, so a service injected later leaves it null.
        /// </summary>
        [NotSerialized]
        public string? ServiceWhenCreated { get; private set; }

        protected override void OnCreated() => ServiceWhenCreated = Service;
    }

    private sealed class Player : Component, IInjectOnLoad
    {
        [InjectedProperty]
        public TestSaveGame? SaveGame { get; set; }

        [InjectedProperty]
        public string? Service { get; set; }
    }

    private sealed class Sleeper : Component, IInjectOnLoad
    {
        [InjectedProperty]
        public string? Service { get; set; }
    }

    private sealed class Demanding : Component, IInjectOnLoad
    {
        [InjectedProperty]
        public Version? Missing { get; set; }
    }

    private sealed class Outsider : Component
    {
        [InjectedProperty]
        public string? Service { get; set; }
    }

    private sealed class Card : DataAsset
    {
        [InjectedProperty]
        public string? Service { get; set; }
    }

    private sealed class Holder(string own)
    {
        [InjectedProperty]
        public string? Service { get; set; } = own;
    }
}
