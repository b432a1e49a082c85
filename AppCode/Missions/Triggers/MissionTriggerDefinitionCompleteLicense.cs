/*
 * Listens for completed licence events and reports only when the licence as a whole is complete.
 */
using PDLX.Ladder;

namespace PDLX.Missions.Triggers;

/// <summary>Counts the race that completes the racing licence.</summary>
public sealed class MissionTriggerDefinitionCompleteLicense : MissionTriggerDefinition
{
    internal override MissionTrigger CreateTrigger(MissionTriggerFactory game, int alreadyCreditedProgress) => new Trigger(game.License);

    private sealed class Trigger : MissionTrigger
    {
        public Trigger(LicenseManager license)
        {
            license.LicenseEventCompleted += OnLicenseEventCompleted;
            OnDispose(() => license.LicenseEventCompleted -= OnLicenseEventCompleted);

            // The state is read when the event arrives, so the manager must have updated it before
            // raising the event.
            void OnLicenseEventCompleted() => TriggerIf(license.IsLicenseComplete);
        }
    }
}
