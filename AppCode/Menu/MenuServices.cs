using Engine.Injection;
using Lattix.MessageQueue;
using PDLX.Menu.Dialogs;

namespace PDLX.Menu;

internal static class MenuServices
{
    public static void Add(Container container) => container.AddShared<IWaitMessageHandler, WaitMessageHandler>();
}
