/*
 * Draws one card of an opened crate and animates the count on its bar. DisplayReward or
 * DisplayText fills the card, and DisplayReward stores in progress the counts that CountUp,
 * ShowCount and OnDestroyed later read. CrateDialog then calls PrepareReveal and queues FlyTo,
 * RevealFace and CountUp in that order. The methods that return an IAction leave it to the caller
 * to run it. After a zap the same card is reused: Hide turns it away, DisplayReward fills it with
 * the new result, and RevealFace and CountUp follow again.
 */
using Engine.Injection;
using Engine.UI;
using Engine.UI.Graphics;
using Lattix.Actions;
using Lattix.Badges;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.Saving;
using PDLX.GameData;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Menu.Balances;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.Parts;
using PDLX.Rewards;
using PDLX.SaveData;

namespace PDLX.Crates.Opening;

/// <summary>One card of an opened crate: material for a part, parts for a restoration, or any other reward in words.</summary>
public sealed class CrateDialogCardEntry : Component, IInjectOnLoad
{
    private const string AmountFormat = "+{0}";

    /// <summary>
    /// Null while the card shows words instead of a part. It must be set before ShowCount is
    /// called.
    /// </summary>
    private CrateCardProgress? progress;

    public required TwoSidedCard Sides { get; init; }

    /// <summary>
    /// FlyTo fades this in during the first half of the flight; the dialog fades it out when the
    /// cards are collected.
    /// </summary>
    public required CanvasGroup CanvasGroup { get; init; }

    public required VehiclePartSelectionButton PartDisplay { get; init; }

    public required SceneObject TextDisplay { get; init; }

    public required Label Text { get; init; }

    public required Image TextPicture { get; init; }

    public required SceneObject AmountAddedContainer { get; init; }

    public required Label AmountAddedText { get; init; }

    public required GameButton ZapButton { get; init; }

    /// <summary>
    /// Plays when the flight of FlyTo has ended.
    /// </summary>
    public required RewardLanding RevealEffect { get; init; }

    public required RewardLanding ZapEffect { get; init; }

    /// <summary>Null for a card that only bears a text.</summary>
    [NotSerialized]
    public CrateSlotResult? LastDisplayedSlotResult { get; private set; }

    /// <summary>Whether the card is drawn small, because many are shown at once.</summary>
    [NotSerialized]
    public bool CompactSlot { get; private set; }

    /// <summary>
    /// The button's active state is the only record of the offer: RevealZap sets it after its
    /// delay, and HideZap clears it.
    /// </summary>
    public bool IsZapOffered => ZapButton.SceneObject.IsActive;

    [InjectedProperty]
    private PDLXRewardDataContext Context { get; set; } = null!;

    [InjectedProperty]
    private IBadgeService Badges { get; set; } = null!;

    [InjectedProperty]
    private GameDataManager Garage { get; set; } = null!;

    [InjectedProperty]
    private CarRestorationModel Restoration { get; set; } = null!;

    /// <summary>Shows the counts as they were before the crate.</summary>
    public void DisplayReward(CrateSlotResult slotResult, bool compactSlot)
    {
        CompactSlot = compactSlot;
        var entry = slotResult.RewardEntry;
        progress = GetDisplayInfo(slotResult);
        if (progress is null)
        {
            // Rewards without a bar are put into words, and the picture is loaded afterwards
            // because DisplayText makes it transparent.
            DisplayText(entry.GetDisplayString(Context, includeQuantity: true) ?? "Empty");
            RewardPictures.Describe(entry, Context.AppConfiguration)?.LoadIcon(TextPicture);
        }
        else
        {
            ShowPart(true);
            PartDisplay.Initialize(progress.Part, scaleDown: false, showStatic: false, quantity: null);
            // Follows Initialize, because it overrides the upgrade display of the part that was
            // just set.
            ShowCount(progress.Before);
            AmountAddedText.Text = "+0";
        }

        // Stays last: DisplayText, called above for rewards in words, sets this to null.
        LastDisplayedSlotResult = slotResult;
    }

    public void DisplayText(string text)
    {
        LastDisplayedSlotResult = null;
        progress = null;
        ShowPart(false);
        Text.Text = text;
        // A picture left from an earlier reward must not show beside a plain text.
        TextPicture.Color = Color.White.WithAlpha(0f);
    }

    /// <summary>Turns the card face down, and hides it until it flies.</summary>
    public void PrepareReveal()
    {
        Sides.Degrees = TwoSidedCard.FaceDown;
        CanvasGroup.Alpha = 0f;
        HideZap();
    }

    /// <param name="position">An anchored position.</param>
    public IAction FlyTo(Vector2 position, float duration) =>
        (SceneObject.Rect.MoveTo(duration, position).EaseOut() & new FadeAction(CanvasGroup, duration / 2f, 1f)).ThenRun(RevealEffect.Play);

    /// <summary>
    /// Ends at 0 degrees, with the face towards the player.
    /// </summary>
    public IAction RevealFace(float duration) => Sides.Turn(duration, TwoSidedCard.FaceDown, 0f);

    /// <summary>
    /// Turns on to the negative angle, so that RevealFace, which starts at the positive one, seems
    /// to continue the same spin. The zap button goes once the face is hidden.
    /// </summary>
    public IAction Hide(float duration) => Sides.Turn(duration, 0f, -TwoSidedCard.FaceDown).ThenRun(HideZap);

    /// <summary>Updates the price and the balance at once; the action shows the button when the time has passed.</summary>
    public IAction RevealZap(ISpendable zapCost, float duration)
    {
        var zaps = Context.Currency.GetCurrency(CurrencyType.Zaps);
        ZapButton.Title!.Text = $"Zap {CurrencyType.Zaps.Symbol()}{zapCost.Amount}/{zaps.DisplayBalance}";
        return new RunnableAction(null, duration).ThenRun(() => ZapButton.SceneObject.IsActive = true);
    }

    public void HideZap() => ZapButton.SceneObject.IsActive = false;

    public void PlayZapEffect()
    {
        // Drops a count that is still running on this card. It would go on with the old part's
        // numbers after DisplayReward has replaced progress.
        this.GetActionRunner().RemoveAllActions();
        ZapEffect.Play();
    }

    /// <summary>Counts the amount up, and after a delay adds it to the card's bar.</summary>
    /// <param name="slotResult">The result on display. One that has no bar counts nothing.</param>
    public IAction CountUp(float delay, float duration, CrateSlotResult? slotResult) =>
        slotResult is null || progress is not { } counted
            ? new RunnableAction(null)
            : new TextNumberAction(AmountAddedText, duration / 2f, 0, slotResult.RewardEntry.Amount, AmountFormat)
                .ThenWait(delay)
                .Then(new RunnableBezierAction(duration / 2f, count => ShowCount(count[0]), [counted.Before, counted.Owned]));

    /// <summary>Null for a reward that is neither material nor project parts.</summary>
    public CrateCardProgress? GetDisplayInfo(CrateSlotResult slot)
    {
        var amount = slot.RewardEntry.Amount;
        if (slot.VehiclePart is { Rarity.PartsUpgradeCost: var costs } part)
        {
            // A part that the player does not own is shown at its starting level.
            var instance =
                Garage.GetOwnedInstances(part).FirstOrDefault()
                ?? new VehiclePartInstanceData(part, part.StartingLevel, alreadySeen: false);
            // The material was granted before the card is shown, so this count already includes
            // it, and the count before the crate is found by subtraction.
            var owned = Context.Inventory[part.UpgradeMaterial!.ID];
            // At least 1, because ShowCount divides by it.
            var required = Math.Max(1, costs[instance.Level - 1]);
            // True only when this card's amount crosses the threshold. With 12 owned and 10
            // required, an amount of 4 means 8 before, so the upgrade is new; an amount of 2 means
            // 10 before, so it was possible already.
            var isNewUpgrade = instance.Level <= costs.Length && owned >= required && owned - amount < required;
            return new CrateCardProgress(
                instance,
                Math.Max(0, owned - amount),
                owned,
                required,
                isNewUpgrade,
                count => $"<b>{count}</b>/{required:N0}"
            );
        }

        // Project parts need a vehicle body, because the card pictures that body.
        if (
            slot.RewardEntry is not RewardEntryInventory { ItemID: var id }
            || Context.AppConfiguration.Inventory.Get(id) is not ProjectPart { UnlockedVehicleBody: { } body } project
        )
            return null;

        var collected = Restoration.PartsOwnedClamped(project);
        var texts = Restoration.GetRestorationEntryViewModel(project);
        return new CrateCardProgress(
            new VehiclePartInstanceData(body, 1, alreadySeen: false),
            Math.Max(0, collected - amount),
            collected,
            project.QuantityNeeded,
            IsNewUpgrade: false,
            count => texts.GetProgressText(count).Text
        );
    }

    /// <summary>Badges the part also when the player collects before its count has ended.</summary>
    protected override void OnDestroyed()
    {
        // After a zap, progress belongs to the new part, so the part that was exchanged gets no
        // badge from this card.
        if (progress is { IsNewUpgrade: true })
            Badges.SetChildVisible(Context.AppConfiguration.BadgeLocations.UpgradeableParts, progress.Part.Part.ID, true);
    }

    private void ShowPart(bool isPart)
    {
        PartDisplay.SceneObject.IsActive = isPart;
        AmountAddedContainer.IsActive = isPart;
        TextDisplay.IsActive = !isPart;
    }

    /// <summary>
    /// The count is fractional while it runs. From 8 to 12 with 10 required, 9.6 shows the text for
    /// 9 and a bar of 0.96; the upgrade is marked from 10 on, and the bar's value ends at 1.2.
    /// </summary>
    private void ShowCount(float count)
    {
        var shown = progress!;
        PartDisplay.OverrideUpgradeDisplay(
            shown.Describe((int)count),
            count / shown.Required,
            shown.IsNewUpgrade && count >= shown.Required
        );
    }
}
