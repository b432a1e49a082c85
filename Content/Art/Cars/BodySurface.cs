using Engine.Rendering.Meshes;

namespace PDLX.Content.Art.Cars;

public readonly record struct SurfacePoint(Vector3 Position, Vector3 Normal);

/// <summary>Finds places on a finished body, so that whatever is mounted there touches it.</summary>
public sealed class BodySurface(Mesh body)
{
    public Bounds Bounds => body.Bounds;

    public SurfacePoint FromFront(float x, float y) => Find(new Vector3(x, y, 20f), -Vector3.UnitZ);

    public SurfacePoint FromRear(float x, float y) => Find(new Vector3(x, y, -20f), Vector3.UnitZ);

    /// <summary>On the right side.</summary>
    public SurfacePoint FromSide(float z, float y) => Find(new Vector3(20f, y, z), -Vector3.UnitX);

    public SurfacePoint FromTop(float x, float z) => Find(new Vector3(x, 20f, z), -Vector3.UnitY);

    private SurfacePoint Find(Vector3 from, Vector3 direction)
    {
        var nearest = float.PositiveInfinity;
        var normal = -direction;
        for (var i = 0; i < body.Indices.Length; i += 3)
        {
            var (a, b, c) = (body.Vertices[body.Indices[i]], body.Vertices[body.Indices[i + 1]], body.Vertices[body.Indices[i + 2]]);
            var (ab, ac) = (b.Position - a.Position, c.Position - a.Position);
            var cross = Vector3.Cross(direction, ac);
            var scale = Vector3.Dot(ab, cross);
            if (MathF.Abs(scale) < 1e-12f)
                continue;

            var way = from - a.Position;
            var u = Vector3.Dot(way, cross) / scale;
            if (u is < 0f or > 1f)
                continue;

            var side = Vector3.Cross(way, ab);
            var v = Vector3.Dot(direction, side) / scale;
            var distance = Vector3.Dot(ac, side) / scale;
            if (v < 0f || u + v > 1f || distance >= nearest || distance < 0f)
                continue;

            nearest = distance;
            normal = Vector3.Normalize((a.Normal * (1f - u - v)) + (b.Normal * u) + (c.Normal * v));
        }

        return float.IsFinite(nearest)
            ? new SurfacePoint(from + (direction * nearest), normal)
            : throw new InvalidOperationException($"'{body.Name}' has no surface at {from} along {direction}.");
    }
}
