/*
 * Gathers the corners of quads in a growing array and sends them to the card in one go. For each
 * picture call Clear, then Add and fill the room it returns, then Upload, and Draw last.
 */
using Engine.Rendering.Meshes;
using PDLX.Desktop.Rendering.Device;
using Silk.NET.OpenGL;

namespace PDLX.Desktop.Rendering;

/// <summary>The quads that are made anew for each picture: particles and trails.</summary>
internal sealed class QuadBuffer : GpuResource
{
    private readonly uint vertexArray = Gl.GenVertexArray();
    private readonly uint vertices = Gl.GenBuffer();
    private readonly QuadIndexes indexes = new();
    private MeshVertex[] quads = new MeshVertex[1024 * 4];

    public int Count { get; private set; }

    public void Clear() => Count = 0;

    /// <summary>Room for the four corners of each quad, in a ring.</summary>
    public Span<MeshVertex> Add(int count)
    {
        // At least doubles, so that many small calls rarely copy. Growing moves the array, so fill
        // a span before the next Add.
        if ((Count + count) * 4 > quads.Length)
            Array.Resize(ref quads, Math.Max((Count + count) * 4, quads.Length * 2));
        var room = quads.AsSpan(Count * 4, count * 4);
        Count += count;
        return room;
    }

    public void Upload()
    {
        if (Count == 0)
            return;

        Gl.BindVertexArray(vertexArray);
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, vertices);
        Gl.BufferData<MeshVertex>(BufferTargetARB.ArrayBuffer, quads.AsSpan(0, Count * 4), BufferUsageARB.StreamDraw);
        indexes.Cover(Count);
        GpuMesh.DescribeVertices();
        Gl.BindVertexArray(0);
    }

    public void Draw(int first, int count)
    {
        Gl.BindVertexArray(vertexArray);
        // Four corners make two triangles, hence six indexes: quads from 10, three of them, start
        // at index 60 and take 18.
        GpuMesh.Draw(new SubMesh(first * 6, count * 6));
    }

    protected override void Free()
    {
        Gl.DeleteVertexArray(vertexArray);
        Gl.DeleteBuffer(vertices);
        indexes.Dispose();
    }
}
