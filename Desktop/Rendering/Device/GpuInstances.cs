/*
 * Uploads a batch's matrices once into a buffer that the batch keeps, and feeds them to a bound
 * mesh as attributes that advance per copy.
 */
using Engine.Rendering;
using Silk.NET.OpenGL;

namespace PDLX.Desktop.Rendering.Device;

/// <summary>The placements of many copies in the memory of the graphics card.</summary>
internal sealed class GpuInstances : GpuResource
{
    private readonly uint buffer = Gl.GenBuffer();

    public static GpuInstances Of(InstanceBatch batch)
    {
        // A living copy is returned without comparing matrices, so a change to them doesn't reach
        // the card through here.
        if (batch.DeviceCopy is GpuInstances { IsLost: false } copy)
            return copy;

        batch.DeviceCopy = copy = new GpuInstances();
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, copy.buffer);
        Gl.BufferData<Matrix4x4>(BufferTargetARB.ArrayBuffer, batch.Matrices, BufferUsageARB.StaticDraw);
        return copy;
    }

    /// <summary>Gives the bound mesh one placement for each copy.</summary>
    public unsafe void Attach()
    {
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, buffer);
        for (var column = 0u; column < 4; column++)
        {
            var attribute = GpuMesh.InstanceAttribute + column;
            Gl.EnableVertexAttribArray(attribute);
            // A matrix fills four attributes of 16 bytes each: attributes 4 to 7 start at bytes 0,
            // 16, 32 and 48.
            Gl.VertexAttribPointer(attribute, 4, VertexAttribPointerType.Float, false, (uint)sizeof(Matrix4x4), (void*)(column * 16));
            Gl.VertexAttribDivisor(attribute, 1);
        }
    }

    protected override void Free() => Gl.DeleteBuffer(buffer);
}
