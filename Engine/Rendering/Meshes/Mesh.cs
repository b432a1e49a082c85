using System.Runtime.InteropServices;

namespace Engine.Rendering.Meshes;

/// <param name="Color">
/// Bytes R, G, B, A as painted. In vertex-coloured materials alpha tells the gloss: 0 to 127 dull to shiny paint or
/// plastic, 128 to 255 dull to shiny metal.
/// </param>
[StructLayout(LayoutKind.Sequential, Pack = 4)]
public record struct MeshVertex(Vector3 Position, Vector3 Normal, Vector2 Uv = default, uint Color = 0xFFFFFFFF);

/// <summary>The triangles of a mesh that share a material.</summary>
public readonly record struct SubMesh(int FirstIndex, int IndexCount);

/// <summary>Vertices and triangles. Front faces are clockwise. The renderer splits large meshes as needed.</summary>
public sealed class Mesh(string name) : GraphicsAsset(name)
{
    private SubMesh[] subMeshes = [];

    public MeshVertex[] Vertices { get; private set; } = [];

    /// <summary>Three vertex indices for each triangle.</summary>
    public int[] Indices { get; private set; } = [];

    public IReadOnlyList<SubMesh> SubMeshes => subMeshes;

    public Bounds Bounds { get; private set; }

    public int TriangleCount => Indices.Length / 3;

    /// <param name="subMeshes">One over everything when left out.</param>
    public void Set(MeshVertex[] vertices, int[] indices, params SubMesh[] subMeshes)
    {
        (Vertices, Indices) = (vertices, indices);
        this.subMeshes = subMeshes.Length > 0 ? subMeshes : [new SubMesh(0, indices.Length)];
        Bounds = vertices.Length == 0 ? default : vertices.Aggregate(Bounds.Empty, static (bounds, vertex) => bounds.With(vertex.Position));
        MarkChanged();
    }

    public void Clear() => Set([], []);

    /// <summary>Gives each point the average direction of the faces that use it, larger faces counting more.</summary>
    public void RecalculateNormals()
    {
        var normals = new Vector3[Vertices.Length];
        for (var i = 0; i < Indices.Length; i += 3)
        {
            var (a, b, c) = (Indices[i], Indices[i + 1], Indices[i + 2]);
            var face = Vector3.Cross(Vertices[b].Position - Vertices[a].Position, Vertices[c].Position - Vertices[a].Position);
            normals[a] += face;
            normals[b] += face;
            normals[c] += face;
        }

        for (var i = 0; i < normals.Length; i++)
            Vertices[i].Normal = normals[i].LengthSquared() > 1e-20f ? Vector3.Normalize(normals[i]) : Vector3.UnitY;
        MarkChanged();
    }
}
