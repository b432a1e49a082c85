/*
 * Accepts only the coin type configured for heat; the configuration must be injected before a
 * search asks this target about a type.
 */
using Engine.Injection;
using Lattix.DependencyInjection;
using PDLX.GameData;

namespace PDLX.FlyingCoins;

/// <summary>Where the coins of heat land.</summary>
public sealed class HeatFlyingCoinTarget : FlyingCoinTargetComponent, IInjectOnLoad
{
    [InjectedProperty]
    private AppConfiguration Configuration { get; set; } = null!;

    public override bool IsTargetForType(IFlyingCoinType type) => type == Configuration.HeatFlyingCoinType;
}
