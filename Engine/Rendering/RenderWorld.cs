using System.Runtime.InteropServices;
using Engine.Rendering.Cameras;
using Engine.Rendering.Particles;
using Engine.Rendering.PostProcessing;

namespace Engine.Rendering;

/// <summary>
/// The world's cameras, lights and renderers, kept in lists so that drawing never searches the scenes. It works the same without a
/// window.
/// </summary>
public sealed class RenderWorld
{
    internal RenderWorld(World world)
    {
        Clock = world.Clock;
        Platform = world.Platform;
        Delivery = new AssetDelivery(this);
        world.FrameBegan += InstancedList.Clear;
        world.PicturePrepares += BlendEffects;
        world.Scenes.SceneLoaded += (_, _) =>
        {
            // The first frame takes longer than the others, so it is drawn before it is shown.
            IsCovered = false;
            Look.MarkSurroundingsChanged();
        };
    }

    public FrameClock Clock { get; }

    public Platform.IPlatform Platform { get; }

    /// <summary>Light, sky and air of the loaded scene.</summary>
    public SceneLook Look { get; private set; } = new();

    public QualitySettings Quality { get; } = new();

    public VirtualCameras VirtualCameras { get; } = new();

    /// <summary>The picture effects of this frame, blended from all volumes.</summary>
    public EffectStack Effects { get; private set; } = new();

    /// <summary>The renderer for off-screen pictures; null without a window.</summary>
    public IPictureDevice? Device { get; set; }

    public AssetDelivery Delivery { get; }

    /// <summary>True while something hides the whole scene, so that it need not be drawn. Loading a scene resets it.</summary>
    public bool IsCovered { get; set; }

    public ReadOnlySpan<MeshRenderer> Meshes => CollectionsMarshal.AsSpan(MeshList);

    public ReadOnlySpan<InstancedMeshes> InstancedMeshes => CollectionsMarshal.AsSpan(InstancedList);

    public ReadOnlySpan<ParticleSystem> Particles => CollectionsMarshal.AsSpan(ParticleList);

    public ReadOnlySpan<TrailRenderer> Trails => CollectionsMarshal.AsSpan(TrailList);

    public ReadOnlySpan<Light> Lights => CollectionsMarshal.AsSpan(LightList);

    public ReadOnlySpan<ContactShadow> ContactShadows => CollectionsMarshal.AsSpan(ContactShadowList);

    /// <summary>The cameras, in drawing order.</summary>
    public ReadOnlySpan<Camera> Cameras => CollectionsMarshal.AsSpan(CameraList);

    public ReadOnlySpan<Volume> Volumes => CollectionsMarshal.AsSpan(VolumeList);

    /// <summary>The camera that shows the game: the last one in drawing order that draws to the window.</summary>
    public Camera? MainCamera => CameraList.FindLast(static camera => camera.Target is null);

    /// <summary>The look's own sun, else the strongest directional light.</summary>
    public Light? Sun
    {
        get
        {
            if (Look.Sun is { IsActiveAndEnabled: true } chosen)
                return chosen;

            Light? strongest = null;
            foreach (var light in LightList)
            {
                if (light.Kind == LightKind.Directional && light.Intensity > (strongest?.Intensity ?? float.NegativeInfinity))
                    strongest = light;
            }

            return strongest;
        }
    }

    internal List<MeshRenderer> MeshList { get; } = [];

    internal List<InstancedMeshes> InstancedList { get; } = [];

    internal List<ParticleSystem> ParticleList { get; } = [];

    internal List<TrailRenderer> TrailList { get; } = [];

    internal List<Light> LightList { get; } = [];

    internal List<ContactShadow> ContactShadowList { get; } = [];

    internal List<Camera> CameraList { get; } = [];

    internal List<Volume> VolumeList { get; } = [];

    /// <summary>Draws many copies of a mesh in this frame's picture.</summary>
    public void DrawInstanced(in InstancedMeshes meshes) => InstancedList.Add(meshes);

    /// <summary>
    /// Runs an off-screen render with its own light and quality and without effects, leaving the running scene untouched.
    /// </summary>
    public void DrawApart(SceneLook look, QualityLevel quality, Action draw)
    {
        var usual = (Look, Effects, Quality.Current);
        (Look, Effects, Quality.Current) = (look, new EffectStack(), quality);
        try
        {
            draw();
        }
        finally
        {
            (Look, Effects, Quality.Current) = usual;
        }
    }

    private void BlendEffects() => Effects.Blend(Volumes);
}
