/*
 * Works directly on the licence and on the saved race event pool, which holds the available
 * events, the offers for each vehicle body and the completed events. Build lists all of these in
 * turn, and its buttons call Offer, Restore or the licence manager. Pool events are split by
 * whether the selected car may enter them: a valid one can be offered at once, an invalid one
 * opens a screen with the reasons. The buttons of both groups go into searchable, which
 * ShouldShowControl uses to filter them by title.
 */
using Engine.Injection;
using Lattix.DesignConsole.Controls;
using Lattix.Util.Collections;
using PDLX.GameData;
using PDLX.Ladder;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;

namespace PDLX.DesignConsole.Racing;

/// <summary>Moves the racing licence, and edits which race events are in the pool and on offer.</summary>
public sealed class DesignConsoleRaceEventsScreen() : SaveGameCheatScreen("Race Events")
{
    /// <summary>The buttons of the pool's events; the search hides nothing else.</summary>
    private readonly HashSet<DesignConsoleButtonControl> searchable = [];
    private string searchText = "";

    private RaceEventPoolSaveData Pool => Data.RaceEventPool;

    [InjectedProperty]
    private LicenseManager License { get; set; } = null!;

    [InjectedProperty]
    private GarageController Garage { get; set; } = null!;

    [InjectedProperty]
    private EvaluatorVariablesFactory Variables { get; set; } = null!;

    /// <summary>
    /// The car, the licence and the pool may have changed while another screen was open, so the
    /// lists are made again on each visit.
    /// </summary>
    public override void OnAppear() => Rebuild();

    public override bool ShouldShowControl(DesignConsoleControl control) =>
        string.IsNullOrWhiteSpace(searchText)
        || control is not DesignConsoleButtonControl button
        || !searchable.Contains(button)
        || button.Title.Contains(searchText, StringComparison.OrdinalIgnoreCase);

    protected override void Build()
    {
        // The controls of the last build would otherwise stay in the set, which would grow with
        // each rebuild.
        searchable.Clear();
        AddLicenseState();
        AddLicenseActions();

        AddSection("--- Race Events ---");
        AddTextField("Search:", () => searchText, text => searchText = text);
        AddText("Events in pool:");
        if (Garage.VehicleSelection.VehicleBody is { } body)
            AddPool(body);
        else
            AddText("No vehicle body!");
        AddOffers();
        AddRemovedEvents();
    }

    private static string Describe(int index, RaceEvent raceEvent) =>
        $"\t{index + 1}. {raceEvent.Name}:{raceEvent.ID} ({raceEvent.Rarity?.AssetName ?? "NULL"})";

    private void AddLicenseState()
    {
        AddText("--- License Progress ---");
        AddText(
            License.IsLicenseComplete ? "License: COMPLETE" : $"License: Event {License.CurrentEventIndex + 1} of {License.TotalEventCount}"
        );
        if (License.CurrentEvent is { RaceSetup: var races } current)
        {
            AddText($"  Current: {current.Name}:{current.ID}");
            foreach (var (index, race) in races.Index())
                AddText($"  {(races.Count > 1 ? $"{index} " : "")}Opponent: {race.OpponentModifier.Type}");
        }

        AddText($"  Completed: {License.CompletedEventCount}, Animated: {License.AnimatedEventCount}");
    }

    private void AddLicenseActions()
    {
        AddAction("Complete Current License Event", CompleteCurrentLicenseEvent);
        AddAction("Mark Animation Played", License.MarkAnimationPlayed);
        AddAction("Reset License Progress", License.ResetProgress);
        AddAction("Complete Entire License", License.CompleteAllEvents);
    }

    private void AddPool(VehicleBody body)
    {
        var car = Garage.GetSelectedVehicleSnapshot();
        var context = Variables.CreateForSelectedCar(Garage);
        // Index runs before the split, so the numbers stay positions in the whole pool: if only
        // the second of three events is invalid, the valid ones are numbered 1 and 3. ToLookup
        // checks each event once, and a group without events reads as empty rather than failing.
        var byValidity = Pool.RaceEventPool.Index().ToLookup(entry => entry.Item.IsValidForVehicle(car, context));
        foreach (var (index, raceEvent) in byValidity[true])
            searchable.Add(AddAction(Describe(index, raceEvent), () => Offer(body, raceEvent)));

        if (byValidity.Contains(false))
            AddText($"Invalid events for {body.Name}:{body.ID}:");
        // The screen gets the same car and context that the event was judged by here, so its
        // verdicts rest on the same data.
        foreach (var (index, raceEvent) in byValidity[false])
            searchable.Add(
                AddScreenButton(
                    $"\t{Describe(index, raceEvent)}",
                    () => new DesignConsoleRaceEventInvalidDetailsScreen(raceEvent, car, context)
                )
            );
    }

    private void AddOffers()
    {
        AddText("Selected events by vehicle body:");
        foreach (var (bodyId, offers) in Pool.SelectedRaceEvents)
        {
            AddText($"  {bodyId}:");
            // The removal runs from the button, after this loop has ended, so it doesn't disturb
            // the enumeration. It changes the saved list itself.
            foreach (var (index, offer) in offers.Index())
                AddAction($"\t\t{index + 1}. {offer.Name}:{offer.ID}", () => offers.Remove(offer));
        }

        AddAction("Clear all selected events", Pool.SelectedRaceEvents.Clear);
    }

    private void AddRemovedEvents()
    {
        AddText("Removed Events");
        // The names come from the configuration, filtered by the completed events, so a completed
        // event that the configuration lacks is not listed. Here Index follows the filter, and the
        // numbers run on without gaps.
        foreach (var (index, raceEvent) in Configuration.RaceEvents.GetItems<RaceEvent>().Where(Pool.CompletedEvents.Contains).Index())
            AddAction(Describe(index, raceEvent), () => Restore(raceEvent));
    }

    private void CompleteCurrentLicenseEvent()
    {
        // A complete licence has no event left to mark, so the button then does nothing.
        if (!License.IsLicenseComplete)
            License.MarkCurrentEventCompleted();
    }

    /// <summary>The oldest offer makes room when there are too many.</summary>
    private void Offer(VehicleBody body, RaceEvent raceEvent)
    {
        // The first offer for a body creates its list, which has to be stored in the dictionary as
        // well as in the local variable, or the offer would be lost.
        if (!Pool.SelectedRaceEvents.TryGetValue(body.ID, out var offers))
            Pool.SelectedRaceEvents[body.ID] = offers = [];
        offers.AddIfUnique(raceEvent);
        // One removal is enough because a call adds at most one offer. An event already on offer
        // is not added again, so repeating it on a full list pushes nothing out.
        if (offers.Count > RaceEventPoolSaveDataManager.PoolSize)
            offers.RemoveAt(0);
    }

    /// <summary>The events that follow in its chain have to be earned again.</summary>
    private void Restore(RaceEvent raceEvent)
    {
        Pool.CompletedEvents.Remove(raceEvent);
        Pool.RaceEventPool.AddIfUnique(raceEvent);

        // A chain may lead back to its start.
        HashSet<RaceEvent> visited = [raceEvent];
        // With a chain A, B, C that leads back to A, restoring A clears B and C and then stops,
        // because A is already in the set. Restoring B in a chain that ends at C clears only C, as
        // events before the restored one are not reached.
        for (var next = raceEvent.NextEvent; next is not null && visited.Add(next); next = next.NextEvent)
        {
            // A later event may be completed or already waiting in the pool, so it is taken out of
            // both. Offers already made are left as they are.
            Pool.CompletedEvents.Remove(next);
            Pool.RaceEventPool.Remove(next);
        }
    }
}
