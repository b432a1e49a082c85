using Engine.Injection;
using Lattix.GameData;
using Lattix.Saving.DataStorage;

namespace Lattix.Saving;

internal static class SavingServices
{
    public static void Add(Container container) => container.AddShared<SpendingService>();

    /// <summary>The records of a save game, and the services that work on them.</summary>
    public static void AddForSaveGame(Container container, ISaveGameBase saveGame)
    {
        container.AddInstance(saveGame);
        container.AddInstance(saveGame.Identity);
        container.AddInstance(saveGame.Transactions);
        container.AddInstance(saveGame.GameDataBase);
        container.AddInstance(saveGame.GameDataBase.Expirables);
        container.AddInstance(saveGame.GameDataBase.Inventory);
        container.AddShared<CurrencyManager>();
        container.AddShared<InventoryManager>();
        container.AddShared<ExpirablesManager>();
        container.AddShared<ICurrencyData, InventoryBackedCurrencyData>();
        container.AddShared<IPurchaseResultFactory, DefaultPurchaseResultFactory>();
        container.AddShared<StoreItemContext>();
        container.AddShared<RewardDataContext>();
    }
}
