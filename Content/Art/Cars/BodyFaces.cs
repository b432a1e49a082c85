using Engine.Rendering.Meshes;

namespace PDLX.Content.Art.Cars;

/// <summary>Adds faces that show a place of the painted pictures.</summary>
internal static class BodyFaces
{
    private const float SamePoint = 1e-10f;

    /// <summary>A face of four corners in clockwise order; corners may fall together.</summary>
    public static void Add(MeshBuilder builder, BodyViews views, BodyView view, Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        var first = builder.Vertex(a, Vector3.UnitY, views.Uv(view, a));
        builder.Vertex(b, Vector3.UnitY, views.Uv(view, b));
        builder.Vertex(c, Vector3.UnitY, views.Uv(view, c));
        builder.Vertex(d, Vector3.UnitY, views.Uv(view, d));
        if (Vector3.DistanceSquared(a, b) > SamePoint && Vector3.DistanceSquared(b, c) > SamePoint)
            builder.Triangle(first, first + 1, first + 2);
        if (Vector3.DistanceSquared(c, d) > SamePoint && Vector3.DistanceSquared(d, a) > SamePoint)
            builder.Triangle(first, first + 2, first + 3);
    }

    public static Vector3 Mirror(Vector3 point) => point with { X = -point.X };
}
