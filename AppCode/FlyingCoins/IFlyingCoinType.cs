using Lattix.DependencyInjection;
using Lattix.Saving;

namespace PDLX.FlyingCoins;

/// <summary>A kind of reward that flies to its place as coins. Each is one object, by which it is recognised.</summary>
public interface IFlyingCoinType : INamedObject
{
    /// <summary>The coins stand for one item rather than for an amount.</summary>
    bool DisplaySingleVisualCoin { get; }

    /// <summary>Coins worth this much are going to fly.</summary>
    void PrepareToDispenseCoins(RewardDataContext context, int amount) { }

    /// <summary>They will not fly after all.</summary>
    /// <param name="amount">Below 1 it means all coins of this kind.</param>
    void CancelDispenseCoins(RewardDataContext context, int amount) { }

    /// <summary>A coin worth this much has landed.</summary>
    void CoinCollected(RewardDataContext context, int amount) { }

    /// <summary>Makes what one flight starts from; null for a kind that cannot be seen.</summary>
    Task<FlyingCoinDispenser?> InstantiateDispenserPrefabAsync(IInstantiator di);
}
