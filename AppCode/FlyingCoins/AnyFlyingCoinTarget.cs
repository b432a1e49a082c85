namespace PDLX.FlyingCoins;

/// <summary>Accepts coins of every type. With a low priority, it gets those that have no target of their own on the screen.</summary>
public sealed class AnyFlyingCoinTarget : FlyingCoinTargetComponent
{
    public override bool IsTargetForType(IFlyingCoinType type) => true;
}
