/*
 * Checks that data assets and components can be looked up by kind and exact name, and that a
 * destroyed asset is gone at once, without a frame in between.
 */
using Engine.Assets;

namespace Tests.Engine.Assets;

public class DataAssetTests
{
    [Fact]
    public void Whatever_exists_is_found_by_kind_and_name()
    {
        using var test = new TestWorld();
        var hood = DataAsset.Create<Part>("Hood");
        var roof = DataAsset.Create<Part>("Roof");
        var marker = test.Scene.Create("Hood").AddComponent<Marker>();

        Assert.True(hood.IsReady);
        Assert.Same(roof, test.World.Assets.Find<Part>("Roof"));
        // A base class finds its subclasses.
        Assert.Same(hood, test.World.Assets.Find(typeof(DataAsset), "Hood"));
        // A component goes by the name of its scene object.
        Assert.Same(marker, test.World.Assets.Find<Marker>("Hood"));
        Assert.Null(test.World.Assets.Find<Part>("hood"));

        hood.Destroy();
        Assert.False(hood.IsAlive());
        Assert.Equal([roof], test.World.Assets.FindAll<Part>());
    }

    private sealed class Part : DataAsset
    {
        public bool IsReady { get; private set; }

        /// <summary>
        /// True only if the name is set before this call.
        /// </summary>
        protected override void OnLoaded() => IsReady = AssetName.Length > 0;
    }

    private sealed class Marker : Component;
}
