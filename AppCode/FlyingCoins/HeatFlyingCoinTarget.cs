using Engine.Injection;
using Lattix.DependencyInjection;
using PDLX.GameData;

namespace PDLX.FlyingCoins;

/// <summary>Where won heat lands.</summary>
public sealed class HeatFlyingCoinTarget : FlyingCoinTargetComponent, IInjectOnLoad
{
    [InjectedProperty]
    private AppConfiguration Configuration { get; set; } = null!;

    public override bool IsTargetForType(IFlyingCoinType type) => type == Configuration.HeatFlyingCoinType;
}
