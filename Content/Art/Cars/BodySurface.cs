/*
 * Finds points on a mesh by sending axis-parallel rays at it from 20 m out and keeping the nearest
 * hit. The public methods only choose start, axis and direction for Find, which looks up one grid
 * cell and measures the triangles listed there. Sort builds an axis's grid at its first query and
 * the grid is then kept, so the mesh must be finished before anything is asked.
 */
using Engine.Rendering.Meshes;

namespace PDLX.Content.Art.Cars;

/// <summary>Finds places on a finished body, so that whatever is mounted there touches it.</summary>
public sealed class BodySurface(Mesh body)
{
    /// <summary>A ray may pass exactly between two triangles.</summary>
    private const float Seam = 1e-4f;
    private const float CellSize = 0.08f;

    /// <summary>For each axis, the triangles that lie behind each square of a flat grid across it.</summary>
    private readonly Dictionary<(int, int), List<int>>?[] cells = new Dictionary<(int, int), List<int>>?[3];

    public Bounds Bounds => body.Bounds;

    public Vector3 FromFront(float x, float y) => Find(new Vector3(x, y, 20f), 2, -1f);

    public Vector3 FromRear(float x, float y) => Find(new Vector3(x, y, -20f), 2, 1f);

    /// <summary>On the right side.</summary>
    public Vector3 FromSide(float z, float y) => Find(new Vector3(20f, y, z), 0, -1f);

    public Vector3 FromTop(float x, float z) => Find(new Vector3(x, 20f, z), 1, -1f);

    /// <summary>
    /// Rounding down keeps cells equally wide across zero: -0.03 falls in cell -1, 0.03 in cell 0.
    /// </summary>
    private static (int, int) CellOf(float first, float second) =>
        ((int)MathF.Floor(first / CellSize), (int)MathF.Floor(second / CellSize));

    private Vector3 Find(Vector3 from, int axis, float way)
    {
        var direction = Vector3.Zero;
        direction[axis] = way;
        var nearest = float.PositiveInfinity;
        var grid = cells[axis] ??= Sort(axis);
        // The two coordinates across the ray must come in the same order as in Sort, for axis 0 y
        // and then z. An empty cell counts as a miss.
        foreach (var i in grid.GetValueOrDefault(CellOf(from[(axis + 1) % 3], from[(axis + 2) % 3])) ?? [])
        {
            var (a, b, c) = Corners(i);
            nearest = Math.Min(nearest, Measure(from, direction, a, b, c));
        }

        return float.IsFinite(nearest)
            ? from + (direction * nearest)
            : throw new InvalidOperationException($"'{body.Name}' has no surface at {from} along {direction}.");
    }

    private Dictionary<(int, int), List<int>> Sort(int axis)
    {
        var (first, second) = ((axis + 1) % 3, (axis + 2) % 3);
        var grid = new Dictionary<(int, int), List<int>>();
        for (var i = 0; i < body.Indices.Length; i += 3)
        {
            var (a, b, c) = Corners(i);
            // Widened by the tolerance, so that a triangle ending at a cell's border is listed in
            // the next cell too; a ray reads only one cell.
            var (low, high) = (
                Vector3.Min(a, Vector3.Min(b, c)) - new Vector3(Seam),
                Vector3.Max(a, Vector3.Max(b, c)) + new Vector3(Seam)
            );
            var (from, to) = (CellOf(low[first], low[second]), CellOf(high[first], high[second]));
            for (var x = from.Item1; x <= to.Item1; x++)
            {
                for (var y = from.Item2; y <= to.Item2; y++)
                {
                    if (!grid.TryGetValue((x, y), out var cell))
                        grid[(x, y)] = cell = [];
                    cell.Add(i);
                }
            }
        }

        return grid;
    }

    private (Vector3 A, Vector3 B, Vector3 C) Corners(int index) =>
        (
            body.Vertices[body.Indices[index]].Position,
            body.Vertices[body.Indices[index + 1]].Position,
            body.Vertices[body.Indices[index + 2]].Position
        );

    /// <summary>The way to a triangle; endless when the ray misses it.</summary>
    private static float Measure(Vector3 from, Vector3 direction, Vector3 a, Vector3 b, Vector3 c)
    {
        var (ab, ac) = (b - a, c - a);
        var cross = Vector3.Cross(direction, ac);
        // Near zero when the ray runs parallel to the triangle or the triangle has no area. The
        // sign is ignored, so triangles facing either way count.
        var scale = Vector3.Dot(ab, cross);
        if (MathF.Abs(scale) < 1e-12f)
            return float.PositiveInfinity;

        var way = from - a;
        var side = Vector3.Cross(way, ab);
        // Shares of the way along ab and ac: the hit is inside if neither is negative and their
        // sum is at most 1, give or take Seam.
        var (u, v) = (Vector3.Dot(way, cross) / scale, Vector3.Dot(direction, side) / scale);
        return u >= -Seam && v >= -Seam && u + v <= 1f + Seam ? Vector3.Dot(ac, side) / scale : float.PositiveInfinity;
    }
}
