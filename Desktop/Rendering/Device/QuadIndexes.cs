using Silk.NET.OpenGL;

namespace PDLX.Desktop.Rendering.Device;

/// <summary>An index buffer that makes two triangles of every four vertices.</summary>
internal sealed class QuadIndexes : GpuResource
{
    /// <summary>Enough for most pictures, so that a growing cloud of smoke seldom needs new memory.</summary>
    private const int FewestQuads = 1024;

    private readonly uint buffer = Gl.GenBuffer();
    private int quads;

    /// <summary>Grows the buffer to this many quads, and binds it to the current vertex array.</summary>
    public void Cover(int count)
    {
        if (quads >= count)
            return;

        quads = Math.Max(count, Math.Max(quads * 2, FewestQuads));
        var numbers = new int[quads * 6];
        for (var quad = 0; quad < quads; quad++)
        {
            var corner = quad * 4;
            ReadOnlySpan<int> triangles = [corner, corner + 1, corner + 2, corner, corner + 2, corner + 3];
            triangles.CopyTo(numbers.AsSpan(quad * 6));
        }

        Gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, buffer);
        Gl.BufferData<int>(BufferTargetARB.ElementArrayBuffer, numbers, BufferUsageARB.StaticDraw);
    }

    protected override void Free() => Gl.DeleteBuffer(buffer);
}
