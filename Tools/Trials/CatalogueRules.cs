/*
 * Checks rules that span several items: upgrade prices, the ranking of parts, the setup of cars
 * and events, the choice of events at each level, and tips. FindMistakes creates one instance and
 * strings the lazy results of its checks together, so a check runs only as its lines are read. The
 * checks share the loader, which knows the file of each item, and the configuration built from it.
 * They change neither, and no check depends on the result of another.
 */
using Lattix.GameData;
using PDLX.Content.Art.Cars;
using PDLX.Content.Data;
using PDLX.Content.Templates.Cars;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.RaceEvents;
using PDLX.Tips;
using Tools.Trials.Career;
using static PDLX.RaceEvents.RaceEventOpponentModifier;

namespace Tools.Trials;

/// <summary>Checks the catalogue as a whole, so that everything can be raced, found and paid for.</summary>
internal sealed class CatalogueRules(CatalogueLoader catalogue)
{
    /// <summary>Players see three events, can ask for three others, and have just raced some.</summary>
    private const int LeastEvents = 9;
    /// <summary>
    /// So many of the events counted against LeastEvents must have an entry fee of zero.
    /// </summary>
    private const int LeastFreeEvents = 4;

    /// <summary>A car takes about this much wear in a race.</summary>
    private const int LeastDurability = 50;

    private readonly AppConfiguration configuration = catalogue.Result;

    /// <summary>
    /// Without a tips section this is empty, and CheckTips then reports each ID in TipIds.All.
    /// </summary>
    private IEnumerable<TipsContentEntry> Tips => configuration.Tips is { } tips ? tips.PermanentTips.Concat(tips.FirstTimeTips) : [];

    public static IEnumerable<string> FindMistakes(CatalogueLoader catalogue)
    {
        var rules = new CatalogueRules(catalogue);
        return
        [
            .. rules.CheckRarities(),
            .. rules.CheckParts(),
            .. rules.CheckCars(),
            .. rules.CheckEvents(),
            .. rules.CheckOffer(),
            .. rules.CheckTips(),
        ];
    }

    private IEnumerable<string> CheckRarities()
    {
        // Parts start at level 1, so a type with a last level of 10 has 9 upgrades to pay for.
        var upgrades = configuration.VehiclePartsConfig.PartTypes.Select(static type => type.MaxLevel - 1).Distinct().ToArray();
        foreach (var rarity in ItemsOf<PartRarity>())
        {
            foreach (var costs in new[] { rarity.PartsUpgradeCost, rarity.CashUpgradeCost })
            {
                // This holds only if all part types have the same number of upgrades and the list
                // is exactly that long. If some types had 9 and others 11, no list could pass.
                if (!upgrades.SequenceEqual([costs.Length]))
                    yield return $"PartRarities '{rarity}': There must be a price for each of {string.Join(" or ", upgrades)} upgrades.";
                // The list is compared with a sorted copy of itself: 5, 5, 8 passes, while 5, 8, 7
                // does not. The first price must be at least 1.
                if (!costs.ToList().Order().SequenceEqual(costs.Values) || costs[0] < 1)
                    yield return $"PartRarities '{rarity}': The prices of upgrades must rise.";
            }
        }
    }

    /// <summary>Of two parts for one place the rarer is the better one.</summary>
    private IEnumerable<string> CheckParts()
    {
        foreach (var part in configuration.Inventory.GetItems<VehiclePart>())
        {
            // Only car bodies may do without a brand.
            if (part.PartType is null || part.Rarity is null || (part.Brand is null && part is not VehicleBody) || part.Icon is null)
                yield return $"{FileOf(part)} '{part}': It needs a type, a rarity, a brand and an icon.";
        }

        // The order in which the catalogue lists the rarities serves as their rank, so moving an
        // entry changes which parts CheckParts expects to be better.
        var rarities = ItemsOf<PartRarity>().ToList();
        foreach (var place in configuration.Inventory.GetItems<VehiclePart>().GroupBy(static part => part.PartType))
        {
            var parts = place.OrderBy(part => rarities.IndexOf(part.Rarity!)).ToArray();
            foreach (var (lesser, better) in parts.Zip(parts.Skip(1)))
            {
                // Neighbours of the same rarity may have any totals. Where the rarity changes, the
                // total must grow: 55 followed by 55 is a mistake, 55 followed by 56 is not.
                if (lesser.Rarity != better.Rarity && Sum(lesser) >= Sum(better))
                    yield return $"{FileOf(better)} '{better}': It is rarer than '{lesser}', but no better.";
            }
        }

        static int Sum(VehiclePart part) => part.BasePower + part.BaseTorque + part.BaseEndurance + part.BaseHandling;
    }

    private IEnumerable<string> CheckCars()
    {
        var cars = configuration.Inventory.GetItems<VehicleBody>();
        // Model and entry are matched by the prefab address that belongs to the model's ID, not by
        // the ID of the entry.
        foreach (var id in CarLibrary.Ids.Where(id => cars.All(car => car.VehiclePrefab?.Address != CarTemplates.AddressOf(id))))
            yield return $"Cars: The car '{id}' has a model but no entry.";

        var defaults = configuration.VehiclePartsConfig.DefaultParts;
        foreach (var car in cars)
        {
            // The default parts are what a new player owns, so a place without one would stay
            // empty. The car's own type must be among its places too, which also rules out an
            // empty list.
            if (
                car.PartType is null
                || !car.PartTypes.Contains(car.PartType)
                || !Array.TrueForAll(car.PartTypes, type => defaults.Exists(part => part.PartType == type))
            )
                yield return $"Cars '{car}': Each of its places needs a part among the default ones.";
            // The launch window is examined only once the class and its tag are in order. Its good
            // part must end below the highest starting speed: with both at 7000 there is no way to
            // overdo it, while a limit of 7500 leaves room.
            if (
                car.VehicleConfiguration is not { SoundGroup: not null } carClass
                || !car.Tags.Contains(carClass.PerformanceGroup.ToString())
            )
                yield return $"Cars '{car}': It needs a class with sounds, and the name of its performance group among its tags.";
            else if (carClass.BuildLaunchRpmWindow(default).GoodWindowEnd >= carClass.MaximumStartRPM)
                yield return $"CarClasses '{carClass.PerformanceGroup}': Nobody can launch with too much engine speed.";
            if (!VehicleClass.All.Intersect(car.Tags).Any())
                yield return $"Cars '{car}': None of its tags is a class of cars.";
            if (car.BaseMaxDurability < LeastDurability)
                yield return $"Cars '{car}': A few races would ruin it.";

            // Recorded races and opponents name cars by a part of their IDs.
            if (Array.Find(cars, other => other != car && other.ID.Contains(car.ID, StringComparison.Ordinal)) is { } longer)
                yield return $"Cars '{car}': Its ID also stands in '{longer}'.";
        }
    }

    private IEnumerable<string> CheckEvents()
    {
        foreach (var raceEvent in ItemsOf<RaceEvent>())
        {
            // An event of two races that asks for three wins could never be won.
            if (raceEvent.RaceSetup.Count == 0 || raceEvent.MinimumWinsRequired > raceEvent.RaceSetup.Count || raceEvent.Rewards.Count == 0)
                yield return $"{FileOf(raceEvent)} '{raceEvent}': It needs races that can be won, and a reward.";
            foreach (var setup in raceEvent.RaceSetup.Where(static setup => !HasOpponent(setup)))
                yield return $"{FileOf(raceEvent)} '{raceEvent}': The opponent of a race is not complete: {setup.OpponentModifier}.";
            // A missing track fails as well, because the comparison with true also rejects null.
            foreach (
                var setup in raceEvent.RaceSetup.Where(static setup =>
                    setup.Track?.TrackConditions.Any(weather => weather.Condition == setup.WeatherCondition) != true
                )
            )
                yield return $"{FileOf(raceEvent)} '{raceEvent}': The track '{setup.Track}' does not know the weather {setup.WeatherCondition}.";
        }
    }

    /// <summary>
    /// A replay needs a win rate strictly between 0 and 1, and a race without opponent needs a time
    /// above zero to beat. A missing modifier or any other type counts as incomplete.
    /// </summary>
    private static bool HasOpponent(RaceSetupData setup) =>
        setup.OpponentModifier switch
        {
            { Type: OpponentType.Replay, BaseWinRate: > 0f and < 1f } => true,

            // Without a time, the rival is a computer driver in a stock car.
            { Type: OpponentType.Bot, Vehicle: not null, OpponentName.Length: > 0, OpponentAvatar: not null, OpponentTime: >= 0f } => true,
            { Type: OpponentType.NoOpponent, OpponentTime: > 0f } => true,
            _ => false,
        };

    /// <summary>Whatever car a player comes with, there is enough to race at every level.</summary>
    private IEnumerable<string> CheckOffer()
    {
        var events = configuration.RaceEvents.GetItems<RaceEvent>();
        // Events below level 1 never unlock by level, so some other event must add them upon
        // victory.
        foreach (
            var hidden in events.Where(hidden =>
                hidden.UnlockLevel < 1 && !Array.Exists(events, other => other.EventsToAddUponVictory.Contains(hidden))
            )
        )
            yield return $"RaceEvents '{hidden}': Nothing ever offers it.";

        foreach (
            var group in configuration.Inventory.GetItems<VehicleBody>().GroupBy(static car => car.VehicleConfiguration?.PerformanceGroup)
        )
        {
            // The first car of a group stands for all of it, at level 1 and with the least
            // durability allowed. Events that ask for a better car therefore do not count towards
            // the minimum.
            var instance = new VehiclePartInstanceData(group.First(), 1, alreadySeen: true);
            var car = new VehicleInstanceSnapshot(new VehicleInstanceData(instance), LeastDurability);
            // The same context serves all levels of this group; only PlayerLevel is overwritten in
            // each round.
            var context = VehiclePartStatsCalculator.CalculateBaseStats([instance], null);
            for (var level = 1; level <= CareerRules.HighestLevel; level++)
            {
                context["PlayerLevel"] = level;
                // Events that remove anything upon victory are left out, since the choice must not
                // shrink as the player wins.
                var offered = events
                    .Where(offer =>
                        offer.UnlockLevel >= 1
                        && offer.UnlockLevel <= level
                        && offer.EventsToRemoveUponVictory.Count == 0
                        && offer.GetOfferWeight(context) > 0f
                        && offer.IsValidForVehicle(car, context)
                    )
                    .ToArray();
                var free = offered.Count(static offer => offer.EntryFee.Amount == 0);
                // Both limits must hold: nine events with three free ones are reported, and so are
                // eight that are all free.
                if (offered.Length < LeastEvents || free < LeastFreeEvents)
                    yield return $"RaceEvents: At level {level} there are only {offered.Length} events for a {group.Key} car, {free} of them free.";
            }
        }
    }

    /// <summary>
    /// The union covers IDs that the code needs but the configuration lacks, as well as configured
    /// tips that nobody listed but that are broken.
    /// </summary>
    private IEnumerable<string> CheckTips() =>
        from id in TipIds.All.Union(Tips.Select(static tip => tip.ID))
        where
            Tips.FirstOrDefault(tip => tip.ID == id) is not { } tip || !tip.IsValidForDisplay() || TipsService.FindTextInEntry(tip) is null
        select $"Configuration: The tip '{id}' is missing, has no text or has an empty element.";

    private IEnumerable<T> ItemsOf<T>() => catalogue.Items.Select(static entry => entry.Item).OfType<T>();

    /// <summary>
    /// Throws if the item did not come from the loader. The search is linear, but it runs only when
    /// a mistake is being written.
    /// </summary>
    private string FileOf(Item item) => catalogue.Items.First(entry => entry.Item == item).File;
}
