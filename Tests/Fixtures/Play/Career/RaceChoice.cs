using Lattix.Saving;
using PDLX.Crates;
using PDLX.Crates.Slots;
using PDLX.Menu.Garage.Model;
using PDLX.Missions;
using PDLX.Missions.Triggers;
using PDLX.RaceEvents;
using PDLX.SaveData;
using static PDLX.RaceEvents.RaceEventOpponentModifier;

namespace Tests.Play.Career;

/// <summary>Which car a simulated player takes, and which of its three offers.</summary>
public sealed class RaceChoice(TestGame game, PitWork pits)
{
    /// <summary>Dice are saved for bad offers only while there are no more than these.</summary>
    private const int DiceKept = 3;

    private readonly HashSet<RaceEvent> lostToday = [];
    private RaceEvent? nextOfChain;
    private int turn;

    private GarageController Garage => game.Get<GarageController>();

    private RaceEventPoolSaveDataManager Pool => game.Get<RaceEventPoolSaveDataManager>();

    private MissionTriggerDefinition? Goal => game.Get<MissionsModel>().GetCurrentCareerMilestone()?.Mission.TriggerDefinition;

    public void BeginDay() => lostToday.Clear();

    /// <returns>Null when the car is too damaged, or no offer can be afforded.</returns>
    public RaceEvent? Choose()
    {
        pits.Prepare(nextOfChain is null ? ChooseCar() : Garage.GetSelectedVehicleData());
        if (Garage.CheckForDurability())
            return null;

        var best = BestOffer();
        var isWanted = best is not null && (OffersPrize(best) || ServesGoal(best));
        return !isWanted && game.Balance(CurrencyType.Dice) > DiceKept && Pool.Reroll() ? BestOffer() : best;
    }

    public void Remember(RaceEvent raceEvent, bool isWon)
    {
        nextOfChain = isWon ? raceEvent.NextEvent : null;
        if (!isWon && raceEvent.RaceSetup[0].OpponentModifier!.Type != OpponentType.Replay)
            lostToday.Add(raceEvent.FirstEvent ?? raceEvent);
    }

    /// <summary>The groups take turns, and every other turn is the car's that the career asks for. A sound car comes before a strong one.</summary>
    private VehicleInstanceData ChooseCar()
    {
        var cars = game.Get<GameDataManager>().GetAllOwnedVehicles();
        var wantedTag = (Goal as MissionTriggerDefinitionRaceWithVehicleTag)?.Tag;
        var wanted = cars.Where(car => car.Vehicle.Tags.Contains(wantedTag)).ToArray();
        var groups = cars.GroupBy(static car => car.Vehicle.VehicleConfiguration!.PerformanceGroup).ToArray();
        turn++;
        IEnumerable<VehicleInstanceData> candidates =
            wanted.Length == 0 ? groups[turn % groups.Length]
            : turn % 2 == 0 ? wanted
            : groups[turn / 2 % groups.Length];
        return candidates
            .OrderBy(pits.IsWorn)
            .ThenByDescending(static car => VehiclePartStatsCalculator.GetPower(car.PartInstance))
            .First();
    }

    /// <summary>A rival who has won today is left alone. Prizes that are won once come first, then what the career asks for, crates and Cash.</summary>
    private RaceEvent? BestOffer() =>
        Pool.GetSelectedEvents()
            .Where(Garage.CanAffordEntryFee)
            .OrderBy(lostToday.Contains)
            .ThenByDescending(OffersPrize)
            .ThenByDescending(ServesGoal)
            .ThenByDescending(FillsSlot)
            .ThenByDescending(CashPerRace)
            .FirstOrDefault();

    private static bool OffersPrize(RaceEvent offer) => offer.NextEvent is not null || offer.EventsToRemoveUponVictory.Count > 0;

    private static int CashPerRace(RaceEvent offer) => (offer.Rewards.GetCurrency(CurrencyType.Cash)?.Amount ?? 0) / offer.RaceSetup.Count;

    private bool FillsSlot(RaceEvent offer) =>
        game.Get<CrateSlotModel>().HasEmptySlots() && game.Get<CrateService>().GetSlottedCrate(offer.Rewards) is not null;

    private bool ServesGoal(RaceEvent offer) =>
        Goal switch
        {
            MissionTriggerDefinitionWinRaceEventByColor goal => offer.Color == goal.Color,
            MissionTriggerDefinitionWinRaceEventOfRarity goal => offer.Rarity == goal.Rarity,
            MissionTriggerDefinitionCompleteMultiRaceEvent => offer.RaceSetup.Count > 1,
            _ => false,
        };
}
