/*
 * Draws one slot from the controller's snapshots and passes clicks back to it. Initialize ties the
 * view to a slot index and subscribes to SlotUpdated; from then on a change of that slot redraws
 * the view, while Update refreshes just the timer in between. Clicks do not redraw anything
 * themselves: a successful operation makes the model raise its event, which comes back here.
 * Subclasses supply the item's look, the prompt and the handling of errors.
 */
using Engine.Injection;
using Engine.UI.Graphics;
using Lattix.Ads.IncentivizedVideos;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.Util.Time;

namespace Lattix.Kelvra.TimedUnlockables.UI;

/// <summary>Shows one slot: one of four areas for its state, and the time that is left.</summary>
public abstract class TimedUnlockableSlotView<T, TModel, TController> : Component, IInjectOnLoad
    where T : class, ITimedUnlockable
    where TModel : TimedUnlockSlotModel<T>
    where TController : TimedUnlockSlotController<T, TModel>
{
    private const string AdPoint = "Skip_Time";
    private const double RefreshSeconds = 1.0;
    private const int TimerUnits = 3;

    private double lastUpdate;
    private bool isUnlocking;

    public enum EarlyUnlockPromptResult
    {
        PayToUnlock = 0,
        WatchAdToSkipTime = 1,
        Cancel = 2,
    }

    public required SceneObject EmptySlotArea { get; init; }

    public required SceneObject FilledSlotArea { get; init; }

    public required SceneObject UnlockingSlotArea { get; init; }

    public required SceneObject ReadyToOpenArea { get; init; }

    public required Label CountdownTimerText { get; init; }

    [NotSerialized]
    public int SlotIndex { get; private set; } = -1;

    /// <summary>The item on display; null for an empty slot.</summary>
    [NotSerialized]
    public T? Item { get; private set; }

    [InjectedProperty]
    protected TController Controller { get; private set; } = null!;

    [InjectedProperty]
    private Func<IncentivizedVideoLoader> VideoLoader { get; set; } = null!;

    /// <summary>
    /// Call it once, after Controller has been injected: each call subscribes again, while
    /// OnDestroyed unsubscribes once. The first display is drawn here because the event only
    /// reports later changes.
    /// </summary>
    public void Initialize(int slotIndex)
    {
        SlotIndex = slotIndex;
        Controller.SlotUpdated += OnSlotUpdated;
        UpdateDisplay();
    }

    public void OnStartUnlockClicked() => HandleSlotError(Controller.TryStartUnlocking(SlotIndex), SlotIndex);

    public void OnEarlyUnlockClicked() => AsyncUtil.FireAndForget(OfferEarlyUnlockAsync());

    public void OnOpenItemClicked() => OpenItem();

    protected TimedUnlockSlotError SkipUnlockTimeForCurrentSlot(TimeSpan duration, string source) =>
        Controller.AdvanceUnlockTimeForSlot(SlotIndex, duration, source);

    /// <summary>Called whenever the slot has changed, after everything else is shown.</summary>
    protected virtual void UpdateDisplayInternal(TimedUnlockSlotViewModel<T> viewModel) { }

    /// <summary>Called when the slot holds another item than before.</summary>
    protected virtual void UpdateItemDisplay(TimedUnlockSlotViewModel<T> viewModel) { }

    /// <summary>Also called once a second while the timer runs.</summary>
    protected virtual void UpdateTimerDisplay(TimedUnlockSlotViewModel<T> viewModel) =>
        CountdownTimerText.Text = viewModel switch
        {
            { IsReadyToOpen: true } => "Done",
            { IsEmpty: true } => "",
            _ => TimeUtil.StringFromTimespan(viewModel.TimeRemaining, TimerUnits, showSmallestEmptyUnits: true),
        };

    /// <summary>Asks how the player wants to shorten the wait. Unless overridden, the answer is to pay.</summary>
    protected virtual Task<EarlyUnlockPromptResult> PromptEarlyUnlockAsync(
        TimeSpan timeRemaining,
        ISpendable cost,
        TimeSpan watchVideoSkipTime
    ) => Task.FromResult(EarlyUnlockPromptResult.PayToUnlock);

    /// <summary>
    /// Also receives None, as the click handlers pass on the result unchecked, so an override must
    /// not take a call for a failure.
    /// </summary>
    protected virtual void HandleSlotError(TimedUnlockSlotError slotError, int slotIndex) { }

    protected virtual T? OpenItem() => Controller.OpenItemInSlot(SlotIndex);

    protected override void Update()
    {
        if (!isUnlocking || Clock.Time - lastUpdate < RefreshSeconds)
            return;

        lastUpdate = Clock.Time;
        if (Controller.GetSlotViewModel(SlotIndex) is { IsEmpty: false } viewModel)
            UpdateTimerDisplay(viewModel);
    }

    protected override void OnDestroyed()
    {
        // The index is still -1 if Initialize never ran; then there is no subscription to remove.
        if (SlotIndex >= 0)
            Controller.SlotUpdated -= OnSlotUpdated;
    }

    private void OnSlotUpdated(int slotIndex)
    {
        if (slotIndex == SlotIndex)
            UpdateDisplay();
    }

    private void UpdateDisplay()
    {
        if (Controller.GetSlotViewModel(SlotIndex) is not { } viewModel)
            return;

        // The model's IsUnlocking stays true for a ready slot, so readiness has to be excluded;
        // with that, exactly one of the four areas is active.
        isUnlocking = viewModel is { IsUnlocking: true, IsReadyToOpen: false };
        EmptySlotArea.IsActive = viewModel.IsEmpty;
        FilledSlotArea.IsActive = viewModel is { IsEmpty: false, IsUnlocking: false };
        UnlockingSlotArea.IsActive = isUnlocking;
        ReadyToOpenArea.IsActive = viewModel.IsReadyToOpen;
        // Compares references. Item starts as null, so a slot that is empty when first drawn does
        // not cause a call of UpdateItemDisplay.
        if (viewModel.Item != Item)
        {
            Item = viewModel.Item;
            UpdateItemDisplay(viewModel);
        }

        UpdateTimerDisplay(viewModel);
        // Makes Update wait a full second after a redraw before it writes the timer again.
        lastUpdate = Clock.Time;
        UpdateDisplayInternal(viewModel);
    }

    private async Task OfferEarlyUnlockAsync()
    {
        // Without a cost there is no prompt, for instance when the slot is empty or ready, or when
        // it waits and no other slot is counting down.
        if (Controller.GetSlotViewModel(SlotIndex) is not { EarlyUnlockCost: { } cost } offer)
            return;

        // The offer dates from before the prompt, and the timer runs on meanwhile. TryEarlyUnlock
        // works out the price again: at 100 for 4 hours, an offer made with 1 hour left shows 25,
        // but paying with 30 minutes left costs 13.
        switch (await PromptEarlyUnlockAsync(offer.TimeRemaining, cost, offer.WatchVideoSkipTime))
        {
            case EarlyUnlockPromptResult.PayToUnlock:
                HandleSlotError(Controller.TryEarlyUnlock(SlotIndex), SlotIndex);
                break;
            // Unless the loader answers true, no case matches and nothing is skipped, as with
            // Cancel.
            case EarlyUnlockPromptResult.WatchAdToSkipTime when await VideoLoader().InitializeAndLoadWithDefaultHandlerAsync(AdPoint):
                // Grants the time that was shown in the prompt. If the slot is not counting down
                // at this point, the model answers NoTimeLeftToSkip.
                HandleSlotError(SkipUnlockTimeForCurrentSlot(offer.WatchVideoSkipTime, TimedUnlockSkipTimeSource.Ad), SlotIndex);
                break;
        }
    }
}
