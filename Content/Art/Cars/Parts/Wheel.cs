/*
 * Builds a wheel around the x axis, with its outer face at positive x, from profiles of (x,
 * radius) points that are turned about that axis. AddTo adds tyre and barrel for all styles and
 * then the face that Rim asks for. AddTyre leaves a band of the outer side wall open, and
 * AddLettering fills it with textured vertices, so a complete wheel needs both calls. Most
 * measures are shares of Half and RimRadius and follow the wheel's size, while the thicknesses of
 * spokes, wires and bolts are fixed lengths.
 */
using Engine.Rendering.Meshes;

namespace PDLX.Content.Art.Cars.Parts;

public enum RimStyle
{
    /// <summary>Five thick spokes in a polished lip.</summary>
    FiveSpoke,

    /// <summary>Many thin spokes, for light front wheels.</summary>
    Wire,

    /// <summary>A dished disc with round holes.</summary>
    Slotted,

    /// <summary>Cut from one block, with a ring of bolts that holds the tyre.</summary>
    Billet,

    /// <summary>A smooth chrome disc.</summary>
    Moon,

    /// <summary>A painted steel wheel with a chrome cap.</summary>
    Steel,
}

/// <summary>A wheel with its tyre, seen from the right: its outer face looks along x.</summary>
/// <param name="Width">Of the tyre.</param>
/// <param name="RimShare">The rim's radius as a share of the tyre's.</param>
public readonly record struct Wheel(float Radius, float Width, RimStyle Rim, float RimShare = 0.56f)
{
    private const int Corners = 44;

    /// <summary>
    /// A radius of 0.35 with the default share gives 0.196. A wheel made by default(Wheel) skips
    /// that default and has a share of 0.
    /// </summary>
    private float RimRadius => Radius * RimShare;

    /// <summary>
    /// The side walls reach from -Half to Half, so shares of it say how far out a point lies.
    /// </summary>
    private float Half => Width / 2f;

    /// <param name="accent">Colours what is not bare metal.</param>
    public void AddTo(MeshBuilder builder, uint accent)
    {
        AddTyre(builder);
        AddBarrel(builder);
        // The accent matters only to Slotted, Billet and Steel; the other styles are bare metal.
        switch (Rim)
        {
            case RimStyle.FiveSpoke:
                AddSpokes(builder, 5, 0.034f, 0.027f, Finish.Polished);
                AddHub(builder, Finish.Chrome);
                break;
            case RimStyle.Wire:
                AddWires(builder);
                break;
            case RimStyle.Slotted:
                AddSlottedDisc(builder, accent);
                break;
            case RimStyle.Billet:
                AddSpokes(builder, 10, 0.02f, 0.012f, accent);
                AddHub(builder, Finish.Chrome);
                AddBoltRing(builder);
                break;
            case RimStyle.Moon:
                builder.Color = Finish.Chrome;
                // Bulges to 1.04 of the half width and so stands slightly proud of the tyre. The
                // last point has radius 0, which closes the disc.
                builder.Lathe(
                    [
                        new(Half * 0.82f, RimRadius * 0.97f),
                        new(Half * 0.95f, RimRadius * 0.8f),
                        new(Half * 1.02f, RimRadius * 0.45f),
                        new(Half * 1.04f, 0f),
                    ],
                    Corners
                );
                break;
            // Takes Steel and also any value that the enum does not name.
            default:
                AddSteelFace(builder, accent);
                break;
        }
    }

    /// <summary>The part of the outer side wall that carries the lettering: its texture runs once around, from the rim up.</summary>
    public void AddLettering(MeshBuilder builder)
    {
        var sides = builder.Corners(Corners, 16);
        // The first and last points repeat those where AddTyre breaks off its outer wall. Change
        // them in both places, or a slit or an overlap appears.
        Vector2[] profile = [new(Half * 0.98f, Wall(0.25f)), new(Half, Wall(0.6f)), new(Half * 0.97f, Radius * 0.955f)];
        // One column more than there are sides: the last lies on the first but carries u = 1
        // instead of 0. Without it the final side would run the whole texture backwards.
        builder.Grid(
            profile.Length,
            sides + 1,
            (row, column) =>
            {
                // Column 0 is at the top, and a quarter of the way round is the front. Across the
                // band v goes from 0 to 1: with a radius of 1 and a share of 0.56 the rows lie at
                // 0.67, 0.824 and 0.955, so the middle one gets 0.154 / 0.285 = 0.54.
                var (sin, cos) = MathF.SinCos(MathF.Tau * column / sides);
                var (x, radius) = (profile[row].X, profile[row].Y);
                return new MeshVertex(
                    new Vector3(x, radius * cos, radius * sin),
                    Vector3.UnitX,
                    new Vector2(column / (float)sides, (radius - profile[0].Y) / (profile[^1].Y - profile[0].Y))
                );
            }
        );
    }

    /// <summary>A place on the side wall.</summary>
    /// <param name="share">0 at the rim to 1 at the tread.</param>
    private float Wall(float share) => float.Lerp(RimRadius, Radius, share);

    private void AddTyre(MeshBuilder builder)
    {
        var (r, rim, half) = (Radius, RimRadius, Half);
        builder.Color = Finish.Rubber;
        // The inner wall, from the rim up to the shoulder. It carries no lettering and so has no
        // gap.
        builder.Lathe(
            [
                new(-half * 0.86f, rim * 0.98f),
                new(-half * 0.98f, Wall(0.25f)),
                new(-half, Wall(0.6f)),
                new(-half * 0.97f, r * 0.955f),
                new(-half * 0.88f, r * 0.99f),
            ],
            Corners
        );
        builder.Color = Finish.Tread;
        // Flat over the middle 60 percent of the width, then 1 percent lower at the shoulders,
        // where it meets the rubber.
        builder.Lathe([new(-half * 0.88f, r * 0.99f), new(-half * 0.6f, r), new(half * 0.6f, r), new(half * 0.88f, r * 0.99f)], Corners);
        builder.Color = Finish.Rubber;
        // The outer wall comes in two pieces, above and below the band that AddLettering fills.
        builder.Lathe([new(half * 0.88f, r * 0.99f), new(half * 0.97f, r * 0.955f)], Corners);
        builder.Lathe([new(half * 0.98f, Wall(0.25f)), new(half * 0.86f, rim * 0.98f)], Corners);
    }

    /// <summary>The rim's lip and the deep bed behind its face.</summary>
    private void AddBarrel(MeshBuilder builder)
    {
        var (rim, half) = (RimRadius, Half);
        builder.Color = Finish.Chrome;
        builder.Lathe(
            [
                new(half * 0.84f, rim * 1.0f),
                new(half * 0.92f, rim * 1.01f),
                new(half * 0.93f, rim * 0.96f),
                new(half * 0.84f, rim * 0.925f),
            ],
            Corners
        );
        builder.Color = Finish.Polished;
        // Starts at the lip's last point and runs inwards to where the dark back begins, so the
        // three profiles join without a gap.
        builder.Lathe([new(half * 0.84f, rim * 0.925f), new(half * 0.1f, rim * 0.86f)], Corners);
        builder.Color = Finish.Dark;
        builder.Lathe([new(half * 0.1f, rim * 0.86f), new(half * 0.06f, rim * 0.2f), new(half * 0.06f, 0f)], Corners);
        // Closes the side that faces the car, from the axle to the tyre's first point. It gets by
        // with 20 corners instead of 44.
        builder.Lathe([new(-half * 0.5f, 0f), new(-half * 0.5f, rim * 0.9f), new(-half * 0.86f, rim * 0.98f)], 20);

        // The brake disc shows between the spokes.
        builder.Color = Finish.Cast;
        // Lies a little further out than the dark back, which would cover it otherwise.
        builder.Lathe([new(half * 0.14f, rim * 0.66f), new(half * 0.15f, rim * 0.62f), new(half * 0.15f, rim * 0.3f)], 28);
    }

    private void AddSpokes(MeshBuilder builder, int count, float width, float thickness, uint color)
    {
        // A lambda in a struct cannot reach the instance's members, so what the spoke needs is
        // copied to locals first.
        var (rim, face) = (RimRadius, new Vector3(Half * 0.62f, 0f, 0f));
        builder.Color = color;
        for (var i = 0; i < count; i++)
        {
            // The same spoke, drawn along z, is turned about the axle in equal steps, 72 degrees
            // for five. It begins at 0.12 of the rim, inside the hub, and ends at 0.9, close to
            // the bed, which is about 0.906 at this depth.
            builder.AddPlaced(
                Matrix4x4.CreateRotationX(MathF.Tau * i / count),
                spoke =>
                    spoke.Hull(
                        [
                            new HullRing(rim * 0.12f, 0f, thickness * 1.2f, width * 0.9f, 3.5f),
                            new HullRing(rim * 0.5f, 0f, thickness, width * 0.78f, 3.5f),
                            new HullRing(rim * 0.9f, 0f, thickness, width * 1.25f, 3.5f),
                        ],
                        12,
                        3,
                        face
                    )
            );
        }
    }

    private void AddWires(MeshBuilder builder)
    {
        var (rim, half) = (RimRadius, Half);
        builder.Color = Finish.Chrome;
        var count = builder.Corners(18, 9);
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / count);
            // Even wires lean 0.7 of a step one way and odd ones the other way, so neighbours
            // cross. With 18 wires a step is 20 degrees: wire 0 runs from 0 to 14 degrees and wire
            // 1 from 20 back to 6.
            var (sinOut, cosOut) = MathF.SinCos(MathF.Tau * (i + (i % 2 == 0 ? 0.7f : -0.7f)) / count);
            // The feet alternate between the outer and inner end of the hub and meet the rim at
            // one depth. At 0.16 of the rim they stay just inside the hub, which hides them.
            builder.Tube(
                new Vector3(half * (i % 2 == 0 ? 0.85f : 0.3f), rim * 0.16f * cos, rim * 0.16f * sin),
                new Vector3(half * 0.45f, rim * 0.9f * cosOut, rim * 0.9f * sinOut),
                0.0045f,
                4
            );
        }

        AddHub(builder, Finish.Chrome);
    }

    private void AddSlottedDisc(MeshBuilder builder, uint accent)
    {
        var (rim, half) = (RimRadius, Half);
        builder.Color = Finish.Polished;
        // The depth goes 0.5, 0.62, 0.5 and 0.62 towards the middle, which gives the disc its
        // ridge and the groove around its centre.
        builder.Lathe(
            [
                new(half * 0.5f, rim * 0.9f),
                new(half * 0.62f, rim * 0.72f),
                new(half * 0.5f, rim * 0.36f),
                new(half * 0.62f, rim * 0.3f),
                new(half * 0.62f, 0f),
            ],
            Corners
        );
        for (var i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * (i + 0.5f) / 5f);
            // Nothing is cut out. A dark ball sits with its middle just behind the sloping disc,
            // whose depth is about 0.587 here, and the part that comes through looks like a round
            // hole.
            var place = new Vector3(half * 0.565f, rim * 0.62f * cos, rim * 0.62f * sin);
            builder.Color = Finish.Dark;
            builder.Sphere(place, rim * 0.115f, 12);
        }

        builder.Color = accent;
        builder.Lathe([new(half * 0.62f, rim * 0.2f), new(half * 0.78f, rim * 0.17f), new(half * 0.8f, 0f)], 16);
    }

    private void AddSteelFace(MeshBuilder builder, uint accent)
    {
        var (rim, half) = (RimRadius, Half);
        builder.Color = accent;
        builder.Lathe([new(half * 0.3f, rim * 0.9f), new(half * 0.55f, rim * 0.74f), new(half * 0.35f, rim * 0.5f)], Corners);
        builder.Color = Finish.Chrome;
        // Begins at 0.56 of the rim, behind the painted ring, which reaches in to 0.5. The overlap
        // hides the seam.
        builder.Lathe(
            [new(half * 0.35f, rim * 0.56f), new(half * 0.6f, rim * 0.5f), new(half * 0.78f, rim * 0.3f), new(half * 0.8f, 0f)],
            Corners
        );
    }

    private void AddHub(MeshBuilder builder, uint color)
    {
        var (rim, half) = (RimRadius, Half);
        builder.Color = color;
        builder.Lathe(
            [new(half * 0.3f, rim * 0.24f), new(half * 0.74f, rim * 0.22f), new(half * 0.86f, rim * 0.16f), new(half * 0.88f, 0f)],
            20
        );
        // The bolts stand at 0.3 of the rim, outside the hub's widest 0.24. The half step puts the
        // first at 36 degrees from the top.
        for (var i = 0; i < 5; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * (i + 0.5f) / 5f);
            builder.Tube(
                new Vector3(half * 0.5f, rim * 0.3f * cos, rim * 0.3f * sin),
                new Vector3(half * 0.76f, rim * 0.3f * cos, rim * 0.3f * sin),
                0.009f,
                6
            );
        }
    }

    private void AddBoltRing(MeshBuilder builder)
    {
        var (rim, half) = (RimRadius, Half);
        builder.Color = Finish.Black;
        // Reaches out to 0.97 of the half width and so covers the chrome lip from AddBarrel, which
        // ends at 0.93.
        builder.Lathe(
            [new(half * 0.93f, rim * 1.01f), new(half * 0.97f, rim * 0.98f), new(half * 0.97f, rim * 0.88f), new(half * 0.8f, rim * 0.86f)],
            Corners
        );
        builder.Color = Finish.Polished;
        // The count may be 0; then the loop adds no bolts and the division by it is not reached.
        var count = builder.Corners(16, 0);
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / count);
            // Centred on the ring's flat front, between 0.88 and 0.98 of the rim, and 0.03 of the
            // half width proud of it.
            builder.Tube(
                new Vector3(half * 0.9f, rim * 0.93f * cos, rim * 0.93f * sin),
                new Vector3(half * 1.0f, rim * 0.93f * cos, rim * 0.93f * sin),
                0.007f,
                5
            );
        }
    }
}
