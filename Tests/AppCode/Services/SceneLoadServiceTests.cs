/*
 * Tests that a scene load prepares the scene, then holds it back until the caller's condition
 * allows it, and that cancelling keeps the scene away. Both tests start through Load, which
 * returns while the load is still waiting, and then either set the flag or cancel the token. They
 * run for a built-in scene and for one from downloadable content.
 */
using Engine.Assets;
using PDLX.Services;

namespace Tests.AppCode.Services;

public sealed class SceneLoadServiceTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly SceneLoadService loader = new();
    private readonly CancellationTokenSource cancellation = new();
    private bool mayBeSeen;

    public void Dispose()
    {
        cancellation.Dispose();
        test.Dispose();
    }

    [Theory]
    [InlineData(true, "0 Loading...,0.9 Preparing...,0.95 Starting...,1 Complete")]
    [InlineData(false, "0 Downloading...,0.9 Preparing...,0.95 Starting...,1 Complete")]
    public void A_scene_comes_when_it_may(bool isBuiltIn, string expected)
    {
        var steps = new List<string>();
        loader.ProgressChanged += (progress, status, _) => steps.Add($"{progress} {status}");
        var load = Load(isBuiltIn);
        // The load has had 0.3 seconds by now, so the flag is what holds it back.
        Assert.False(load.IsCompleted || loader.IsSceneLoaded("strip"));

        mayBeSeen = true;
        test.Await(load);

        Assert.True(loader.IsSceneLoaded("strip"));
        // The same step may be reported repeatedly, so duplicates are dropped before the
        // comparison. The first status depends on where the scene comes from.
        Assert.Equal(expected, string.Join(',', steps.Distinct()));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_scene_that_nobody_waits_for_stays_away(bool isBuiltIn)
    {
        var load = Load(isBuiltIn);
        cancellation.Cancel();
        test.AdvanceUntil(() => load.IsCanceled, "the end of the load");

        // Gives a scene that ignored the cancellation time to turn up after all.
        test.Advance(0.1);
        Assert.False(loader.IsSceneLoaded("strip"));
    }

    /// <summary>
    /// Registers the scene in one of the two sources, so that the loader has to find out which one
    /// holds it. The condition reads the field whenever it is asked, which lets a test release the
    /// scene later.
    /// </summary>
    private Task Load(bool isBuiltIn)
    {
        if (isBuiltIn)
            test.World.Scenes.Register("strip", static scene => scene.Create("tree"));
        else
            test.World.Content.RegisterScene("strip", static scene => scene.Create("tree"));

        var load = loader.LoadSceneAsync(new AssetReference<Scene>("strip"), SceneLoadMode.Single, () => mayBeSeen, cancellation.Token);
        test.Advance(0.3);
        return load;
    }
}
