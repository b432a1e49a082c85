/*
 * Registers the services that saving needs in the container, mapping interfaces to their
 * implementations.
 */
using Engine.Injection;
using Lattix.GameData;
using Lattix.Saving.Backings;
using Lattix.Util.Net.Services.CloudSave;

namespace Lattix.Saving;

internal static class SavingServices
{
    public static void Add(Container container)
    {
        container.AddShared<SpendingService>();
        container.AddShared<SaveFolder>();
        container.AddShared<ISyncServiceLocalStorage, FileSystemSyncServiceLocalStorage>();
        container.AddShared<HarvaneSaveDataAPIService>();
        // Forwards to the service registered above, so that both types lead to one shared instance
        // instead of two.
        container.AddForward<IInventoryDeltaReport, HarvaneSaveDataAPIService>();
        container.AddShared<SaveBacking, HarvaneSaveBacking>();
        container.AddShared<GlobalDataAPIService>();
        container.AddShared<ISaveGameSource, SaveManagerSaveGameSource>();
    }
}
