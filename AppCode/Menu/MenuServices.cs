/*
 * Registers the menus' services in the container it is given, with NewsPopupHandler kept apart in
 * AddPerSave so that it can go into a different container from the rest.
 */
using Engine.Injection;
using Lattix.MessageQueue;
using PDLX.Menu.Dialogs;
using PDLX.Menu.Loading;
using PDLX.Menu.News;
using PDLX.Services;

namespace PDLX.Menu;

internal static class MenuServices
{
    public static void Add(Container container)
    {
        // Asked for by its interface, the others here by their own class.
        container.AddShared<IWaitMessageHandler, WaitMessageHandler>();
        container.AddShared<FocusManager>();
        container.AddShared<Settings>();
        container.AddShared<WebsiteLinks>();
        container.AddShared<PrefabLocator>();
        container.AddShared<ToastService>();
        container.AddShared<LoadingScreenLocator>();
    }

    public static void AddPerSave(Container container) => container.AddShared<NewsPopupHandler>();
}
