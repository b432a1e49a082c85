/*
 * Keeps a mesh's vertices and indices on the card under one vertex array. Of returns the copy
 * stored in the mesh, makes a new one when there is none or its window is gone, and uploads again
 * when the version differs. Bind has to come before Draw, which takes its indices from whichever
 * vertex array is bound.
 */
using Engine.Rendering.Meshes;
using Silk.NET.OpenGL;

namespace PDLX.Desktop.Rendering.Device;

/// <summary>A mesh in the memory of the graphics card.</summary>
internal sealed class GpuMesh : GpuResource
{
    /// <summary>Where the placement of an instance begins among the vertex attributes; it takes four.</summary>
    public const uint InstanceAttribute = 4;

    private readonly uint vertexArray = Gl.GenVertexArray();
    private readonly uint vertices = Gl.GenBuffer();
    private readonly uint indices = Gl.GenBuffer();
    private int version = -1;

    public static GpuMesh Of(Mesh mesh)
    {
        if (mesh.DeviceCopy is not GpuMesh { IsLost: false } copy)
            mesh.DeviceCopy = copy = new GpuMesh();
        if (copy.version != mesh.Version)
            copy.Upload(mesh);
        return copy;
    }

    public void Bind() => Gl.BindVertexArray(vertexArray);

    /// <summary>
    /// OpenGL wants the start in bytes, so a part whose first index is 300 starts at byte 1200.
    /// </summary>
    public static unsafe void Draw(SubMesh part) =>
        Gl.DrawElements(
            PrimitiveType.Triangles,
            (uint)part.IndexCount,
            DrawElementsType.UnsignedInt,
            (void*)(part.FirstIndex * sizeof(int))
        );

    public static unsafe void Draw(SubMesh part, int instances) =>
        Gl.DrawElementsInstanced(
            PrimitiveType.Triangles,
            (uint)part.IndexCount,
            DrawElementsType.UnsignedInt,
            (void*)(part.FirstIndex * sizeof(int)),
            (uint)instances
        );

    /// <summary>Tells the bound vertex array what the bound buffer holds.</summary>
    public static void DescribeVertices()
    {
        // These offsets must follow the field order of MeshVertex: 12 + 12 + 8 + 4 bytes.
        Attribute(0, 3, VertexAttribPointerType.Float, 0);
        Attribute(1, 3, VertexAttribPointerType.Float, 12);
        Attribute(2, 2, VertexAttribPointerType.Float, 24);
        Attribute(3, 4, VertexAttribPointerType.UnsignedByte, 32);
    }

    protected override void Free()
    {
        Gl.DeleteVertexArray(vertexArray);
        Gl.DeleteBuffer(vertices);
        Gl.DeleteBuffer(indices);
    }

    private unsafe void Upload(Mesh mesh)
    {
        version = mesh.Version;
        // A vertex array remembers its index buffer, so it is bound before that buffer, and
        // unbound at the end lest a later index buffer replace it.
        Gl.BindVertexArray(vertexArray);
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices);
        Gl.BufferData<MeshVertex>(BufferTargetARB.ArrayBuffer, mesh.Vertices, BufferUsageARB.StaticDraw);
        Gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, indices);
        Gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, mesh.Indices, BufferUsageARB.StaticDraw);
        DescribeVertices();
        Gl.BindVertexArray(0);
    }

    private static unsafe void Attribute(uint index, int size, VertexAttribPointerType type, int offset)
    {
        Gl.EnableVertexAttribArray(index);
        // Bytes are normalised, so 255 reaches the shader as 1.0.
        Gl.VertexAttribPointer(index, size, type, type == VertexAttribPointerType.UnsignedByte, (uint)sizeof(MeshVertex), (void*)offset);
    }
}
