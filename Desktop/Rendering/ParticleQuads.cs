/*
 * Writes camera-facing quads into a shared buffer and queues one draw item for each particle
 * system and trail. The public Add walks through the world, notes where the buffer stands, lets a
 * private overload append quads, and queues the range between. An item's quads must therefore lie
 * in one run, with nothing else adding to the buffer meanwhile. Cover is summed up along the way
 * and starts anew with each call.
 */
using Engine.Rendering;
using Engine.Rendering.Meshes;
using Engine.Rendering.Particles;

namespace PDLX.Desktop.Rendering;

/// <summary>Turns living particles and trails into quads that face the camera.</summary>
internal sealed class ParticleQuads(QuadBuffer quads)
{
    /// <summary>How much of the view the last particles cover, each one counted in full: 1 is a square as wide as it is far away.</summary>
    public float Cover { get; private set; }

    /// <param name="towardsSun">Shades one side of each puff.</param>
    /// <param name="pixel">The width of a pixel at a distance of one metre. Thinner streaks would break up into dots.</param>
    public void Add(RenderWorld world, Camera camera, Vector3 towardsSun, float pixel, DrawQueue queue)
    {
        var (eye, right, up) = (camera.Transform.Position, camera.Transform.Right, camera.Transform.Up);
        // The sun's direction as seen on the picture, to the right and upwards; each particle
        // later turns it into its own axes.
        var sunOnPicture = new Vector2(Vector3.Dot(towardsSun, right), Vector3.Dot(towardsSun, up));
        Cover = 0f;
        foreach (var system in world.Particles)
        {
            if (!system.IsRendered || system.ParticleCount == 0 || system.Material is null || !camera.Sees(system.SceneObject.Layer))
                continue;

            var first = quads.Count;
            // Systems that stretch past the camera get its velocity subtracted, so their streaks
            // show movement relative to the viewer.
            Add(
                system,
                eye,
                right,
                up,
                sunOnPicture,
                system.StretchesPastCamera ? camera.Velocity : Vector3.Zero,
                pixel,
                world.Quality.Current
            );
            queue.Add(
                new DrawItem
                {
                    Material = system.Material,
                    FirstQuad = first,
                    QuadCount = quads.Count - first,
                    StaysSharp = !system.SimulatesInWorld,
                },
                Vector3.Distance(system.Transform.Position, eye)
            );
        }

        foreach (var trail in world.Trails)
        {
            if (trail.Points.Length < 2 || trail.Material is null || !camera.Sees(trail.SceneObject.Layer))
                continue;

            var first = quads.Count;
            Add(trail, world.Clock.Time);
            queue.Add(
                new DrawItem
                {
                    Material = trail.Material,
                    FirstQuad = first,
                    QuadCount = quads.Count - first,
                },
                0f
            );
        }
    }

    /// <summary>At the plainest level every second puff is left out, and the others are denser for it.</summary>
    private void Add(
        ParticleSystem system,
        Vector3 eye,
        Vector3 right,
        Vector3 up,
        Vector2 sunOnPicture,
        Vector3 eyeVelocity,
        float pixel,
        QualityLevel quality
    )
    {
        // Particles simulated in the world already have world positions; the others follow their
        // system's transform.
        var toWorld = system.SimulatesInWorld ? Matrix4x4.Identity : system.Transform.LocalToWorld;
        var isThinned = quality.IsPlain && system.Look == ParticleLook.Billboard;
        var thinnestStreak = quality.HasSmallParticles ? 2f * pixel : pixel;
        foreach (ref var particle in system.Live)
        {
            if (isThinned && particle.Seed > 0.5f)
                continue;

            var age = particle.Age;
            var half = particle.StartSize * (system.SizeOverLifetime?.Evaluate(age) ?? 1f) / 2f;
            var color = system.EndColor is { } end ? Engine.Maths.Color.Lerp(particle.StartColor, end, age) : particle.StartColor;
            color = color.WithAlpha(color.A * (system.AlphaOverLifetime?.Evaluate(age) ?? 1f));
            // Gives one puff the opacity of two laid over each other: 0.5 becomes 0.75, while 0
            // and 1 stay as they are.
            if (isThinned)
                color = color.WithAlpha(color.A * (2f - color.A));
            var isHeld = system.Look == ParticleLook.Tongue;
            var place = isHeld ? system.Transform.Position : Vector3.Transform(particle.Position, toWorld);
            // Area over squared distance: a puff 1 metre wide at 2 metres adds 0.25. The lower
            // bound stops one right at the eye from swamping the sum. Thinned puffs never get
            // here, and streaks count before they are widened.
            Cover += 4f * half * half / Math.Max(Vector3.DistanceSquared(place, eye), 0.01f);
            var thinnest = system.Look == ParticleLook.Stretched ? Vector3.Distance(place, eye) * thinnestStreak : 0f;
            // A streak too thin for the picture is widened and faded by the same ratio, so it
            // looks no heavier: 0.01 widened to 0.02 keeps half its alpha. Both values are
            // assigned together, because the alpha needs the old width.
            if (half < thinnest)
                (half, color) = (thinnest, color.WithAlpha(color.A * half / thinnest));
            var (x, y) = (right, up);
            // Turns the quad towards the eye's position instead of keeping it parallel to the
            // picture. A particle almost at the eye has no usable direction and keeps the camera's
            // axes.
            if (quality.BillboardsFaceCameraPosition && Vector3.DistanceSquared(place, eye) > 1e-4f)
            {
                x = Vector3.Normalize(Vector3.Cross(up, place - eye));
                y = Vector3.Normalize(Vector3.Cross(place - eye, x));
            }

            var (sin, cos) = MathF.SinCos(particle.Rotation * MathF.PI / 180f);
            // Rotates the sun the opposite way, so that the lit side stays put while the puff
            // spins: at 90 degrees (1, 0) becomes (0, -1).
            var sun = new Vector2((sunOnPicture.X * cos) + (sunOnPicture.Y * sin), (sunOnPicture.Y * cos) - (sunOnPicture.X * sin));
            (x, y) = system.Look switch
            {
                ParticleLook.Ground => (new Vector3(cos, 0f, sin) * half, new Vector3(-sin, 0f, cos) * half),
                ParticleLook.Stretched or ParticleLook.Tongue => Stretch(
                    Vector3.TransformNormal(particle.Velocity, toWorld) - eyeVelocity,
                    place,
                    eye,
                    half,
                    system.StretchSeconds
                ),
                _ => (((x * cos) + (y * sin)) * half, ((y * cos) - (x * sin)) * half),
            };
            // A held particle is shifted by half its length, so its lower edge stays at the
            // system's position. The normal carries other data: a number from the seed in the
            // whole part, the age in the fraction, and the sun. The factor 0.99 keeps age 1 from
            // spilling into the next number: seed 0.5 gives 32.99.
            WriteQuad(
                quads.Add(1),
                isHeld ? place + y : place,
                x,
                y,
                new Vector3(MathF.Floor(particle.Seed * 64f) + (age * 0.99f), sun.X, sun.Y),
                PackStraight(color)
            );
        }
    }

    /// <summary>
    /// Returns half the width and half the length as vectors. The width is at right angles to both
    /// movement and line of sight, so the streak shows its broad side.
    /// </summary>
    private static (Vector3 Across, Vector3 Along) Stretch(Vector3 way, Vector3 place, Vector3 eye, float half, float seconds)
    {
        var length = way.Length();
        // Without movement there is no direction to stretch along, so a plain upright square is
        // returned.
        if (length < 1e-3f)
            return (new Vector3(half, 0f, 0f), new Vector3(0f, half, 0f));

        var across = Vector3.Cross(way, place - eye);
        // Seen exactly along its path, a streak has no sideways direction; any fixed one will do.
        across = across.LengthSquared() > 1e-8f ? Vector3.Normalize(across) : Vector3.UnitX;
        // The length is the way covered in the given seconds, but never less than the width: 10
        // metres per second over 0.1 seconds gives a half length of 0.5.
        return (across * half, way / length * Math.Max(half, length * seconds / 2f));
    }

    /// <summary>
    /// Corners go around the quad from (0, 0) by way of (0, 1), the same order that trails use.
    /// </summary>
    private static void WriteQuad(Span<MeshVertex> corners, Vector3 place, Vector3 x, Vector3 y, Vector3 normal, uint color)
    {
        corners[0] = new MeshVertex(place - x - y, normal, new Vector2(0f, 0f), color);
        corners[1] = new MeshVertex(place - x + y, normal, new Vector2(0f, 1f), color);
        corners[2] = new MeshVertex(place + x + y, normal, new Vector2(1f, 1f), color);
        corners[3] = new MeshVertex(place + x - y, normal, new Vector2(1f, 0f), color);
    }

    private void Add(TrailRenderer trail, double now)
    {
        var points = trail.Points;
        // Each quad joins a point to the one before it, so n points give at most n - 1 quads. A
        // start point begins a new stretch and is not joined backwards, which leaves a gap there.
        for (var i = 1; i < points.Length; i++)
        {
            if (points[i].IsStart)
                continue;

            var (from, to) = (points[i - 1], points[i]);
            var corners = quads.Add(1);
            var (old, young) = (ColorAt(trail, from, now), ColorAt(trail, to, now));
            corners[0] = new MeshVertex(from.Position - from.Side, Vector3.UnitY, new Vector2(0f, from.Distance), old);
            corners[1] = new MeshVertex(to.Position - to.Side, Vector3.UnitY, new Vector2(0f, to.Distance), young);
            corners[2] = new MeshVertex(to.Position + to.Side, Vector3.UnitY, new Vector2(1f, to.Distance), young);
            corners[3] = new MeshVertex(from.Position + from.Side, Vector3.UnitY, new Vector2(1f, from.Distance), old);
        }
    }

    private static uint ColorAt(TrailRenderer trail, in TrailPoint point, double now)
    {
        // Fades evenly with age: 1 second into a fade of 4 leaves 0.75. The times are subtracted
        // as doubles before narrowing, so a long running clock costs no precision. A fade of 0
        // means the trail stays.
        var left = trail.FadeSeconds > 0f ? Math.Clamp(1f - ((float)(now - point.BornAt) / trail.FadeSeconds), 0f, 1f) : 1f;
        // Start points are transparent, so a stretch fades in instead of beginning with a hard
        // edge.
        return PackStraight(trail.Color.WithAlpha(trail.Color.A * (point.IsStart ? 0f : left)));
    }

    /// <summary>
    /// Packing with full alpha makes the premultiplication do nothing to the colour; the real alpha
    /// then goes into the top byte.
    /// </summary>
    private static uint PackStraight(Engine.Maths.Color color) =>
        (color.WithAlpha(1f).ToPremultipliedBytes() & 0xFFFFFF) | ((uint)(Math.Clamp(color.A, 0f, 1f) * 255f) << 24);
}
