/*
 * Recomputes the counters of a TeamMemberData from the save game, the configuration and the
 * ladder. Write calls three helpers, one each for races, driving and garage, and they share no
 * intermediate results, so their order does not matter. Every value is overwritten from scratch,
 * which makes repeated calls harmless.
 */
using PDLX.GameData;
using PDLX.Gameplay.Timing;
using PDLX.Ladder;
using PDLX.Menu.Garage.Model;

namespace PDLX.Teams;

/// <summary>Computes the summary that other players see from the save game.</summary>
public sealed class MemberSummaryWriter(SaveData.GameData gameData, AppConfiguration configuration, LadderService ladder)
{
    /// <summary>
    /// Serves only to look up a bucket key, so the count below covers the one bucket that this time
    /// falls into.
    /// </summary>
    private const float QuickReactionSeconds = 0.049f;

    /// <summary>Sets everything but the avatar selection and the first-played time.</summary>
    public void Write(TeamMemberData summary)
    {
        summary.PlayerLevel = gameData.Player.Level;
        summary.LadderRank = ladder.GetCurrentRank();
        WriteRaces(summary);
        WriteDriving(summary);
        WriteGarage(summary);
    }

    private void WriteRaces(TeamMemberData summary)
    {
        var races = gameData.RaceResults.RacesPerVehicle;
        summary.TotalRaces = races.Values.Sum(static car => car.Started);
        summary.RacesWon = races.Values.Sum(static car => car.Won);
        summary.WinsWith50sCars = WinsWith("50s");
        summary.WinsWith60sCars = WinsWith("60s");
        summary.WinsWith70sCars = WinsWith("70s");
        summary.WinsWith80sCars = WinsWith("80s");
        summary.WinsWith90sCars = WinsWith("90s");
        summary.WinsWithModernCars = WinsWith("Modern");

        // Race results are keyed by item, so the era has to come from the configuration. A key
        // that does not lead to a VehicleBody adds no wins here, though its races still count in
        // the totals. A body tagged with two eras counts in both.
        int WinsWith(string era) =>
            races
                .Where(car =>
                    configuration.Inventory.Get(car.Key) is VehicleBody body && body.Tags.Contains(era, StringComparer.OrdinalIgnoreCase)
                )
                .Sum(static car => car.Value.Won);
    }

    private void WriteDriving(TeamMemberData summary)
    {
        // Unlike the race counts, these figures come from the cars in OwnedVehicles, so a car that
        // leaves that list takes its history out of the sums.
        var histories = gameData.OwnedVehicles.ConvertAll(static car => car.History);
        var quickBucket = VehicleHistoryData.GetReactionTimeBucketKey(QuickReactionSeconds);
        // Min skips cars without a time: null, 10.2 and 9.8 give 9.8. With no time at all, or no
        // car, it yields null, which is stored as 0.
        summary.BestElapsedTime = histories.Min(static history => history.BestElapsedTime) ?? 0f;
        summary.PerfectShifts = histories.Sum(static history => history.Shifts.GetValueOrDefault(QTEResult.Perfect));
        summary.PerfectRevs = histories.Sum(static history => history.LaunchRPMs.GetValueOrDefault(QTEResult.Perfect));
        summary.PerfectRaces = histories.Sum(static history => history.PerfectRaces);
        summary.ReactionTimesUnder50ms = histories.Sum(history => history.ReactionTimes.GetValueOrDefault(quickBucket));
    }

    private void WriteGarage(TeamMemberData summary)
    {
        var cars = gameData.OwnedVehicles.FindAll(static car => car.IsValidInCollection());
        summary.CarsOwned = cars.Count;
        // An owned body counts as ownable even outside the random pool. With 10 bodies in the pool
        // and one owned from outside it, the result is 11.
        summary.CarsOwnable = configuration
            .Inventory.GetItems<VehicleBody>()
            .Count(body => body.ProjectPart is { RandomPoolAvailable: true } || cars.Exists(car => car.Vehicle == body));
        summary.TotalCarLevels = cars.Sum(static car => car.PartInstance.Level);

        // Bodies that are valid in the collection are left to the car figures above; PartsOwnable
        // leaves out bodies too.
        var parts = gameData.OwnedParts.FindAll(static part => !part.IsValidInCollection() || part.Part is not VehicleBody);
        summary.PartsOwned = parts.Count;
        summary.PartsOwnable = configuration.Inventory.GetItems<VehiclePart>().Count(static part => part is not VehicleBody);
        summary.TotalPartLevels = parts.Sum(static part => part.Level);
    }
}
