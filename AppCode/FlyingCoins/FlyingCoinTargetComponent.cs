using Engine.UI;

namespace PDLX.FlyingCoins;

/// <summary>Marks where coins land.</summary>
public abstract class FlyingCoinTargetComponent : FlyingCoinAnchor
{
    /// <summary>Of several targets for a type, the one with the highest priority gets the coins.</summary>
    public int Priority { get; set; }

    /// <summary>Raised with the value of each coin that lands here.</summary>
    public UiEvent<int> CoinCollected { get; private set; } = new();

    public abstract bool IsTargetForType(IFlyingCoinType type);

    public void OnCoinCollected(int count) => CoinCollected.Invoke(count);

    /// <summary>Null when there is no active target for the type.</summary>
    internal static FlyingCoinTargetComponent? Find(IFlyingCoinType type) =>
        World
            .Current.Scenes.FindAll<FlyingCoinTargetComponent>()
            .Where(target => target.IsTargetForType(type))
            .MaxBy(static target => target.Priority);
}
