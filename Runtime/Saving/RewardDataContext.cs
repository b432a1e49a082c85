using Lattix.GameData;
using Lattix.Saving.DataStorage;

namespace Lattix.Saving;

/// <summary>
/// The services of a save game that rewards need. They are resolved on first use, because some of them depend on this context.
/// </summary>
public class RewardDataContext(
    Lazy<CurrencyManager> currency,
    Lazy<MergedTransactionData> transactions,
    Lazy<InventoryManager> inventory,
    Lazy<ExpirablesManager> expirables,
    Lazy<IAppConfiguration> appConfiguration,
    Lazy<ISaveGameBase> saveGame
)
{
    public CurrencyManager Currency => currency.Value;

    public MergedTransactionData Transactions => transactions.Value;

    public InventoryManager Inventory => inventory.Value;

    public ExpirablesManager Expirables => expirables.Value;

    public IAppConfiguration AppConfiguration => appConfiguration.Value;

    public ISaveGameBase SaveGame => saveGame.Value;
}
