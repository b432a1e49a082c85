/*
 * Turns game events into delayed saves. BecomeCurrentGame attaches the handlers, which all lead to
 * ScheduleSave; that starts a timer unless one is running, and DoSave starts the background save
 * when the timer fires. The waiting receipt and the sync flag are the state shared between these
 * steps. ResignCurrentGame must follow before the game is given up, as it detaches the handlers
 * and drops a save that is still waiting.
 */
using Lattix.Saving;
using PDLX.Crates.Slots;
using PDLX.Ladder;
using PDLX.Menu.Garage.Crew;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.Sponsorships;
using PDLX.Missions;
using PDLX.RaceEvents;
using PDLX.UserData;

namespace PDLX.SaveData;

/// <summary>Saves shortly after the events that change the game, once for a whole burst of them. The start and end of a race are also uploaded.</summary>
public sealed class GameEventSaveTrigger(
    AbstractSaveManager saveManager,
    IThreadingUtil threadingUtil,
    VehiclePartManagementController parts,
    MissionsController missions,
    RaceResultsManager raceResults,
    InventoryManager inventory,
    CurrencyManager currency,
    CrateSlotModel crateSlots,
    CrewModel crew,
    SponsorshipModel sponsorships,
    LadderService ladder,
    PDLXPromoCodeRedeemer promoCodes
)
{
    private const float SaveDelaySeconds = 0.5f;

    /// <summary>
    /// Null means that no save is waiting, which is what lets ScheduleSave start a timer.
    /// </summary>
    private object? pendingSaveReceipt;
    private bool syncRequested;

    public void BecomeCurrentGame()
    {
        parts.PartSwapped += Save;
        missions.DailyMissionsUpdated += Save;
        missions.SeasonalMissionsUpdated += Save;
        missions.CareerMilestonesUpdated += Save;
        missions.SeasonProgressUpdated += Save;
        raceResults.RaceWillStart += SaveAndSync;
        raceResults.PlayerWonRace += SaveAndSync;
        raceResults.PlayerLostRace += SaveAndSync;
        inventory.Spent += Save;
        inventory.Earned += Save;
        currency.Spent += Save;
        currency.Earned += Save;
        crateSlots.SlotUpdated += Save;
        crew.CrewChanged += Save;
        sponsorships.SponsorshipActivated += Save;
        ladder.RewardClaimed += Save;
        promoCodes.PromoCodeRedeemed += Save;
    }

    /// <summary>
    /// Mirrors BecomeCurrentGame line by line: an event added there but not removed here would keep
    /// this object saving after its game has been replaced.
    /// </summary>
    public void ResignCurrentGame()
    {
        parts.PartSwapped -= Save;
        missions.DailyMissionsUpdated -= Save;
        missions.SeasonalMissionsUpdated -= Save;
        missions.CareerMilestonesUpdated -= Save;
        missions.SeasonProgressUpdated -= Save;
        raceResults.RaceWillStart -= SaveAndSync;
        raceResults.PlayerWonRace -= SaveAndSync;
        raceResults.PlayerLostRace -= SaveAndSync;
        inventory.Spent -= Save;
        inventory.Earned -= Save;
        currency.Spent -= Save;
        currency.Earned -= Save;
        crateSlots.SlotUpdated -= Save;
        crew.CrewChanged -= Save;
        sponsorships.SponsorshipActivated -= Save;
        ladder.RewardClaimed -= Save;
        promoCodes.PromoCodeRedeemed -= Save;
        threadingUtil.CancelRunLater(pendingSaveReceipt);
        pendingSaveReceipt = null;
    }

    /// <summary>Later requests do not postpone a save that is already waiting.</summary>
    public void ScheduleSave(bool sync)
    {
        // Once set, the flag stays set until DoSave, so a race result followed by a purchase in
        // the same burst still synchronizes.
        syncRequested |= sync;
        // Requests at 0, 0.2 and 0.4 seconds give one save at 0.5; a request at 0.6 starts a new
        // timer.
        pendingSaveReceipt ??= threadingUtil.RunLater(DoSave, SaveDelaySeconds);
    }

    public void DoSave()
    {
        // The flag is copied and both fields are cleared before the save starts, so that an event
        // raised from then on schedules a save of its own.
        var synchronize = syncRequested;
        pendingSaveReceipt = null;
        syncRequested = false;
        AsyncUtil.FireAndForget(saveManager.SaveInBackgroundAsync(synchronize));
    }

    private void Save() => ScheduleSave(sync: false);

    /// <summary>
    /// The generic overloads only fit the handlers to events with one or two arguments, whose
    /// values are ignored.
    /// </summary>
    private void Save<T>(T _) => Save();

    private void Save<T1, T2>(T1 first, T2 second) => Save();

    private void SaveAndSync() => ScheduleSave(sync: true);

    private void SaveAndSync<T>(T _) => SaveAndSync();

    private void SaveAndSync<T1, T2>(T1 first, T2 second) => SaveAndSync();
}
