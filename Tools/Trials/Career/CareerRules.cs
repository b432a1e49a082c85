using Lattix.GameData;
using Lattix.Saving;
using PDLX.Crates;
using PDLX.GameData;
using PDLX.Missions;
using PDLX.RaceEvents;
using PDLX.Rewards.Entries;

namespace Tools.Trials.Career;

/// <summary>Checks that the career has no dead end, and reaches everything in the catalogue.</summary>
public static class CareerRules
{
    public const int HighestLevel = 20;

    public static IEnumerable<string> FindMistakes(AppConfiguration catalogue) =>
        [
            .. Walk(catalogue),
            .. CheckUniquePrizes(catalogue),
            .. CheckRivals(catalogue),
            .. CheckChains(catalogue),
            .. CheckTimesToBeat(catalogue),
        ];

    private static IEnumerable<string> Walk(AppConfiguration catalogue)
    {
        var player = new CareerWalk(catalogue);
        var dealtTooEarly = new HashSet<Mission>();
        do
        {
            player.Explore();
            foreach (var mission in catalogue.Missions.GetItems<Mission>().Where(IsDealtInVain).Where(dealtTooEarly.Add))
                yield return $"Missions '{mission}': It is dealt at level {player.Level}, where it cannot be completed.";
        } while (player.ClaimMilestone());

        if (player.Level != HighestLevel)
            yield return $"Missions: The career ends at level {player.Level}, not at {HighestLevel}.";
        foreach (var goal in Goals(catalogue).Where(goal => !player.HasReached(goal)))
            yield return $"{goal.GetType().Name} '{goal}': No player can reach it.";

        // Missions for beginners are dealt whatever their conditions say.
        bool IsDealtInVain(Mission mission) =>
            !player.HasReached(mission)
            && mission.MissionType switch
            {
                MissionType.BeginnerDaily or MissionType.BeginnerSeasonal => true,
                MissionType.Easy or MissionType.Hard => player.CanBeDealt(mission),
                _ => false,
            };
    }

    private static IEnumerable<Item> Goals(AppConfiguration catalogue) =>
        [
            .. catalogue.RaceEvents.GetItems<RaceEvent>(),
            .. catalogue.Missions.GetItems<Mission>(),
            .. catalogue.Inventory.GetItems<InventoryItem>().Where(static item => IsUnique(item) || item is Crate),
            .. catalogue.Expirables.GetItems<Sponsorship>(),
        ];

    private static bool IsUnique(object? item) => item is VehiclePart or CrewMember or CosmeticInventoryItem;

    /// <summary>Earlier steps of a chain come back when a later one is lost.</summary>
    private static bool IsWonOnce(RaceEvent raceEvent) =>
        raceEvent.NextEvent is null && raceEvent.EventsToRemoveUponVictory.Contains(raceEvent);

    /// <summary>Within a performance group, the fastest rival for a prize is faster at each level than at the one before.</summary>
    private static IEnumerable<string> CheckRivals(AppConfiguration catalogue)
    {
        var rivals =
            from raceEvent in catalogue.RaceEvents.GetItems<RaceEvent>().Where(IsWonOnce)
            from requirement in raceEvent.VehicleRequirements
            from race in raceEvent.RaceSetup
            where race.OpponentModifier?.OpponentTime > 0f
            let level = (raceEvent.FirstEvent ?? raceEvent).UnlockLevel
            orderby level, race.OpponentModifier!.OpponentTime
            group (Event: raceEvent, Level: level, Seconds: race.OpponentModifier!.OpponentTime) by requirement.Value;
        return from fastest in rivals.Select(static ofGroup => ofGroup.DistinctBy(static rival => rival.Level).ToArray())
            from step in fastest.Zip(fastest.Skip(1))
            where step.Second.Seconds >= step.First.Seconds
            select $"RaceEvents '{step.Second.Event}': It is no harder than '{step.First.Event}' of a lower level.";
    }

    /// <summary>
    /// A lost step brings back only the first one, and a retired step never returns to the pool. A middle step that retired itself would
    /// leave a gap in the chain at the second attempt.
    /// </summary>
    private static IEnumerable<string> CheckChains(AppConfiguration catalogue) =>
        from step in catalogue.RaceEvents.GetItems<RaceEvent>()
        where step is { FirstEvent: not null, NextEvent: not null } && step.EventsToRemoveUponVictory.Contains(step)
        select $"RaceEvents '{step}': Only the last step of its chain may retire it.";

    /// <summary>The card is the only place where a player can see whether the car is ready for a rival.</summary>
    private static IEnumerable<string> CheckTimesToBeat(AppConfiguration catalogue) =>
        from raceEvent in catalogue.RaceEvents.GetItems<RaceEvent>()
        let seconds = raceEvent.RaceSetup.Min(static race => race.OpponentModifier?.OpponentTime)
        where
            seconds > 0f && !raceEvent.Description.Contains(FormattableString.Invariant($"{seconds:0.00}\u00a0s"), StringComparison.Ordinal)
        select $"RaceEvents '{raceEvent}': Its description does not name the time to beat.";

    /// <summary>Levels, parts, cars, crew and cosmetics belong only on what is won once.</summary>
    private static IEnumerable<string> CheckUniquePrizes(AppConfiguration catalogue)
    {
        return
        [
            .. from raceEvent in catalogue.RaceEvents.GetItems<RaceEvent>()
            where !IsWonOnce(raceEvent) && HoldsUniquePrize(raceEvent.Rewards)
            select $"RaceEvents '{raceEvent}': It can be won again, but its prize can be had only once.",
            .. from mission in catalogue.Missions.GetItems<Mission>()
            where mission.MissionType is MissionType.Easy or MissionType.Hard or MissionType.Seasonal && HoldsUniquePrize(mission.Rewards)
            select $"Missions '{mission}': It is dealt again, but its prize can be had only once.",
        ];

        bool HoldsUniquePrize(RewardData rewards) =>
            rewards.Any(static entry => entry is RewardEntryLevel)
            || rewards.GetInventory().Any(entry => IsUnique(catalogue.Inventory.Get(entry.ItemID)));
    }
}
