using Engine.Injection;
using Lattix.GameData;

namespace Lattix.Saving;

internal static class SavingServices
{
    public static void Add(Container container)
    {
        container.AddShared<SpendingService>();
        container.AddShared<ISaveGameSource, SaveManagerSaveGameSource>();
    }
}
