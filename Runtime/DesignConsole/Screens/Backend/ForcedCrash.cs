using Lattix.Util.Device;

namespace Lattix.DesignConsole.Screens.Backend;

/// <summary>A crash that the developer has ordered. It stays pending, and can be cancelled, after its screen has gone.</summary>
internal sealed class ForcedCrash(IThreadingUtil threadingUtil)
{
    private object? receipt;

    public bool IsPending => receipt is not null;

    public void Schedule(ForcedCrashCategory category, float delaySeconds) =>
        receipt = threadingUtil.RunLater(() => NativePlugin.Current.ForceCrash(category), delaySeconds);

    public void Cancel()
    {
        threadingUtil.CancelRunLater(receipt);
        receipt = null;
    }
}
