/*
 * Adds analytics, a notification prompt and the reward flow to the generic slot controller. Each
 * unlock attempt goes to the base class first, and the extras follow only if it reports no error.
 */
using Lattix.Kelvra.TimedUnlockables;
using PDLX.Analytics;
using PDLX.Notifications;
using PDLX.Rewards;

namespace PDLX.Crates.Slots;

/// <summary>Starts, speeds up and opens the crates in the slots.</summary>
public sealed class CrateSlotController(
    CrateSlotModel model,
    RewardProcessingService rewards,
    CrateNotificationPrompter notificationPrompter
) : TimedUnlockSlotController<Crate, CrateSlotModel>(model)
{
    public override TimedUnlockSlotError TryStartUnlocking(int slotIndex)
    {
        // Read before the base call, so the event names the crate that was in the slot when the
        // attempt began.
        var crateID = Model.GetSlot(slotIndex)?.ItemID;
        var error = base.TryStartUnlocking(slotIndex);
        if (error != TimedUnlockSlotError.None)
            return error;

        AnalyticsCrateEvents.CrateUnlockStarted(crateID);
        notificationPrompter.TryPromptForUnlockStart(slotIndex);
        return error;
    }

    public override TimedUnlockSlotError TryEarlyUnlock(int slotIndex)
    {
        var crateID = Model.GetSlot(slotIndex)?.ItemID;
        var error = base.TryEarlyUnlock(slotIndex);
        if (error == TimedUnlockSlotError.None)
            AnalyticsCrateEvents.CrateEarlyUnlock(crateID!);
        return error;
    }

    public TimedUnlockSlotError AdvanceUnlockTimeBySeconds(double seconds) =>
        AdvanceUnlockTime(TimeSpan.FromSeconds(seconds), TimedUnlockSkipTimeSource.Game);

    /// <summary>Shows the contents of a crate that has left its slot.</summary>
    public void CrateSlotOpened(Crate? crate)
    {
        // Null means that no crate was opened, and nothing is shown.
        if (crate is not null)
            rewards.ProcessCrateAsync(crate);
    }

    /// <summary>
    /// The query is lazy, so slots are tried in order and the search stops at the first crate. If
    /// slot 0 gives null and slot 1 a crate, slot 2 is not touched.
    /// </summary>
    public void OpenFirstReadyCrate() =>
        CrateSlotOpened(
            Enumerable.Range(0, Model.GetSlots().Count).Select(OpenItemInSlot).FirstOrDefault(static crate => crate is not null)
        );
}
