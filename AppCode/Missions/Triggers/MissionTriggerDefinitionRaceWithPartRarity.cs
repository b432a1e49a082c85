using PDLX.GameData;

namespace PDLX.Missions.Triggers;

/// <summary>Counts the fitted parts of a rarity in each finished race.</summary>
public sealed class MissionTriggerDefinitionRaceWithPartRarity : MissionTriggerDefinition
{
    public PartRarity? Rarity { get; set; }

    internal override MissionTrigger CreateTrigger(MissionTriggerFactory game, int alreadyCreditedProgress) =>
        new FinishedRaceTrigger(game.RaceResults, () => game.GameData.GetCurrentLoadout().Count(part => part.Rarity == Rarity));
}
