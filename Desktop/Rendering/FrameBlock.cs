/*
 * Keeps the processor's copy of the uniform block that shaders share and sends it to the graphics
 * card. Describe fills in the values of the whole scene, DescribeView those of one camera, and
 * DescribeLamps a short sorted list of lamps. They only change Data, so shaders see nothing of it
 * until Upload has run. The parts overlap in two places: Describe puts the time into Eye.W, which
 * DescribeView carries over, and Grading reads the Picture that DescribeView has written.
 */
using Engine.Rendering;
using Engine.Rendering.PostProcessing;
using PDLX.Desktop.Rendering.Device;
using Silk.NET.OpenGL;

namespace PDLX.Desktop.Rendering;

/// <summary>Describes light and air of a scene to all shaders at once.</summary>
internal sealed class FrameBlock : GpuResource
{
    /// <summary>How bright concrete is; stands for whatever a shiny thing sees of the ground.</summary>
    private const float GroundBrightness = 0.13f;

    private readonly uint buffer = Gl.GenBuffer();

    /// <summary>The data of the current frame. Call <see cref="Upload"/> after a change.</summary>
    public FrameData Data;

    public void Describe(RenderWorld world, EffectStack effects)
    {
        var look = world.Look;
        var preset = look.Light;
        var sun = world.Sun;
        // A light shines along its forward axis, so the way towards the sun is the opposite.
        // Without a sun a fixed slanted direction from above takes its place.
        var towardsSun = sun is null ? Vector3.Normalize(new Vector3(0.4f, 0.8f, -0.4f)) : -sun.Transform.Forward;
        var sunLight = sun?.Radiance ?? preset.KeyLight;
        var sky = preset.SkyLight * look.AmbientIntensity;
        var ground = preset.GroundLight * look.AmbientIntensity;
        // X and Y hold world X and Z here: a heading of 0 degrees gives (0, 1), 90 degrees gives
        // (1, 0). Without a heading the glow sits below the sun; a sun straight overhead has no
        // horizontal part, and SafeNormalize then answers (0, 1).
        var glow = preset.GlowHeading is { } heading
            ? new Vector2(MathF.Sin(heading * MathF.PI / 180f), MathF.Cos(heading * MathF.PI / 180f))
            : SafeNormalize(new Vector2(towardsSun.X, towardsSun.Z));

        // Touches W alone, because the rest of Eye belongs to DescribeView.
        Data.Eye.W = new ShaderClock(world.Clock).Time.X;
        Data.SunDirection = new Vector4(towardsSun, look.Wetness);
        Data.SunLight = new Vector4(sunLight, 0f);
        Data.SkyLight = new Vector4(sky, preset.Floodlights);
        Data.GroundLight = new Vector4(ground, preset.Stars);
        // Flat ground receives sunlight in proportion to the sun's height, and none once the sun
        // is below the horizon. W has nothing to do with colour: it carries the number of skin
        // weights.
        Data.GroundColor = new Vector4(
            ((sunLight * Math.Max(towardsSun.Y, 0f)) + sky) * GroundBrightness,
            (float)world.Quality.Current.SkinWeights
        );
        Data.Zenith = new Vector4(preset.Zenith, preset.SkyFalloff);
        Data.HorizonToSun = new Vector4(preset.HorizonToSun, 0f);
        Data.HorizonAway = new Vector4(preset.HorizonAway, 0f);
        Data.Glow = new Vector4(glow, 0f, 0f);
        Data.Fog = new Vector4(look.FogColor.ToLinear(), look.HasFog ? look.FogDensity : 0f);
        Data.FloodRows = look.Floodlights is { } rows
            ? new Vector4(rows.X, rows.Height, rows.Spacing, rows.FirstZ)
            : new Vector4(0f, 0f, 1f, 0f);
        // Has to follow the assignment of SkyLight, which copies the preset's floodlights into W
        // even if the scene has no rows of them.
        if (look.Floodlights is null)
            Data.SkyLight.W = 0f;
        Grading.Describe(ref Data, preset, effects);
        DescribeLightBoxes(look.LightBoxes);
        DescribeCovers(world.ContactShadows);
    }

    /// <summary>
    /// Neither width nor height may be 0, since their reciprocals are stored as the size of a
    /// pixel.
    /// </summary>
    public void DescribeView(in Matrix4x4 viewProjection, Vector3 eye, int width, int height)
    {
        Data.ViewProjection = viewProjection;
        Data.Eye = new Vector4(eye, Data.Eye.W);
        Data.Picture = new Vector4(width, height, 1f / width, 1f / height);
    }

    /// <summary>The lamps that matter most where the camera looks.</summary>
    public void DescribeLamps(ReadOnlySpan<Light> lights, Vector3 eye, int limit)
    {
        // An insertion sort straight into Data.Lamps, strongest first. The scores array runs
        // parallel to it and is needed only during this call.
        Data.LampCount = 0;
        Span<float> scores = stackalloc float[FrameData.MaxLamps];
        limit = Math.Min(limit, FrameData.MaxLamps);
        foreach (var light in lights)
        {
            if (light.Kind != LightKind.Point || light.Intensity <= 0f)
                continue;

            var place = light.Transform.Position;
            // Reach and intensity count for a lamp, distance against it: range 10 and intensity 2
            // at 4 metres score 20 / 5 = 4. The added 1 avoids a division by zero at the eye
            // itself.
            var score = light.Range * light.Intensity / (1f + Vector3.Distance(place, eye));
            var index = Data.LampCount;
            while (index > 0 && scores[index - 1] < score)
                index--;
            // The list is full and every lamp in it scores at least as much. A limit of 0 ends
            // here for each lamp too.
            if (index >= limit)
                continue;

            // Moves weaker lamps down by one, from the end so that none is overwritten before it
            // is copied. In a full list the last one drops out: with limit 4 and index 1, lamp 2
            // goes to 3, then 1 to 2.
            for (var i = Math.Min(Data.LampCount, limit - 1); i > index; i--)
            {
                scores[i] = scores[i - 1];
                Data.Lamps[i * 2] = Data.Lamps[(i - 1) * 2];
                Data.Lamps[(i * 2) + 1] = Data.Lamps[((i - 1) * 2) + 1];
            }

            scores[index] = score;
            Data.Lamps[index * 2] = new Vector4(place, light.Range);
            Data.Lamps[(index * 2) + 1] = new Vector4(light.Radiance, 0f);
            Data.LampCount = Math.Min(Data.LampCount + 1, limit);
        }
    }

    /// <summary>
    /// Replaces the whole storage each time, so draws issued earlier keep the values they were
    /// given. That allows several views in one frame, each with its own upload before its draws.
    /// </summary>
    public unsafe void Upload()
    {
        Gl.BindBuffer(BufferTargetARB.UniformBuffer, buffer);
        fixed (FrameData* data = &Data)
            Gl.BufferData(BufferTargetARB.UniformBuffer, (nuint)sizeof(FrameData), data, BufferUsageARB.StreamDraw);
        Gl.BindBufferBase(BufferTargetARB.UniformBuffer, 0, buffer);
    }

    protected override void Free() => Gl.DeleteBuffer(buffer);

    /// <summary>
    /// Two vectors per box, with half the width and half the height in the spare W components.
    /// Boxes past the maximum are left out in list order.
    /// </summary>
    private void DescribeLightBoxes(IReadOnlyList<LightBox> boxes)
    {
        Data.LightBoxCount = Math.Min(boxes.Count, SceneLook.MaxLightBoxes);
        for (var i = 0; i < Data.LightBoxCount; i++)
        {
            Data.LightBoxes[i * 2] = new Vector4(boxes[i].Center, boxes[i].Size.X / 2f);
            Data.LightBoxes[(i * 2) + 1] = new Vector4(boxes[i].Light, boxes[i].Size.Y / 2f);
        }
    }

    /// <summary>
    /// Three vectors per cover: centre, half extents with strength, then heading with full height.
    /// Entries past CoverCount keep old values, so the count must be respected.
    /// </summary>
    private void DescribeCovers(ReadOnlySpan<ContactShadow> covers)
    {
        Data.CoverCount = Math.Min(covers.Length, FrameData.MaxCovers);
        for (var i = 0; i < Data.CoverCount; i++)
        {
            var cover = covers[i];
            var forward = SafeNormalize(new Vector2(cover.Transform.Forward.X, cover.Transform.Forward.Z));
            Data.Covers[i * 3] = new Vector4(cover.Transform.TransformPoint(cover.Center), 0f);
            Data.Covers[(i * 3) + 1] = new Vector4(cover.Size.X / 2f, cover.Size.Z / 2f, cover.Strength, 0f);
            Data.Covers[(i * 3) + 2] = new Vector4(forward.X, forward.Y, cover.Size.Y, 0f);
        }
    }

    /// <summary>
    /// Normalizing a zero vector would give NaN, so anything shorter than 0.0001 becomes (0, 1).
    /// </summary>
    private static Vector2 SafeNormalize(Vector2 vector) => vector.LengthSquared() > 1e-8f ? Vector2.Normalize(vector) : Vector2.UnitY;
}
