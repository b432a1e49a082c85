/*
 * Displays the selected car's durability as a bar and a number, with a button for a quick repair.
 * Show reads the values afresh and Hide removes the widget at once, while FadeOut lets it
 * disappear gradually. Nothing updates the display in between except a press of the wrench.
 * Repairing is tied to the PreLaunchPullback state of the race manager given to Initialize.
 */
using Engine.Injection;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Lattix.Actions;
using Lattix.DependencyInjection;
using Lattix.GameData;
using PDLX.Gameplay.Race;
using PDLX.Kit;
using PDLX.Menu.Garage.Model;

namespace PDLX.Gameplay.Hud;

/// <summary>Shows before the launch how worn the car is, and offers to mend it.</summary>
public sealed class DurabilityWidget : UiComponent, IInjectOnLoad
{
    private const string RepairSource = "Race HUD";
    private const float FadeSeconds = 0.18f;
    private const float GreenAbove = 0.6f;
    private const float YellowFrom = 0.25f;
    private const float BarAlpha = 0.75f;

    private RacingGameManager? raceManager;

    public required CanvasGroup Group { get; set; }

    public required Image DurabilityBarFill { get; set; }

    public required Image DurabilityBarColor { get; set; }

    public Button? WrenchButton { get; set; }

    public required Label DurabilityValue { get; set; }

    [InjectedProperty]
    private GarageController Garage { get; set; } = null!;

    [InjectedProperty]
    private DurabilityController Durability { get; set; } = null!;

    [InjectedProperty]
    private QuickRepairController Repair { get; set; } = null!;

    [InjectedProperty]
    private IPurchaseResultFactory PurchaseResults { get; set; } = null!;

    /// <summary>
    /// False without a race manager too, so the wrench does nothing before Initialize.
    /// </summary>
    private bool CanRepairNow => raceManager is { CurrentRaceState: RacingGameManager.RaceState.PreLaunchPullback };

    public void Initialize(RacingGameManager gameManager)
    {
        raceManager = gameManager;
        WrenchButton?.Clicked.Add(SpendPreLaunchWrench);
    }

    public void Show()
    {
        Refresh();
        SetVisible(true);
    }

    public void Hide() => SetVisible(false);

    public void FadeOut()
    {
        if (!SceneObject.IsActive)
            return;

        // Input ends with the start of the fade, so a vanishing button can't be pressed. The
        // object itself stays active, only transparent.
        Group.IsInteractable = Group.BlocksHits = false;
        var runner = this.GetActionRunner();
        runner.FinishToNextBreakPoint();
        runner.AddAction(new FadeAction(Group, FadeSeconds, 1f, 0f));
    }

    private void SetVisible(bool visible)
    {
        // A fade still running would go on lowering the alpha set below and make a widget just
        // shown disappear.
        this.GetActionRunner().RemoveAllActions();
        Group.Alpha = 1f;
        SceneObject.IsActive = Group.IsInteractable = Group.BlocksHits = visible;
    }

    private void Refresh()
    {
        var car = Garage.GetSelectedVehicleData();
        var (durability, most) = (Durability.GetCurrentPartialDurabilityForVehicle(car), car.MaxDurability);
        // A car with no maximum counts as empty, which avoids dividing by zero and gives the
        // orange bar.
        var share = most > 0 ? durability / most : 0f;
        DurabilityBarFill.FillAmount = share;
        DurabilityBarColor.Color = (
            share > GreenAbove ? Palette.SignalGreen
            : share >= YellowFrom ? Palette.GradeYellow
            : Palette.GradeOrange
        ).WithAlpha(BarAlpha);
        DurabilityValue.Text = $"{MathF.Round(durability)}/{most}";
        if (WrenchButton is null)
            return;

        // Whether the wrench can be pressed depends on the race state, whether it is seen on the
        // car. It can therefore be visible but disabled.
        WrenchButton.IsInteractable = CanRepairNow;
        WrenchButton.SceneObject.IsActive = Repair.CanQuickRepair(car);
    }

    private void SpendPreLaunchWrench()
    {
        // Checked again because the race may have moved on since Refresh last set the button.
        if (!CanRepairNow)
            return;

        // When the cost can't be met, the failed purchase result takes over and no repair is
        // tried.
        if (Repair.CanAffordQuickRepair)
            Repair.TryQuickRepair(Garage.GetSelectedVehicleData(), RepairSource);
        else
            PurchaseResults.CreateFailurePurchaseResult(Repair.QuickRepairCost, null).HandlePurchaseResult();
        // Shows the mended durability, and hides the wrench if the car no longer qualifies for a
        // repair.
        Refresh();
    }
}
