/*
 * Reports once for each activation that the sponsorship model announces, whichever sponsorship it
 * is.
 */
using PDLX.GameData;
using PDLX.Menu.Garage.Sponsorships;

namespace PDLX.Missions.Triggers;

/// <summary>Counts sponsorships that become active.</summary>
public sealed class MissionTriggerDefinitionGainSponsorship : MissionTriggerDefinition
{
    internal override MissionTrigger CreateTrigger(MissionTriggerFactory game, int alreadyCreditedProgress) =>
        new Trigger(game.Sponsorships);

    private sealed class Trigger : MissionTrigger
    {
        public Trigger(SponsorshipModel sponsorships)
        {
            sponsorships.SponsorshipActivated += OnSponsorshipActivated;
            OnDispose(() => sponsorships.SponsorshipActivated -= OnSponsorshipActivated);

            // Drops the sponsorship, which the report doesn't need. Those already active when the
            // trigger is created aren't looked up and so don't count.
            void OnSponsorshipActivated(Sponsorship sponsorship) => OnTriggered();
        }
    }
}
