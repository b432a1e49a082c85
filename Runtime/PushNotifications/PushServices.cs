using Engine.Injection;

namespace Lattix.PushNotifications;

internal static class PushServices
{
    public static void Add(Container container)
    {
        container.AddShared<IBackendMessagingImpl, BackendMessagingImpl>();
        container.AddShared<PushManager>();
    }
}
