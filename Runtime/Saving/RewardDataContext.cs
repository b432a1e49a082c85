using Lattix.GameData;
using Lattix.Saving.DataStorage;

namespace Lattix.Saving;

/// <summary>What rewards need of a save game to be judged and given. Each service is asked for at its first use, as some need this.</summary>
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
