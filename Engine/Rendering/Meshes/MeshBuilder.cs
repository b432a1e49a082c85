namespace Engine.Rendering.Meshes;

/// <summary>
/// Puts meshes together from simple shapes. Colour and placement hold for all shapes that follow; round shapes take fewer
/// corners when <see cref="Detail"/> is low, so that the same code also makes the reduced mesh.
/// </summary>
public sealed partial class MeshBuilder(float detail = 1f)
{
    private readonly List<MeshVertex> vertices = [];
    private readonly List<int> indices = [];
    private readonly List<SubMesh> subMeshes = [];
    private int subMeshStart;

    /// <summary>The level of detail; 1 is the full mesh.</summary>
    public float Detail { get; } = detail;

    /// <summary>The vertex colour of the shapes that follow; see <see cref="Gloss"/>.</summary>
    public uint Color { get; set; } = Gloss.Paint(Maths.Color.White);

    /// <summary>The transform from the coordinates of added shapes to those of the mesh.</summary>
    public Matrix4x4 Placement { get; set; } = Matrix4x4.Identity;

    public int VertexCount => vertices.Count;

    public int TriangleCount => indices.Count / 3;

    /// <summary>How many corners a round shape gets at this detail.</summary>
    public int Corners(int full, int atLeast = 5) => Math.Max(Math.Min(full, atLeast), (int)MathF.Round(full * Detail));

    /// <summary>Starts a sub-mesh, which can have its own material.</summary>
    public MeshBuilder BeginSubMesh()
    {
        if (indices.Count > subMeshStart)
            subMeshes.Add(new SubMesh(subMeshStart, indices.Count - subMeshStart));
        subMeshStart = indices.Count;
        return this;
    }

    public int Vertex(Vector3 position, Vector3 normal, Vector2 uv = default)
    {
        vertices.Add(
            new MeshVertex(Vector3.Transform(position, Placement), Vector3.Normalize(Vector3.TransformNormal(normal, Placement)), uv, Color)
        );
        return vertices.Count - 1;
    }

    /// <summary>Adds a triangle whose corners are clockwise when seen from the front.</summary>
    public void Triangle(int a, int b, int c)
    {
        indices.Add(a);
        indices.Add(b);
        indices.Add(c);
    }

    /// <summary>A flat face with corners in clockwise order; the texture's lower left corner lies at the first one.</summary>
    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d) => Quad(a, b, c, d, Vector2.Zero, Vector2.One);

    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Vector2 uvMin, Vector2 uvMax)
    {
        var normal = Vector3.Cross(b - a, c - a);
        if (normal.LengthSquared() < 1e-14f)
            normal = Vector3.Cross(c - a, d - a);

        var first = Vertex(a, normal, uvMin);
        Vertex(b, normal, new Vector2(uvMin.X, uvMax.Y));
        Vertex(c, normal, uvMax);
        Vertex(d, normal, new Vector2(uvMax.X, uvMin.Y));
        Triangle(first, first + 1, first + 2);
        Triangle(first, first + 2, first + 3);
    }

    /// <summary>A surface through a net of points. Its front is where rows run up and columns to the right.</summary>
    public void Grid(int rows, int columns, Func<int, int, MeshVertex> point)
    {
        var first = vertices.Count;
        for (var row = 0; row < rows; row++)
        {
            for (var column = 0; column < columns; column++)
            {
                var vertex = point(row, column);
                Vertex(vertex.Position, vertex.Normal, vertex.Uv);
            }
        }

        for (var row = 0; row < rows - 1; row++)
        {
            for (var column = 0; column < columns - 1; column++)
            {
                var corner = first + (row * columns) + column;
                Triangle(corner, corner + columns, corner + columns + 1);
                Triangle(corner, corner + columns + 1, corner + 1);
            }
        }
    }

    /// <summary>Builds a mesh of everything added so far. The builder can be used further.</summary>
    public Mesh Build(string name)
    {
        DropUnused();
        var mesh = new Mesh(name);
        var last = new SubMesh(subMeshStart, indices.Count - subMeshStart);
        mesh.Set([.. vertices], [.. indices], last.IndexCount > 0 ? [.. subMeshes, last] : [.. subMeshes]);
        return mesh;
    }
}
