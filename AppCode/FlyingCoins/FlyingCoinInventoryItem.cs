using Engine.Assets;
using Lattix.DependencyInjection;
using Lattix.GameData;

namespace PDLX.FlyingCoins;

/// <summary>An item that flies to its place itself.</summary>
/// <typeparam name="T">How its coins are drawn.</typeparam>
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

    /// <summary>Makes the coins look like the item, and ends once they do.</summary>
    protected abstract Task InitializeFlyingCoinDispenserAsync(T dispenser);
}
