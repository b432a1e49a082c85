using System.Runtime.InteropServices;

namespace Tests.Desktop;

/// <summary>The variables that native libraries see. The runtime's own calls do not reach them.</summary>
internal static partial class NativeEnvironment
{
    public static void Set(string name, string value) => _ = SetVariable(name, value, overwrite: 1);

    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetVariable(string name, string value, int overwrite);
}
