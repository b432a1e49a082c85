using Engine.Injection;
using Lattix.GameData;
using Lattix.Saving.Backings;

namespace Lattix.Saving;

internal static class SavingServices
{
    public static void Add(Container container)
    {
        container.AddShared<SpendingService>();
        container.AddShared<SaveFolder>();
        container.AddShared<SaveBacking, LocalFileSaveBacking>();
        container.AddShared<ISaveGameSource, SaveManagerSaveGameSource>();
    }
}
