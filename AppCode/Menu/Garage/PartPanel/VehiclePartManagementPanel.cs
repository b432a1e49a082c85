/*
 * Shows one part per visit, from ShowPart until the hide animation calls Closed. Changes in the
 * view model just mark the panel stale, and Update refreshes it once in the next frame. An upgrade
 * comes back from the controller as an event, is kept as pending, and is played by Update in place
 * of a plain refresh. Close only starts the hide animation; Closed then ends the visit,
 * deactivates the panel and equips the part if Equip was pressed.
 */
using Engine.Injection;
using Engine.UI;
using Engine.UI.Animation;
using Engine.UI.Graphics;
using Lattix.Actions;
using PDLX.Analytics;
using PDLX.GameData;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Menu.Dialogs;
using PDLX.Menu.Garage.Model;
using PDLX.StateMachine.GaragePage;

namespace PDLX.Menu.Garage.PartPanel;

/// <summary>The details of one part or car, with the buttons that upgrade and equip it.</summary>
public sealed class VehiclePartManagementPanel : FocusedPanel
{
    /// <summary>
    /// These three names are also used by the animation setup in PartPanelTemplate, as conditions
    /// and triggers.
    /// </summary>
    internal const string Visible = "Visible";
    internal const string UpgradeAvailable = "Active";
    internal const string UpgradePart = "Upgrade Part";

    /// <summary>
    /// Used for each of the two phases, so the whole upgrade animation takes 0.36 seconds.
    /// </summary>
    private const float StatUpgradePhaseDuration = 0.18f;

    /// <summary>
    /// Null while no part is shown. Members that need a part read Current, which throws in that
    /// case.
    /// </summary>
    private Visit? visit;
    private bool isStale;
    /// <summary>
    /// While true, Update does nothing and the UI takes no input; change it through SetAnimating
    /// alone, which keeps the two together.
    /// </summary>
    private bool isAnimating;

    /// <summary>An upgrade whose animation starts with the next frame.</summary>
    private PartStatsUpgradeTransition? pendingUpgrade;

    [Flags]
    public enum PartManagementContext
    {
        None = 0,
        ShowEquip = 2,
        ShowUpgrade = 4,
        ShowStats = 8,
        ShowAbility = 16,
        ShowRestoration = 32,
        /// <summary>
        /// Leaves out ShowRestoration, so a caller has to ask for that area explicitly.
        /// </summary>
        All = ShowEquip | ShowUpgrade | ShowStats | ShowAbility,
    }

    public required RectTransform PanelRect { get; init; }

    public required Animator PresentationAnimator { get; init; }

    public required PartHeaderView Header { get; init; }

    public required Label PartLevelText { get; init; }

    public required Label PartAbilityText { get; init; }

    public required PartStatRow[] StatRows { get; init; }

    public required SceneObject StatsDisplayContainer { get; init; }

    public required VehiclePartStoryView StoryView { get; init; }

    public required GameButton InspectButton { get; init; }

    public required SceneObject UpgradeArea { get; init; }

    public required GameButton UpgradeButton { get; init; }

    public required Label UpgradeCostText { get; init; }

    public required ProgressBar UpgradeProgress { get; init; }

    public required Animator UpgradeAvailableAnimator { get; init; }

    public required Animator UpgradeAnimator { get; init; }

    public required RewardLanding UpgradeParticles { get; init; }

    public required SceneObject RestorationArea { get; init; }

    public required Label RestorationProgressText { get; init; }

    public required ProgressBar RestorationProgress { get; init; }

    public required SceneObject SwapPartButton { get; init; }

    public required SceneObject SwapVehicleButton { get; init; }

    [InjectedProperty]
    private VehiclePartManagementController Controller { get; set; } = null!;

    [InjectedProperty]
    private SaveData.GameData GameData { get; set; } = null!;

    [InjectedProperty]
    private EditCarState.TransitionToMainGarageState FromEditCar { get; set; } = null!;

    private Visit Current => visit ?? throw new InvalidOperationException("The panel shows no part.");

    /// <param name="origin">The card that the panel grows out of.</param>
    public void ShowPart(RectTransform origin, VehiclePartInstanceData partInstance, PartManagementContext context)
    {
        // The panel may still be showing another part. Its visit must end first, so that its view
        // model is unsubscribed and its closing is reported.
        EndVisit();
        visit = new Visit(partInstance, Controller.GetPartViewModel(partInstance), context);
        visit.ViewModel.Changed += MarkStale;
        // An upgrade left over from the previous part must not be animated on this one.
        pendingUpgrade = null;

        var body = partInstance.Part as VehicleBody;
        PartAbilityText.SceneObject.IsActive = visit.Shows(PartManagementContext.ShowAbility);
        SwapPartButton.IsActive = visit.Shows(PartManagementContext.ShowEquip) && body is null;
        SwapVehicleButton.IsActive = visit.Shows(PartManagementContext.ShowEquip) && body is not null;
        InspectButton.SceneObject.IsActive = !string.IsNullOrWhiteSpace(body?.Story);
        StoryView.Setup(body?.Story ?? "");
        ShowStats();

        // Enabling marks the panel stale, and UpdateUI below clears that mark, which saves a
        // second refresh in the next frame.
        SceneObject.IsActive = true;
        Header.Show(partInstance.Part);
        UpdateUI();
        // Must precede GrowOutOf, which steps the animator into the growing state to read its
        // scale.
        PresentationAnimator.SetBool(Visible, true);
        GrowOutOf(origin);
        AnalyticsMainMenuEvents.PartDetailOpened(
            partInstance.Part.ID,
            partInstance.Part.PartType?.ID,
            partInstance.Level,
            visit.ViewModel.HasPartsToUpgrade
        );
    }

    public void UpdateUI()
    {
        isStale = false;
        PartLevelText.Text = Current.ViewModel.Level;
        ShowAbilityAndCost();
        // Without the stats flag each row gets null and hides itself.
        foreach (var row in StatRows)
            row.Show(Current.Shows(PartManagementContext.ShowStats) ? Current.ViewModel.GetStat(row.Stat) : null);
    }

    public void Upgrade()
    {
        // Set whether or not the upgrade succeeds, for the report at closing. Success arrives
        // separately through OnPartUpgraded.
        Current.HasTriedUpgrade = true;
        Controller.UpgradePart(Current.Part);
    }

    /// <summary>The part is equipped once the panel has closed. Until then nothing else can be opened and no other car chosen.</summary>
    public void Equip()
    {
        // Read by Closed. Input stays off through the hide animation and returns when deactivating
        // the panel runs OnDisabled.
        Current.EquipsOnClose = true;
        SetAnimating(true);
        Close();
    }

    public override void Close() => PresentationAnimator.SetBool(Visible, false);

    /// <summary>Called by the hide animation at its end.</summary>
    public void Closed()
    {
        // Kept in a local because EndVisit clears the field. Equipping comes last, when the panel
        // is already inactive and input is on again.
        var ended = Current;
        EndVisit();
        SceneObject.IsActive = false;
        if (ended.EquipsOnClose)
            Controller.EquipPart(ended.Part);
    }

    public void ToggleStoryView()
    {
        if (StoryView.SceneObject.IsActive)
            ShowStats();
        else
            ShowStory();
    }

    public void ShowStats()
    {
        // Tested before the switch, while the story's flag still tells whether it was open. With
        // the story hidden, Current is not read, so no visit is needed.
        if (StoryView.SceneObject.IsActive && Current.Part.Part is VehicleBody)
            AnalyticsStoryEvents.CarStoryClosed(Current.Part.Part.ID);
        SwitchView(showsStory: false);
    }

    public void ShowStory()
    {
        SwitchView(showsStory: true);
        if (Current.Part.Part is not VehicleBody)
            return;
        // The opening is reported with the count before this story is added, the percentage with
        // the count after. With 3 of 10 read, a new story reports 3 first, then 4 of 10; one read
        // before stops at the first report.
        var (carId, read) = (Current.Part.Part.ID, GameData.ReadCarStories);
        AnalyticsStoryEvents.CarStoryOpened(carId, GameData.OwnedVehicles.Count, read.Count);
        if (read.Contains(carId))
            return;

        read.Add(carId);
        AnalyticsStoryEvents.SetStoriesReadPct(read.Count, GameData.OwnedVehicles.Count);
    }

    protected override void OnEnabled()
    {
        Controller.PartUpgraded += OnPartUpgraded;
        FromEditCar.BeginTransition += OnEditCarClosing;
        base.OnEnabled();
        MarkStale();
    }

    /// <summary>Several changes in one frame cause one refresh, and none interrupts the upgrade animation.</summary>
    protected override void Update()
    {
        if (isAnimating)
            return;

        // A pending upgrade goes first, because a plain refresh would put the new values on screen
        // before they could be animated.
        if (pendingUpgrade is { } upgrade)
            RunStatUpgradeAnimation(upgrade);
        else if (isStale)
            UpdateUI();
    }

    protected override void OnDisabled()
    {
        // Removing the actions also drops the step that would turn input back on, so the next line
        // does it.
        GetComponent<ActionRunner>()?.RemoveAllActions();
        SetAnimating(false);
        pendingUpgrade = null;
        Controller.PartUpgraded -= OnPartUpgraded;
        FromEditCar.BeginTransition -= OnEditCarClosing;
        base.OnDisabled();
    }

    /// <summary>
    /// The view model can outlive the panel and would otherwise keep a handler to it.
    /// </summary>
    protected override void OnDestroyed() => visit?.ViewModel.Changed -= MarkStale;

    private void MarkStale() => isStale = true;

    private void OnEditCarClosing(object? sender, EventArgs e) => Close();

    private void OnPartUpgraded(VehiclePartInstanceData part, PartStatsUpgradeTransition transition)
    {
        // Upgrades of other parts are ignored. This one waits for Update, which does not start it
        // during a running animation.
        if (part == visit?.Part)
            pendingUpgrade = transition;
    }

    private void EndVisit()
    {
        if (visit is null)
            return;

        // Must run while the visit exists: it reports an open story as closed and leaves the stats
        // in view for the next part.
        ShowStats();
        visit.ViewModel.Changed -= MarkStale;
        AnalyticsMainMenuEvents.PartDetailClosed(visit.Part.Part.ID, visit.HasTriedUpgrade, visit.EquipsOnClose);
        visit = null;
    }

    private void SwitchView(bool showsStory)
    {
        StatsDisplayContainer.IsActive = !showsStory;
        StoryView.SceneObject.IsActive = showsStory;
        // The button names the view that a press will open, not the one on screen.
        InspectButton.Title!.Text = showsStory ? "Stats" : "Story";
    }

    private void ShowAbilityAndCost()
    {
        var part = Current.ViewModel;
        PartAbilityText.Text = part.AbilityDescription;
        // A null cost hides the whole upgrade area, even when the context asks for it.
        UpgradeArea.IsActive = Current.Shows(PartManagementContext.ShowUpgrade) && part.UpgradeCost is not null;
        UpgradeCostText.Text = part.UpgradeCost ?? "";
        UpgradeProgress.Share = part.UpgradeProgressAmount;
        UpgradeButton.Style = part.HasPartsToUpgrade ? ButtonStyle.Confirm : ButtonStyle.Default;
        UpgradeAvailableAnimator.SetBool(UpgradeAvailable, part.HasPartsToUpgrade);
        RestorationArea.IsActive = Current.Shows(PartManagementContext.ShowRestoration) && part.RestorationProgressText is not null;
        RestorationProgressText.Text = part.RestorationProgressText ?? "";
        RestorationProgress.Share = part.RestorationProgressAmount;
    }

    /// <summary>First the values count up to the new level, then the previews of the level after it grow.</summary>
    private void RunStatUpgradeAnimation(PartStatsUpgradeTransition upgrade)
    {
        // Cleared at once, or Update would play the same upgrade again after this run.
        pendingUpgrade = null;
        SetAnimating(true);
        UpgradeParticles.Play();
        UpgradeAnimator.SetTrigger(UpgradePart);
        ShowAbilityAndCost();

        var values = new CompositeAction(
            new TextNumberAction(PartLevelText, StatUpgradePhaseDuration, upgrade.Before.LevelNumeric, upgrade.After.LevelNumeric)
        );
        // The empty action makes the second phase last its full time even if no row has a preview
        // to animate.
        var previews = new CompositeAction(new RunnableAction(null, StatUpgradePhaseDuration));
        foreach (var row in StatRows)
        {
            var info = Current.ViewModel.GetStat(row.Stat);
            values.And(row.AnimateValue(upgrade, info, StatUpgradePhaseDuration));
            previews.And(row.AnimatePreview(upgrade, info, StatUpgradePhaseDuration));
        }

        // UpdateUI runs while input is still off, and picks up changes that were marked during the
        // animation. Only then is the panel released.
        this.AddAction(values.Then(previews).ThenRun(UpdateUI).ThenRun(() => SetAnimating(false)));
    }

    /// <summary>The whole UI ignores the player during an animation that a press would cut short.</summary>
    private void SetAnimating(bool value)
    {
        // Input is touched only on a real change, so disabling an idle panel does not turn on
        // events that something else had turned off.
        if (isAnimating != value)
            World.Ui.Events.IsEnabled = !value;
        isAnimating = value;
    }

    /// <summary>Moves the pivot so that, at the scale of the animation's first frame, the panel's centre is on the origin's.</summary>
    private void GrowOutOf(RectTransform origin)
    {
        // A tiny step makes the animator enter the growing state and write its first scale.
        PresentationAnimator.Advance(0.001f);
        var startScale = PanelRect.LocalScale.X;
        // A panel already at full size does not grow again, and the division by 1 - startScale
        // below would fail at 1.
        if (startScale >= 1f)
            return;

        // Measured at full scale, so that the area and the origin's centre are in the same
        // unscaled units.
        PanelRect.LocalScale = Vector3.One;
        var area = PanelRect.Rect;
        var from = PanelRect.InverseTransformPoint(origin.TransformPoint(new Vector3(origin.Rect.Center, 0f))).AsVector2();
        // Solves fixedPoint + startScale * (centre - fixedPoint) = from. With scale 0.25, centre 0
        // and origin -300 it gives -400, and indeed -400 + 0.25 * 400 = -300.
        var fixedPoint = (from - (startScale * area.Center)) / (1f - startScale);
        // The point as a share of the area: for an area from -200 to 200, -400 becomes -0.5. A
        // pivot outside 0 to 1 is normal here.
        var pivot = (fixedPoint - new Vector2(area.X, area.Y)) / area.Size;
        // Changing the pivot alone would shift the panel, so its position moves along: from pivot
        // 0.5 to -0.5 at width 400, that is -400.
        PanelRect.AnchoredPosition += (pivot - PanelRect.Pivot) * area.Size;
        PanelRect.Pivot = pivot;
        PanelRect.LocalScale = new Vector3(startScale);
    }

    /// <summary>One part, from opening the panel to closing it.</summary>
    private sealed record Visit(VehiclePartInstanceData Part, PartViewModel ViewModel, PartManagementContext Context)
    {
        public bool HasTriedUpgrade { get; set; }

        /// <summary>
        /// Set by Equip; decides in Closed whether the part is equipped, and goes into the closing
        /// report.
        /// </summary>
        public bool EquipsOnClose { get; set; }

        public bool Shows(PartManagementContext area) => Context.HasFlag(area);
    }
}
