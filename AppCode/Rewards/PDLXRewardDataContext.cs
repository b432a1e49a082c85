/*
 * Hands reward entries the services they act on when they are applied. Entries receive the base
 * type and cast it to this one to reach the members added here. The constructor only stores the
 * Lazy wrappers or passes them to the base class, so creating the context creates none of the
 * services.
 */
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Saving.DataStorage;
using PDLX.Crates;
using PDLX.Crates.Slots;
using PDLX.GameData;
using PDLX.Missions;
using PDLX.SaveData;

namespace PDLX.Rewards;

/// <summary>Adds the services that the game's own kinds of reward need. Each is resolved on first use, as they grant rewards themselves.</summary>
public sealed class PDLXRewardDataContext(
    Lazy<CurrencyManager> currency,
    Lazy<MergedTransactionData> transactions,
    Lazy<InventoryManager> inventory,
    Lazy<ExpirablesManager> expirables,
    Lazy<IAppConfiguration> appConfiguration,
    Lazy<EvaluatorVariablesFactory> evaluatorVariablesFactory,
    Lazy<HeatManager> heatManager,
    Lazy<MissionsController> missionsController,
    Lazy<PlayerManager> playerManager,
    Lazy<CrateSlotModel> crateSlotModel,
    Lazy<CrateService> crateService,
    Lazy<RewardProcessingService> rewardProcessingService,
    Lazy<ISaveGameBase> saveGame
) : RewardDataContext(currency, transactions, inventory, expirables, appConfiguration, saveGame)
{
    /// <summary>
    /// Hides the base property to spare callers the cast. It throws if the configuration supplied
    /// is not an AppConfiguration.
    /// </summary>
    public new AppConfiguration AppConfiguration => (AppConfiguration)base.AppConfiguration;

    public EvaluatorVariablesFactory EvaluatorVariablesFactory => evaluatorVariablesFactory.Value;

    public HeatManager HeatManager => heatManager.Value;

    public MissionsController MissionsController => missionsController.Value;

    public PlayerManager PlayerManager => playerManager.Value;

    public CrateSlotModel CrateSlotModel => crateSlotModel.Value;

    public CrateService CrateService => crateService.Value;

    /// <summary>
    /// That service takes this context in its constructor, so a direct reference here would close a
    /// circle.
    /// </summary>
    public RewardProcessingService RewardProcessingService => rewardProcessingService.Value;
}
