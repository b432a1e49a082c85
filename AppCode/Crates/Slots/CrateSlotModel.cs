/*
 * Connects the generic timed unlock slots to this game's data. The overrides supply the saved
 * slots, the configuration, the crate lookup, the variables for a given time and the dates at
 * which expirables run out. The constructor subscribes to crew and sponsorship events, so that a
 * change there recalculates the unlock times. Storing a crate raises CrateSlotted, and skipping
 * time with an ad starts a cooldown.
 */
using Lattix.GameData;
using Lattix.Kelvra.TimedUnlockables;
using Lattix.Kelvra.TimedUnlockables.Saving;
using Lattix.Saving;
using Lattix.Util.Time;
using Lattix.Util.VKS;
using PDLX.GameData;
using PDLX.Menu.Garage.Crew;
using PDLX.Menu.Garage.Sponsorships;

namespace PDLX.Crates.Slots;

/// <summary>The slots in which won crates wait and unlock. Crew and sponsors can change their speed.</summary>
public sealed class CrateSlotModel : TimedUnlockSlotModel<Crate>
{
    /// <summary>The expirable that runs after a watched ad; the next ad has to wait for it.</summary>
    public const string SkipCooldownID = "SkipCrateTime";

    public const string SlotsFullText = "All crate slots are full! Open a crate to make room.";

    private readonly SaveData.GameData gameData;
    private readonly AppConfiguration configuration;
    private readonly EvaluatorVariablesFactory variables;
    private readonly ExpirablesManager expirables;
    private readonly InventoryManager inventory;

    public CrateSlotModel(
        SaveData.GameData gameData,
        AppConfiguration configuration,
        ITimeSource timeSource,
        EvaluatorVariablesFactory variables,
        SponsorshipModel sponsorships,
        SponsorshipController sponsorshipController,
        CrewModel crew,
        ExpirablesManager expirables,
        CurrencyManager currencies,
        InventoryManager inventory,
        ScheduledAction.Builder scheduler
    )
        : base(timeSource, currencies, scheduler)
    {
        this.gameData = gameData;
        this.configuration = configuration;
        this.variables = variables;
        this.expirables = expirables;
        this.inventory = inventory;
        sponsorships.SponsorshipWillActivate += _ => RecalculateUnlockTimesForAllSlots();
        sponsorshipController.SponsorshipsChanged += RecalculateUnlockTimesForAllSlots;
        // A crew change is announced by one event before it and one after it. Both recalculate, so
        // the slots are worked out once with the old crew and once with the new one.
        crew.CrewWillChange += RecalculateUnlockTimesForAllSlots;
        crew.CrewChanged += RecalculateUnlockTimesForAllSlots;
    }

    /// <summary>
    /// Raised by TrySlotCrate after a crate has been stored, and not when storing fails.
    /// </summary>
    public event Action<Crate>? CrateSlotted;

    /// <summary>A timer is counting down.</summary>
    public bool IsAnyUnlocking => GetSlotsCollection().HasUnlockingSlot(Now);

    public TimedUnlockSlotError TrySlotCrate(string? crateId)
    {
        // A null ID is handed on as it is, and the base class answers with an error code. The
        // lookup below relies on success meaning that the ID is not null and belongs to a crate.
        var error = TryAddItemToSlot(crateId);
        if (error == TimedUnlockSlotError.None)
            CrateSlotted?.Invoke(GetItem(crateId!)!);
        return error;
    }

    public override TimedUnlockSlotError AdvanceUnlockTimeForSlot(int slotIndex, TimeSpan duration, string source)
    {
        var error = base.AdvanceUnlockTimeForSlot(slotIndex, duration, source);
        // Only a successful skip that came from an ad starts the cooldown. Skips from other
        // sources, such as Game or Cheat, leave it alone.
        if (error == TimedUnlockSlotError.None && source == TimedUnlockSkipTimeSource.Ad)
            expirables.PurchaseInGame(SkipCooldownID);
        return error;
    }

    protected override TimedUnlockSlotsCollection GetSlotsCollection() => gameData.CrateSlots;

    protected override TimedUnlockSlotSystemConfiguration GetConfiguration() => configuration.CrateSlotSystemConfig;

    /// <summary>
    /// The ID of an item that is not a crate gives null here and not an exception.
    /// </summary>
    protected override Crate? GetItem(string itemID) => configuration.Inventory.Get(itemID) as Crate;

    protected override EvaluatorVariables CreateContext(DateTime atTime) => variables.Create(atTime);

    /// <summary>
    /// The start is excluded and the end included, so two windows that meet count a date on their
    /// border once. For 10:00 to 11:00, an expiry at 10:00 is left out and one at 11:00 is
    /// returned.
    /// </summary>
    protected override IEnumerable<DateTime> GetExpirationDatesBetween(DateTime start, DateTime end) =>
        configuration.Expirables.GetItems<ExpirableItem>().Select(expirables.GetExpirationDate).Where(date => start < date && date <= end);

    protected override void AwardItem(Crate item) => inventory.AwardInGame(item.ID, 1);
}
