/*
 * Sums up a simulated player's standing from the running game, to be taken once the day's races
 * are over. Some values are the state at that moment, others are running totals since the first
 * day, and only the races belong to the day itself. The figures are read out when the report is
 * made, so play on later days does not alter them.
 */
using Lattix.Saving;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using PDLX.SaveData;

namespace Tests.Play.Career;

/// <summary>Where a simulated player stands at the end of a day.</summary>
public sealed record DayReport
{
    public required int Level { get; init; }

    /// <summary>
    /// The index of the current career milestone, which equals the number already passed;
    /// PrizesLeft subtracts it from the length of the milestone list.
    /// </summary>
    public required int Milestones { get; init; }

    public required IReadOnlyDictionary<CurrencyType, int> Balances { get; init; }

    /// <summary>Since the first day.</summary>
    public required int CashEarned { get; init; }

    /// <summary>Pieces of upgrade material received since the first day.</summary>
    public required int PartsEarned { get; init; }

    public required int Cars { get; init; }

    /// <summary>Of the cars owned.</summary>
    public required IReadOnlyList<PerformanceGroup> Groups { get; init; }

    /// <summary>
    /// Without the cars, which the game also lists as owned parts: 12 owned with 3 car bodies among
    /// them gives 9.
    /// </summary>
    public required int PartsOwned { get; init; }

    /// <summary>
    /// Levels gained above the first, cars included: levels 1, 3 and 4 give 0 + 2 + 3 = 5.
    /// </summary>
    public required int Upgrades { get; init; }

    /// <summary>Of the selected car, without abilities.</summary>
    public required int Power { get; init; }

    /// <summary>
    /// Opened so far, not those still waiting.
    /// </summary>
    public required int Crates { get; init; }

    /// <summary>Events and milestones that can be won only once and have not been won yet.</summary>
    public required int PrizesLeft { get; init; }

    /// <summary>Driven on this day.</summary>
    public required IReadOnlyList<RaceReport> Races { get; init; }

    public static DayReport Of(TestGame game, IReadOnlyList<RaceReport> races)
    {
        var (inventory, milestones) = (game.Save.Inventory, game.Data.Missions.CareerMilestoneIndex);
        var owned = game.Get<GameDataManager>().GetAllOwnedParts();
        var cars = owned.Select(static part => part.Part).OfType<VehicleBody>().ToArray();
        var stats = VehiclePartStatsCalculator.CalculateBaseStats(game.Get<GarageController>().GetSelectedParts(), context: null);
        // Events that disappear after a victory, each counted once even if several offers remove
        // it. With 10 of them, 4 completed events and 5 of 20 milestones passed, PrizesLeft is 10
        // - 4 + 20 - 5 = 21.
        var prizeEvents = game
            .Catalogue.RaceEvents.GetItems<RaceEvent>()
            .SelectMany(static offer => offer.EventsToRemoveUponVictory)
            .Distinct()
            .Count();
        return new DayReport
        {
            Level = game.Get<PlayerManager>().Level,
            Milestones = milestones,
            Balances = game.Save.Currency.Currencies.ToDictionary(static money => money.CurrencyType, static money => money.Balance),
            CashEarned = inventory.GetTotalEarned(nameof(CurrencyType.Cash)),
            PartsEarned = owned.Sum(part => inventory.GetTotalEarned(part.Part.UpgradeMaterial!.ID)),
            Cars = cars.Length,
            Groups = [.. cars.Select(static car => car.VehicleConfiguration!.PerformanceGroup).Distinct()],
            PartsOwned = owned.Count - cars.Length,
            Upgrades = owned.Sum(static part => part.Level - 1),
            Power = (int)stats[VehiclePartStatsCalculator.Power],
            Crates = game.Data.TotalCratesOpened,
            PrizesLeft =
                prizeEvents - game.Data.RaceEventPool.CompletedEvents.Count + game.Catalogue.Missions.CareerMilestones.Length - milestones,
            Races = races,
        };
    }
}
