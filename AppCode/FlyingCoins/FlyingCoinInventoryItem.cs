using Engine.Assets;
using Lattix.DependencyInjection;
using Lattix.GameData;

namespace PDLX.FlyingCoins;

/// <summary>An inventory item whose coins show the item itself.</summary>
/// <typeparam name="T">The dispenser that draws the coins.</typeparam>
public abstract class FlyingCoinInventoryItem<T> : InventoryItem, IFlyingCoinType
    where T : FlyingCoinDispenser
{
    public AssetReference<SceneObject>? DispenserPrefab { get; set; }

    public bool DisplaySingleVisualCoin => true;

    string INamedObject.Name => AssetName;

    public async Task<FlyingCoinDispenser?> InstantiateDispenserPrefabAsync(IInstantiator di)
    {
        var dispenser = await FlyingCoinDispenser.CreateAsync<T>(DispenserPrefab, di);
        if (dispenser is not null)
            await InitializeFlyingCoinDispenserAsync(dispenser);
        return dispenser;
    }

    /// <summary>Gives the coins the look of the item, and completes when it has loaded.</summary>
    protected abstract Task InitializeFlyingCoinDispenserAsync(T dispenser);
}
