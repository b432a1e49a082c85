using System.Diagnostics;

namespace Engine.Rendering;

/// <summary>Uploads meshes and textures to the graphics card before they are first drawn, a few per frame, to avoid stalls.</summary>
public sealed class AssetDelivery
{
    private const double SecondsPerFrame = 0.005;

    /// <summary>The share of a slow frame's time that uploads may add to it.</summary>
    private const double ShareOfSlowFrames = 0.2;

    private readonly RenderWorld rendering;
    private readonly Queue<(GraphicsAsset? Asset, TaskCompletionSource? AllArrived)> waiting = [];

    internal AssetDelivery(RenderWorld rendering) => this.rendering = rendering;

    /// <summary>Completes when all assets of the tree have been uploaded; at once without a renderer.</summary>
    public Task SendAsync(SceneObject tree)
    {
        if (rendering.Device is null)
            return Task.CompletedTask;

        foreach (var renderer in tree.GetComponentsInChildren<MeshRenderer>(includeInactive: true))
        {
            foreach (var asset in AssetsOf(renderer))
                waiting.Enqueue((asset, null));
        }

        var allArrived = new TaskCompletionSource();
        waiting.Enqueue((null, allArrived));
        return allArrived.Task;
    }

    /// <summary>Called by the device in each frame.</summary>
    /// <param name="take">Sends one asset; what is there already takes no time.</param>
    public void Deliver(Action<GraphicsAsset> take)
    {
        var began = Stopwatch.GetTimestamp();
        var seconds = Math.Max(SecondsPerFrame, rendering.Clock.UnscaledDeltaTime * ShareOfSlowFrames);
        while (Stopwatch.GetElapsedTime(began).TotalSeconds < seconds && waiting.TryDequeue(out var next))
        {
            if (next.Asset is { IsDestroyed: false } asset)
                take(asset);
            next.AllArrived?.SetResult();
        }
    }

    private IEnumerable<GraphicsAsset> AssetsOf(MeshRenderer renderer)
    {
        if ((rendering.Quality.Current.MaximumLodLevel > 0 ? renderer.ReducedMesh ?? renderer.Mesh : renderer.Mesh) is { } mesh)
            yield return mesh;

        foreach (var material in renderer.Materials)
        {
            foreach (var property in material.TextureProperties)
            {
                if (material.GetTexture(property.Id) is { } texture)
                    yield return texture;
            }

            yield return material;
        }
    }
}
