/*
 * Chooses between two shared triggers: one for wins alone, with a condition that always holds, and
 * one for wins and losses that reports 1 per race.
 */
namespace PDLX.Missions.Triggers;

/// <summary>Counts finished races.</summary>
public sealed class MissionTriggerDefinitionFinishRace : MissionTriggerDefinition
{
    /// <summary>Only victories.</summary>
    public bool Win { get; set; } = true;

    internal override MissionTrigger CreateTrigger(MissionTriggerFactory game, int alreadyCreditedProgress) =>
        Win ? new WonRaceTrigger(game.RaceResults, static (_, _) => true) : new FinishedRaceTrigger(game.RaceResults, static () => 1);
}
