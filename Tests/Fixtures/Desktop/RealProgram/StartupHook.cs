using Tests.Desktop.RealProgram;

/// <summary>The runtime calls this before the program's own start when a test asks for it. It must have no namespace.</summary>
internal static class StartupHook
{
    public static void Initialize() => Watcher.Attach();
}
