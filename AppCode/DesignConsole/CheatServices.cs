using Engine.Injection;
using PDLX.DesignConsole.Cars;

namespace PDLX.DesignConsole;

/// <summary>The services behind the game's console screens. None is created until its screen is opened.</summary>
internal static class CheatServices
{
    public static void AddPerSave(Container container)
    {
        container.AddShared<PartCheats>();
        container.AddShared<PartEffectsCalculator>();
        container.AddShared<ChoppingBlock>();
    }
}
