using Engine.Injection;
using Lattix.DesignConsole.Screens.Accounts;
using Lattix.DesignConsole.Screens.Backend;
using Lattix.DesignConsole.Screens.Device;
using Lattix.DesignConsole.Screens.Time;

namespace Lattix.DesignConsole.Screens;

/// <summary>What the framework's console screens remember from one visit to the next.</summary>
internal static class DiagnosticsServices
{
    public static void Add(Container container)
    {
        container.AddShared<CustomTime>();
        container.AddShared<FrameRateRecording>();
        container.AddShared<ForcedCrash>();
        container.AddShared<RecoveredGame>();
    }
}
