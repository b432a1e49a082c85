using Engine.Rendering.Meshes;

namespace PDLX.Content.Art.Cars;

/// <summary>Adds faces that show a place of the painted pictures.</summary>
internal static class BodyFaces
{
    /// <summary>Twice the area below which a triangle is only a line, squared.</summary>
    private const float NoArea = 1e-13f;

    /// <summary>A face of four corners in clockwise order; corners may fall together.</summary>
    public static void Add(MeshBuilder builder, BodyViews views, BodyView view, Vector3 a, Vector3 b, Vector3 c, Vector3 d)
    {
        var first = builder.Vertex(a, Vector3.UnitY, views.Uv(view, a));
        builder.Vertex(b, Vector3.UnitY, views.Uv(view, b));
        builder.Vertex(c, Vector3.UnitY, views.Uv(view, c));
        builder.Vertex(d, Vector3.UnitY, views.Uv(view, d));
        AddTriangle(a, b, c, first + 1, first + 2);
        AddTriangle(a, c, d, first + 2, first + 3);

        void AddTriangle(Vector3 from, Vector3 over, Vector3 to, int second, int third)
        {
            if (Vector3.Cross(over - from, to - from).LengthSquared() > NoArea)
                builder.Triangle(first, second, third);
        }
    }

    public static Vector3 Mirror(Vector3 point) => point with { X = -point.X };
}
