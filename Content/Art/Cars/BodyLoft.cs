using Engine.Rendering.Meshes;

namespace PDLX.Content.Art.Cars;

/// <summary>Spans the skin of a car's lower body over its cross-sections, wheel arches and round ends included.</summary>
public sealed class BodyLoft
{
    /// <summary>How far the edge of a wheel opening turns inwards.</summary>
    public const float ArchLip = 0.07f;

    private const int SidePoints = 20;
    private const int EdgePoints = 7;
    private const int TopPoints = 14;
    private const int ArchStations = 28;
    private const int RoundingRings = 5;
    private const float StationDistance = 0.06f;

    private const float ArchFlare = 0.025f;
    private const float ArchFlareWidth = 0.11f;

    /// <summary>Beside each wheel opening, where the flare fades.</summary>
    private static readonly float[] FlareStations = [0f, 0.025f, 0.055f, 0.09f];

    /// <summary>The opening below the cabin ends this far from the glass.</summary>
    private const float OpeningMargin = 0.05f;

    private readonly MeshBuilder builder;
    private readonly BodyCurves curves;
    private readonly BodyShape shape;
    private readonly int sidePoints;
    private readonly int edgePoints;
    private readonly int topPoints;

    private BodyLoft(MeshBuilder builder, BodyCurves curves)
    {
        this.builder = builder;
        this.curves = curves;
        shape = curves.Shape;
        (sidePoints, edgePoints, topPoints) = (
            builder.Corners(SidePoints, 8),
            builder.Corners(EdgePoints, 2),
            builder.Corners(TopPoints, 5)
        );
    }

    /// <summary>The index at which the side's picture gives way to the top's: the middle of the rounded edge.</summary>
    private int SideEnd => sidePoints + 2 + (edgePoints / 2);

    /// <summary>Adds the skin as one smooth surface with texture coordinates.</summary>
    public static void Add(MeshBuilder builder, BodyCurves curves)
    {
        var first = builder.TriangleCount;
        new BodyLoft(builder, curves).Add();
        builder.Smooth(first, curves.Shape.SmoothDegrees);
    }

    private void Add()
    {
        var sections = Stations().ConvertAll(Section);
        for (var i = 0; i < sections.Count - 1; i++)
        {
            Strip(sections[i], sections[i + 1], 0, SideEnd, BodyView.Right);
            Strip(sections[i], sections[i + 1], SideEnd, sections[i].Length - 1, BodyView.Top);
        }

        Close(sections[0], shape.TailRounding, BodyView.Rear);
        Close(sections[^1], shape.NoseRounding, BodyView.Front);
    }

    /// <summary>Places along the body: even steps, closer round each wheel arch.</summary>
    private List<Station> Stations()
    {
        var places = new List<Station>();
        var (rear, front) = (curves.Rear, curves.Front);
        var count = builder.Corners((int)MathF.Ceiling((front - rear) / StationDistance), 12);
        for (var i = 0; i <= count; i++)
        {
            var z = float.Lerp(rear, front, i / (float)count);
            if (shape.Arches.All(arch => MathF.Abs(z - arch.Z) > arch.Radius + ArchFlareWidth))
                places.Add(new Station(z, null));
        }

        // Creases of the curves must not fall between two places.
        foreach (var key in curves.Top.Keys.Concat(curves.Shoulder.Keys))
        {
            if (
                builder.Detail >= 1f
                && places.All(place => MathF.Abs(place.Z - key.Time) > 0.01f)
                && shape.Arches.All(arch => MathF.Abs(key.Time - arch.Z) > arch.Radius + ArchFlareWidth)
            )
                places.Add(new Station(key.Time, null));
        }

        var steps = builder.Corners(ArchStations, 10);
        foreach (var arch in shape.Arches)
        {
            foreach (var outside in FlareStations)
                places.Add(new Station(arch.Z - arch.Radius - outside, null));
            for (var i = 0; i <= steps; i++)
                places.Add(new Station(arch.Z - (arch.Radius * MathF.Cos(MathF.PI * i / steps)), arch));
            foreach (var outside in FlareStations)
                places.Add(new Station(arch.Z + arch.Radius + outside, null));
        }

        places.RemoveAll(place => place.Z < rear || place.Z > front);
        // Two stations share the place at each foot of an opening, and keep their order.
        return [.. places.OrderBy(place => place.Z)];
    }

    /// <summary>The right half of a cross-section, from the lower edge over the rounded shoulder to the centre line.</summary>
    private Vector3[] Section(Station station)
    {
        var z = station.Z;
        var (low, high) = (curves.Sill.Evaluate(z), curves.Shoulder.Evaluate(z));
        var start = low;
        if (station.Arch is { } arch)
        {
            // A rounding error at the opening's foot must not open a slit there.
            var reach = (arch.Radius * arch.Radius) - ((z - arch.Z) * (z - arch.Z));
            start = Math.Clamp(arch.Y + (reach > 1e-5f ? MathF.Sqrt(reach) : 0f), low, high - 0.03f);
        }

        var corner = SidePoint(high);
        var sideEnd = FindCut(SidePoint, high, start, corner);
        var topStart = FindCut(TopPoint, 0f, 0.5f, corner);
        var points = new Vector3[sidePoints + edgePoints + topPoints + 3];
        points[0] = SidePoint(start) - new Vector3(station.Arch is null ? 0f : ArchLip, 0f, 0f);

        // All sections have their points at the same heights, so that edges along the body stay straight; those below an opening lie on its rim.
        for (var i = 0; i <= sidePoints; i++)
            points[i + 1] = SidePoint(Math.Max(start, float.Lerp(low, sideEnd, i / (float)sidePoints)));
        var (before, after) = (SidePoint(sideEnd), TopPoint(topStart));
        for (var i = 0; i < edgePoints; i++)
        {
            var t = (i + 1f) / (edgePoints + 1f);
            points[sidePoints + 2 + i] = Vector3.Lerp(Vector3.Lerp(before, corner, t), Vector3.Lerp(corner, after, t), t);
        }

        // Closer together at the shoulder, where the curve is.
        for (var i = 0; i <= topPoints; i++)
            points[sidePoints + edgePoints + 2 + i] = TopPoint(float.Lerp(topStart, 1f, MathF.Pow(i / (float)topPoints, 1.3f)));
        return points;

        Vector3 SidePoint(float y) => new(curves.SideX(z, y) + Flare(z, y), y, z);

        Vector3 TopPoint(float share) => new(corner.X * (1f - share), curves.TopY(z, share), z);
    }

    /// <summary>Where a line that starts at a corner has gone away from it by the edge radius.</summary>
    private float FindCut(Func<float, Vector3> line, float from, float to, Vector3 corner)
    {
        var (near, far) = (from, to);
        for (var step = 0; step < 9; step++)
        {
            var middle = (near + far) / 2f;
            if (Vector3.DistanceSquared(line(middle), corner) < shape.EdgeRadius * shape.EdgeRadius)
                near = middle;
            else
                far = middle;
        }

        return near;
    }

    /// <summary>How far the side stands out around the wheel openings.</summary>
    private float Flare(float z, float y)
    {
        var flare = 0f;
        foreach (var arch in shape.Arches)
        {
            var (along, up) = (z - arch.Z, Math.Max(0f, y - arch.Y));
            var outside = Math.Max(0f, MathF.Sqrt((along * along) + (up * up)) - arch.Radius) / ArchFlareWidth;
            if (outside < 1f)
                flare += ArchFlare * (1f - outside) * (1f - outside);
        }

        return flare;
    }

    /// <summary>Closes an end: rings that draw together first, strips to the centre line then.</summary>
    private void Close(Vector3[] section, EndRounding rounding, BodyView view)
    {
        var rings = builder.Corners(RoundingRings, 2);
        var last = section;
        for (var ring = 1; ring <= rings; ring++)
        {
            var next = RoundingRing(section, rounding, ring / (float)rings, view);
            var isFacingAhead = ring > rings / 2;
            var (behind, ahead) = view == BodyView.Front ? (last, next) : (next, last);
            Strip(behind, ahead, 0, SideEnd, isFacingAhead ? view : BodyView.Right);
            Strip(behind, ahead, SideEnd, section.Length - 1, isFacingAhead ? view : BodyView.Top);
            last = next;
        }

        var steps = builder.Corners(5, 2);
        for (var step = 0; step < steps; step++)
        {
            var (outer, inner) = (Narrowed(last, 1f - (step / (float)steps)), Narrowed(last, 1f - ((step + 1f) / steps)));
            if (view == BodyView.Front)
                Strip(outer, inner, 0, last.Length - 1, view);
            else
                Strip(inner, outer, 0, last.Length - 1, view);
        }

        static Vector3[] Narrowed(Vector3[] ring, float share) => Array.ConvertAll(ring, point => point with { X = point.X * share });
    }

    private Vector3[] RoundingRing(Vector3[] section, EndRounding rounding, float share, BodyView view)
    {
        var (sin, cos) = MathF.SinCos(share * MathF.PI / 2f);
        var (low, high) = (section[0].Y, section[^1].Y);
        var (middle, half, width) = ((low + high) / 2f, (high - low) / 2f, section.Max(point => point.X));
        var depth = rounding.Depth * (view == BodyView.Front ? sin : -sin);
        return Array.ConvertAll(
            section,
            point =>
            {
                var up = (point.Y - middle) / half;
                return new Vector3(
                    point.X * (1f - (rounding.Sides * (1f - cos) / width)),
                    point.Y - ((up > 0f ? rounding.Top : rounding.Bottom) * (1f - cos) * up),
                    point.Z + depth
                );
            }
        );
    }

    /// <summary>Faces between two cross-sections, on the right as given and mirrored on the left.</summary>
    private void Strip(Vector3[] rear, Vector3[] front, int from, int to, BodyView view)
    {
        var leftView = view == BodyView.Right ? BodyView.Left : view;
        for (var i = from; i < to; i++)
        {
            if (view == BodyView.Top && IsOpen(rear[i]) && IsOpen(rear[i + 1]) && IsOpen(front[i]) && IsOpen(front[i + 1]))
                continue;

            BodyFaces.Add(builder, shape.Views, view, Bend(rear[i]), Bend(rear[i + 1]), Bend(front[i + 1]), Bend(front[i]));
            BodyFaces.Add(builder, shape.Views, leftView, Mirror(front[i]), Mirror(front[i + 1]), Mirror(rear[i + 1]), Mirror(rear[i]));
        }

        bool IsOpen(Vector3 point) => curves.IsInside(point.X, point.Z, OpeningMargin);

        Vector3 Bend(Vector3 point) => curves.BendEnds(point);

        Vector3 Mirror(Vector3 point) => BodyFaces.Mirror(curves.BendEnds(point));
    }

    private readonly record struct Station(float Z, WheelArch? Arch);
}
