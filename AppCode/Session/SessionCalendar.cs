/*
 * Picks the next race: the current licence event while there is one, otherwise the next configured
 * event that suits the player's level and the selected car.
 */
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using PDLX.SaveData;

namespace PDLX.Session;

/// <summary>First come the races for the licence, then those of the player's level, again and again.</summary>
internal sealed class SessionCalendar(
    AppConfiguration configuration,
    SessionLicense license,
    SessionGarage garage,
    IPlayerManager player,
    IRaceResults results
) : IRaceCalendar
{
    public RaceEvent ChooseNextEvent()
    {
        if (license.CurrentEvent is { } lesson)
            return lesson;

        var car = new VehicleInstanceSnapshot(garage.GetSelectedVehicleData(), 0);
        var events = configuration
            .RaceEvents.GetItems<RaceEvent>()
            .Where(offer =>
                offer.UnlockLevel >= 1 && offer.UnlockLevel <= player.Level && offer.IsValidForVehicle(car, garage.StatsContext!)
            )
            .ToArray();
        // A last event that is null or no longer fits gives index -1, hence entry 0. With three
        // events, index 2 leads back to 0. At least one event must fit.
        return events[(Array.IndexOf(events, results.LastRaceEvent) + 1) % events.Length];
    }
}
