namespace PDLX.FlyingCoins;

/// <summary>Where the coins of one type land.</summary>
public sealed class SingleFlyingCoinTargetComponent : FlyingCoinTargetComponent
{
    public ScriptableFlyingCoinType? ScriptableCoinType { get; set; }

    /// <summary><see cref="ScriptableCoinType"/> unless another is set.</summary>
    [NotSerialized]
    public IFlyingCoinType? CoinType
    {
        get => field ?? ScriptableCoinType;
        set;
    }

    public override bool IsTargetForType(IFlyingCoinType type) => type == CoinType;
}
