using PDLX.GameData;

namespace PDLX.FlyingCoins;

/// <summary>Where parts, cars and their upgrade material land.</summary>
public sealed class VehiclePartFlyingCoinTarget : FlyingCoinTargetComponent
{
    public override bool IsTargetForType(IFlyingCoinType type) => type is VehiclePart;
}
