using Lattix.GameData;
using Lattix.Kelvra.ConvertibleItemLoop;
using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Util.Maths;
using PDLX.Analytics;
using PDLX.Crates.Opening;
using PDLX.GameData;
using PDLX.Menu;
using PDLX.Menu.Garage.Model;
using PDLX.Rewards;
using PDLX.Rewards.Entries;
using PDLX.SaveData;

namespace PDLX.Crates;

/// <summary>
/// Hands out crates in the order of the crate loop, and opens them. The contents are granted and saved before the dialog shows them,
/// so a dialog that is interrupted comes back with the same cards.
/// </summary>
public sealed class CrateService(
    PDLXRewardDataContext context,
    PrefabLocator prefabs,
    MessageQueueManager messages,
    GameDataManager garage,
    SaveData.GameData gameData,
    InventoryManager inventory,
    RandomNumberGenerator rng,
    CrateZapper zapper,
    CarRestorationModel restoration
)
{
    private const string Source = "Crate Opening";

    private readonly ConvertibleItemLoopService<Crate> loop = new(context.AppConfiguration.CrateLoop, inventory);

    /// <summary>Ends when the crate on display has been collected. There is one pending record, so the next crate waits for this.</summary>
    private Task display = Task.CompletedTask;

    /// <summary>Raised once for each crate with its contents after all zaps, when its dialog has closed.</summary>
    public event Action<Crate, RewardData>? CrateOpened;

    private InventoryItemDatabase Catalogue => context.AppConfiguration.Inventory;

    /// <summary>The reward with its loop tokens replaced by the crates that are due. The loop moves on when they get their slots.</summary>
    public RewardData SelectCrates(RewardData rewardData) =>
        loop.ConvertLoopTokensInReward(
            rewardData,
            static (crate, index) => new RewardEntryCrateSlot(crate.ID, advanceCrateLoop: true, index: index)
        );

    /// <summary>The first crate that the reward would put into a slot; null for none.</summary>
    public RewardEntryCrateSlot? GetSlottedCrate(RewardData rewardData) =>
        SelectCrates(rewardData).OfType<RewardEntryCrateSlot>().FirstOrDefault();

    public void AdvanceCrateLoop() => loop.AdvanceLoop();

    public Crate? GetCrateInLoopAtIndex(int index) => loop.GetItemAtIndex(index);

    public void ConvertCrateLoopTokensInInventory() =>
        loop.ConvertItemsFromLoopTokens(crate =>
        {
            if (crate is not null)
                inventory.AwardInGame(crate.ID, 1);
        });

    /// <summary>The crate that has been opened but not collected; null for none.</summary>
    public Crate? GetPendingCrate() => gameData.PendingCrateData.Crate;

    /// <summary>Removes every crate that the player holds.</summary>
    public void CancelAndClearPendingCratesToProcess()
    {
        foreach (var crate in Catalogue.GetItems<Crate>().Where(crate => inventory[crate.ID] > 0))
            inventory.Spend(crate.ID, inventory[crate.ID]);
    }

    /// <summary>Shows the pending crate again, or else opens the first one that the player holds. Without either, nothing is called.</summary>
    /// <inheritdoc cref="ProcessCrateAsync"/>
    public async Task ProcessNextCrateAsync(
        Action<RewardData>? onRewardsAwarded = null,
        Action<CrateSlotResult?>? onEntryDismissed = null,
        Action<RewardData>? onAllDismissed = null
    )
    {
        while (!display.IsCompleted)
            await display;
        if (gameData.PendingCrateData.HasPendingDisplay)
        {
            await ResumePendingCrateDisplayAsync(onRewardsAwarded, onEntryDismissed);
            return;
        }

        ConvertCrateLoopTokensInInventory();
        var next = Array.Find(Catalogue.GetItems<Crate>(), crate => inventory[crate.ID] > 0);
        await ProcessCrateAsync(next, onRewardsAwarded, onEntryDismissed, onAllDismissed);
    }

    /// <summary>Opens a crate that the player holds, and ends when its dialog has closed.</summary>
    /// <param name="onRewardsAwarded">Receives the contents before the dialog, and what each zap changes.</param>
    /// <param name="onEntryDismissed">Receives each card as it leaves; null for the card of an empty crate.</param>
    /// <param name="onAllDismissed">Receives the contents after all zaps, when the dialog of a newly opened crate has closed.</param>
    public async Task ProcessCrateAsync(
        Crate? crate,
        Action<RewardData>? onRewardsAwarded = null,
        Action<CrateSlotResult?>? onEntryDismissed = null,
        Action<RewardData>? onAllDismissed = null
    )
    {
        while (!display.IsCompleted)
            await display;
        if (crate is null || !inventory.Spend(crate.ID, 1))
            return;

        var milestoneRewards = context.AppConfiguration.CrateMilestones.GetMilestoneReward(++gameData.TotalCratesOpened);
        var slots = crate.CalculateContents(context, garage, inventory, restoration, rng, milestoneRewards);
        AnalyticsCrateEvents.CrateOpened(crate, slots);
        gameData.CrateHistory.Record(crate, slots);
        var rewards = Sum(slots);
        rewards.Apply(context, Source);
        onRewardsAwarded?.Invoke(rewards);
        gameData.PendingCrateData.Save(crate, slots);
        await ShowAsync(crate, slots, onRewardsAwarded, onEntryDismissed);
        var kept = Sum(slots);
        onAllDismissed?.Invoke(kept);
        CrateOpened?.Invoke(crate, kept);
    }

    /// <summary>Shows the saved cards of an interrupted opening again. They were granted then.</summary>
    public async Task ResumePendingCrateDisplayAsync(
        Action<RewardData>? onRewardsAwarded = null,
        Action<CrateSlotResult?>? onEntryDismissed = null
    )
    {
        if (GetPendingCrate() is not { } crate)
        {
            gameData.PendingCrateData.Clear();
            return;
        }

        var slots = ReconstructSlotResults(gameData.PendingCrateData);
        onRewardsAwarded?.Invoke(Sum(slots));
        await ShowAsync(crate, slots, onRewardsAwarded, onEntryDismissed);
        CrateOpened?.Invoke(crate, Sum(slots));
    }

    /// <summary>Leaves out what the catalogue no longer has.</summary>
    public List<CrateSlotResult> ReconstructSlotResults(PendingCrateData pending)
    {
        var selection = new CrateSelectionContext(rng);
        return [.. pending.SlotResults.Select(Restore).OfType<CrateSlotResult>()];

        CrateSlotResult? Restore(CrateSlotSaveData saved)
        {
            if (string.IsNullOrEmpty(saved.VehiclePartID))
                return saved.GenericReward is [var entry, ..] ? new CrateSlotResult(entry) : null;
            if (Catalogue.Get(saved.VehiclePartID) is not VehiclePart part)
                return null;

            var alternates = (saved.AlternatePartIDs ?? []).Select(id => Catalogue.Get(id)).OfType<VehiclePart>();
            return new CrateSlotResult(part, saved.Amount, selection.RestoreSelection(part, alternates), selection);
        }
    }

    /// <summary>The function gives the card that replaces a zapped one; null when the zap is not possible.</summary>
    public Func<CrateSlotResult, CrateSlotResult?> CreateZapHandler(Action<RewardData>? onRewardsAwarded) =>
        slot => zapper.Zap(slot, onRewardsAwarded);

    private static RewardData Sum(List<CrateSlotResult> slots) => new(slots.Select(static slot => slot.RewardEntry));

    /// <param name="slots">Receives the cards that take the place of zapped ones.</param>
    private async Task ShowAsync(
        Crate crate,
        List<CrateSlotResult> slots,
        Action<RewardData>? onRewardsAwarded,
        Action<CrateSlotResult?>? onEntryDismissed
    )
    {
        // A system message can displace the dialog. It is then built again, and must show the zaps made so far.
        var zap = CreateZapHandler(onRewardsAwarded);
        var message = new LoadedPrefabDialogMessage(
            prefabs.CrateDialogPrefab,
            dialog => dialog.GetComponent<CrateDialog>()!.Initialize(crate, slots, Replace, zapper.Cost, onEntryDismissed)
        );
        await (display = WaitForDialogAsync());

        async Task WaitForDialogAsync()
        {
            await messages.GameMessages.QueueMessageAsync(message);
            gameData.PendingCrateData.Clear();
        }

        CrateSlotResult? Replace(CrateSlotResult slot) => zap(slot) is { } zapped ? slots[slots.IndexOf(slot)] = zapped : null;
    }
}
