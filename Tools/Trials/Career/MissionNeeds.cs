/*
 * Decides whether the trigger of a mission can be met with what a CareerWalk has reached so far.
 * The walk asks before it takes a mission or claims a milestone, and the answer changes nothing in
 * the walk. As the walk only ever gains things, a refusal may turn into consent on a later pass. A
 * trigger without a case of its own counts as possible.
 */
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.Missions;
using PDLX.Missions.Triggers;
using static PDLX.Missions.Triggers.MissionTriggerDefinitionBeginnerStep;

namespace Tools.Trials.Career;

/// <summary>What a player must have reached to complete a mission.</summary>
internal static class MissionNeeds
{
    public static bool CanBeCompletedBy(this Mission mission, CareerWalk player)
    {
        // These three are lazy queries, so a case pays only for those it reads. The parts include
        // car bodies, which is why the case for swapping parts filters them out.
        var cars = player.Reached<VehicleBody>();
        var parts = player.Reached<VehiclePart>();
        // Victories must come from events that stay on offer, because one that is removed when won
        // may be gone before the mission is dealt.
        var regularEvents = player.RegularEvents;
        // Levels count from the start level: from 3, a required progress of 2 needs level 5. A
        // swap needs two parts of one type. For a stat, the best value of each part type is added
        // up, so 30 and 40 in one slot and 25 in another make 65.
        return mission.TriggerDefinition switch
        {
            MissionTriggerDefinitionLevelUp levels => player.Level - levels.StartFromLevel >= mission.RequiredProgress,
            MissionTriggerDefinitionGainHeat => player.HasGainedHeat,
            MissionTriggerDefinitionGainSponsorship => player.Reached<Sponsorship>().Any(),
            MissionTriggerDefinitionOpenCrate { CrateFilter: { } crate } => player.HasReached(crate),
            MissionTriggerDefinitionWinRaceEventByColor wanted => regularEvents.Any(raceEvent => raceEvent.Color == wanted.Color),
            MissionTriggerDefinitionWinRaceEventOfRarity wanted => regularEvents.Any(raceEvent => raceEvent.Rarity == wanted.Rarity),
            MissionTriggerDefinitionCompleteMultiRaceEvent => regularEvents.Any(static raceEvent => raceEvent.RaceSetup.Count > 1),
            MissionTriggerDefinitionRaceWithVehicleTag wanted => cars.Any(car => car.Tags.Contains(wanted.Tag)),
            MissionTriggerDefinitionRaceWithPartBrand wanted => parts.Any(part => part.Brand == wanted.Brand),
            MissionTriggerDefinitionRaceWithPartRarity wanted => parts.Any(part => part.Rarity == wanted.Rarity),
            MissionTriggerDefinitionOwnVehicleWithStat wanted => HighestStat(parts, wanted.StatName) >= wanted.Threshold,
            MissionTriggerDefinitionBeginnerStep { Step: BeginnerStep.SwapPart } => parts
                .Where(static part => part is not VehicleBody)
                .CountBy(static part => part.PartType!)
                .Any(static slot => slot.Value > 1),

            // A car takes longer than that to roll out of the beam, so it must be allowed to leave before green.
            MissionTriggerDefinitionBeginnerStep { Step: BeginnerStep.LaunchWithGoodReactionTime } => cars.Any(static car =>
                car.VehicleConfiguration?.AllowRedLighting == true
            ),
            _ => true,
        };
    }

    /// <summary>With the best part in each slot, all at their last level, and without abilities.</summary>
    private static double HighestStat(IEnumerable<VehiclePart> parts, string stat) =>
        parts
            .Select(static part => new VehiclePartInstanceData(part, part.PartType!.MaxLevel, alreadySeen: true))
            .GroupBy(static tuned => tuned.Part.PartType, tuned => VehiclePartStatsCalculator.CalculateBaseStats([tuned], null)[stat])
            .Sum(static slot => slot.Max());
}
