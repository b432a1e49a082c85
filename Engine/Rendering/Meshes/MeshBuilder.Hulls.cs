/*
 * Builds lofted, swept and flat shapes, and places, mirrors or bends what other calls produce.
 * Hull and Sweep make rings of points, close the first and last with Fan, join neighbours with
 * Band, and then call Smooth with the triangle count from before the shape. Fan, Band and Plate go
 * through Face, which gives a triangle three vertices of its own. The winding relies on rings
 * turning the same way about the direction of travel. AddPlaced and AddMirrored depend on
 * Placement, the state that takes shape coordinates to mesh coordinates.
 */
namespace Engine.Rendering.Meshes;

/// <summary>An upright oval at a place along z.</summary>
/// <param name="Squareness">2 is an ellipse; higher ones come closer to a box.</param>
public readonly record struct HullRing(float Z, float Y, float HalfWidth, float HalfHeight, float Squareness = 2f);

public sealed partial class MeshBuilder
{
    private const float HullSmoothDegrees = 48f;

    /// <summary>Adds a closed body lofted smoothly over ovals in z order, such as a scoop, helmet or seat.</summary>
    /// <param name="at">Moves all of it.</param>
    public void Hull(ReadOnlySpan<HullRing> rings, int corners = 24, int stepsBetween = 4, Vector3 at = default)
    {
        var first = TriangleCount;
        var sides = Corners(corners, 8);
        // Needs at least two rings. Three rings with four steps between them give 2 * 4 + 1 = 9
        // steps, at places 0, 0.25 and so on up to 2.
        var steps = ((rings.Length - 1) * Corners(stepsBetween, 1)) + 1;
        var places = rings.ToArray();
        var curves = new[]
        {
            Curve(ring => ring.Y),
            Curve(ring => ring.HalfWidth),
            Curve(ring => ring.HalfHeight),
            Curve(ring => ring.Squareness),
        };
        Vector3[]? last = null;
        for (var step = 0; step < steps; step++)
        {
            var ring = RingAt(step / (steps - 1f) * (places.Length - 1f));
            if (last is null)
                Fan(ring, isEnd: false);
            else
                Band(last, ring);
            last = ring;
        }

        Fan(last!, isEnd: true);
        Smooth(first, HullSmoothDegrees);

        AnimationCurve Curve(Func<HullRing, float> value) => AnimationCurve.Smooth([.. places.Select(ring => (ring.Z, value(ring)))]);

        Vector3[] RingAt(float place)
        {
            // The last place is a whole number, 2 for three rings, and would start a segment that
            // does not exist. The limit keeps it in segment 1 with a fraction of 1.
            var from = Math.Min((int)place, places.Length - 2);
            var z = float.Lerp(places[from].Z, places[from + 1].Z, place - from);
            // The curves are keyed by z, not by ring number, so the rings need differing z values.
            // They must also increase, or the faces turn inwards.
            var (y, width, height, power) = (
                curves[0].Evaluate(z),
                curves[1].Evaluate(z),
                curves[2].Evaluate(z),
                2f / curves[3].Evaluate(z)
            );
            var points = new Vector3[sides + 1];
            for (var i = 0; i <= sides; i++)
            {
                // The remainder makes the last point repeat the first exactly, so rounding leaves
                // no gap at the seam.
                var (sin, cos) = MathF.SinCos(MathF.Tau * (i % sides) / sides);
                points[i] = at + new Vector3(width * Curved(cos), y + (height * Curved(sin)), z);
            }

            return points;

            // Raises the size and puts the sign back, as a negative number has no real fractional
            // power. At 45 degrees a squareness of 2 leaves 0.707, while 4 gives 0.707 to the
            // power 0.5, about 0.84, which is nearer the corner of the box.
            float Curved(float part) => MathF.CopySign(MathF.Pow(MathF.Abs(part), power), part);
        }
    }

    /// <summary>Adds a rounded bar swept along a path.</summary>
    /// <param name="size">Its height and depth.</param>
    /// <param name="up">Where its height points.</param>
    public void Sweep(ReadOnlySpan<Vector3> path, Vector2 size, Vector3 up, int corners = 14)
    {
        var first = TriangleCount;
        var sides = Corners(corners, 6);
        Vector3[]? last = null;
        for (var i = 0; i < path.Length; i++)
        {
            // The direction at a point runs from its previous to its next neighbour, which shares
            // a bend between both sides; at the ends the point itself stands in for the missing
            // one. The path needs at least two points.
            var along = Vector3.Normalize(path[Math.Min(i + 1, path.Length - 1)] - path[Math.Max(i - 1, 0)]);
            // Fails to give a direction when up is parallel to the path. Since up is used below as
            // it comes, it should have length 1 and stand at right angles to the path.
            var aside = Vector3.Normalize(Vector3.Cross(up, along));
            var ring = new Vector3[sides + 1];
            for (var corner = 0; corner <= sides; corner++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * (corner % sides) / sides);
                ring[corner] = path[i] + (aside * (Curved(cos) * size.Y / 2f)) + (up * (Curved(sin) * size.X / 2f));
            }

            if (last is null)
                Fan(ring, isEnd: false);
            else
                Band(last, ring);
            last = ring;
        }

        Fan(last!, isEnd: true);
        Smooth(first, HullSmoothDegrees);

        static float Curved(float part) => MathF.CopySign(MathF.Pow(MathF.Abs(part), 0.6f), part);
    }

    /// <summary>
    /// Adds a flat plate at right angles to x. The outline runs clockwise when looking along x, and must be star-shaped about its
    /// centre.
    /// </summary>
    /// <param name="outline">Places along z and y.</param>
    public void Plate(ReadOnlySpan<Vector2> outline, float x, float thickness)
    {
        // The average of the outline points is the centre of both fans, hence the star-shape rule.
        var middle = Vector2.Zero;
        foreach (var point in outline)
            middle += point / outline.Length;

        var (left, right) = (x - (thickness / 2f), x + (thickness / 2f));
        for (var i = 0; i < outline.Length; i++)
        {
            var (a, b) = (outline[i], outline[(i + 1) % outline.Length]);
            // The two sides take a and b in opposite order so that they face apart. An outline
            // that goes from +y towards +z gives the right side a normal along +x.
            Face(At(left, middle), At(left, b), At(left, a));
            Face(At(right, middle), At(right, a), At(right, b));
            Quad(At(right, b), At(right, a), At(left, a), At(left, b));
        }

        static Vector3 At(float x, Vector2 place) => new(x, place.Y, place.X);
    }

    /// <summary>Adds some shapes in coordinates of their own.</summary>
    /// <param name="placement">From those to the present ones.</param>
    public void AddPlaced(Matrix4x4 placement, Action<MeshBuilder> add)
    {
        var outside = Placement;
        // Vectors are multiplied from the left, so the new placement applies first and the outer
        // one after it. This lets calls be nested.
        Placement = placement * outside;
        add(this);
        Placement = outside;
    }

    /// <summary>Adds some shapes and their mirror image, left for right in the shapes' own coordinates.</summary>
    public void AddMirrored(Action<MeshBuilder> add)
    {
        Matrix4x4.Invert(Placement, out var back);
        // Stored vertices are already placed. The mirror therefore takes them back to the shapes'
        // coordinates, flips x there and places them again, which needs a Placement that can be
        // inverted.
        var mirror = back * Matrix4x4.CreateScale(-1f, 1f, 1f) * Placement;
        var start = indices.Count;
        add(this);
        // Noted before the loop, because Triangle appends to the same list and the copies must not
        // be mirrored in turn.
        var end = indices.Count;
        var twins = new Dictionary<int, int>();
        // Mirroring reverses the winding, so the last two corners are swapped to keep the front
        // outside.
        for (var i = start; i < end; i += 3)
            Triangle(Twin(indices[i]), Twin(indices[i + 2]), Twin(indices[i + 1]));

        // Corners that shared a vertex also share its twin. The twin goes straight into the list,
        // since its position already includes Placement.
        int Twin(int index)
        {
            if (!twins.TryGetValue(index, out var twin))
            {
                var vertex = vertices[index];
                twins[index] = twin = vertices.Count;
                vertices.Add(
                    vertex with
                    {
                        Position = Vector3.Transform(vertex.Position, mirror),
                        Normal = Vector3.TransformNormal(vertex.Normal, mirror),
                    }
                );
            }

            return twin;
        }
    }

    /// <summary>Rounds the corners of a path for a tube.</summary>
    public static Vector3[] Bend(ReadOnlySpan<Vector3> corners, int stepsBetween = 6)
    {
        var path = new Vector3[((corners.Length - 1) * stepsBetween) + 1];
        for (var i = 0; i < path.Length; i++)
        {
            // With three corners and six steps the path has 13 points. The last, i = 12, would
            // begin segment 2, so it is held in segment 1 with t = 1.
            var from = Math.Min(i / stepsBetween, corners.Length - 2);
            var t = (i / (float)stepsBetween) - from;
            var (before, a, b, after) = (
                corners[Math.Max(from - 1, 0)],
                corners[from],
                corners[from + 1],
                corners[Math.Min(from + 2, corners.Length - 1)]
            );
            // A Catmull-Rom curve: t = 0 gives a and t = 1 gives b, so the path passes through the
            // given corners. Between them it can swing slightly outside the straight lines.
            path[i] =
                0.5f
                * (
                    (2f * a)
                    + ((b - before) * t)
                    + (((2f * before) - (5f * a) + (4f * b) - after) * t * t)
                    + (((3f * a) - before - (3f * b) + after) * t * t * t)
                );
        }

        return path;
    }

    private void Face(Vector3 a, Vector3 b, Vector3 c)
    {
        var normal = Vector3.Cross(b - a, c - a);
        // Triangles without area have no usable normal. They arise where a ring shrinks to a
        // point, for instance at a hull's tip.
        if (normal.LengthSquared() < 1e-16f)
            return;

        var first = Vertex(a, normal);
        Vertex(b, normal);
        Vertex(c, normal);
        Triangle(first, first + 1, first + 2);
    }

    /// <summary>
    /// The last ring point repeats the first, so it is left out of the average. The start fan runs
    /// in reverse to face against the direction of travel.
    /// </summary>
    private void Fan(Vector3[] ring, bool isEnd)
    {
        var middle = Vector3.Zero;
        for (var i = 0; i < ring.Length - 1; i++)
            middle += ring[i] / (ring.Length - 1);
        for (var i = 0; i < ring.Length - 1; i++)
        {
            if (isEnd)
                Face(middle, ring[i], ring[i + 1]);
            else
                Face(middle, ring[i + 1], ring[i]);
        }
    }

    private void Band(Vector3[] from, Vector3[] to)
    {
        for (var i = 0; i < from.Length - 1; i++)
        {
            Face(from[i], from[i + 1], to[i + 1]);
            Face(from[i], to[i + 1], to[i]);
        }
    }
}
