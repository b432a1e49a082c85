/*
 * Builds boxes, lathed bodies, tubes and spheres by adding vertices and joining them with
 * Triangle, Quad or Grid. Index arithmetic takes the vertex count before a shape as its base, so
 * nothing else may add vertices until its triangles are made. Round shapes repeat their first
 * column at the end, which lets the texture coordinate run from 0 to 1 without jumping back.
 * Corner counts go through Corners with a minimum for the shape.
 */
namespace Engine.Rendering.Meshes;

public sealed partial class MeshBuilder
{
    /// <summary>Profile edges sharper than this stay sharp.</summary>
    private static readonly float SmoothUpTo = MathF.Cos(40f * MathF.PI / 180f);

    public void Box(Vector3 center, Vector3 size)
    {
        var h = size / 2f;
        Span<Vector3> p = stackalloc Vector3[8];
        // Bits 0, 1 and 2 of the index choose the positive side of x, y and z: corner 5 is +x, -y,
        // +z.
        for (var i = 0; i < 8; i++)
            p[i] = center + new Vector3((i & 1) == 0 ? -h.X : h.X, (i & 2) == 0 ? -h.Y : h.Y, (i & 4) == 0 ? -h.Z : h.Z);

        // The sides follow in the order -z, +z, -x, +x, +y, -y, with corners ordered to face
        // outwards.
        Quad(p[0], p[2], p[3], p[1]);
        Quad(p[5], p[7], p[6], p[4]);
        Quad(p[4], p[6], p[2], p[0]);
        Quad(p[1], p[3], p[7], p[5]);
        Quad(p[2], p[6], p[7], p[3]);
        Quad(p[4], p[0], p[1], p[5]);
    }

    /// <summary>A box whose edges are rounded off.</summary>
    public void RoundedBox(Vector3 center, Vector3 size, float radius, int corners = 4)
    {
        // The surface lies one radius outside this inner box: size 2 and radius 0.25 give a core
        // of 0.75 and a side at 1. A radius above half the size leaves a core of zero, and the
        // shape then becomes larger than asked.
        var core = Vector3.Max((size / 2f) - new Vector3(radius), Vector3.Zero);
        var steps = Corners(corners, 1);
        for (var side = 0; side < 6; side++)
        {
            var axis = side / 2;
            var sign = side % 2 == 0 ? 1f : -1f;
            Grid(
                (steps * 2) + 2,
                (steps * 2) + 2,
                (row, column) =>
                {
                    var direction = Vector3.Zero;
                    direction[axis] = sign;
                    // Flipping the rows on negative sides keeps the winding outwards, because the
                    // sides otherwise run through the same rows and columns.
                    direction[(axis + 1) % 3] = Reach(row, steps) * sign;
                    direction[(axis + 2) % 3] = Reach(column, steps);
                    var normal = Vector3.Normalize(direction);
                    // The signs pick the core corner that the point is rounded about. With 4
                    // steps, rows 4 and 5 point almost the same way but have opposite signs, so
                    // the flat part of the side spans between them.
                    var corner = new Vector3(
                        MathF.CopySign(core.X, direction.X),
                        MathF.CopySign(core.Y, direction.Y),
                        MathF.CopySign(core.Z, direction.Z)
                    );
                    corner[axis] = core[axis] * sign;
                    return new MeshVertex(center + corner + (normal * radius), normal);
                }
            );
        }

        // The first half of the steps belongs to the lower rounded edge, the second to the upper one.
        static float Reach(int index, int steps) =>
            index <= steps
                ? -MathF.Tan(MathF.PI / 4f * (steps - index) / steps) - 1e-6f
                : MathF.Tan(MathF.PI / 4f * (index - steps - 1) / steps) + 1e-6f;
    }

    /// <summary>
    /// Revolves a profile about the x axis. Each point is an x position and a radius; with increasing x the outside is the front.
    /// </summary>
    /// <param name="at">Moves all of it.</param>
    public void Lathe(ReadOnlySpan<Vector2> profile, int corners = 24, Vector3 at = default)
    {
        var sides = Corners(corners, 8);
        for (var i = 0; i < profile.Length - 1; i++)
        {
            var (from, to) = (profile[i], profile[i + 1]);
            var slope = Normal(from, to);
            // Both segments at a joint compute the same softened normal, so the shading runs on
            // across it. The ends of the profile have no neighbour and keep their own slope.
            var before = i > 0 ? Soften(slope, Normal(profile[i - 1], from)) : slope;
            var after = i < profile.Length - 2 ? Soften(slope, Normal(to, profile[i + 2])) : slope;
            Ring(at, from, before, to, after, sides);
        }

        // The segment turned by a quarter: from (0, 1) to (1, 1) gives (0, 1), straight outwards.
        // Equal points have no direction, so they get a fixed one instead of a division by zero.
        static Vector2 Normal(Vector2 from, Vector2 to) =>
            from == to ? Vector2.UnitY : Vector2.Normalize(new Vector2(from.Y - to.Y, to.X - from.X));

        // The dot product of unit vectors is the cosine of their angle, so larger means flatter:
        // 30 degrees gives 0.87, above the limit of 0.77, and is smoothed, while a right angle
        // gives 0 and stays sharp.
        static Vector2 Soften(Vector2 own, Vector2 neighbour) =>
            Vector2.Dot(own, neighbour) > SmoothUpTo ? Vector2.Normalize(own + neighbour) : own;
    }

    /// <summary>A disc at right angles to x, seen from that side.</summary>
    public void Disc(float x, float radius, int corners = 24, float facing = 1f) =>
        Lathe(facing > 0f ? [new Vector2(x, radius), new Vector2(x, 0f)] : [new Vector2(x, 0f), new Vector2(x, radius)], corners);

    /// <summary>A pipe along a path, closed at its ends.</summary>
    public void Tube(ReadOnlySpan<Vector3> path, float radius, int corners = 10, bool isClosed = true)
    {
        var sides = Corners(corners, 4);
        var first = vertices.Count;
        var side = Vector3.Zero;
        for (var i = 0; i < path.Length; i++)
        {
            var along = Vector3.Normalize(path[Math.Min(i + 1, path.Length - 1)] - path[Math.Max(i - 1, 0)]);
            // Carries the previous side direction along and removes the part that points down the
            // path. Choosing afresh at each point could twist the tube between rings.
            side = i == 0 ? AnyAcross(along) : Vector3.Normalize(side - (along * Vector3.Dot(side, along)));
            var up = Vector3.Cross(along, side);
            for (var corner = 0; corner <= sides; corner++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * corner / sides);
                var normal = (side * cos) + (up * sin);
                Vertex(path[i] + (normal * radius), normal, new Vector2(corner / (float)sides, i));
            }
        }

        for (var i = 0; i < path.Length - 1; i++)
        {
            for (var corner = 0; corner < sides; corner++)
            {
                // A ring has sides + 1 vertices, so a + sides + 1 is the same corner on the next
                // ring.
                var a = first + (i * (sides + 1)) + corner;
                Triangle(a, a + sides + 2, a + sides + 1);
                Triangle(a, a + 1, a + sides + 2);
            }
        }

        if (!isClosed)
            return;

        // Uses the first and last path segments as outward directions, so a closed tube needs at
        // least two points.
        Cap(first, sides, path[0] - path[1], isEnd: false);
        Cap(first + ((path.Length - 1) * (sides + 1)), sides, path[^1] - path[^2], isEnd: true);
    }

    public void Tube(Vector3 from, Vector3 to, float radius, int corners = 10) => Tube([from, to], radius, corners);

    public void Sphere(Vector3 center, float radius, int corners = 16)
    {
        var rows = Corners(corners, 6);
        Grid(
            (rows / 2) + 1,
            rows + 1,
            (row, column) =>
            {
                // Row 0 is the bottom pole and the last row the top one; 16 corners give 9 rows of
                // 17 vertices.
                var (height, around) = MathF.SinCos((MathF.PI * row / (rows / 2)) - (MathF.PI / 2f));
                var (z, x) = MathF.SinCos(MathF.Tau * column / rows);
                var normal = new Vector3(x * around, height, z * around);
                return new MeshVertex(center + (normal * radius), normal, new Vector2(column / (float)rows, row / (rows / 2f)));
            }
        );
    }

    /// <summary>
    /// Expects a unit vector. Within about 26 degrees of the y axis it crosses with x instead, as
    /// the product with y would come close to zero.
    /// </summary>
    private static Vector3 AnyAcross(Vector3 direction) =>
        Vector3.Normalize(Vector3.Cross(MathF.Abs(direction.Y) < 0.9f ? Vector3.UnitY : Vector3.UnitX, direction));

    private void Ring(Vector3 at, Vector2 from, Vector2 fromNormal, Vector2 to, Vector2 toNormal, int sides)
    {
        // Segments have vertices of their own, so two that meet at a sharp edge can hold different
        // normals there. Even offsets belong to the from circle and odd ones to the to circle.
        var first = vertices.Count;
        for (var corner = 0; corner <= sides; corner++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * corner / sides);
            var u = corner / (float)sides;
            Vertex(
                at + new Vector3(from.X, from.Y * cos, from.Y * sin),
                new Vector3(fromNormal.X, fromNormal.Y * cos, fromNormal.Y * sin),
                new Vector2(u, from.X)
            );
            Vertex(
                at + new Vector3(to.X, to.Y * cos, to.Y * sin),
                new Vector3(toNormal.X, toNormal.Y * cos, toNormal.Y * sin),
                new Vector2(u, to.X)
            );
        }

        for (var corner = 0; corner < sides; corner++)
        {
            var a = first + (corner * 2);
            // At radius zero the points of that circle coincide, and the triangle with two corners
            // on it would have no area.
            if (from.Y > 0f)
                Triangle(a, a + 2, a + 1);
            if (to.Y > 0f)
                Triangle(a + 1, a + 2, a + 3);
        }
    }

    /// <summary>
    /// Copies the ring with a flat normal, which keeps the rim sharp. The copied positions are
    /// already placed, so only the outward direction still has to go through Placement.
    /// </summary>
    private void Cap(int ring, int sides, Vector3 outwards, bool isEnd)
    {
        var first = vertices.Count;
        var normal = Vector3.Normalize(Vector3.TransformNormal(outwards, Placement));
        for (var corner = 0; corner < sides; corner++)
            vertices.Add(vertices[ring + corner] with { Normal = normal });
        // A fan from the first copy, making sides - 2 triangles. The start cap swaps two corners
        // to face the other way.
        for (var corner = 1; corner < sides - 1; corner++)
            Triangle(first, first + corner + (isEnd ? 0 : 1), first + corner + (isEnd ? 1 : 0));
    }
}
