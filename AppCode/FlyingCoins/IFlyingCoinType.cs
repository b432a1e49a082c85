using Lattix.DependencyInjection;
using Lattix.Saving;

namespace PDLX.FlyingCoins;

/// <summary>A kind of reward that is presented as flying coins. Types are compared by reference.</summary>
public interface IFlyingCoinType : INamedObject
{
    /// <summary>Whether the coins stand for a single item and not for an amount.</summary>
    bool DisplaySingleVisualCoin { get; }

    /// <summary>Called when a flight of this amount is queued.</summary>
    void PrepareToDispenseCoins(RewardDataContext context, int amount) { }

    /// <summary>Called when a queued flight is withdrawn.</summary>
    /// <param name="amount">Below 1 for all flights of this type.</param>
    void CancelDispenseCoins(RewardDataContext context, int amount) { }

    /// <summary>Called when a coin of this value has landed.</summary>
    void CoinCollected(RewardDataContext context, int amount) { }

    /// <summary>Creates the dispenser for one flight; null for a type without a template.</summary>
    Task<FlyingCoinDispenser?> InstantiateDispenserPrefabAsync(IInstantiator di);
}
