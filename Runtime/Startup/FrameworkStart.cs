using Lattix.Util.Device;
using Lattix.Util.Diagnostics;
using Lattix.Util.Time;

namespace Lattix.Startup;

/// <summary>What the framework needs before the first scene.</summary>
public static class FrameworkStart
{
    /// <summary>Only the first call in a world does anything.</summary>
    public static void Run() => World.State<Steps>();

    private sealed class Steps
    {
        public Steps()
        {
            MobileCurrentRegion.PinCulture();
            ThreadingUtil.InitializeMainThread();
            NativePlugin.Initialize();
            VornickDebug.Initialize();
            MemoryStatsBridge.Init();
            TimeUtil.Initialize();
        }
    }
}
