using Engine.Rendering.Meshes;

namespace PDLX.Content.Art.Cars;

public readonly record struct SurfacePoint(Vector3 Position, Vector3 Normal);

/// <summary>Finds places on a finished body, so that whatever is mounted there touches it.</summary>
public sealed class BodySurface(Mesh body)
{
    /// <summary>A ray may pass exactly between two triangles.</summary>
    private const float Seam = 1e-4f;
    private const float CellSize = 0.08f;

    /// <summary>For each axis, the triangles that lie behind each square of a flat grid across it.</summary>
    private readonly Dictionary<(int, int), List<int>>?[] cells = new Dictionary<(int, int), List<int>>?[3];

    public Bounds Bounds => body.Bounds;

    public SurfacePoint FromFront(float x, float y) => Find(new Vector3(x, y, 20f), 2, -1f);

    public SurfacePoint FromRear(float x, float y) => Find(new Vector3(x, y, -20f), 2, 1f);

    /// <summary>On the right side.</summary>
    public SurfacePoint FromSide(float z, float y) => Find(new Vector3(20f, y, z), 0, -1f);

    public SurfacePoint FromTop(float x, float z) => Find(new Vector3(x, 20f, z), 1, -1f);

    private static (int, int) CellOf(float first, float second) => ((int)MathF.Floor(first / CellSize), (int)MathF.Floor(second / CellSize));

    private SurfacePoint Find(Vector3 from, int axis, float way)
    {
        var direction = Vector3.Zero;
        direction[axis] = way;
        var nearest = float.PositiveInfinity;
        var normal = -direction;
        var grid = cells[axis] ??= Sort(axis);
        foreach (var i in grid.GetValueOrDefault(CellOf(from[(axis + 1) % 3], from[(axis + 2) % 3])) ?? [])
        {
            var (a, b, c) = Corners(i);
            if (Hit(from, direction, a.Position, b.Position, c.Position) is not { } hit || hit.Distance >= nearest)
                continue;

            nearest = hit.Distance;
            normal = Vector3.Normalize((a.Normal * (1f - hit.U - hit.V)) + (b.Normal * hit.U) + (c.Normal * hit.V));
        }

        return float.IsFinite(nearest)
            ? new SurfacePoint(from + (direction * nearest), normal)
            : throw new InvalidOperationException($"'{body.Name}' has no surface at {from} along {direction}.");
    }

    private Dictionary<(int, int), List<int>> Sort(int axis)
    {
        var (first, second) = ((axis + 1) % 3, (axis + 2) % 3);
        var grid = new Dictionary<(int, int), List<int>>();
        for (var i = 0; i < body.Indices.Length; i += 3)
        {
            var (a, b, c) = Corners(i);
            var (low, high) = (Vector3.Min(a.Position, Vector3.Min(b.Position, c.Position)) - new Vector3(Seam), Vector3.Max(a.Position, Vector3.Max(b.Position, c.Position)) + new Vector3(Seam));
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

    private (MeshVertex A, MeshVertex B, MeshVertex C) Corners(int index) =>
        (body.Vertices[body.Indices[index]], body.Vertices[body.Indices[index + 1]], body.Vertices[body.Indices[index + 2]]);

    /// <summary>Where a ray meets a triangle: the distance, and the shares of the second and third corner.</summary>
    private static (float Distance, float U, float V)? Hit(Vector3 from, Vector3 direction, Vector3 a, Vector3 b, Vector3 c)
    {
        var (ab, ac) = (b - a, c - a);
        var cross = Vector3.Cross(direction, ac);
        var scale = Vector3.Dot(ab, cross);
        if (MathF.Abs(scale) < 1e-12f)
            return null;

        var way = from - a;
        var u = Vector3.Dot(way, cross) / scale;
        var side = Vector3.Cross(way, ab);
        var v = Vector3.Dot(direction, side) / scale;
        return u >= -Seam && v >= -Seam && u + v <= 1f + Seam ? (Vector3.Dot(ac, side) / scale, u, v) : null;
    }
}
