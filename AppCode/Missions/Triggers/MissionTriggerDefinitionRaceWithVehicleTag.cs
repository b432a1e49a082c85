namespace PDLX.Missions.Triggers;

/// <summary>Counts races finished with a kind of car.</summary>
public sealed class MissionTriggerDefinitionRaceWithVehicleTag : MissionTriggerDefinition
{
    /// <summary>One of the car's tags.</summary>
    public string Tag { get; set; } = "";

    internal override MissionTrigger CreateTrigger(MissionTriggerFactory game, int alreadyCreditedProgress) =>
        new FinishedRaceTrigger(game.RaceResults, () => game.GameData.GetCurrentLoadout().VehicleBody.Tags.Contains(Tag) ? 1 : 0);
}
