/*
 * Adds outer fittings to a car's meshes by asking the body surface for a point and moving off it
 * by a small distance. X runs sideways, Y up and Z ahead, so fittings on the nose are lifted along
 * +Z and those on the tail along -Z. Most shapes are built for the positive X side and doubled by
 * AddMirrored. Lamp glass goes into the lamp builder, the rest into car.Parts. A builder's Color
 * has to be set before the shape it is meant for.
 */
using Engine.Rendering.Meshes;

namespace PDLX.Content.Art.Cars.Parts;

/// <summary>Lamps, bumpers and whatever else is screwed to the outside of a body.</summary>
public static class Bodywork
{
    /// <summary>A round headlamp with a chrome ring, on both sides.</summary>
    /// <param name="reach">How far it stands out of the body.</param>
    public static void AddRoundHeadlamps(CarAssembly car, float x, float y, float radius, float reach = 0.03f)
    {
        var place = car.Surface.FromFront(x, y) + new Vector3(0f, 0f, reach);
        AddRoundLamps(car, car.Headlamps, place, radius, ahead: true);
    }

    public static void AddRoundTaillamps(CarAssembly car, float x, float y, float radius, float reach = 0.02f)
    {
        var place = car.Surface.FromRear(x, y) - new Vector3(0f, 0f, reach);
        AddRoundLamps(car, car.Taillamps, place, radius, ahead: false);
    }

    /// <summary>Flat lamps that follow the body, on both sides: cells behind one frame.</summary>
    /// <param name="from">The inner lower corner, x and y.</param>
    /// <param name="to">The outer upper corner.</param>
    /// <param name="rise">How much higher the outer end lies.</param>
    public static void AddFlatLamps(
        CarAssembly car,
        MeshBuilder lamps,
        Vector2 from,
        Vector2 to,
        bool ahead,
        uint frame,
        int cells = 1,
        float rise = 0f
    )
    {
        const float margin = 0.022f;
        const float gap = 0.012f;
        // The extra gap makes room for the one the last cell doesn't need. From 0.4 to 0.7 with 3
        // cells the pitch is 0.312 / 3 = 0.104, each cell is 0.092 wide, and the last ends at
        // 0.608 + 0.092 = 0.7.
        var width = (to.X - from.X + gap) / cells;
        // The frame is 22 mm larger all round and lies 4 mm off the body; the cells lie at 12 mm,
        // so they cover it and leave it visible in the gaps.
        AddSheet(car, car.Parts, frame, from - new Vector2(margin), to + new Vector2(margin), rise, 0.004f, ahead);
        for (var cell = 0; cell < cells; cell++)
        {
            var left = from.X + (cell * width);
            // Each cell takes its part of the slope, so their edges line up: rise 0.06 over 3
            // cells starts the second at 0.02 and ends it at 0.04.
            var (start, end) = (rise * cell / cells, rise * (cell + 1f) / cells);
            AddSheet(
                car,
                lamps,
                Finish.White,
                new Vector2(left, from.Y + start),
                new Vector2(left + width - gap, to.Y + start),
                end - start,
                0.012f,
                ahead
            );
        }
    }

    /// <summary>A rounded bar across an end of the car that keeps its distance to the body.</summary>
    /// <param name="size">Height and depth of the bar.</param>
    public static void AddBumper(CarAssembly car, float y, float halfWidth, Vector2 size, float distance, bool ahead, uint color)
    {
        var facing = ahead ? 1f : -1f;
        var steps = car.Parts.Corners(12, 5);
        var path = new List<Vector3>();
        for (var i = 0; i <= steps; i++)
        {
            var x = halfWidth * i / steps;
            // The depth is held beyond 93 % of the width, so the bar's end doesn't follow the body
            // where it curves away. With 12 steps that touches only the last point, as 11/12 is
            // 0.917.
            path.Add(new Vector3(x, y, FromEnd(car, Math.Min(x, halfWidth * 0.93f), y, ahead).Z + (facing * distance)));
        }

        // It ends beside the body.
        path.Add(path[^1] + new Vector3(0.035f, 0f, -facing * 0.05f));
        // Together with the point before, this leads the end 0.27 back along the flank and 0.045
        // outwards.
        path.Add(path[^1] + new Vector3(0.01f, 0f, -facing * 0.22f));
        car.Parts.Color = color;
        // The path starts at x = 0, where the two halves meet.
        car.Parts.AddMirrored(half => half.Sweep([.. path], size, Vector3.UnitY));
    }

    /// <summary>Bars across a dark opening in the nose.</summary>
    public static void AddGrille(
        CarAssembly car,
        float halfWidth,
        float low,
        float high,
        int bars,
        uint frame,
        uint bar,
        float corner = 0.05f
    )
    {
        const int columns = 8;
        var parts = car.Parts;

        // The corners of a reduced body would stand out of a close grille.
        var lift = parts.Detail < 1f ? 0.036f : 0.014f;
        parts.Color = Finish.Dark;
        for (var i = 0; i < columns; i++)
        {
            var (left, right) = (
                float.Lerp(-halfWidth, halfWidth, i / (float)columns),
                float.Lerp(-halfWidth, halfWidth, (i + 1f) / columns)
            );
            // The dark backing lies at half the lift, behind frame and bars. It is cut into
            // columns to follow the curved nose, and its corners go round as in a sheet that faces
            // ahead.
            parts.Quad(At(right, low, lift / 2f), At(right, high, lift / 2f), At(left, high, lift / 2f), At(left, low, lift / 2f));
        }

        parts.Color = frame;
        // Half the frame, from the middle below round to the middle above. The mirrored twin
        // completes the ring, which is why the tube stays open.
        Vector3[] edge =
        [
            At(0f, low, lift),
            At(halfWidth - corner, low, lift),
            At(halfWidth, low + corner, lift),
            At(halfWidth, high - corner, lift),
            At(halfWidth - corner, high, lift),
            At(0f, high, lift),
        ];
        parts.AddMirrored(half => half.Tube(MeshBuilder.Bend(edge, 4), 0.016f, 8, isClosed: false));

        parts.Color = bar;
        var rows = parts.Corners(bars, 3);
        // Rows 0 and rows would fall on the frame, so both are left out: 6 rows give 5 bars.
        for (var row = 1; row < rows; row++)
        {
            var y = float.Lerp(low, high, row / (float)rows);
            parts.Tube([.. Enumerable.Range(0, 7).Select(step => At(float.Lerp(-halfWidth, halfWidth, step / 6f), y, lift))], 0.008f, 6);
        }

        Vector3 At(float x, float y, float height) => car.Surface.FromFront(x, y) + new Vector3(0f, 0f, height);
    }

    /// <summary>A flat lip that goes on ahead of the nose.</summary>
    public static void AddSplitter(CarAssembly car, float y, float halfWidth, float reach, uint color)
    {
        var steps = car.Parts.Corners(12, 6);
        var path = new Vector3[steps + 2];
        // The depth of the nose is measured here, just above its lower rounding, and not at y,
        // where the rounding would pull the lip back.
        var lowest = car.Curves.Sill.Evaluate(car.Curves.Front) + car.Curves.Shape.NoseRounding.Bottom + 0.01f;
        for (var i = 0; i <= steps; i++)
        {
            var x = halfWidth * i / steps;
            // The middle of a section that is reach + 0.1 deep. With reach 0.08 it lies at -0.01
            // from the body, so the lip runs from 0.10 inside to 0.08 ahead.
            path[i] = new Vector3(x, y, car.Surface.FromFront(x, lowest).Z + (reach * 0.5f) - 0.05f);
        }

        // The one extra point bends the end outwards and back round the corner of the nose.
        path[^1] = path[^2] + new Vector3(0.05f, 0f, -0.12f);
        car.Parts.Color = color;
        car.Parts.AddMirrored(half => half.Sweep(path, new Vector2(0.016f, reach + 0.1f), Vector3.UnitY, 8));
    }

    /// <summary>Door mirrors on thin stalks.</summary>
    public static void AddMirrors(CarAssembly car, float z, uint color)
    {
        var y = car.Curves.Shoulder.Evaluate(z);
        var foot = car.Surface.FromSide(z, y - 0.02f);
        car.Parts.AddMirrored(half =>
        {
            half.Color = Finish.Chrome;
            // The stalk starts 3 cm inside the body, so no gap shows at its foot.
            half.Tube(foot - new Vector3(0.03f, 0f, 0f), foot + new Vector3(0.06f, 0.075f, 0f), 0.009f, 6);
            half.Color = color;
            half.Hull(
                [
                    new HullRing(-0.035f, 0f, 0.07f, 0.042f, 3f),
                    new HullRing(0f, 0f, 0.066f, 0.04f, 2.6f),
                    new HullRing(0.045f, 0f, 0.025f, 0.015f),
                ],
                14,
                2,
                foot + new Vector3(0.085f, 0.1f, 0f)
            );
            half.Color = Finish.Chrome;
            // The glass is 4 mm thick and stands 3 mm out of the housing's rear face at -0.035.
            half.RoundedBox(foot + new Vector3(0.085f, 0.1f, -0.036f), new Vector3(0.12f, 0.066f, 0.004f), 0.002f, 1);
        });
    }

    public static void AddDoorHandles(CarAssembly car, float z, float y)
    {
        var place = car.Surface.FromSide(z, y);
        car.Parts.AddMirrored(half =>
        {
            half.Color = Finish.Chrome;
            // Both ends are sunk 1 cm into the flank and the grip stands 2 cm off it.
            half.Tube(
                MeshBuilder.Bend(
                    [
                        place - new Vector3(0.01f, 0f, 0.07f),
                        place + new Vector3(0.02f, 0f, -0.05f),
                        place + new Vector3(0.02f, 0f, 0.05f),
                        place + new Vector3(-0.01f, 0f, 0.07f),
                    ],
                    3
                ),
                0.009f,
                6
            );
        });
    }

    /// <summary>A strip of metal along both flanks, where the curves of the body lead it.</summary>
    /// <param name="points">Places along z and y.</param>
    public static void AddSideTrim(CarAssembly car, ReadOnlySpan<Vector2> points, float radius, uint color)
    {
        // Rounded in the flat first and laid onto the flank after that, because bending points
        // already on the body would lift the strip off it or cut into it. X of a place becomes Z
        // here.
        var flat = MeshBuilder.Bend([.. points.ToArray().Select(point => new Vector3(0f, point.Y, point.X))], car.Parts.Corners(8, 2));
        var path = Array.ConvertAll(flat, point => car.Surface.FromSide(point.Z, point.Y));
        car.Parts.Color = color;
        car.Parts.AddMirrored(half => half.Tube(path, radius, 6));
    }

    /// <summary>A thin sheet that lies on an end of the body, and its twin on the left.</summary>
    private static void AddSheet(
        CarAssembly car,
        MeshBuilder builder,
        uint color,
        Vector2 from,
        Vector2 to,
        float rise,
        float lift,
        bool ahead
    )
    {
        // Close points also on a reduced body: a sheet with long faces would dip into it.
        const float step = 0.022f;
        // Rounded up, so no face is longer than a step: 0.3 / 0.022 gives 14 columns. Where the
        // upper corner isn't beyond the lower one, no faces are made.
        var (columns, rows) = ((int)MathF.Ceiling((to.X - from.X) / step), (int)MathF.Ceiling((to.Y - from.Y) / step));
        builder.Color = color;
        builder.AddMirrored(half =>
        {
            // Remembered so that smoothing starts at this sheet and leaves earlier triangles of
            // the builder alone.
            var first = half.TriangleCount;
            for (var column = 0; column < columns; column++)
            {
                for (var row = 0; row < rows; row++)
                {
                    var (a, b, c, d) = (At(column, row), At(column, row + 1), At(column + 1, row + 1), At(column + 1, row));
                    // Seen from behind, the same corners go round the other way; the order is
                    // swapped so that the sheet faces outwards at both ends.
                    if (ahead)
                        half.Quad(d, c, b, a);
                    else
                        half.Quad(a, b, c, d);
                }
            }

            half.Smooth(first, 60f);
        });

        Vector3 At(int column, int row)
        {
            var along = column / (float)columns;
            // The slope is added before the surface is asked, so raised points lie on the body
            // too.
            var (x, y) = (float.Lerp(from.X, to.X, along), float.Lerp(from.Y, to.Y, row / (float)rows) + (rise * along));
            return FromEnd(car, x, y, ahead) + new Vector3(0f, 0f, ahead ? lift : -lift);
        }
    }

    private static Vector3 FromEnd(CarAssembly car, float x, float y, bool ahead) =>
        ahead ? car.Surface.FromFront(x, y) : car.Surface.FromRear(x, y);

    private static void AddRoundLamps(CarAssembly car, MeshBuilder lamps, Vector3 place, float radius, bool ahead)
    {
        // Lathe turns its profile around X; the quarter turn points that axis ahead or backwards,
        // and only then is it moved into place.
        var at = Matrix4x4.CreateRotationY(ahead ? -MathF.PI / 2f : MathF.PI / 2f) * Matrix4x4.CreateTranslation(place);
        car.Parts.AddMirrored(half =>
            half.AddPlaced(
                at,
                lamp =>
                {
                    lamp.Color = Finish.Chrome;
                    lamp.Lathe(
                        [
                            new(-0.09f, radius * 1.1f),
                            new(-0.01f, radius * 1.16f),
                            new(0.012f, radius * 1.14f),
                            new(0.018f, radius * 1.05f),
                            new(0.008f, radius * 0.98f),
                        ],
                        28
                    );
                }
            )
        );
        lamps.AddMirrored(half =>
            half.AddPlaced(
                at,
                lens =>
                {
                    lens.Color = Finish.White;
                    // The rim starts at 0.004 with the full radius, behind the ring's inner lip at
                    // 0.008 and 0.98 of the radius, which hides the seam. Radius 0 at the end
                    // closes the dome.
                    lens.Lathe([new(0.004f, radius), new(0.014f, radius * 0.8f), new(0.022f, radius * 0.45f), new(0.025f, 0f)], 24);
                }
            )
        );
    }
}
