/*
 * Works out what a player can ever win, complete or own, by repeated passes over the catalogue.
 * Explore wins events, completes missions and goes through the shop until a pass adds nothing;
 * ClaimMilestone then takes one career milestone, which may raise Level and open more. CareerRules
 * alternates the two until no milestone can be claimed, then asks HasReached about each goal. Take
 * records a source and passes its rewards on the first time only, and Receive turns rewards into
 * levels, heat and items.
 */
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Util.VKS;
using PDLX.GameData;
using PDLX.Ladder;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Shop;
using PDLX.Missions;
using PDLX.RaceEvents;
using PDLX.Rewards.Entries;

namespace Tools.Trials.Career;

/// <summary>
/// Plays the catalogue forward from a new save, as a player who wins every race, has all the time in the world and spends no money.
/// </summary>
internal sealed class CareerWalk
{
    private readonly AppConfiguration catalogue;
    /// <summary>
    /// Won events, finished missions, bought store items and received items share this set. Nothing
    /// is ever taken out, so its count shows whether a pass made progress.
    /// </summary>
    private readonly HashSet<Item> reached = [];
    private int milestone;

    public CareerWalk(AppConfiguration catalogue)
    {
        this.catalogue = catalogue;
        reached.UnionWith(catalogue.VehiclePartsConfig.DefaultParts);
        reached.UnionWith(catalogue.TeamsConfig.DefaultOwnedAvatars);
        reached.UnionWith(catalogue.TeamsConfig.DefaultOwnedBanners);
        foreach (var lesson in catalogue.LicenseEvents.GetItems<RaceEvent>())
            Take(lesson, lesson.Rewards);
        foreach (var rank in LadderConfiguration.GetOrderedMilestoneRanks())
            Receive(catalogue.Ladder.GetRewardForMilestone(rank) ?? []);
    }

    public int Level { get; private set; } = 1;

    public bool HasGainedHeat { get; private set; }

    /// <summary>The events within reach that stay on offer after a victory.</summary>
    public IEnumerable<RaceEvent> RegularEvents =>
        Reached<RaceEvent>().Where(static raceEvent => raceEvent.UnlockLevel > 0 && raceEvent.EventsToRemoveUponVictory.Count == 0);

    /// <summary>Whether the event was won, the mission completed or the item received.</summary>
    public bool HasReached(Item item) => reached.Contains(item);

    public IEnumerable<T> Reached<T>() => reached.OfType<T>();

    public bool CanBeDealt(Mission mission) => mission.GetOfferWeight(CreateContext()) > 0f;

    /// <summary>Takes everything that is within reach without claiming another career milestone.</summary>
    public void Explore()
    {
        int before;
        do
        {
            // A win can satisfy a mission whose reward opens another event, so the passes repeat
            // until the count stands still.
            before = reached.Count;
            WinEvents();
            CompleteMissions();
            Shop();
        } while (reached.Count > before);
    }

    /// <returns>False when the career is over, or its next milestone cannot be completed.</returns>
    public bool ClaimMilestone()
    {
        // Past the last milestone the lookup gives null, so the end of the career and a blocked
        // milestone both answer false.
        if (catalogue.Missions.CareerMilestones.ElementAtOrDefault(milestone) is not { } next || !next.CanBeCompletedBy(this))
            return false;

        milestone++;
        // This comes before the loop because it can raise Level, by which Unpack chooses sponsors.
        // The loop runs over a copy, since ReceiveItems adds to the set that RegularEvents reads
        // lazily.
        Take(next, next.Rewards);

        // Sponsor offers that can be won again bring better sponsors at the new level.
        foreach (var raceEvent in RegularEvents.ToArray())
            ReceiveItems(raceEvent.Rewards);
        return true;
    }

    private EvaluatorVariables CreateContext()
    {
        var context = new EvaluatorVariables { ["PlayerLevel"] = Level };
        foreach (var part in Reached<VehiclePart>().Where(static part => part is not VehicleBody))
            context[$"NumPartsOwned_{part.Rarity?.DisplayName}"]++;
        return context;
    }

    private void WinEvents()
    {
        // One context serves the whole pass, while IsOffered reads Level live. Parts won here
        // count in the formulas only from the next pass on.
        var context = CreateContext();
        foreach (var raceEvent in catalogue.RaceEvents.GetItems<RaceEvent>().Where(raceEvent => !HasReached(raceEvent)))
        {
            if (IsOffered(raceEvent, context) && Reached<VehicleBody>().Any(car => raceEvent.IsValidForVehicle(FullyTuned(car), context)))
                Take(raceEvent, raceEvent.CalculateRewards(context));
        }
    }

    /// <summary>
    /// An event with an unlock level of 5 is offered from level 5 on. One with level 0 must instead
    /// follow from an event already won, as its next step or as an addition.
    /// </summary>
    private bool IsOffered(RaceEvent raceEvent, EvaluatorVariables context) =>
        raceEvent.GetOfferWeight(context) > 0f
        && (
            raceEvent.UnlockLevel > 0
                ? raceEvent.UnlockLevel <= Level
                : Reached<RaceEvent>().Any(won => won.NextEvent == raceEvent || won.EventsToAddUponVictory.Contains(raceEvent))
        );

    private static VehicleInstanceSnapshot FullyTuned(VehicleBody body)
    {
        var car = new VehicleInstanceData(new VehiclePartInstanceData(body, body.PartType!.MaxLevel, alreadySeen: true));
        return new VehicleInstanceSnapshot(car, car.MaxDurability);
    }

    private void CompleteMissions()
    {
        foreach (var mission in catalogue.Missions.GetItems<Mission>().Where(mission => !HasReached(mission)))
        {
            // Milestones are left to ClaimMilestone, which takes them one at a time and in order.
            if (!mission.MissionType.IsCareerMilestone() && CanBeDealt(mission) && mission.CanBeCompletedBy(this))
                Take(mission, mission.Rewards);
        }
    }

    private void Shop()
    {
        foreach (var offer in catalogue.Shop.GetItems<ShopLiteralOffer>())
        {
            // The price is not compared with any balance; only items tied to a product are left
            // out.
            if (offer.StoreItem is CurrencyCostStoreItem { Product: null } item)
                Take(item, item.GetContents());
        }
    }

    private void Take(Item source, RewardData rewards)
    {
        // Without this test a source would pay out again in each pass, and its level entries would
        // push Level up without end.
        if (reached.Add(source))
            Receive(rewards);
    }

    private void Receive(RewardData rewards)
    {
        // Levels are added before the items are unpacked, so a reward that lifts the player from 3
        // to 4 already brings sponsors that unlock at 4.
        Level += rewards.OfType<RewardEntryLevel>().Count();
        HasGainedHeat |= rewards.OfType<RewardEntryHeat>().Any();
        ReceiveItems(rewards);
    }

    private void ReceiveItems(RewardData rewards) =>
        reached.UnionWith(
            rewards.GetInventory().Select(entry => catalogue.Inventory.Get(entry.ItemID)).OfType<InventoryItem>().SelectMany(Unpack)
        );

    /// <summary>All that an item can turn into at the player's level.</summary>
    private IEnumerable<Item> Unpack(InventoryItem item) =>
        item switch
        {
            // Crates bring the rest of a restoration that has begun.
            ProjectPart { BaseCrateRewardChance: > 0f, UnlockedVehicleBody: { } car } => [car],
            SponsorshipRarity => Sponsors(sponsor => sponsor.Rarity == item),
            SponsorshipTagged token => Sponsors(sponsor => sponsor.Tags.Intersect(token.Tags).Any()),
            _ when item == catalogue.GenericSponsorshipToken => Sponsors(static _ => true),
            _ when item == catalogue.CrateLoop.LoopToken => [.. catalogue.CrateLoop.InitialCrates, .. catalogue.CrateLoop.LoopingCrates],
            _ => [item],
        };

    private IEnumerable<Sponsorship> Sponsors(Func<Sponsorship, bool> fits) =>
        catalogue.Expirables.GetItems<Sponsorship>().Where(sponsor => sponsor.UnlockLevel <= Level && fits(sponsor));
}
