/*
 * Plays the part of a player in the garage and the shop, using the game's own services. Tend first
 * collects rewards and opens crates, then puts crew and upgrades to use, while Shop spends only
 * what lies above fixed reserves. Prepare gets a chosen car ready for its race and mends it
 * through MendIfWorn. Many of these actions raise dialogs, which are dismissed so that they do not
 * pile up or hold up the next step.
 */
using System.Globalization;
using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Saving;
using PDLX.Crates;
using PDLX.Crates.Slots;
using PDLX.GameData;
using PDLX.Ladder;
using PDLX.Menu.Garage.Crew;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.Sponsorships;
using PDLX.Menu.Shop;
using PDLX.Missions;
using PDLX.SaveData;

namespace Tests.Play.Career;

/// <summary>What a simulated player does between two races.</summary>
public sealed class PitWork(TestGame game)
{
    /// <summary>Below this share of its durability a car is worth a wrench.</summary>
    private const float WornShare = 0.55f;

    /// <summary>
    /// Ordinary purchases must leave this much Cash; parts that are not fitted are upgraded only
    /// above twice as much, 8000.
    /// </summary>
    private const int CashKept = 4000;
    /// <summary>
    /// The reserve for every currency other than Cash.
    /// </summary>
    private const int GoldKept = 50;
    /// <summary>
    /// Ends a visit to the shop even if some item stays wanted after each purchase.
    /// </summary>
    private const int MostPurchases = 20;

    private GameDataManager Owned => game.Get<GameDataManager>();

    private GarageController Garage => game.Get<GarageController>();

    /// <summary>Collects everything that waits, and spends it.</summary>
    public void Tend()
    {
        // Rewards come before crates, and both before upgrades, so that what they bring can be
        // spent in the same visit.
        ClaimMissions();
        ClaimRanks();
        TendSlots();
        OpenCrates();
        SignSponsors();
        game.Get<CarRestorationModel>().GetCompletedProjects().ForEach(game.Get<CarRestorationModel>().RewardCompletedProject);
        Owned.UpdateOwnedParts();
        AssignCrew();
        Upgrade();
        CloseDialogs();
    }

    /// <summary>Takes the free crate, and spends spare Cash and Gold on crates and material.</summary>
    public void Shop()
    {
        // The items are fetched again for each round, because a purchase changes the balances and
        // can change what is on offer.
        for (
            var bought = 0;
            bought < MostPurchases && game.Get<ShopPageModel>().GetShopItems().LastOrDefault(IsWanted) is { } item;
            bought++
        )
            Buy(item);

        bool IsWanted(ShopItem item) =>
            item.IsAvailable && (item.Offer is ShopFreeCrateOffer || (item.StoreItem?.PrimaryInventoryItem is not null && CanSpare(item)));
    }

    /// <summary>
    /// With a maximum of 100, a car at 54 is worn and one at 55 is not.
    /// </summary>
    public bool IsWorn(VehicleInstanceData car) =>
        game.Get<DurabilityController>().GetCurrentDurabilityForVehicle(car) < WornShare * car.MaxDurability;

    /// <summary>Selects the car, fits the strongest parts and mends it if it needs that.</summary>
    public void Prepare(VehicleInstanceData car)
    {
        if (Garage.GetSelectedVehicleData() != car)
            Garage.SwitchToLoadoutWithVehicleBody(car.Vehicle);
        var parts = game.Get<VehiclePartManagementController>();
        // The body is left out because it is the car itself, and fitting the strongest one could
        // change the chosen car.
        foreach (var type in car.Vehicle.PartTypes.Where(type => type != car.Vehicle.PartType))
        {
            if (Owned.GetOwnedParts(type).MaxBy(VehiclePartStatsCalculator.GetPower) is { } best && !parts.IsEquippedPart(best))
                parts.EquipPart(best);
        }

        MendIfWorn();
    }

    /// <summary>Buys Wrenches when there are none.</summary>
    public void MendIfWorn()
    {
        if (!IsWorn(Garage.GetSelectedVehicleData()))
            return;

        // Wrenches may use up the last Cash, as the reserve is set to 0 here; a price in another
        // currency still respects its reserve. The repair check comes afterwards, so a bought
        // wrench counts at once.
        if (game.Balance(CurrencyType.Wrenches) == 0 && game.Get<ShopPageModel>().GetShopItems().FirstOrDefault(SellsWrenches) is { } item)
            Buy(item);
        if (game.Get<QuickRepairController>().CanAffordQuickRepair)
            Garage.TryQuickRepair();

        bool SellsWrenches(ShopItem item) =>
            item.IsAvailable && item.StoreItem?.GetContents().GetCurrency(CurrencyType.Wrenches) is not null && CanSpare(item, cashKept: 0);
    }

    /// <summary>
    /// Accepts only items priced in a game currency and without a store product. With 5000 Cash a
    /// price of 900 leaves 4100 and passes, while 1200 leaves 3800 and fails. The price text must
    /// be a plain whole number, or parsing throws.
    /// </summary>
    private bool CanSpare(ShopItem item, int cashKept = CashKept) =>
        item.StoreItem is CurrencyCostStoreItem { Product: null, Price: { } price }
        && game.Balance(price.Currency) - int.Parse(price.PriceString!, CultureInfo.InvariantCulture)
            >= (price.Currency == CurrencyType.Cash ? cashKept : GoldKept);

    private void Buy(ShopItem item)
    {
        game.Get<ShopPageModel>().PurchaseItem(item, source: null);
        CloseDialogs();
        game.Test.AdvanceFrames(1);
    }

    private void ClaimMissions()
    {
        var missions = game.Get<MissionsModel>();
        // Gathered before anything is claimed; the milestone may be null, which OfType drops. One
        // that becomes current through a claim waits for the next visit.
        MissionInstance?[] inPlay =
        [
            .. missions.GetActiveDailyMissions(),
            .. missions.GetActiveSeasonalMissions(),
            missions.GetCurrentCareerMilestone(),
        ];
        foreach (var mission in inPlay.OfType<MissionInstance>().Where(static mission => mission.IsClaimable))
            missions.CompleteMission(mission, missions.FinalizeMissionRewards(mission.Mission));
    }

    private void ClaimRanks()
    {
        var ladder = game.Get<LadderService>();
        // Marking a rank as claimed is what lets the next query move on, so the loop ends when no
        // positive rank is left.
        while (ladder.GetLowestClaimableMilestoneRank() is > 0 and var rank)
        {
            ladder.MarkMilestoneClaimed(rank);
            ladder.Config.GetRewardForMilestone(rank)!.Apply(game.Get<RewardDataContext>(), "Ladder");
        }
    }

    private void TendSlots()
    {
        var slots = game.Get<CrateSlotModel>();
        var indices = Enumerable.Range(0, slots.GetSlots().Count).ToArray();
        foreach (var index in indices.Where(slots.IsReadyToOpen))
            slots.OpenItemInSlot(index);
        // Looked up after the ready slots were opened, so only crates that still wait are
        // considered.
        var waiting = indices.Where(index => slots.GetItemInSlot(index) is not null).ToArray();
        // One crate unlocks at a time, the quickest first: one hour is started before three.
        if (!slots.IsAnyUnlocking && waiting.Length > 0)
            slots.StartUnlocking(waiting.MinBy(index => slots.GetItemInSlot(index)!.UnlockDurationSeconds));
    }

    private void OpenCrates()
    {
        while (Array.Find(game.Catalogue.Inventory.GetItems<Crate>(), crate => game.Save.Inventory.OwnAny(crate.ID)) is { } crate)
        {
            var opening = game.Get<CrateService>().ProcessCrateAsync(crate);
            // The game advances only when the test steps it, so frames are run by hand until the
            // opening is done. Dialogs are closed before each frame, since the opening may be
            // waiting for one.
            while (!opening.IsCompleted)
            {
                CloseDialogs();
                game.Test.AdvanceFrames(1);
            }
        }
    }

    private void SignSponsors()
    {
        var sponsors = game.Get<SponsorshipModel>();
        game.Get<SponsorshipController>().PopulateRandomSponsorshipOffers();
        // Takes the first choice of each offer; accepting must remove the offer from the pending
        // ones for the loop to end.
        while (sponsors.FirstPendingSponsorshipOffer is { } offer)
            sponsors.AcceptSponsorshipOffer(offer.FirstOrDefault(), offer);
    }

    private void AssignCrew()
    {
        var crew = game.Get<CrewManagementController>();
        // At most one member joins per visit, and none when the crew is full or everyone is
        // already active.
        if (crew.OwnedCrew.Except(crew.ActiveCrew).FirstOrDefault() is not { } member || crew.ActiveCrew.Count() >= crew.ActiveCrewLimit)
            return;

        crew.BeginSession();
        crew.ToggleCrew(member);
        crew.MakeChanges(out _);
    }

    /// <summary>Fitted parts and cars come first; the others get only spare Cash.</summary>
    private void Upgrade()
    {
        var model = game.Get<VehiclePartManagementModel>();
        // The array fixes the list before upgrades change which parts qualify. Fitted parts come
        // first, and each part rises at most one level per visit.
        foreach (var part in Owned.GetAllOwnedParts().Where(model.HasPartsToUpgrade).OrderByDescending(model.IsEquippedPart).ToArray())
        {
            // The balance is read anew for each part, so earlier upgrades can bring it down to the
            // limit and stop the parts that are not fitted.
            var isWorthIt = model.IsEquippedPart(part) || part.Part is VehicleBody || game.Balance(CurrencyType.Cash) > 2 * CashKept;
            if (isWorthIt && model.GetUpgradeCost(part) is { } cost && game.Get<SpendingService>().CanAfford(cost))
                game.Get<VehiclePartManagementController>().UpgradePart(part);
        }
    }

    /// <summary>Questions are answered with no.</summary>
    private void CloseDialogs()
    {
        var dialogs = game.Get<MessageQueueManager>().GameMessages;
        // Removal moves the next message to the front, so index 0 is read until the queue is
        // empty.
        while (dialogs.GetMessageAt(0) is { } dialog)
            dialogs.Remove(dialog.Message, DialogResult.No);
    }
}
