/*
 * Builds the cabin from cross-sections at even steps from its rear to its front. Section computes
 * the right half, from the foot up the side and over to the centre line, and bends it for the
 * curved screens. Strip joins each section to the one before and mirrors the faces to the left.
 * Without a cabin nothing is added.
 */
using Engine.Rendering.Meshes;

namespace PDLX.Content.Art.Cars;

/// <summary>Spans roof, pillars and screens. They are a surface of their own, because only here are windows, and those are drawn twice.</summary>
public sealed class CabinLoft
{
    private const int SidePoints = 9;
    private const int RoofPoints = 10;
    private const float StationDistance = 0.046f;

    /// <summary>Screens curve round the cabin's corners over this length.</summary>
    private const float ScreenLength = 0.9f;

    public static void Add(MeshBuilder builder, BodyCurves curves)
    {
        if (!curves.HasCabin)
            return;

        // Taken before any face is added, so that smoothing starts at the cabin's own triangles.
        var first = builder.TriangleCount;
        var count = builder.Corners((int)((curves.CabinFront - curves.CabinRear) / StationDistance), 12);
        var (sides, tops) = (builder.Corners(SidePoints, 4), builder.Corners(RoofPoints, 4));
        Vector3[]? last = null;
        for (var i = 0; i <= count; i++)
        {
            var section = Section(curves, float.Lerp(curves.CabinRear, curves.CabinFront, i / (float)count), sides, tops);
            // One more than the side has faces: the first roof face, which still climbs steeply,
            // takes the side's picture too.
            if (last is not null)
                Strip(builder, curves.Shape.Views, last, section, sides + 1);
            last = section;
        }

        builder.Smooth(first, curves.Shape.SmoothDegrees);
    }

    /// <summary>Where a point of the straight loft really lies: both screens are bowed.</summary>
    public static Vector3 Bend(BodyCurves curves, Vector3 point)
    {
        // 0 on the centre line and 1 at the foot's edge; squared below, it leaves the middle in
        // place. Where only the front fade is 1, such a corner moves back by the whole ScreenBow,
        // at the rear likewise forward.
        var across = point.X / curves.CabinHalfWidth(point.Z, curves.CabinFoot(point.Z));
        var (toRear, toFront) = (Fade(point.Z - curves.CabinRear), Fade(curves.CabinFront - point.Z));
        return point with { Z = point.Z + (curves.Shape.ScreenBow * across * across * (toRear - toFront)) };

        static float Fade(float distance) => Math.Clamp(1f - (distance / ScreenLength), 0f, 1f);
    }

    private static Vector3[] Section(BodyCurves curves, float z, int sides, int tops)
    {
        var (foot, edge, height) = (curves.CabinFoot(z), curves.CabinEdge(z), curves.Roof(z));
        var points = new Vector3[sides + tops + 1];
        for (var i = 0; i <= sides; i++)
        {
            var y = float.Lerp(foot, edge, i / (float)sides);
            points[i] = new Vector3(curves.CabinHalfWidth(z, y), y, z);
        }

        // The roof meets the side in a soft quarter turn.
        for (var i = 1; i <= tops; i++)
        {
            var share = i / (float)tops;
            // Of 10 steps the first goes a tenth of the way in but climbs 24% of the height; the
            // last are nearly flat.
            var rise = 1f - MathF.Pow(1f - share, 2.6f);
            points[sides + i] = new Vector3(points[sides].X * (1f - share), edge + ((height - edge) * rise), z);
        }

        return Array.ConvertAll(points, point => Bend(curves, point));
    }

    private static void Strip(MeshBuilder builder, BodyViews views, Vector3[] rear, Vector3[] front, int sideEnd)
    {
        for (var i = 0; i < rear.Length - 1; i++)
        {
            var (right, left) = i < sideEnd ? (BodyView.Right, BodyView.Left) : (BodyView.Top, BodyView.Top);
            BodyFaces.Add(builder, views, right, rear[i], rear[i + 1], front[i + 1], front[i]);
            // Mirroring reverses the winding, so front and rear swap places to keep the corners
            // clockwise.
            BodyFaces.Add(
                builder,
                views,
                left,
                BodyFaces.Mirror(front[i]),
                BodyFaces.Mirror(front[i + 1]),
                BodyFaces.Mirror(rear[i + 1]),
                BodyFaces.Mirror(rear[i])
            );
        }
    }
}
