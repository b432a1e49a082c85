namespace PDLX.FlyingCoins;

/// <summary>Takes coins of every type. With a low priority it catches those that have no counter on the screen.</summary>
public sealed class AnyFlyingCoinTarget : FlyingCoinTargetComponent
{
    public override bool IsTargetForType(IFlyingCoinType type) => true;
}
