using Lattix.Saving;
using PDLX.Kit;
using PDLX.Menu.Balances;

namespace PDLX.Menu.Hud;

/// <summary>What stands in the upper right corner of every page.</summary>
internal static class MenuHudTemplate
{
    public static void Add(SceneObject place)
    {
        place.Name = "HUD";
        place.At(Edge.TopRight, .745f, .028f, .117f, .05f).AddBalance(CurrencyType.Cash);
        place.At(Edge.TopRight, .872f, .028f, .097f, .05f).AddBalance(CurrencyType.Gold);
    }
}
