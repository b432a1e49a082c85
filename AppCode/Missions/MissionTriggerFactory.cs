/*
 * Turns a mission's trigger definition into a live trigger by double dispatch: CreateTrigger hands
 * this factory to the definition, which picks the services it listens to from the properties here.
 * The result is null for a missing definition and for one whose settings name nothing, and
 * MissionsController then leaves the mission without a new trigger. Nothing here keeps the created
 * trigger, so the caller owns it and has to dispose it.
 */
using Lattix.Saving;
using PDLX.Crates;
using PDLX.Ladder;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.Sponsorships;
using PDLX.RaceEvents;
using PDLX.SaveData;
using PDLX.Services;

namespace PDLX.Missions;

/// <summary>
/// Creates live triggers, and offers them the services to listen to. The references are lazy because several of these services
/// lead back to the missions.
/// </summary>
public sealed class MissionTriggerFactory(
    Lazy<HeatManager> heat,
    Lazy<RaceResultsManager> raceResults,
    Lazy<GameDataManager> gameData,
    Lazy<CurrencyManager> currencies,
    Lazy<SponsorshipModel> sponsorships,
    Lazy<RaceControlService> race,
    Lazy<GarageController> garage,
    Lazy<CrateService> crates,
    Lazy<VehiclePartManagementController> parts,
    Lazy<MissionsController> missions,
    Lazy<LicenseManager> license,
    Lazy<QuickRepairController> repairs,
    Lazy<PlayerManager> player,
    Lazy<RacePerformanceTracker> performance
)
{
    /// <summary>
    /// Value is read on access and not stored during construction; resolving it there would close
    /// the circle back to the missions while they are still being built.
    /// </summary>
    internal HeatManager Heat => heat.Value;
    internal RaceResultsManager RaceResults => raceResults.Value;
    internal GameDataManager GameData => gameData.Value;
    internal CurrencyManager Currencies => currencies.Value;
    internal SponsorshipModel Sponsorships => sponsorships.Value;
    internal RaceControlService Race => race.Value;
    internal GarageController Garage => garage.Value;
    internal CrateService Crates => crates.Value;
    internal VehiclePartManagementController Parts => parts.Value;
    internal MissionsController Missions => missions.Value;
    internal LicenseManager License => license.Value;
    internal QuickRepairController Repairs => repairs.Value;
    internal PlayerManager Player => player.Value;
    internal RacePerformanceTracker Performance => performance.Value;

    /// <inheritdoc cref="MissionTriggerDefinition.CreateTrigger"/>
    public MissionTrigger? CreateTrigger(MissionTriggerDefinition? definition, int alreadyCreditedProgress) =>
        definition?.CreateTrigger(this, alreadyCreditedProgress);
}
