/*
 * Shows one crate slot and talks to the player about it. Its display overrides update the icon,
 * price, tip and sheen, while CrateSlotsPanel reports through SetAnyUnlocking whether a timer runs
 * in any slot. Failed actions arrive in HandleSlotError, which answers with an offer, the purchase
 * failure flow or an alert. The last question is kept in a field, so that timer updates can
 * rewrite its open dialog and the end of the timer can withdraw it.
 */
using Engine.Injection;
using Engine.UI.Animation;
using Engine.UI.Graphics;
using Lattix.GameData;
using Lattix.Kelvra.TimedUnlockables;
using Lattix.Kelvra.TimedUnlockables.UI;
using Lattix.MessageQueue;
using Lattix.Saving;
using Lattix.Util.Time;
using PDLX.Gameplay.Sounds;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Menu;
using PDLX.Menu.Balances;
using PDLX.Menu.Dialogs;
using PDLX.Tips;

namespace PDLX.Crates.Slots;

/// <summary>One crate slot, with the questions and refusals that its buttons lead to.</summary>
public sealed class CrateSlotView : TimedUnlockableSlotView<Crate, CrateSlotModel, CrateSlotController>
{
    /// <summary>The text component draws this escape as the icon of a video.</summary>
    private const string VideoIcon = @"\ue034";

    /// <summary>
    /// True while any slot is unlocking, not just this one.
    /// </summary>
    private bool isAnyUnlocking;

    /// <summary>What the player was asked last. All questions are about the running timer.</summary>
    private DialogMessage? question;

    public required Image CrateIcon { get; init; }

    /// <summary>What it costs to open a running crate now.</summary>
    public required PriceLabel EarlyUnlockPrice { get; init; }

    /// <summary>Draws the eye to a crate that can be started.</summary>
    public required Animator FilledAnimator { get; init; }

    /// <summary>Draws the eye to a crate that can be opened. It runs whenever its area is shown.</summary>
    public required Animator ReadyToOpenAnimator { get; init; }

    public required SheenDelayAnimator SheenDelay { get; init; }

    [InjectedProperty]
    private GeneralAudioManager GeneralAudio { get; set; } = null!;

    [InjectedProperty]
    private MessageQueueManager Messages { get; set; } = null!;

    [InjectedProperty]
    private IPurchaseResultFactory PurchaseResultFactory { get; set; } = null!;

    [InjectedProperty]
    private TipsService Tips { get; set; } = null!;

    [InjectedProperty]
    private ExpirablesManager Expirables { get; set; } = null!;

    public void SetAnyUnlocking(bool anyUnlocking)
    {
        isAnyUnlocking = anyUnlocking;
        // Without a running timer the question has lost its subject, so it is taken out of the
        // queue.
        if (!isAnyUnlocking && question is not null)
            Messages.GameMessages.Remove(question);
        ShowSheen();
    }

    protected override void UpdateItemDisplay(TimedUnlockSlotViewModel<Crate> viewModel)
    {
        // The image is switched off for an empty slot, so the previous crate's picture doesn't
        // stay visible.
        CrateIcon.IsEnabled = viewModel.Item is not null;
        if (viewModel.Item is { } crate)
            ImageUtil.LoadSpriteWithFade(crate.Thumbnail, CrateIcon, ImageUtil.ItemFadeSeconds);
    }

    protected override void UpdateTimerDisplay(TimedUnlockSlotViewModel<Crate> viewModel)
    {
        base.UpdateTimerDisplay(viewModel);
        // Any other kind of cost, or none, leaves the price and an open dialog as they are.
        if (viewModel.EarlyUnlockCost is not SpendableCurrencyAmount cost)
            return;

        EarlyUnlockPrice.Show(cost.Currency.CurrencyType.IconName(), cost.Amount);
        // While the dialog is open its time and price would go stale, so each timer update
        // rewrites them. The pattern fails, and nothing happens, if no question was asked or its
        // dialog doesn't exist yet.
        if (viewModel.IsUnlocking && question?.Dialog is PDLXDialog dialog)
        {
            dialog.Message = DescribeWait(viewModel.TimeRemaining);
            dialog.RenameButton(0, DescribePrice(cost));
        }
    }

    protected override void UpdateDisplayInternal(TimedUnlockSlotViewModel<Crate> viewModel)
    {
        // The active check keeps a hidden slot from showing the tip.
        if (viewModel is { IsReadyToOpen: true, Item: { } crate } && IsActiveAndEnabled)
            Tips.ShowTip(TipIds.CrateReadyToOpen, "crateSlot", crate.Name, crate.Thumbnail);
        ShowSheen();
    }

    protected override async Task<EarlyUnlockPromptResult> PromptEarlyUnlockAsync(
        TimeSpan timeRemaining,
        ISpendable cost,
        TimeSpan watchVideoSkipTime
    )
    {
        // A positive skip time offers the video. Zero means that the cooldown still runs, so the
        // label is drawn as disabled and shows the time left on SkipCooldownID.
        var skip =
            watchVideoSkipTime > TimeSpan.Zero
                ? $"{VideoIcon}Skip {Describe(watchVideoSkipTime)}"
                : $"<disabled>{VideoIcon}Skip in {Describe(Expirables.GetCurrentTimeRemaining(CrateSlotModel.SkipCooldownID))}";
        var message = new DialogMessage(DescribeWait(timeRemaining), "Open Early", cost.Amount > 0 ? DescribePrice(cost) : null, skip, "❌");
        // Yes stands for the price button and No for the video button. Any other result counts as
        // cancelling.
        return await AskAsync(message) switch
        {
            DialogResult.Yes => EarlyUnlockPromptResult.PayToUnlock,
            DialogResult.No => EarlyUnlockPromptResult.WatchAdToSkipTime,
            _ => EarlyUnlockPromptResult.Cancel,
        };
    }

    /// <summary>
    /// Plays the error tone, then picks one answer. The first two branches need the slot's crate or
    /// its cost; if that is missing, GetAlert returns null for these errors and the tone is the
    /// only response.
    /// </summary>
    protected override void HandleSlotError(TimedUnlockSlotError slotError, int slotIndex)
    {
        if (slotError == TimedUnlockSlotError.None)
            return;

        GeneralAudio.PlayErrorTone();
        var slot = Controller.GetSlotViewModel(slotIndex);
        if (slotError == TimedUnlockSlotError.AnotherSlotUnlocking && slot?.Item is { } crate)
            AsyncUtil.FireAndForget(OfferToOpenNowAsync(crate, slotIndex));
        else if (slotError == TimedUnlockSlotError.InsufficientFunds && slot?.EarlyUnlockCost is { } cost)
            PurchaseResultFactory.CreateFailurePurchaseResult([cost], null).HandlePurchaseResult(null, null, null);
        else if (GetAlert(slotError) is { } alert)
            Messages.GameMessages.QueueAlert(alert);
    }

    protected override Crate? OpenItem()
    {
        // The base class takes the crate out of the slot, and the controller then shows its
        // contents. A null result is passed on too, because CrateSlotOpened ignores it.
        var crate = base.OpenItem();
        Controller.CrateSlotOpened(crate);
        return crate;
    }

    private static string DescribePrice(ISpendable cost) => $"{cost} Open Now!";

    private static string DescribeWait(TimeSpan time) => $"Crate opens in: {Describe(time)}";

    private static string Describe(TimeSpan time) => TimeUtil.StringFromTimespan(time, unitsToDisplay: 2);

    /// <summary>
    /// Null means that no alert is queued. That holds for AnotherSlotUnlocking and
    /// InsufficientFunds, which HandleSlotError answers in other ways.
    /// </summary>
    private static string? GetAlert(TimedUnlockSlotError error) =>
        error switch
        {
            TimedUnlockSlotError.InvalidItem => "Invalid crate!",
            TimedUnlockSlotError.AllSlotsFull => CrateSlotModel.SlotsFullText,
            TimedUnlockSlotError.CannotUnlockEarly => "This crate can't be unlocked early!",
            TimedUnlockSlotError.NoTimeLeftToSkip => "This crate is ready to open now!",
            _ => null,
        };

    private void ShowSheen()
    {
        // The sheen invites the player to start a crate, which is refused while another one is
        // unlocking, so it rests during that time.
        FilledAnimator.SetBool(Sheen.Active, !isAnyUnlocking);
        SheenDelay.SyncPhase();
    }

    private async Task OfferToOpenNowAsync(Crate crate, int slotIndex)
    {
        var text = $"Another crate is already unlocking! Open this Crate now for {crate.EarlyUnlockCost}?";
        // The result goes back through HandleSlotError, so a player who agrees but lacks the funds
        // ends up in the purchase failure flow.
        if (await AskAsync(new DialogMessage(text, "Confirm", cancel: null)) == DialogResult.Yes)
            HandleSlotError(Controller.TryEarlyUnlock(slotIndex), slotIndex);
    }

    private async Task<DialogResult> AskAsync(DialogMessage message)
    {
        // Stored before the wait, because UpdateTimerDisplay and SetAnyUnlocking need the message
        // while its dialog is still open.
        question = message;
        return (await Messages.GameMessages.QueueMessageAsync(message)).Result;
    }
}
