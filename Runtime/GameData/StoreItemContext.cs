using Lattix.Saving;

namespace Lattix.GameData;

/// <summary>What store items need of a save game.</summary>
public sealed record StoreItemContext(
    InventoryManager InventoryManager,
    CurrencyManager CurrencyManager,
    ISaveGameBase SaveGame,
    IPurchaseResultFactory PurchaseResultFactory,
    RewardDataContext RewardDataContext
);
