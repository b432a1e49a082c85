/*
 * Shows where the player stands in the crate loop and lets a tester move that position, award
 * tokens and open the resulting crates. The position is the spent count of the loop token in the
 * inventory, so there is no separate index to keep in step. Build reads it once and hands it to
 * the helpers, whose captions and handlers keep that number. Whatever moves the position must
 * therefore end in Rebuild, either through AddAction or by calling it directly.
 */
using Engine.Injection;
using Lattix.Saving;
using PDLX.Crates;
using PDLX.Rewards;

namespace PDLX.DesignConsole.Economy;

/// <summary>Previews and moves the player's position in the sequence of crates, and hands out its tokens.</summary>
public sealed class DesignConsoleCrateLoopScreen() : SaveGameCheatScreen("Crate Loop")
{
    private const string Source = "Design Console";
    private const int MaxRange = 100;

    /// <summary>How many positions the preview shows on each side of the current one.</summary>
    private int range = 5;

    private CrateLoop Loop => Configuration.CrateLoop;

    [InjectedProperty]
    private InventoryManager Inventory { get; set; } = null!;

    [InjectedProperty]
    private CrateService Crates { get; set; } = null!;

    [InjectedProperty]
    private PDLXRewardDataContext RewardContext { get; set; } = null!;

    [InjectedProperty]
    private RewardProcessingService Rewards { get; set; } = null!;

    protected override void Build()
    {
        // Each count is widened to long before summing, because Sum over int throws on overflow.
        AddText(() => $"Pending to open: {Configuration.Inventory.GetItems<Crate>().Sum(crate => (long)Inventory[crate.ID])}");
        AddAction("Cancel and clear pending crates", Crates.CancelAndClearPendingCratesToProcess);
        AddSpace();
        AddPlusMinusControl("Total Crates Opened", () => Data.TotalCratesOpened, count => Data.TotalCratesOpened = count);
        AddText("Next Milestone", DescribeNextMilestone);
        // Without a loop token there is no position to show or change, so only the general
        // controls and the crate sequence appear.
        if (Loop.LoopToken is { ID: var token })
        {
            var index = Inventory.GetTotalSpent(token);
            AddLoopState(token, index);
            AddIndexControls(token, index);
            AddTokenControls(token, index);
        }

        AddSequence();
    }

    /// <summary>
    /// Takes the nearest of the milestones' next occurrences. Min passes over null values and gives
    /// null when nothing else is left, which becomes "None". With 7 crates opened and the nearest
    /// milestone at 10, the text is "#10 (in 3 crates)"; at 9 opened it is "#10 (in 1 crate)".
    /// </summary>
    private string DescribeNextMilestone()
    {
        var opened = Data.TotalCratesOpened;
        if (Configuration.CrateMilestones.Milestones.Min(milestone => milestone.GetNextOccurrenceAfter(opened)) is not { } next)
            return "None";

        // Widened to long because the opened count is freely editable, and a large negative one
        // would overflow an int subtraction.
        var left = (long)next - opened;
        return $"#{next} (in {left} crate{(left == 1 ? "" : "s")})";
    }

    private void AddLoopState(string token, int index)
    {
        AddSection("<b>Current Loop State</b>");
        AddText($"Current Index (Spent): {index}");
        AddText($"Earned: {Inventory.GetTotalEarned(token)}");
        AddSpace();
        AddIntTextField("<b>Preview Range</b>:", () => range, SetRange, 0, MaxRange);
        // The preview yields 2 * range + 1 lines, so the default range of 5 gives 11.
        foreach (var (text, color) in CrateLoopPreview.Describe(Loop, Crates, index, range))
            AddText(text).ContentColor = color;
    }

    private void AddIndexControls(string token, int index)
    {
        // Must stay in the same order as the captions in the grid below, because the grid reports
        // only the position of the clicked caption. With range 5 and index 20, the fourth caption
        // "+10" picks steps[3] and moves the loop to 30.
        int[] steps = [-2 * range, -1, 1, 2 * range];
        AddSection("<b>Modify Index</b>");
        AddIntTextField("Target Index:", () => index, target => SetLoopToIndex(token, target), min: 0);
        AddButton("Reset to Start (Index 0)", () => SetLoopToIndex(token, 0));
        AddSelectionGrid(
            null,
            -1,
            [$"-{2 * range}", "-1", "+1", $"+{2 * range}"],
            step => SetLoopToIndex(token, (long)index + steps[step])
        );
    }

    private void AddTokenControls(string token, int index)
    {
        AddSection("<b>Test Token Award</b>");
        // A negative slot index means that no slot is empty.
        AddText(Data.CrateSlots.GetFirstEmptySlotIndex() is >= 0 and var slot ? $"Next empty slot: {slot}" : "No empty slots!");
        // The caption names the crate at the current index, while the click applies a reward of
        // one loop token and leaves the choice of crate to SelectCrates. The rebuild afterwards
        // brings the caption up to date.
        AddAction(
            $"Add Next Crate To Slot ({CrateLoopPreview.NameOf(Crates.GetCrateInLoopAtIndex(index))})",
            () => Crates.SelectCrates(new RewardData().AddInventory(token, 1)).Apply(RewardContext, Source)
        );
        AddAction("Empty all slots", () => Data.CrateSlots.Slots.ForEach(static slot => slot.Clear()));
        AddSpace();
        AddAction("Add Token to Inventory", () => Inventory.AwardInGame(token, 1));

        var held = Inventory[token];
        if (held < 1)
            AddText("No tokens in inventory to process");
        else if (held == 1)
            AddButton("Process Next Token in Inventory", ProcessTokens);
        else
            AddButton($"Process all {held} Tokens in inventory\n(Requires viewing {held} crate opening sequences)", ProcessTokens);
    }

    private void AddSequence()
    {
        var (initial, looping) = (Loop.InitialCrates, Loop.LoopingCrates);
        AddSection("<b>Crate Sequence</b>");
        AddText($"Total Crates: {initial.Length + looping.Length} ({initial.Length} initial, {looping.Length} looping)");
        // Initial and looping crates are counted together, so a crate found twice in the first
        // part and once in the second shows 3.
        foreach (var same in initial.Concat(looping).GroupBy(static crate => crate))
            AddText($"{CrateLoopPreview.NameOf(same.Key)}: {same.Count()}");
    }

    /// <summary>
    /// The number of preview lines and the size of the large steps are fixed during Build, so a new
    /// range needs a rebuild.
    /// </summary>
    private void SetRange(int positions)
    {
        range = positions;
        Rebuild();
    }

    /// <summary>The position is the number of tokens spent. As many count as earned, so none is left over.</summary>
    private void SetLoopToIndex(string token, long target)
    {
        // The step buttons can go below zero, unlike the text field with its minimum of 0. The
        // lower bound is -int.MaxValue, the same floor that the preview uses for its first
        // position.
        var index = (int)Math.Clamp(target, -int.MaxValue, int.MaxValue);
        Inventory.Inventory.SetOwned(token, false);
        Inventory.Inventory.SetEarned(token, index);
        Inventory.Inventory.SetSpent(token, index);
        Rebuild();
    }

    /// <summary>
    /// Returns at once while the crate opening runs on. Coins are prepared as soon as the rewards
    /// are awarded, before the callbacks for dismissed cards dispense them. The rebuild belongs in
    /// that first callback because the button itself does not rebuild, and the token counts have
    /// changed by then.
    /// </summary>
    private void ProcessTokens() =>
        AsyncUtil.FireAndForget(
            Crates.ProcessNextCrateAsync(
                onRewardsAwarded: rewards =>
                {
                    Rewards.PrepareToDispenseCoinsPerRewardEntry(rewards);
                    Rebuild();
                },
                onEntryDismissed: card => AsyncUtil.FireAndForget(Rewards.DispenseCoinsForCrateSlotResultAsync(card)),
                onAllDismissed: rewards => AsyncUtil.FireAndForget(Rewards.DispensePreparedCoinsFromRewardAsync(rewards))
            )
        );
}
