using Lattix.GameData;

namespace PDLX.FlyingCoins;

/// <summary>Marks where the coins of a reward start. Without a coin type it serves every type that has no source of its own.</summary>
public sealed class FlyingCoinSourceComponent : FlyingCoinAnchor
{
    public ScriptableFlyingCoinType? ScriptableCoinType { get; set; }

    public InventoryItem? InventoryCoinType { get; set; }

    /// <summary>The first flight that starts here removes the component.</summary>
    public bool Temporary { get; set; }

    /// <summary>Null for a source of any type. Setting null keeps the old value.</summary>
    [NotSerialized]
    public IFlyingCoinType? CoinType
    {
        get => ScriptableCoinType ?? InventoryCoinType as IFlyingCoinType;
        set
        {
            if (value is not (ScriptableFlyingCoinType or InventoryItem))
                return;

            ScriptableCoinType = value as ScriptableFlyingCoinType;
            InventoryCoinType = value as InventoryItem;
        }
    }

    /// <summary>Finds where a flight of the type starts. Temporary sources come first, and are removed when used.</summary>
    internal static Vector3 TakePosition(IFlyingCoinType type)
    {
        var sources = World
            .Current.Scenes.FindAll<FlyingCoinSourceComponent>()
            .Where(static source => source.IsEnabled)
            .OrderByDescending(static source => source.Temporary)
            .ToList();
        var own = sources.Find(source => source.CoinType == type);
        var position = (own ?? sources.Find(static source => source.CoinType is null))?.Position ?? Vector3.Zero;
        if (own is { Temporary: true })
        {
            // Destruction waits for the end of the frame, and a second flight may start before that.
            own.IsEnabled = false;
            own.Destroy();
        }

        return position;
    }
}
