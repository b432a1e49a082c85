/*
 * Keeps the saved pool of available events and, for each car body, the saved short list on show.
 * GetSelectedEvents repairs and tops up that list, and Reroll replaces it for a die; both draw
 * through SelectNewEvents, which filters the pool and leaves the weighted choice to RaceOfferDraw.
 * Race results arrive as events from IRaceResultsManager: a start clears the lists, a victory
 * retires and unlocks events, and a loss resets a chain. The Selection getter returns the saved
 * list itself, so changes to it go straight into the save data.
 */
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Util.Time;
using Lattix.Util.VKS;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.RaceEvents;

/// <summary>Decides which race events the player is offered.</summary>
public sealed class RaceEventPoolSaveDataManager
{
    /// <summary>Events on show per car.</summary>
    public const int PoolSize = 3;

    private const string RerollSource = "Reroll";

    private readonly SaveData.GameData gameData;
    private readonly CurrencyManager currencies;
    private readonly SpendingService spending;
    private readonly EvaluatorVariablesFactory variables;
    private readonly GarageController garage;
    private readonly IRaceResultsManager results;
    private readonly AppConfiguration configuration;
    private readonly ITimeSource time;

    /// <summary>Rerolls since the selection was last topped up.</summary>
    private int currentReroll;

    public RaceEventPoolSaveDataManager(
        SaveData.GameData gameData,
        CurrencyManager currencies,
        SpendingService spending,
        EvaluatorVariablesFactory variables,
        GarageController garage,
        IRaceResultsManager results,
        AppConfiguration configuration,
        ITimeSource time
    )
    {
        this.gameData = gameData;
        this.currencies = currencies;
        this.spending = spending;
        this.variables = variables;
        this.garage = garage;
        this.results = results;
        this.configuration = configuration;
        this.time = time;

        // The handlers are attached here, so offers and pool follow only those races that start or
        // end after this object has been constructed.
        results.RaceWillStart += OnRaceWillStart;
        results.PlayerWonRace += OnPlayerWon;
        results.PlayerLostRace += OnPlayerLost;
    }

    private RaceEventPoolSaveData Save => gameData.RaceEventPool;

    /// <summary>
    /// Requires a selected car with a body; without one this throws.
    /// </summary>
    private string BodyId => garage.VehicleSelection.VehicleBody!.ID;

    /// <summary>The saved list of the selected car.</summary>
    private List<RaceEvent> Selection => Save.SelectedRaceEvents.GetValueOrDefault(BodyId) ?? (Save.SelectedRaceEvents[BodyId] = []);

    /// <summary>The offers for the selected car, topped up to <see cref="PoolSize"/> as far as the pool allows.</summary>
    public List<RaceEvent> GetSelectedEvents()
    {
        var selection = Selection;
        var context = variables.CreateForSelectedCar(garage);
        // Offers are checked again on each call, because the car's stats may have changed since
        // they were drawn.
        selection.RemoveAll(offer => !SuitsSelectedCar(offer, context));
        if (selection.Count >= PoolSize)
        {
            selection.RemoveRange(PoolSize, selection.Count - PoolSize);
            return selection;
        }

        // Reached only when places are free. A full list returns earlier and keeps its reroll
        // count.
        currentReroll = 0;
        selection.AddRange(SelectNewEvents(PoolSize - selection.Count, selection, currentReroll));
        return selection;
    }

    public ISpendable[] GetRerollCost() => [currencies.GetSpendable(CurrencyType.Dice, 1, RerollSource)];

    /// <summary>Replaces the offers with others for one die.</summary>
    /// <returns>False, with nothing changed, when the player has no die or there is no other event to offer.</returns>
    public bool Reroll()
    {
        var cost = GetRerollCost();
        if (!spending.CanAfford(cost))
            return false;

        var selection = Selection;
        // Drawn before paying, so that an empty result costs nothing. The current offers are
        // excluded and therefore can't come back. The count is passed one higher because this
        // reroll isn't counted until it is paid: the first one is seen by formulas as 1.
        var offers = SelectNewEvents(PoolSize, selection, currentReroll + 1);
        if (offers.Count == 0 || !spending.Spend(cost))
            return false;

        currentReroll++;
        // The list is refilled in place because it is the instance held by the save data.
        selection.Clear();
        selection.AddRange(offers);
        return true;
    }

    /// <summary>Events without an unlock level enter the pool only through victories.</summary>
    public void UnlockEventsByLevel(int level)
    {
        foreach (var raceEvent in configuration.RaceEvents.GetItems<RaceEvent>().Where(static raceEvent => raceEvent.UnlockLevel > 0))
        {
            // Works in both directions: at level 4, an event with unlock level 5 is taken out of
            // the pool, even if a victory had added it, and one with level 4 goes in unless
            // retired.
            if (level < raceEvent.UnlockLevel)
                LockEvent(raceEvent);
            else
                UnlockEvent(raceEvent);
        }
    }

    /// <summary>Adds an event to the pool unless it has been retired.</summary>
    public void UnlockEvent(RaceEvent raceEvent)
    {
        if (!Save.CompletedEvents.Contains(raceEvent))
            AddOnce(Save.RaceEventPool, raceEvent);
    }

    public void LockEvent(RaceEvent raceEvent) => Save.RaceEventPool.Remove(raceEvent);

    /// <summary>Retires an event.</summary>
    public void CompleteEvent(RaceEvent raceEvent)
    {
        LockEvent(raceEvent);
        AddOnce(Save.CompletedEvents, raceEvent);
    }

    /// <summary>Adds an event to the pool even if it has been retired.</summary>
    public void EnsureEventInPool(RaceEvent raceEvent)
    {
        // Must come first, since UnlockEvent refuses events that are still listed as completed.
        Save.CompletedEvents.Remove(raceEvent);
        UnlockEvent(raceEvent);
    }

    public bool IsOnCooldown(RaceEvent raceEvent, DateTime now)
    {
        return gameData.RaceResults.EventHistory.TryGetValue(raceEvent.ID, out var history)
            && (
                IsRecent(history.LastCompleted, raceEvent.AttemptCooldownSeconds)
                || IsRecent(history.LastVictory, raceEvent.VictoryCooldownSeconds)
            );

        // A cooldown of 0 or less is off, and a default time means never. With 3600 seconds, an
        // event finished 3599 seconds ago is still blocked, and at exactly 3600 it is free.
        bool IsRecent(DateTime moment, int seconds) => seconds > 0 && moment != default && (now - moment).TotalSeconds < seconds;
    }

    private static void AddOnce(List<RaceEvent> events, RaceEvent raceEvent)
    {
        if (!events.Contains(raceEvent))
            events.Add(raceEvent);
    }

    private bool SuitsSelectedCar(RaceEvent? raceEvent, EvaluatorVariables context) =>
        raceEvent is not null && raceEvent.IsValidForVehicle(garage.GetSelectedVehicleSnapshot(), context);

    private List<RaceEvent> SelectNewEvents(int count, List<RaceEvent> excluded, int rerolls)
    {
        var now = time.Now;
        var context = variables.CreateForSelectedCar(garage);
        // Set before the filter runs, because offer weight formulas may read it.
        context["rerolls"] = rerolls;

        // ToList makes a separate list. The draw removes entries from its candidates, which must
        // not empty the saved pool.
        var candidates = Save
            .RaceEventPool.Except(excluded)
            .Where(candidate =>
                SuitsSelectedCar(candidate, context) && !IsOnCooldown(candidate, now) && candidate.GetOfferWeight(context) > 0f
            )
            .ToList();
        if (candidates.Count == 0)
            Log.W($"No events available for vehicle body {BodyId}");
        return new RaceOfferDraw(candidates, context).Draw(count, garage.CanAffordEntryFee);
    }

    /// <summary>
    /// Drops the offers of every car body, not just those of the car that races.
    /// </summary>
    private void OnRaceWillStart() => Save.SelectedRaceEvents.Clear();

    private void OnPlayerWon(int racesRun, int totalRaces)
    {
        // A series also reports its intermediate races: 1 of 3 stops here, 3 of 3 goes on. Licence
        // races have no LastRaceEvent and change nothing.
        if (racesRun < totalRaces || results.LastRaceEvent is not { } won)
            return;

        // Retiring comes before unlocking, so an event in both lists stays retired.
        won.EventsToRemoveUponVictory.ForEach(CompleteEvent);
        won.EventsToAddUponVictory.ForEach(UnlockEvent);
        if (won.NextEvent is not { } next)
            return;

        UnlockEvent(next);
        // The next step of the chain goes on show directly, without a weighted draw or a cooldown
        // check.
        if (SuitsSelectedCar(next, variables.CreateForSelectedCar(garage)))
            AddOnce(Selection, next);
    }

    /// <summary>Losing a step of a chain sends the player back to its first event.</summary>
    private void OnPlayerLost(RaceResult result)
    {
        if (results.LastRaceEvent is not { FirstEvent: { } first } lost)
            return;

        // The lost step is only locked, not completed, so a later victory can unlock it again. If
        // the lost event is itself the first, it is removed here and put straight back.
        LockEvent(lost);
        EnsureEventInPool(first);
    }
}
