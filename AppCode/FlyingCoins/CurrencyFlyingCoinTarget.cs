/*
 * Compares currencies rather than coin type objects, so different type objects of one currency
 * land at the same target.
 */
using Lattix.Saving;

namespace PDLX.FlyingCoins;

/// <summary>Where the coins of a currency land.</summary>
public sealed class CurrencyFlyingCoinTarget : FlyingCoinTargetComponent
{
    public required CurrencyType CurrencyType { get; init; }

    public override bool IsTargetForType(IFlyingCoinType type) =>
        type is CurrencyFlyingCoinType coins && coins.CurrencyType == CurrencyType;
}
