using Engine.Injection;
using Engine.UI;
using Lattix.Actions;
using Lattix.DependencyInjection;
using Lattix.GameData;
using Lattix.Saving;
using PDLX.FlyingCoins;
using PDLX.GameData;
using PDLX.Menu;
using PDLX.Menu.Dialogs;
using PDLX.Tips;

namespace PDLX.Crates.Opening;

/// <summary>
/// Shows what was in a crate: the crate bursts open, and its cards fly out, turn over and count up. The player may zap cards, then
/// collects them. The contents have been granted before.
/// </summary>
public sealed class CrateDialog : FocusedDialog
{
    private const float FadeSeconds = 0.15f;
    private const float CardSeconds = 0.12f;
    private const float CardFadeSeconds = 0.05f;
    private const float CountSeconds = 1f;

    /// <summary>More cards are still shown, but become too small to read.</summary>
    private const int MostCards = 9;

    private readonly List<(CrateDialogCardEntry Card, RewardCardTargetPosition Anchor)> cards = [];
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

    /// <summary>Lets a tip open in front of the cards. In the message queue it would wait until they are collected.</summary>
    public required TipsDisplayTarget TipsTarget { get; init; }

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    [InjectedProperty]
    private RewardDataContext Context { get; set; } = null!;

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
        this.AddAction(() => card.DisplayReward(zapped, card.CompactSlot));
        this.AddAction(card.RevealFace(CardSeconds));
        this.AddAction(() => StartCountUp(card));
        this.AddAction(AwaitPlayer);
    }

    public override IFocusable.BackPressedResult BackPressed()
    {
        var result = canBeDismissed ? IFocusable.BackPressedResult.Handled : IFocusable.BackPressedResult.Canceled;
        OnDismissClicked();
        return result;
    }

    private static void StartCountUp(CrateDialogCardEntry card) =>
        card.AddAction(card.CountUp(CardSeconds, CountSeconds, card.LastDisplayedSlotResult));

    private bool HasWideImage(CrateSlotResult slot) =>
        slot.RewardEntry is RewardEntryInventory { ItemID: var id }
        && Context.AppConfiguration.Inventory.Get(id) is IDisplayableItem { WideImage: true };

    private void BuildRewardCards(List<CrateSlotResult> slots)
    {
        if (slots.Count > MostCards)
            Log.E($"Unsupported number of reward entries in crate: {slots.Count}");

        var layout = new CrateCardLayout(Math.Max(1, slots.Count));
        for (var i = 0; i < layout.Count; i++)
        {
            var anchor = layout.AddAnchor(RewardCardsContainer, i);
            var card = DI.Instantiate(EntryTemplate, RewardCardsContainer)!;
            card.Transform.LocalScale = new Vector3(anchor.CardScale);
            card.ZapButton.Clicked.Add(() => OnZapClicked(card));
            card.SceneObject.IsActive = true;
            if (slots.Count == 0)
            {
                card.DisplayText("This crate was empty.");
            }
            else
            {
                card.DisplayReward(slots[i], anchor.Compact);
                AssignFlyingCoinSource(anchor, slots[i]);
            }

            card.PrepareReveal();
            cards.Add((card, anchor));
        }
    }

    private void AssignFlyingCoinSource(RewardCardTargetPosition anchor, CrateSlotResult slot) =>
        anchor.FlyingCoinSourceComponent.CoinType = slot.RewardEntry.ToFlyingCoinType(Context);

    private void PlayIntroSequence(Crate crate)
    {
        Stage.Load(crate);
        this.AddAction(new FadeAction(OverlayCanvasGroup, FadeSeconds, 0f, 1f));
        this.AddAction(Stage.Open());
        foreach (var (card, anchor) in cards)
        {
            this.AddAction(card.FlyTo(anchor.Rect.AnchoredPosition, CardSeconds));
            this.AddAction(Sounds.PlayCardFlip);
        }

        foreach (var (card, _) in cards)
        {
            this.AddAction(card.RevealFace(CardSeconds));
            this.AddAction(Sounds.PlayCardReveal);
            this.AddAction(() => StartCountUp(card));
        }

        this.AddAction(AwaitPlayer);
    }

    /// <summary>Offers the zaps that are possible now, then lets the cards be collected.</summary>
    private void AwaitPlayer()
    {
        var offers = new CompositeAction(new RunnableAction(null, CardSeconds));
        foreach (var (card, _) in cards)
        {
            if (card.LastDisplayedSlotResult is { CanZap: true } && zapCost.CanAfford())
                offers.And(card.RevealZap(zapCost, CardSeconds));
            else
                card.HideZap();
        }

        this.AddAction(offers.ThenRun(() => canBeDismissed = CollectButton.IsActive = true));
    }

    private void BeginDispersal()
    {
        CollectButton.IsActive = false;
        TipsTarget.IsEnabled = false;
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
