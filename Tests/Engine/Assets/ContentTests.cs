/*
 * Tests how content is registered, loaded, shared, downloaded and given back, and how resources
 * are found by path. Content is registered as a function under a key, and a load returns a handle
 * that carries the status, the result or the error. Failures end up in the handle and are not
 * thrown at the caller. Each test has a world of its own, and frames advance only when the test
 * says so. Downloads are answered from memory by a message handler that also notes what was asked.
 */
using System.Net;
using System.Security.Cryptography;
using Engine.Assets;
using Engine.Drawing;
using Engine.Json;

namespace Tests.Engine.Assets;

public class ContentTests
{
    [Fact]
    public void Content_is_made_once_and_stays_until_its_last_user_gives_it_back()
    {
        using var test = new TestWorld();
        var made = 0;
        // The text is the number of times the function has run, so content made anew would read
        // "2".
        test.World.Content.Register("hood", () => new TextAsset("hood", $"{++made}"));

        var first = test.World.Content.LoadAsync<TextAsset>("hood");
        var second = test.World.Content.LoadAsync<TextAsset>("hood");
        Assert.Same(first.Result, second.Result);
        Assert.Same(first.Result, test.World.Assets.Find<TextAsset>("hood"));

        first.Release();
        // Releasing a handle twice counts once. Otherwise this call would use up the share of the
        // second handle, and the next load would make the content again.
        first.Release();
        Assert.Equal("1", test.World.Content.LoadAsync<TextAsset>("hood").Result!.Text);
        second.Release();
        Assert.False(second.IsValid);
        Assert.Null(second.Result);
    }

    [Fact]
    public void A_load_can_be_held_back_fail_and_be_tried_again()
    {
        using var test = new TestWorld();
        var (content, gate) = (test.World.Content, new TaskCompletionSource());
        content.Register("hood", () => new TextAsset("hood", ""));
        // The load waits for this task, so the test decides when it goes on and how it ends.
        content.BeforeLoad = _ => gate.Task;
        var told = new List<ContentStatus>();

        var handle = content.LoadAsync<TextAsset>("hood");
        handle.Completed += done => told.Add(done.Status);
        test.AdvanceFrames(3);
        Assert.False(handle.IsDone);
        gate.SetException(new HttpRequestException("no net"));
        test.AdvanceFrames(2);
        Assert.Equal(ContentStatus.Failed, handle.Status);
        Assert.IsType<HttpRequestException>(handle.Error);

        // The failure is not kept: the same key can be loaded again once the gate is gone.
        content.BeforeLoad = null;
        handle = content.LoadAsync<TextAsset>("hood");
        handle.Completed += done => told.Add(done.Status);
        // The new handle reports its completion in a later frame, not while the listener is being
        // added, so the list still holds just the first result.
        Assert.Equal([ContentStatus.Failed], told);
        test.AdvanceFrames(1);
        Assert.Equal([ContentStatus.Failed, ContentStatus.Succeeded], told);

        Assert.Equal(ContentStatus.Failed, content.LoadAsync<TextAsset>("roof").Status);
        // The key exists, but its content is a text and not a sprite.
        Assert.Equal(ContentStatus.Failed, content.LoadAsync<Sprite>("hood").Status);
    }

    [Fact]
    public void A_part_of_an_atlas_has_an_address_of_its_own()
    {
        using var test = new TestWorld();
        var coin = new Picture("coin");
        test.World.Content.Register("icons", () => new SpriteAtlas("icons", [coin, new Picture("gem")]));

        Assert.Same(coin, test.World.Content.LoadAsync(new AssetReference<Sprite>("icons[coin]")).Result);
        // The atlas loads, but has no part of that name.
        Assert.IsType<KeyNotFoundException>(test.World.Content.LoadAsync<Sprite>("icons[key]").Error);
    }

    [Fact]
    public void An_instance_gets_its_services_before_it_runs_and_goes_with_its_handle()
    {
        using var test = new TestWorld();
        test.World.Content.RegisterTemplate("car", () => Build<Witness>("car"));
        var parent = test.Scene.Create("lane");
        parent.Transform.Position = new Vector3(5, 0, 0);

        // The last argument runs on the new tree before OnCreated, which is how the witness can
        // already see "ready".
        var handle = test.World.Content.InstantiateAsync(
            "car",
            parent,
            (Vector3.UnitY, Quaternion.Identity),
            tree => tree.GetComponent<Witness>()!.Service = "ready"
        );

        var car = handle.Result!;
        // The place is (0, 1, 0) and not (5, 1, 0): the parent's position is not added to it.
        Assert.Equal(("ready", Vector3.UnitY), (car.GetComponent<Witness>()!.Seen, car.GetComponent<Witness>()!.Place));
        Assert.NotSame(car, test.World.Content.InstantiateAsync("car").Result);
        handle.Release();
        test.AdvanceFrames(1);
        Assert.False(car.IsAlive());
        // The template itself stays outside every scene; only its copies enter one.
        Assert.Null(test.World.Content.LoadAsync<SceneObject>("car").Result!.Scene);
    }

    [Fact]
    public void What_the_catalogue_names_is_downloaded_once_and_only_whole()
    {
        using var test = new TestWorld();
        using var server = new Server();
        var (content, bytes) = (test.World.Content, new byte[200_000]);
        test.World.Http = new HttpClient(server);
        var catalog = new ContentCatalog
        {
            Bundles =
            [
                new ContentBundle
                {
                    Name = "../strip",
                    Address = "http://badge/strip",
                    Size = bytes.Length,
                    Hash = Convert.ToHexString(SHA256.HashData(bytes)),
                },
            ],
            Keys = [new ContentKey { Key = "day", Bundles = ["../strip"] }, new ContentKey { Key = "night", Bundles = ["../strip"] }],
        };
        server.Files["/catalog"] = System.Text.Encoding.UTF8.GetBytes(JsonRecord.Write(catalog));
        // Three bytes where the catalogue promises 200,000 with another hash, so the first
        // download has to be refused.
        server.Files["/strip"] = [1, 2, 3];
        content.Register("day", () => new TextAsset("day", ""));
        // Applied to the catalogue's address as well as to the bundle's, as the list of requests
        // shows further down.
        content.Downloads.AddressTransform = address => address.Replace("badge", "release");
        Assert.True(content.Downloads.Cache.FreeBytes > 0);

        test.Await(content.Downloads.LoadCatalogAsync("http://badge/catalog").Completion);
        // Both keys need the same bundle, which counts once: 200,000 bytes and not 400,000.
        Assert.Equal(bytes.Length, content.Downloads.GetSizeAsync("day", "night").Result);
        Assert.IsType<InvalidDataException>(Finish(content.Downloads.DownloadAsync("day")).Error);
        // Nothing of the refused download stays in the cache.
        Assert.Equal(0, content.Downloads.Cache.OccupiedBytes);

        server.Files["/strip"] = bytes;
        var download = Finish(content.Downloads.DownloadAsync("day", "night"));
        Assert.Equal((new DownloadStatus(bytes.Length, bytes.Length), 1f), (download.Download, download.Download.Fraction));
        Assert.Equal(0, content.Downloads.GetSizeAsync("day", "night").Result);
        Assert.NotNull(Finish(content.LoadAsync<TextAsset>("day")).Result);
        // The bundle was asked for twice, once for the refused download and once for the good one.
        // Loading "day" took it from the cache.
        Assert.Equal(["http://release/catalog", "http://release/strip", "http://release/strip"], server.Asked);

        // The bundle was used a moment ago, so a limit of one hour keeps it.
        content.Downloads.Cache.RemoveUnused(TimeSpan.FromHours(1));
        Assert.Equal(bytes.Length, content.Downloads.Cache.OccupiedBytes);
        content.Downloads.Cache.Clear();
        server.Files.Clear();
        // With the cache empty and the server answering 404, the load needs its bundle again and
        // fails.
        Assert.IsType<HttpRequestException>(Finish(content.LoadAsync<TextAsset>("day")).Error);

        ContentHandle<T> Finish<T>(ContentHandle<T> handle)
        {
            // Completion also ends normally for a failed handle, so the caller can read its error.
            test.Await(handle.Completion);
            return handle;
        }
    }

    [Fact]
    public void A_scene_from_content_waits_until_it_may_start()
    {
        using var test = new TestWorld();
        test.World.Content.RegisterScene("strip", scene => scene.Create("tree"));
        // Scenes from content are kept apart from those the world knows by itself.
        Assert.DoesNotContain("strip", test.World.Scenes.Known);

        var handle = test.World.Content.LoadSceneAsync("strip", SceneLoadMode.Additive);
        test.Await(handle.Completion);
        test.AdvanceFrames(3);
        // A completed handle means that the scene is ready, not that it runs. It waits for
        // MayActivate, however many frames pass.
        Assert.Equal(0, CountStrips());

        handle.Result!.MayActivate = true;
        Assert.Equal("strip", test.Await(handle.Result.Task).Name);

        var unwanted = test.World.Content.LoadSceneAsync("strip", SceneLoadMode.Additive);
        test.Await(unwanted.Completion);
        unwanted.Release();
        test.AdvanceFrames(3);
        // The one that counts is the first scene. The second was released before it was allowed to
        // start and never appears.
        Assert.Equal(1, CountStrips());

        int CountStrips() => test.World.Scenes.Loaded.Count(scene => scene.Name == "strip");
    }

    [Fact]
    public void Resources_are_found_by_path_and_kind()
    {
        using var test = new TestWorld();
        var resources = test.World.Resources;
        resources.AddTemplate("Hats/Cone", () => Build<Witness>("Cone"));
        // The same path may hold a template and a text; the kind asked for decides between them.
        resources.Add("Hats/Cone", () => new TextAsset("Cone", "pointed"));

        Assert.Equal("pointed", resources.Load<TextAsset>("Hats/Cone")!.Text);
        // Asking for a component finds it on the template. The folder gives one object, as the
        // text in it is of another kind.
        Assert.Same(resources.Load<Witness>("Hats/Cone"), Assert.Single(resources.LoadAll<SceneObject>("Hats")).GetComponent<Witness>());
        Assert.Null(resources.Load<Sprite>("Hats/Cone"));
        Assert.Null(resources.Load<TextAsset>("Hats"));
    }

    private static SceneObject Build<T>(string name)
        where T : Component, new()
    {
        var built = new SceneObject(name);
        built.AddComponent<T>();
        return built;
    }

    private sealed class Picture(string name) : Sprite(name, Vector2.One);

    private sealed class Witness : Component
    {
        public string Service { get; set; } = "";

        public string Seen { get; private set; } = "";

        public Vector3 Place { get; private set; }

        /// <summary>
        /// Keeps what was set at this moment, so a service or a place that came later would not
        /// show.
        /// </summary>
        protected override void OnCreated() => (Seen, Place) = (Service, Transform.Position);
    }

    private sealed class Server : HttpMessageHandler
    {
        public Dictionary<string, byte[]> Files { get; } = [];

        public List<string> Asked { get; } = [];

        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            // Noted before the lookup, so requests that end in 404 are in the list too.
            Asked.Add(request.RequestUri!.ToString());
            return Task.FromResult(
                Files.TryGetValue(request.RequestUri.AbsolutePath, out var file)
                    ? new HttpResponseMessage { Content = new ByteArrayContent(file) }
                    : new HttpResponseMessage(HttpStatusCode.NotFound)
            );
        }
    }
}
