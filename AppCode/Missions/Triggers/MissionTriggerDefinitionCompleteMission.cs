/*
 * Listens to the missions controller and reports each completed mission whose type passes the
 * filter.
 */
namespace PDLX.Missions.Triggers;

/// <summary>Counts completed missions.</summary>
public sealed class MissionTriggerDefinitionCompleteMission : MissionTriggerDefinition
{
    /// <summary>Empty for any type.</summary>
    public List<MissionType> MissionTypeFilter { get; set; } = [];

    internal override MissionTrigger CreateTrigger(MissionTriggerFactory game, int alreadyCreditedProgress) =>
        new Trigger(game.Missions, MissionTypeFilter);

    private sealed class Trigger : MissionTrigger
    {
        public Trigger(MissionsController missions, List<MissionType> types)
        {
            missions.MissionCompleted += OnMissionCompleted;
            OnDispose(() => missions.MissionCompleted -= OnMissionCompleted);

            // The empty list needs its own test, since Contains would reject every type. The list
            // is the definition's own, not a copy, so later changes to it take effect here.
            void OnMissionCompleted(MissionInstance instance) =>
                TriggerIf(types.Count == 0 || types.Contains(instance.Mission.MissionType));
        }
    }
}
