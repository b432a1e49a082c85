using System.Collections.Concurrent;
using Silk.NET.OpenGL;

namespace PDLX.Desktop.Rendering.Device;

/// <summary>
/// An object in GPU memory. One that is garbage-collected without being disposed is queued for the renderer to free, because only the
/// window's thread may call the driver.
/// </summary>
internal abstract class GpuResource : IDisposable
{
    private static readonly ConcurrentQueue<GpuResource> Forgotten = [];
    private readonly int window = Gpu.WindowNumber;
    private bool isFreed;

    ~GpuResource()
    {
        if (!isFreed)
            Forgotten.Enqueue(this);
    }

    /// <summary>The window that it was made for is closed.</summary>
    public bool IsLost => window != Gpu.WindowNumber;

    protected static GL Gl => Gpu.Gl;

    public static void FreeForgotten()
    {
        while (Forgotten.TryDequeue(out var resource))
            resource.Dispose();
    }

    public void Dispose()
    {
        GC.SuppressFinalize(this);
        if (isFreed)
            return;

        isFreed = true;
        if (!IsLost)
            Free();
    }

    protected abstract void Free();
}
