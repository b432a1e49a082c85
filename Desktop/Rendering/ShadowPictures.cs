/*
 * Renders the scene's depth as seen from the sun into square pictures that lie side by side in one
 * depth texture, and writes their matrices and count into the shared frame data. Make reads the
 * sun's direction from that data, so it must be set beforehand. For each picture it picks a circle
 * on the ground, builds a view around it with SunView, and draws the collected items with the
 * depth variant. Each turn overwrites the frame's view, so the caller must describe its own view
 * afterwards and upload again.
 */
using Engine.Rendering;
using PDLX.Desktop.Rendering.Device;
using Silk.NET.OpenGL;

namespace PDLX.Desktop.Rendering;

/// <summary>
/// The sun's shadow maps. The first fits closely around the objects near the camera, such as cars; the others reach further ahead. All
/// share one texture.
/// </summary>
internal sealed class ShadowPictures(FrameBlock frame, DrawQueue queue) : IDisposable
{
    private const float SmallestRadius = 4f;
    private const float LargestRadius = 12f;

    /// <summary>How far above the ground something may still throw a shadow into a picture.</summary>
    private const float Height = 45f;

    private GpuTarget? pictures;

    /// <summary>
    /// Is 0 before the first Make, and changes when Prepare replaces the target, so read it after
    /// Make.
    /// </summary>
    public uint Texture => pictures?.DepthTexture ?? 0;

    /// <summary>Draws all shadow pictures and describes them in the frame's data.</summary>
    public void Make(RenderWorld world, Camera camera)
    {
        var quality = world.Quality.Current;
        var count = Math.Clamp(quality.ShadowCascades, 1, FrameData.MaxShadowPictures);
        Prepare(quality.ShadowResolution, count);
        // Stays 0 when the sun is too low and Make returns early, so matrices left from an earlier
        // frame do not count.
        frame.Data.ShadowPictureCount = 0;

        var sun = frame.Data.SunDirection;
        var towardsSun = new Vector3(sun.X, sun.Y, sun.Z);
        if (towardsSun.Y < 0.02f)
            return;

        pictures!.Bind();
        var gl = Gpu.Gl;
        gl.DepthMask(true);
        gl.Clear(ClearBufferMask.DepthBufferBit);
        gl.Enable(EnableCap.DepthTest);
        gl.Enable(EnableCap.PolygonOffsetFill);
        // Pushes the drawn depth away from the sun, so that lit surfaces do not shadow themselves
        // through rounding.
        gl.PolygonOffset(2f, 4f);
        for (var i = 0; i < count; i++)
        {
            var (center, radius) = i == 0 ? FindNearThings(world, camera, quality, count) : Ahead(camera, quality, i, count);
            var size = quality.ShadowResolution;
            var view = SunView(towardsSun, center, radius, size, quality.ShadowProjection == ShadowProjection.StableFit || i > 0);
            // Picture i takes column i: at 1024 pixels, the third begins at x = 2048.
            gl.Viewport(i * size, 0, (uint)size, (uint)size);
            frame.DescribeView(view, camera.Transform.Position, size, size);
            frame.Upload();
            queue.Collect(world, view, center, DrawPass.Shadow, camera.LayerMask);
            queue.Draw(SurfaceVariant.Depth);
            // Turns the range -1 to 1 into 0 to 1 for reading the texture. The column is not
            // included, so x runs from 0 to 1 within a single picture.
            frame.Data.Shadow[i] = view * Matrix4x4.CreateScale(0.5f) * Matrix4x4.CreateTranslation(0.5f, 0.5f, 0.5f);
            // The ground width of one pixel: a radius of 12 at 1024 pixels gives 24 / 1024, about
            // 0.023.
            frame.Data.ShadowStep[i] = radius * 2f / size;
        }

        gl.Disable(EnableCap.PolygonOffsetFill);
        frame.Data.ShadowPictureCount = count;
    }

    public void Dispose() => pictures?.Dispose();

    private void Prepare(int resolution, int count)
    {
        // A change of resolution or count alters the texture's size, so only then is it made anew.
        if (pictures is not null && pictures.Height == resolution && pictures.Width == resolution * count)
            return;

        pictures?.Dispose();
        pictures = new GpuTarget(resolution * count, resolution, TargetFormat.ShadowDepth);
    }

    /// <summary>A circle round everything near that stands on the ground, else the ground ahead.</summary>
    private static (Vector3 Center, float Radius) FindNearThings(RenderWorld world, Camera camera, QualityLevel quality, int count)
    {
        var eye = camera.Transform.Position;
        var largest = Math.Clamp(Reach(quality, 0, count) * 0.6f, SmallestRadius, LargestRadius);
        var bounds = Bounds.Empty;
        foreach (var thing in world.ContactShadows)
        {
            var place = thing.Transform.TransformPoint(thing.Center);
            // The thing's length serves for all three axes, so the bounds do not depend on which
            // way it is turned.
            if (Vector3.Distance(place, eye) < quality.ShadowDistance)
                bounds = bounds.With(Bounds.FromCenter(place, new Vector3(thing.Size.Z)));
        }

        if (bounds.IsEmpty)
            return (Ground(eye + (Flat(camera.Transform.Forward) * largest * 0.8f)), largest);

        // Half the diagonal on the ground: bounds of 6 by 8 give 10 / 2 = 5. If that exceeds the
        // largest radius, the things are given up in favour of the ground ahead, since a wider
        // circle would coarsen the picture.
        var radius = (bounds.Size with { Y = 0f }).Length() / 2f;
        return radius <= largest
            ? (Ground(bounds.Center), Math.Max(radius, SmallestRadius))
            : (Ground(eye + (Flat(camera.Transform.Forward) * largest * 0.8f)), largest);
    }

    private static (Vector3 Center, float Radius) Ahead(Camera camera, QualityLevel quality, int index, int count)
    {
        // With a reach of 100 the radius is 50 and the center lies 45 ahead, so the circle runs
        // from 5 behind the camera to 95 ahead.
        var radius = Math.Max(Reach(quality, index, count) / 2f, SmallestRadius);
        return (Ground(camera.Transform.Position + (Flat(camera.Transform.Forward) * radius * 0.9f)), radius);
    }

    /// <summary>How far ahead a shadow picture serves.</summary>
    private static float Reach(QualityLevel quality, int index, int count)
    {
        // The splits are fractions of the shadow distance. The last picture, or a single one,
        // falls through to 1 and reaches the whole distance.
        var splits = quality.ShadowCascade4Split;
        return quality.ShadowDistance
            * (count, index) switch
            {
                (2, 0) => quality.ShadowCascade2Split,
                (> 2, 0) => splits.X,
                (> 2, 1) => splits.Y,
                (4, 2) => splits.Z,
                _ => 1f,
            };
    }

    private static Matrix4x4 SunView(Vector3 towardsSun, Vector3 center, float radius, int size, bool isStable)
    {
        var ahead = -towardsSun;
        // Under a nearly vertical sun the cross product with UnitY would shrink towards zero, so
        // UnitZ takes over.
        var right = Vector3.Normalize(Vector3.Cross(MathF.Abs(ahead.Y) < 0.99f ? Vector3.UnitY : Vector3.UnitZ, ahead));
        var up = Vector3.Cross(ahead, right);
        var (x, y, z) = (Vector3.Dot(center, right), Vector3.Dot(center, up), Vector3.Dot(center, ahead));
        if (isStable)
        {
            // Whole pixels keep the shadow's edge from crawling as the picture moves along.
            var step = radius * 2f / size;
            (x, y) = (MathF.Floor(x / step) * step, MathF.Floor(y / step) * step);
        }

        // The way along the light up to Height grows as the sun sinks: at Y = 0.5 and radius 10 it
        // is 45 / 0.5 + 10 = 100. The floor of 0.25 keeps a low sun from stretching the range and
        // wasting depth precision.
        var depth = (Height / Math.Max(towardsSun.Y, 0.25f)) + radius;
        return new Matrix4x4(
            right.X / radius,
            up.X / radius,
            ahead.X / depth,
            0f,
            right.Y / radius,
            up.Y / radius,
            ahead.Y / depth,
            0f,
            right.Z / radius,
            up.Z / radius,
            ahead.Z / depth,
            0f,
            -x / radius,
            -y / radius,
            -z / depth,
            1f
        );
    }

    private static Vector3 Ground(Vector3 place) => place with { Y = 0f };

    private static Vector3 Flat(Vector3 direction)
    {
        // A camera looking straight up or down leaves no horizontal part, and normalizing that
        // would give NaN.
        var flat = direction with { Y = 0f };
        return flat.LengthSquared() > 1e-6f ? Vector3.Normalize(flat) : Vector3.UnitZ;
    }
}
