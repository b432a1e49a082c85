using Engine.Rendering.Meshes;

namespace PDLX.Content.Art.Cars;

/// <summary>Spans the skin of a car body over its cross-sections, wheel arches included.</summary>
public sealed class BodyLoft
{
    private const int SidePoints = 16;
    private const int EdgePoints = 7;
    private const int TopPoints = 14;
    private const int ArchStations = 28;
    private const float StationDistance = 0.06f;

    /// <summary>How far the cabin's foot reaches into the body.</summary>
    private const float CabinDepth = 0.06f;

    private const float ArchFlare = 0.025f;
    private const float ArchFlareWidth = 0.09f;
    private const float ArchLip = 0.07f;

    /// <summary>Over this length the nose curve fades in.</summary>
    private const float NoseLength = 0.45f;

    private readonly BodyShape shape;
    private readonly AnimationCurve width;
    private readonly AnimationCurve sill;
    private readonly AnimationCurve shoulder;
    private readonly AnimationCurve top;
    private readonly AnimationCurve side;
    private readonly AnimationCurve crown;
    private readonly AnimationCurve nose;

    private BodyLoft(BodyShape shape)
    {
        this.shape = shape;
        (width, sill, shoulder, top) = (BodyShape.Curve(shape.Width), BodyShape.Curve(shape.Sill), BodyShape.Curve(shape.Shoulder), BodyShape.Curve(shape.Top));
        (side, crown, nose) = (BodyShape.Curve(shape.Side), BodyShape.Curve(shape.Crown), BodyShape.Curve(shape.Nose));
    }

    private float Rear => width.Keys[0].Time;

    private float Front => width.Keys[^1].Time;

    /// <summary>Adds the skin of the lower body as one smooth surface with texture coordinates.</summary>
    public static void AddBody(MeshBuilder builder, BodyShape shape)
    {
        var first = builder.TriangleCount;
        new BodyLoft(shape).AddBody(builder);
        builder.Smooth(first, shape.SmoothDegrees);
    }

    /// <summary>Adds the cabin. It is a surface of its own, because only it has windows, and those are drawn twice.</summary>
    public static void AddCabin(MeshBuilder builder, BodyShape shape)
    {
        if (shape.Roof is not { } roof || shape.Glass is not { } glass)
            return;

        var first = builder.TriangleCount;
        new BodyLoft(shape).AddCabin(builder, BodyShape.Curve(roof), BodyShape.Curve(glass));
        builder.Smooth(first, shape.SmoothDegrees);
    }

    /// <summary>Dark tubs behind the wheel arches and a floor, so that nobody looks into an empty shell.</summary>
    public static void AddTubs(MeshBuilder builder, BodyShape shape)
    {
        var loft = new BodyLoft(shape);
        foreach (var arch in shape.Arches)
        {
            var halfWidth = loft.width.Evaluate(arch.Z) - ArchLip;
            var ceiling = loft.top.Evaluate(arch.Z) - 0.03f;
            var radius = arch.Radius + 0.01f;
            for (var sign = -1f; sign <= 1f; sign += 2f)
            {
                var steps = builder.Corners(12);
                for (var i = 0; i < steps; i++)
                {
                    var (from, to) = (Point(i), Point(i + 1));
                    var depth = new Vector3(-0.45f * sign, 0f, 0f);
                    if (sign > 0f)
                        builder.Quad(from, to, to + depth, from + depth);
                    else
                        builder.Quad(to, from, from + depth, to + depth);

                    Vector3 Point(int step)
                    {
                        var (sin, cos) = MathF.SinCos(MathF.PI * step / steps);
                        return new Vector3(halfWidth * sign, Math.Min(arch.Y + (radius * sin), ceiling), arch.Z - (radius * cos));
                    }
                }
            }
        }
    }

    private void AddBody(MeshBuilder builder)
    {
        var stations = Stations(builder);
        var sections = stations.ConvertAll(station => Section(builder, station));
        var (sideCount, edge) = (sections[0].Length, SideCount(builder));
        for (var i = 0; i < sections.Count - 1; i++)
        {
            Strip(builder, sections[i], sections[i + 1], 0, edge, BodyView.Right);
            Strip(builder, sections[i], sections[i + 1], edge, sideCount - 1, BodyView.Top);
        }

        Close(builder, RoundEnd(builder, sections[0], BodyView.Rear, edge), BodyView.Rear);
        Close(builder, RoundEnd(builder, sections[^1], BodyView.Front, edge), BodyView.Front);
    }

    /// <summary>Leads the skin round the edge of an end, and returns the smaller section that is left to close.</summary>
    private Vector3[] RoundEnd(MeshBuilder builder, Vector3[] section, BodyView view, int edge)
    {
        var outwards = view == BodyView.Front ? 1f : -1f;
        var center = new Vector3(0f, (section[0].Y + section[^1].Y) / 2f, 0f);
        var steps = builder.Corners(4, 2);
        var last = section;
        for (var step = 1; step <= steps; step++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI / 2f * step / steps);
            var next = Array.ConvertAll(section, point =>
            {
                var inwards = center - point with { Z = 0f };
                var length = inwards.Length();
                var inset = Math.Min(shape.EndRadius * (1f - cos), length);
                return point + (inwards * (inset / Math.Max(length, 1e-4f))) + new Vector3(0f, 0f, shape.EndRadius * sin * outwards);
            });
            var (rear, front) = view == BodyView.Front ? (last, next) : (next, last);
            Strip(builder, rear, front, 0, edge, BodyView.Right);
            Strip(builder, rear, front, edge, section.Length - 1, BodyView.Top);
            last = next;
        }

        return last;
    }

    /// <summary>Places along the body: even steps, closer round each wheel arch, where every second place is one foot of the opening.</summary>
    private List<Station> Stations(MeshBuilder builder)
    {
        var places = new List<Station>();
        var count = builder.Corners((int)MathF.Ceiling((Front - Rear) / StationDistance), 12);
        for (var i = 0; i <= count; i++)
        {
            var z = float.Lerp(Rear, Front, i / (float)count);
            if (shape.Arches.All(arch => MathF.Abs(z - arch.Z) > arch.Radius + 0.01f))
                places.Add(new Station(z, null));
        }

        // Creases of the curves must not fall between two places.
        foreach (var key in top.Keys.Concat(shoulder.Keys))
        {
            if (builder.Detail >= 1f && places.All(place => MathF.Abs(place.Z - key.Time) > 0.01f) && shape.Arches.All(arch => MathF.Abs(key.Time - arch.Z) > arch.Radius + 0.01f))
                places.Add(new Station(key.Time, null));
        }

        var steps = builder.Corners(ArchStations, 10);
        foreach (var arch in shape.Arches)
        {
            places.Add(new Station(arch.Z - arch.Radius - 1e-4f, null));
            for (var i = 0; i <= steps; i++)
                places.Add(new Station(arch.Z - (arch.Radius * MathF.Cos(MathF.PI * i / steps)), arch));
            places.Add(new Station(arch.Z + arch.Radius + 1e-4f, null));
        }

        places.Sort((a, b) => a.Z.CompareTo(b.Z));
        return places;
    }

    /// <summary>The right half of a cross-section, from the lower edge over the shoulder to the centre line.</summary>
    private Vector3[] Section(MeshBuilder builder, Station station)
    {
        var z = station.Z;
        var (halfWidth, low, high, middle) = (width.Evaluate(z), sill.Evaluate(z), shoulder.Evaluate(z), top.Evaluate(z));
        var start = low;
        if (station.Arch is { } arch)
        {
            var reach = (arch.Radius * arch.Radius) - ((z - arch.Z) * (z - arch.Z));
            start = Math.Clamp(arch.Y + MathF.Sqrt(Math.Max(reach, 0f)), low, high - 0.03f);
        }

        var points = new List<Vector3>();
        if (station.Arch is not null)
            points.Add(SidePoint(start) - new Vector3(ArchLip, 0f, 0f));
        else
            points.Add(SidePoint(start));

        var sides = SidePointCount(builder);
        for (var i = 0; i <= sides; i++)
            points.Add(SidePoint(float.Lerp(start, high, i / (float)sides)));

        var edgeIndex = points.Count - 1;
        var inner = points[^1].X;
        var tops = builder.Corners(TopPoints, 5);
        for (var i = 1; i <= tops; i++)
        {
            // Closer together at the shoulder, where the curve is.
            var share = MathF.Pow(i / (float)tops, 1.3f);
            points.Add(new Vector3(inner * (1f - share), high + (crown.Evaluate(share) * (middle - high)), z));
        }

        Round(points, edgeIndex, builder);
        for (var i = 0; i < points.Count; i++)
            points[i] = ShapeNose(points[i], halfWidth, low, high);
        return [.. points];

        Vector3 SidePoint(float y)
        {
            var height = high > low ? (y - low) / (high - low) : 0f;
            var x = halfWidth - side.Evaluate(height);
            if (station.Arch is not null)
                x += ArchFlare * Math.Max(0f, 1f - ((y - start) / ArchFlareWidth));
            return new Vector3(x, y, z);
        }
    }

    private static int SidePointCount(MeshBuilder builder) => builder.Corners(SidePoints, 6);

    private static int EdgePointCount(MeshBuilder builder) => builder.Corners(EdgePoints, 2);

    /// <summary>The index at which the side's picture gives way to the top's: the middle of the rounded edge.</summary>
    private static int SideCount(MeshBuilder builder) => SidePointCount(builder) + 1 + (EdgePointCount(builder) / 2);

    /// <summary>Replaces the corner between side and top by an arc.</summary>
    private void Round(List<Vector3> points, int corner, MeshBuilder builder)
    {
        var count = EdgePointCount(builder);
        var at = points[corner];
        var (before, after) = (Reach(points, corner, -1), Reach(points, corner, 1));
        points.RemoveAt(corner);
        var arc = new Vector3[count];
        for (var i = 0; i < count; i++)
        {
            var t = (i + 0.5f) / count;
            arc[i] = Vector3.Lerp(Vector3.Lerp(before, at, t), Vector3.Lerp(at, after, t), t);
        }

        points.InsertRange(corner, arc);
    }

    /// <summary>The point at the edge radius from a corner; neighbours in between move out of its way.</summary>
    private Vector3 Reach(List<Vector3> points, int corner, int step)
    {
        var at = points[corner];
        var end = step > 0 ? points.Count - 1 : Math.Max(1, corner - 4);
        for (var i = corner + step; i != end; i += step)
        {
            var distance = Vector3.Distance(points[i], at);
            if (distance >= shape.EdgeRadius)
                return at + ((points[i] - at) * (shape.EdgeRadius / distance));

            var next = points[i + step];
            var far = Vector3.Distance(next, at);
            points[i] = at + ((next - at) * (Math.Min(shape.EdgeRadius * 1.05f, far * 0.9f) / Math.Max(far, 1e-5f)));
        }

        return Vector3.Lerp(at, points[corner + step], 0.5f);
    }

    private Vector3 ShapeNose(Vector3 point, float halfWidth, float low, float high)
    {
        var fade = Math.Clamp((point.Z - (Front - NoseLength)) / NoseLength, 0f, 1f);
        var height = Math.Clamp((point.Y - low) / Math.Max(high - low, 1e-3f), 0f, 1f);
        var across = point.X / halfWidth;
        point.Z += fade * fade * (nose.Evaluate(height) - (shape.Bow * across * across));
        return point;
    }

    private void AddCabin(MeshBuilder builder, AnimationCurve roof, AnimationCurve glass)
    {
        var (rear, front) = (roof.Keys[0].Time, roof.Keys[^1].Time);
        var count = builder.Corners((int)((front - rear) / StationDistance * 1.3f), 12);
        var (sides, tops) = (builder.Corners(9, 4), builder.Corners(10, 4));
        Vector3[]? last = null;
        for (var i = 0; i <= count; i++)
        {
            var section = CabinSection(float.Lerp(rear, front, i / (float)count), roof, glass, (rear, front), sides, tops);
            if (last is not null)
            {
                Strip(builder, last, section, 0, sides + 1, BodyView.Right);
                Strip(builder, last, section, sides + 1, section.Length - 1, BodyView.Top);
            }

            last = section;
        }
    }

    private Vector3[] CabinSection(float z, AnimationCurve roof, AnimationCurve glass, (float Rear, float Front) ends, int sides, int tops)
    {
        var foot = shoulder.Evaluate(z) - CabinDepth;
        var height = Math.Max(roof.Evaluate(z) - CabinDepth, foot + 0.01f);
        var half = glass.Evaluate(z);
        var edgeHeight = height - (0.09f * Math.Clamp((height - foot) / 0.4f, 0f, 1f));
        var points = new List<Vector3>();
        for (var i = 0; i <= sides; i++)
        {
            var y = float.Lerp(foot, edgeHeight, i / (float)sides);
            points.Add(new Vector3(half - (shape.Lean * (y - foot) / 0.55f), y, z));
        }

        // The roof meets the side in a soft quarter turn.
        var inner = points[^1].X;
        for (var i = 1; i <= tops; i++)
        {
            var share = i / (float)tops;
            var rise = 1f - MathF.Pow(1f - share, 2.6f);
            points.Add(new Vector3(inner * (1f - share), edgeHeight + ((height - edgeHeight) * rise), z));
        }

        // Both screens curve round the cabin's corners.
        var (toRear, toFront) = (Fade(z - ends.Rear), Fade(ends.Front - z));
        for (var i = 0; i < points.Count; i++)
        {
            var across = points[i].X / half;
            points[i] += new Vector3(0f, 0f, shape.ScreenBow * across * across * (toRear - toFront));
        }

        return [.. points];

        static float Fade(float distance) => Math.Clamp(1f - (distance / 0.9f), 0f, 1f);
    }

    /// <summary>Faces between two cross-sections, on the right as given and mirrored on the left.</summary>
    private void Strip(MeshBuilder builder, Vector3[] rear, Vector3[] front, int from, int to, BodyView view)
    {
        var leftView = view == BodyView.Right ? BodyView.Left : view;
        for (var i = from; i < to; i++)
        {
            Face(builder, view, rear[i], rear[i + 1], front[i + 1], front[i]);
            Face(builder, leftView, Mirror(front[i]), Mirror(front[i + 1]), Mirror(rear[i + 1]), Mirror(rear[i]));
        }
    }

    /// <summary>Closes an end with strips from the section to the centre line.</summary>
    private void Close(MeshBuilder builder, Vector3[] section, BodyView view)
    {
        for (var i = 0; i < section.Length - 1; i++)
        {
            var (a, b) = (section[i], section[i + 1]);
            var (middleA, middleB) = (Middle(a), Middle(b));
            var steps = builder.Corners(5, 2);
            for (var step = 0; step < steps; step++)
            {
                var (s, t) = (step / (float)steps, (step + 1) / (float)steps);
                var (a1, a2, b1, b2) = (Bowed(middleA, a, s), Bowed(middleA, a, t), Bowed(middleB, b, s), Bowed(middleB, b, t));
                if (view == BodyView.Front)
                {
                    Face(builder, view, a2, b2, b1, a1);
                    Face(builder, view, Mirror(a1), Mirror(b1), Mirror(b2), Mirror(a2));
                }
                else
                {
                    Face(builder, view, a1, b1, b2, a2);
                    Face(builder, view, Mirror(a2), Mirror(b2), Mirror(b1), Mirror(a1));
                }
            }
        }

        // The end bulges like the sections before it.
        Vector3 Middle(Vector3 edge)
        {
            var across = edge.X / width.Evaluate(view == BodyView.Front ? Front : Rear);
            return edge with { X = 0f, Z = edge.Z + (view == BodyView.Front ? shape.Bow * across * across : 0f) };
        }

        static Vector3 Bowed(Vector3 middle, Vector3 edge, float share) =>
            new(edge.X * share, middle.Y, float.Lerp(middle.Z, edge.Z, share * share));
    }

    private void Face(MeshBuilder builder, BodyView view, Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        var views = shape.Views;
        var normal = Vector3.UnitY;
        var first = builder.Vertex(a, normal, views.Uv(view, a));
        builder.Vertex(b, normal, views.Uv(view, b));
        builder.Vertex(c, normal, views.Uv(view, c));
        builder.Vertex(d, normal, views.Uv(view, d));
        if (Vector3.DistanceSquared(a, b) > 1e-10f && Vector3.DistanceSquared(b, c) > 1e-10f)
            builder.Triangle(first, first + 1, first + 2);
        if (Vector3.DistanceSquared(c, d) > 1e-10f && Vector3.DistanceSquared(d, a) > 1e-10f)
            builder.Triangle(first, first + 2, first + 3);
    }

    private static Vector3 Mirror(Vector3 point) => point with { X = -point.X };

    private readonly record struct Station(float Z, WheelArch? Arch);
}
