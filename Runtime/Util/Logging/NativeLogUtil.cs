using Lattix.Util.Device;

namespace Lattix.Util.Logging;

public static class NativeLogUtil
{
    /// <summary>What a process has told the system's log; null for one that is not known.</summary>
    /// <param name="pidToCollect">Null for this process.</param>
    public static string? CollectLogMessages(string? pidToCollect) => NativePlugin.Current.CollectLogMessages(pidToCollect);
}
