/*
 * Accepts a flying coin only when its type equals the season progress type from the configuration,
 * which must be injected before the first check.
 */
using Engine.Injection;
using Lattix.DependencyInjection;
using PDLX.FlyingCoins;
using PDLX.GameData;

namespace PDLX.Menu.Missions;

/// <summary>Marks where season points land.</summary>
public sealed class SeasonProgressCoinTarget : FlyingCoinTargetComponent, IInjectOnLoad
{
    [InjectedProperty]
    private AppConfiguration Configuration { get; set; } = null!;

    public override bool IsTargetForType(IFlyingCoinType type) => type == Configuration.SeasonProgressFlyingCoinType;
}
