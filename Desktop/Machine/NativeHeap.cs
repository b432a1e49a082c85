using System.Runtime.InteropServices;

namespace PDLX.Desktop.Machine;

/// <summary>The C library's heap, where the graphics driver and the picture painter keep their memory.</summary>
internal static class NativeHeap
{
    /// <summary>Returns freed pages to the system. Only the GNU C library keeps them, and only it has this call.</summary>
    public static unsafe void Trim()
    {
        if (OperatingSystem.IsLinux() && NativeLibrary.TryGetExport(NativeLibrary.GetMainProgramHandle(), "malloc_trim", out var trim))
            _ = ((delegate* unmanaged<nuint, int>)trim)(0);
    }
}
