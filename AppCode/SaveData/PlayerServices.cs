/*
 * Registers shared services in the container it is given, among them the EvaluatorVariablesFactory
 * that SaveGame resolves when it fills a context.
 */
using Engine.Injection;
using PDLX.GameData;

namespace PDLX.SaveData;

/// <summary>The services that own the player's records.</summary>
internal static class PlayerServices
{
    public static void AddPerSave(Container container)
    {
        container.AddShared<EvaluatorVariablesFactory>();
        container.AddShared<GameDataManager>();
        container.AddShared<PlayerManager>();
        container.AddShared<HeatManager>();
    }
}
