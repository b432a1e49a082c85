/*
 * Shows one part on a PartCard and keeps it current. Initialize fetches the part's view model and
 * loads the pictures, then FollowViewModel subscribes to its changes and copies its values to the
 * card. The subscription lasts only while the component is enabled; enabling it again also
 * refreshes the card, which catches up on missed changes. ShowUpgrade alone draws the upgrade bar,
 * from the view model or from an override, and Empty turns the card into a blank slot without a
 * view model.
 */
using Engine.Injection;
using Engine.UI;
using Engine.UI.Animation;
using Engine.UI.Graphics;
using Lattix.Actions;
using Lattix.Badges;
using Lattix.DependencyInjection;
using PDLX.GameData;
using PDLX.Kit.Controls;
using PDLX.Kit.Dragging;
using PDLX.Menu.Garage.Model;

namespace PDLX.Menu.Garage.Parts;

/// <summary>The card of one part or car, wherever parts are listed. While active it follows the part's view model.</summary>
public sealed class VehiclePartSelectionButton : UiComponent, IInjectOnLoad, IDraggable, IVehiclePartView
{
    internal const string Flash = "Flash";

    private const float TextHoldSeconds = 3f;
    private const float TextFadeSeconds = 0.2f;

    private PartViewModel? viewModel;
    /// <summary>
    /// While this is set, changes of the view model leave the upgrade bar alone. Unbind clears it,
    /// so Empty ends an override as well.
    /// </summary>
    private UpgradeDisplay? upgradeOverride;
    private bool alternatesText;
    /// <summary>
    /// The part whose pictures were last requested, so that showing the same part again loads
    /// nothing. It is null after Empty.
    /// </summary>
    private VehiclePart? displayedPart;

    public required PartCard Card { get; init; }

    public required Animator UpgradeAvailableFlash { get; init; }

    public required GrayscaleMaterialModifier[] GrayscaleModifiers { get; init; }

    /// <summary>Whether the equipped part gets a frame.</summary>
    public bool ShowsEquipped { get; set; }

    public BadgeView? NewBadgeView { get; set; }

    public float SmallScale { get; set; } = 0.6f;

    /// <summary>Null for an empty slot.</summary>
    [NotSerialized]
    public VehiclePartInstanceData? PartInstance { get; private set; }

    [NotSerialized]
    public VehiclePartType? PartType { get; private set; }

    public RectTransform DragSourceRect => Rect;

    [InjectedProperty]
    private VehiclePartManagementController Controller { get; set; } = null!;

    private Label CountText => Card.Upgrade.Text;

    /// <param name="scaleDown">Shrinks the card to <see cref="SmallScale"/>.</param>
    /// <param name="showStatic">Lets the material count alternate with "Upgrade" while one is affordable.</param>
    /// <param name="quantity">Shown on a tag, for a card that stands for several at once.</param>
    public void Initialize(VehiclePartInstanceData partInstance, bool scaleDown = false, bool showStatic = false, string? quantity = null)
    {
        // The handler must come off the old view model before the field is replaced, or the card
        // would go on reacting to the earlier part.
        Unbind();
        PartInstance = partInstance;
        PartType = partInstance.Part.PartType;
        alternatesText = showStatic;
        viewModel = Controller.GetPartViewModel(partInstance);
        LoadPictures(partInstance.Part);
        NewBadgeView?.ResetChildLocation(partInstance.Part.ID);
        Card.QuantityTag.IsActive = !string.IsNullOrEmpty(quantity);
        Card.Quantity.Text = quantity ?? "";
        if (scaleDown)
            Transform.LocalScale = new Vector3(SmallScale);
        // An enabled card has had its OnEnabled call already, so it must subscribe here. A
        // disabled one waits for OnEnabled; subscribing now would make it subscribe twice.
        if (IsActiveAndEnabled)
            FollowViewModel();
    }

    void IVehiclePartView.Initialize(VehiclePartInstanceData part) => Initialize(part);

    /// <summary>Shows other progress than the upgrade material, until the next <see cref="Initialize"/>.</summary>
    public void OverrideUpgradeDisplay(string? upgradePartCount, float upgradeProgressAmount, bool hasPartsToUpgrade)
    {
        upgradeOverride = new UpgradeDisplay(upgradePartCount, upgradeProgressAmount, hasPartsToUpgrade);
        // Drawn at once, because the view model may not change for a long time.
        ShowUpgrade(upgradeOverride, alternates: true);
    }

    public void Empty(VehiclePartType partType)
    {
        Unbind();
        PartInstance = null;
        PartType = partType;
        // Forgetting the part makes the next Initialize load its pictures even if it is the same
        // part, which is needed because the picture is made transparent below.
        displayedPart = null;
        Card.Title.Text = "Empty";
        Card.Level.Text = "";
        Card.Picture.Color = Color.White.WithAlpha(0f);
        Card.Card.ShowRarity(Kit.Palette.Seam);
        ShowUpgrade(new UpgradeDisplay(null, 0f, false), alternates: false);
    }

    public void SetUpgradeAvailableFlashing(bool flashing) => UpgradeAvailableFlash.SetBool(Flash, flashing);

    /// <summary>
    /// False for an empty slot, which has no view model, and for a part that the player does not
    /// own.
    /// </summary>
    public bool CanBeginDrag() => viewModel is { IsOwned: true };

    public object? GetDragPayloadForDrop() => PartInstance;

    protected override void OnEnabled() => FollowViewModel();

    /// <summary>
    /// Removing a handler that was not added does nothing, so this also holds for a card that was
    /// never bound.
    /// </summary>
    protected override void OnDisabled() => viewModel?.Changed -= UpdateFromViewModel;

    private void Unbind()
    {
        viewModel?.Changed -= UpdateFromViewModel;
        viewModel = null;
        upgradeOverride = null;
    }

    private void FollowViewModel()
    {
        viewModel?.Changed += UpdateFromViewModel;
        UpdateFromViewModel();
    }

    private void LoadPictures(VehiclePart part)
    {
        if (part.Rarity != displayedPart?.Rarity)
        {
            part.Rarity?.LoadPartCardPlayBackground(Card.Card.Surface);

            // The previous background stays until the new one has loaded, so that the card does not blink.
            Card.Card.Surface.Color = Color.White;
        }

        if (part != displayedPart)
            part.LoadThumbnail(Card.Picture);
        displayedPart = part;
    }

    private void UpdateFromViewModel()
    {
        // An empty slot ends here, which is why Empty writes its own texts and colours.
        if (viewModel is null)
            return;

        Card.Title.Text = viewModel.Name;
        Card.Level.Text = viewModel.Level;
        // ShowsEquipped is read only here, so setting it later shows at the next change or
        // Initialize.
        Card.Card.IsChosen = ShowsEquipped && viewModel.IsEquippedPart;
        foreach (var modifier in GrayscaleModifiers)
            modifier.GrayscaleStrengthValue = viewModel.IsOwned ? 0f : 1f;
        if (upgradeOverride is null)
            ShowUpgrade(
                new UpgradeDisplay(viewModel.UpgradeCostTruncated, viewModel.UpgradeProgressAmount, viewModel.HasPartsToUpgrade),
                alternatesText
            );
    }

    private void ShowUpgrade(UpgradeDisplay display, bool alternates)
    {
        Card.UpgradeMarker.IsActive = display.IsAffordable;

        // An empty bar would look as if a part at the highest level still lacked all the material for the next one.
        Card.Upgrade.SceneObject.IsActive = display.Count is not null;
        // Progress can exceed a full bar: material for one and a half upgrades gives 1.5 and is
        // drawn as 1.
        Card.Upgrade.Fill.FillAmount = Math.Min(1f, display.Progress);
        // A fade still running would later overwrite the new count, and may have left the label
        // half transparent, so the actions are removed before colour and text are set.
        // FadeTo(CountText.Text) below then reads the count while the label still shows it.
        CountText.GetComponent<ActionRunner>()?.RemoveAllActions();
        CountText.Color = CountText.Color.WithAlpha(1f);
        CountText.Text = display.Count ?? "";
        if (display.IsAffordable && alternates)
            CountText.AddAction(FadeTo("Upgrade").Then(FadeTo(CountText.Text)).RepeatForever());
    }

    /// <summary>
    /// Holds the present text for 3 s, fades it out, swaps it while invisible and fades the new one
    /// in. With three steps of 0.2 s each text takes about 3.6 s, and a full round of "Upgrade" and
    /// count about 7.2 s.
    /// </summary>
    private SequenceAction FadeTo(string text) =>
        new RunnableAction(null, TextHoldSeconds)
            .Then(new FadeAction(CountText, TextFadeSeconds, 1f, 0f))
            .ThenRun(() => CountText.Text = text)
            .ThenWait(TextFadeSeconds)
            .Then(new FadeAction(CountText, TextFadeSeconds, 0f, 1f));

    private sealed record UpgradeDisplay(string? Count, float Progress, bool IsAffordable);
}
