/*
 * Listens to the crate service and reports one for each opened crate that passes the filter,
 * whatever rewards were inside.
 */
using Lattix.Saving;
using PDLX.Crates;

namespace PDLX.Missions.Triggers;

/// <summary>Counts opened crates.</summary>
public sealed class MissionTriggerDefinitionOpenCrate : MissionTriggerDefinition
{
    /// <summary>Null for any crate.</summary>
    public Crate? CrateFilter { get; set; }

    internal override MissionTrigger CreateTrigger(MissionTriggerFactory game, int alreadyCreditedProgress) =>
        new Trigger(game.Crates, CrateFilter);

    private sealed class Trigger : MissionTrigger
    {
        public Trigger(CrateService crates, Crate? filter)
        {
            crates.CrateOpened += OnCrateOpened;
            OnDispose(() => crates.CrateOpened -= OnCrateOpened);

            // The filter is matched with == against the crate itself, not against its rarity or
            // contents.
            void OnCrateOpened(Crate crate, RewardData rewards) => TriggerIf(filter is null || crate == filter);
        }
    }
}
