using Engine.Injection;
using Engine.UI;
using Lattix.Actions;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.MessageQueue;
using Lattix.Saving;
using PDLX.FlyingCoins;
using PDLX.GameData;
using PDLX.Menu;

namespace PDLX.Crates.Opening;

/// <summary>
/// Shows what was in a crate: the crate bursts open, and its cards fly out, turn over and count up. The player may zap cards, then
/// collects them. The contents have been granted before.
/// </summary>
public sealed class CrateDialog : Component, IDialog, IFocusable, IInjectOnLoad
{
    private const float FadeSeconds = 0.15f;
    private const float CardSeconds = 0.12f;
    private const float CardFadeSeconds = 0.05f;
    private const float CountSeconds = 1f;

    private readonly List<(CrateDialogCardEntry Card, FlyingCoinSourceComponent Anchor)> cards = [];
    private Func<CrateSlotResult, CrateSlotResult?> zap = static _ => null;
    private ISpendable zapCost = null!;
    private Action<CrateSlotResult?>? entryDismissed;
    private bool canBeDismissed;

    /// <summary>Everything but the cards.</summary>
    public required CanvasGroup OverlayCanvasGroup { get; init; }

    public required CrateStage Stage { get; init; }

    public required CrateSounds Sounds { get; init; }

    /// <summary>Stays inactive, at the place from which the cards fly.</summary>
    public required CrateDialogCardEntry EntryTemplate { get; init; }

    public required SceneObject RewardCardsContainer { get; init; }

    /// <summary>Appears when the cards can be collected.</summary>
    public required SceneObject CollectButton { get; init; }

    public AbstractDialog.DialogDismissedCallback? Callback { get; set; }

    public IDictionary<string, object?>? DismissedInfo => null;

    public bool Dismissed { get; private set; }

    public int FocusPriority => FocusPriorities.Dialog;

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    [InjectedProperty]
    private RewardDataContext Context { get; set; } = null!;

    [InjectedProperty]
    private FocusManager FocusManager { get; set; } = null!;

    /// <param name="zapCallback">Pays for a zap and gives the new card; null when it is not possible.</param>
    /// <param name="entryDismissedCallback">Receives each card as it leaves.</param>
    public void Initialize(
        Crate crate,
        IEnumerable<CrateSlotResult> slotResults,
        Func<CrateSlotResult, CrateSlotResult?> zapCallback,
        ISpendable zapCost,
        Action<CrateSlotResult?>? entryDismissedCallback
    )
    {
        zap = zapCallback;
        this.zapCost = zapCost;
        entryDismissed = entryDismissedCallback;
        BuildRewardCards([.. slotResults.OrderBy(HasWideImage)]);
        PlayIntroSequence(crate);
    }

    public void OnDismissClicked()
    {
        if (!canBeDismissed)
            return;

        canBeDismissed = false;
        BeginDispersal();
    }

    public void OnZapClicked(CrateDialogCardEntry card)
    {
        if (!canBeDismissed || card is not { IsZapOffered: true, LastDisplayedSlotResult: { } old } || zap(old) is not { } zapped)
            return;

        // One zap at a time: nothing can be zapped or collected until the card has turned.
        canBeDismissed = false;
        Sounds.PlayZap();
        card.PlayZapEffect();
        AssignFlyingCoinSource(cards.Find(entry => entry.Card == card).Anchor, zapped);
        this.AddAction(card.Hide(CardSeconds));
        this.AddAction(() => card.DisplayReward(zapped));
        this.AddAction(card.RevealFace(CardSeconds));
        this.AddAction(() => card.CountUp(CardSeconds, CountSeconds));
        this.AddAction(AwaitPlayer);
    }

    public IFocusable.BackPressedResult BackPressed()
    {
        var result = canBeDismissed ? IFocusable.BackPressedResult.Handled : IFocusable.BackPressedResult.Canceled;
        OnDismissClicked();
        return result;
    }

    public void Dismiss()
    {
        if (Dismissed)
            return;

        Dismissed = true;
        SceneObject.Destroy();
        Callback?.Invoke(this, DialogResult.Dismissed);
    }

    protected override void OnEnabled() => FocusManager.PushFocus(this);

    protected override void OnDisabled() => FocusManager.PopFocus(this);

    private bool HasWideImage(CrateSlotResult slot) =>
        slot.RewardEntry is RewardEntryInventory { ItemID: var id }
        && Context.AppConfiguration.Inventory.Get(id) is IDisplayableItem { WideImage: true };

    private void BuildRewardCards(List<CrateSlotResult> slots)
    {
        var layout = new CrateCardLayout(Math.Max(1, slots.Count));
        for (var i = 0; i < layout.Count; i++)
        {
            var anchor = SceneObject
                .CreateUi("Card place", RewardCardsContainer)
                .AddComponent(new FlyingCoinSourceComponent { Temporary = true });
            anchor.SceneObject.Rect.Place(new Vector2(0.5f), layout.GetPosition(i), Vector2.Zero);
            var card = DI.Instantiate(EntryTemplate, RewardCardsContainer)!;
            card.Transform.LocalScale = new Vector3(layout.Scale);
            card.ZapButton.Clicked.Add(() => OnZapClicked(card));
            card.SceneObject.IsActive = true;
            if (slots.Count == 0)
            {
                card.DisplayText("This crate was empty.");
            }
            else
            {
                card.DisplayReward(slots[i]);
                AssignFlyingCoinSource(anchor, slots[i]);
            }

            card.PrepareReveal();
            cards.Add((card, anchor));
        }
    }

    private void AssignFlyingCoinSource(FlyingCoinSourceComponent anchor, CrateSlotResult slot) =>
        anchor.CoinType = slot.RewardEntry.ToFlyingCoinType(Context);

    private void PlayIntroSequence(Crate crate)
    {
        Stage.Load(crate);
        this.AddAction(new FadeAction(OverlayCanvasGroup, FadeSeconds, 0f, 1f));
        this.AddAction(Stage.Open());
        foreach (var (card, anchor) in cards)
        {
            this.AddAction(card.FlyTo(anchor.SceneObject.Rect.AnchoredPosition, CardSeconds));
            this.AddAction(Sounds.PlayCardFlip);
        }

        foreach (var (card, _) in cards)
        {
            this.AddAction(card.RevealFace(CardSeconds));
            this.AddAction(Sounds.PlayCardReveal);
            this.AddAction(() => card.CountUp(CardSeconds, CountSeconds));
        }

        this.AddWait(CardSeconds);
        this.AddAction(AwaitPlayer);
    }

    private void AwaitPlayer()
    {
        canBeDismissed = true;
        CollectButton.IsActive = true;
        foreach (var (card, _) in cards)
            card.OfferZap(zapCost);
    }

    private void BeginDispersal()
    {
        CollectButton.IsActive = false;
        foreach (var (card, _) in cards)
            card.HideZap();
        this.AddAction(Stage.Leave(FadeSeconds));
        this.AddAction(new FadeAction(OverlayCanvasGroup, FadeSeconds, 0f));
        foreach (var (card, _) in cards)
        {
            this.AddAction(() => entryDismissed?.Invoke(card.LastDisplayedSlotResult));
            this.AddAction(new FadeAction(card.CanvasGroup, CardFadeSeconds, 0f));
        }

        this.AddAction(Dismiss);
    }
}
