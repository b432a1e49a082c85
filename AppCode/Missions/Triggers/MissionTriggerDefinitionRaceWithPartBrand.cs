using PDLX.GameData;

namespace PDLX.Missions.Triggers;

/// <summary>Counts the fitted parts of a brand in each finished race.</summary>
public sealed class MissionTriggerDefinitionRaceWithPartBrand : MissionTriggerDefinition
{
    public Brand? Brand { get; set; }

    internal override MissionTrigger CreateTrigger(MissionTriggerFactory game, int alreadyCreditedProgress) =>
        new FinishedRaceTrigger(game.RaceResults, () => game.GameData.GetCurrentLoadout().Count(part => part.Brand == Brand));
}
