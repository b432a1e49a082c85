/*
 * Registers the garage's models and controllers in the container of one save, each as a shared
 * service.
 */
using Engine.Injection;
using PDLX.Menu.Garage.Crew;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.PartList;
using PDLX.Menu.Garage.Sponsorships;

namespace PDLX.Menu.Garage;

/// <summary>The services for cars, parts, crew and sponsorships.</summary>
internal static class GarageServices
{
    public static void AddPerSave(Container container)
    {
        container.AddShared<GarageModel>();
        // Sharing matters here: the constructor subscribes to events of the part, durability,
        // quick-repair, sponsorship and crew services, so a second instance of one of those would
        // raise events that this controller does not hear.
        container.AddShared<GarageController>();
        container.AddShared<RaceEntryGate>();
        container.AddShared<VehiclePartManagementModel>();
        container.AddShared<VehiclePartManagementController>();
        container.AddShared<PassiveRepairModel>();
        container.AddShared<DurabilityController>();
        container.AddShared<QuickRepairController>();
        container.AddShared<VehicleHistoryTracker>();
        container.AddShared<CrewModel>();
        container.AddShared<CrewManagementController>();
        container.AddShared<SponsorshipModel>();
        container.AddShared<SponsorshipController>();
        container.AddShared<PartListSource>();
        container.AddShared<GaragePageNavigationController>();
    }
}
