namespace Lattix.Sharing;

/// <summary>Chooses the share sheet of the platform.</summary>
public static class SharingNativeFactory
{
    private static readonly ISharingUIInvoker Invoker = CreateSharingUIInvoker();

    public static ISharingUIInvoker GetSharingUIInvoker() => Invoker;

    public static ISharingUIInvoker CreateSharingUIInvoker() => new ClipboardSharingUIInvoker();
}
