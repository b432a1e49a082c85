/*
 * Raises the private event delegates of RaceControlService by reflection, so that tests can end
 * races without running them. Race sets the event first and then announces each result in turn;
 * Finish and both Announce overloads lead to the same reflective call. PlainEvent prepares a
 * simple event for such a run.
 */
using System.Reflection;
using PDLX.RaceEvents;
using PDLX.Services;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace Tests.AppCode.RaceEvents;

/// <summary>Lets the race hub of a game without scenes announce how a race has ended.</summary>
public static class RaceOutcomes
{
    public static void Finish(this TestGame game, RaceResult result, float seconds = 10f) =>
        game.Announce(nameof(RaceControlService.RaceOver), result, result == RaceResult.PlayerWon, seconds);

    /// <summary>Starts a pool event and ends its races with these results.</summary>
    public static void Race(this TestGame game, RaceEvent raceEvent, params RaceResult[] results)
    {
        game.Get<RaceResultsManager>().SetNextRaceEvent(raceEvent);
        foreach (var result in results)
        {
            // Quitting has an event of its own without arguments; the other results go through
            // RaceOver.
            if (result == RaceResult.PlayerQuit)
                game.Announce(nameof(RaceControlService.PlayerQuit));
            else
                game.Finish(result);
        }
    }

    public static void Announce(this TestGame game, string hubEvent, params object[] arguments) =>
        game.Get<RaceControlService>().Announce(hubEvent, arguments);

    public static void Announce(this RaceControlService hub, string hubEvent, params object[] arguments)
    {
        // A field-like event keeps its subscribers in a private field of the same name. An unknown
        // name fails on the next line, an event without subscribers does nothing, and the
        // arguments must match the delegate's parameters.
        var field = typeof(RaceControlService).GetField(hubEvent, BindingFlags.Instance | BindingFlags.NonPublic)!;
        (field.GetValue(hub) as Delegate)?.DynamicInvoke(arguments);
    }

    /// <summary>An event of the catalogue, reduced to matched races that pay 100 Cash.</summary>
    public static RaceEvent PlainEvent(this TestGame game, int races = 1, int winsRequired = 0)
    {
        var raceEvent = game.Catalogue.RaceEvents.Get("TestAndTune")!;
        raceEvent.Rewards = new Lattix.Saving.RewardData().AddCurrency(Lattix.Saving.CurrencyType.Cash, 100);
        raceEvent.SpeculativeRewards = [];
        raceEvent.Color!.SpeculativeRewards = [];
        raceEvent.Rarity!.Rewards = [];
        // The first setup is repeated, so 3 races get three equal entries whatever the catalogue
        // listed after it.
        raceEvent.RaceSetup = [.. Enumerable.Repeat(raceEvent.RaceSetup[0], races)];
        raceEvent.MinimumWinsRequired = winsRequired;
        return raceEvent;
    }
}
