/*
 * Plays the garage as a player would, from upgrades, part swaps and car changes to the camera,
 * restorations and repairs. Each test gets its own licensed game, which the class holds and
 * disposes. The helpers at the end prepare the inventory, open the garage and press buttons; Press
 * also waits out the animation, so a test calls Player.Press directly where it wants to look or
 * act in the middle of one. Results are read from the models as well as from the screen, so that
 * the two can't drift apart unnoticed.
 */
using Engine.Input;
using Engine.UI.Controls;
using Lattix.Saving;
using PDLX.GameData;
using PDLX.Kit.Controls;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.PartList;
using PDLX.Menu.Garage.PartPanel;
using PDLX.Menu.Garage.Parts;
using PDLX.Menu.Garage.Stage;
using PDLX.Menu.Garage.Stats;
using PDLX.Menu.Shop;
using PDLX.StateMachine.GaragePage;
using PDLX.StateMachine.MainMenu;
using Tests.AppCode.Menu.Garage;

namespace Tests.Play;

public sealed class GarageTests : IDisposable
{
    private const double AnimationSeconds = 0.5;

    /// <summary>
    /// A point on the screen where the car stands in the main view, from which a drag turns the
    /// camera.
    /// </summary>
    private static readonly Vector2 OverCar = new(760f, 380f);

    private readonly HeadlessGame game = HeadlessGame.StartLicensed();

    private UiDriver Player => game.Player;

    private AppConfiguration Catalogue => game.Resolve<AppConfiguration>();

    private GarageController Garage => game.Resolve<GarageController>();

    private InventoryManager Inventory => game.Resolve<InventoryManager>();

    /// <summary>
    /// Looked up on each use, so after a swap it is the newly fitted engine and not the one from
    /// before.
    /// </summary>
    private VehiclePartInstanceData Engine => Garage.GetSelectedParts().First(static fitted => fitted.Part is EngineVehiclePart);

    private GarageStage Stage => game.Test.World.Scenes.Find<GarageStage>()!;

    public void Dispose() => game.Dispose();

    [Fact]
    public void An_upgrade_counts_up_in_two_phases_while_the_screen_ignores_the_player()
    {
        Afford(Engine.Part);
        OpenGarage();
        Press("Engine slot");
        Press($"{Engine.Part.Name} card");
        var power = Player.Find<PartStatRow>("Power");
        // The amount bar ends at the present value and the upgrade bar at what the next level
        // would give; the upgrade has to move the first to where the second was.
        var (barBefore, bandBefore) = (power.AmountBar.AnchorMax.X, power.UpgradeAmountBar.AnchorMax.X);

        Player.Press("Upgrade part");
        // At 0.08 seconds the first phase is under way: the amount bar is between its old and new
        // ends while the upgrade bar has not moved yet.
        game.Test.Advance(0.08);
        Assert.InRange(power.AmountBar.AnchorMax.X, barBefore + 0.001f, bandBefore - 0.001f);
        Assert.Equal(bandBefore, power.UpgradeAmountBar.AnchorMax.X);
        // This press falls into the animation and must be lost. If it counted, the level below
        // would be 3 instead of 2.
        Player.Press("Upgrade part");

        game.Test.Advance(AnimationSeconds);
        Assert.Equal(2, Engine.Level);
        // In the second phase the upgrade bar moves on to show the level after this one.
        Assert.Equal(bandBefore, power.AmountBar.AnchorMax.X, 0.001f);
        Assert.True(power.UpgradeAmountBar.AnchorMax.X > bandBefore);
        Assert.Equal($"{Garage.StatsContext!["power"]:N0}", Player.Find<VehicleStatRow>("Power row").CurrentText.Text);
        // The same button works again once the animation is over, which shows that the screen was
        // released.
        Press("Upgrade part");
        Assert.Equal(3, Engine.Level);
    }

    [Fact]
    public void The_next_race_is_faster_with_an_upgraded_engine_and_faster_still_with_a_better_one()
    {
        var stock = RaceAndGetTime();

        Afford(Engine.Part);
        OpenGarage();
        // Two upgrades are bought before the garage is left, to make the gain large enough to
        // measure.
        foreach (var button in (string[])["Engine slot", "Engine slot", "Upgrade part", "Upgrade part", "Close part", "Done", "Home"])
            Press(button);
        var upgraded = RaceAndGetTime();

        var better = GiveBestEngine();
        OpenGarage();
        Press("Edit car");
        Player.Drag($"{better.Name} card", "Engine slot");
        Press("Done");
        Press("Home");
        var swapped = RaceAndGetTime();

        // A shorter time is a faster car. The margins of 0.02 and 0.3 seconds keep a negligible
        // gain from passing.
        Assert.True(upgraded < stock - 0.02f && swapped < upgraded - 0.3f, $"The times were {stock}, {upgraded} and {swapped}.");
    }

    [Fact]
    public void The_sign_follows_the_camera_and_is_parked_out_of_view_while_the_car_is_edited()
    {
        var sign = Stage.Sign.GetComponent<VehicleDataFollowCamera>()!;
        // Taken before the garage opens, while the sign is still in its parking place.
        var parked = sign.Transform.Position;
        OpenGarage();
        TurnAndZoom(OverCar);
        // The sign trails the camera, so it gets three seconds to catch up before the two places
        // are compared.
        game.Test.Advance(3.0);
        Assert.InRange(
            Vector3.Distance(sign.FacingViewportPosition, sign.TargetCamera.WorldToViewport(sign.Transform.Position)),
            0f,
            0.02f
        );
        // A dot product close to -1 means that the sign looks against the camera's direction, and
        // so towards the viewer.
        Assert.InRange(Vector3.Dot(sign.Transform.Forward, sign.TargetCamera.Transform.Forward), -1f, -0.9f);

        Press("Edit car");

        Assert.InRange(Vector3.Distance(parked, sign.Transform.Position), 0f, 0.05f);
        // The viewport ends at 1, so a height above 1.1 is clear of its upper edge.
        Assert.True(sign.TargetCamera.WorldToViewport(parked).Y > 1.1f, "The parked sign is in view.");
    }

    [Fact]
    public void An_upgrade_without_the_material_is_refused_with_a_word()
    {
        SpendMaterial(Engine.Part);
        OpenGarage();
        // A long press opens the part without switching to the editing view, hence the check that
        // the state is still the main one.
        Player.PressLong("Engine slot", 0.7);
        game.Test.Advance(AnimationSeconds);
        Assert.IsType<MainGarageState>(game.Resolve<GaragePageStateMachine>().CurrentState);

        Press("Upgrade part");

        Assert.Equal(1, Engine.Level);
        Assert.True(Player.Shows($"You need more {Engine.Part.Name} parts!"));
    }

    [Fact]
    public void A_shortage_of_cash_leads_from_the_open_part_to_the_shop()
    {
        Afford(Engine.Part);
        // Has to follow Afford, which sets the cash to 50,000; now the material suffices and only
        // money is short.
        Inventory.ResetToValue(nameof(CurrencyType.Cash), 0);
        var sections = new List<string>();
        game.Resolve<ShopPageModel>().ScrollToSection += sections.Add;
        OpenGarage();
        Press("Engine slot");
        Press($"{Engine.Part.Name} card");

        Press("Upgrade part");
        Press("Get More Cash");

        Player.WaitUntil(() => game.Resolve<MainMenuStateMachine>().CurrentState is StorePageState, "the shop");
        // The shop must be asked once, and for the cash section only.
        Assert.Equal([ShopPageModel.CashHeader], sections);
        Assert.Equal(1, Engine.Level);
    }

    [Fact]
    public void A_dragged_part_is_previewed_and_fits_only_its_own_slot()
    {
        var better = GiveBestEngine();
        OpenGarage();
        Press("Edit car");
        var row = Player.Find<VehicleStatRow>("Power row");
        var (previews, lit) = (new HashSet<bool>(), new HashSet<string>());
        // The drag runs inside a single call, so its passing states are sampled here, whenever the
        // stats are updated.
        Garage.StatsUpdated += () =>
        {
            previews.Add(row.Preview.IsActive);
            lit.UnionWith(game.Test.World.Scenes.FindAll<GarageEquippedPartDropSlot>().Where(IsLit).Select(static slot => slot.Name));
        };

        Player.Drag($"{better.Name} card", "Intake slot");
        Assert.NotSame(better, Engine.Part);
        // Both values must have been seen: the preview came up during the drag and was gone again
        // by its end.
        Assert.Equal([true, false], previews);
        // The engine was dropped on the intake slot, yet only the slot that it fits may ever have
        // lit up.
        Assert.Equal(["Engine slot"], lit);

        game.Test.Advance(AnimationSeconds);
        Player.Drag($"{better.Name} card", "Engine slot");
        Assert.Same(Engine, Player.Find<VehiclePartSelectionButton>("Engine slot").PartInstance);
        Assert.Same(better, Engine.Part);
        Assert.False(row.Preview.IsActive);

        static bool IsLit(GarageEquippedPartDropSlot slot) => slot.Highlight.GetBool("DropTargetActive");
    }

    [Fact]
    public void A_click_that_slips_opens_a_part_also_while_another_one_is_open()
    {
        var better = GiveBestEngine();
        var fitted = Engine.Part;
        OpenGarage();
        Press("Edit car");

        // The second card is pressed while the panel of the first is still open, and the header
        // has to change to it.
        foreach (var part in (VehiclePart[])[better, fitted])
        {
            Player.PressSlipping($"{part.Name} card");
            game.Test.Advance(AnimationSeconds);
            Assert.Equal(part.Name, game.Test.World.Scenes.Find<PartHeaderView>()!.PartNameText.Text);
        }
    }

    [Theory]
    [InlineData("Edit car")]
    [InlineData("Manage")]
    public void More_cash_is_one_click_away_from_every_view(string view)
    {
        OpenGarage();
        Press(view);

        Player.Press(Player.Find<Counter>("cash").More!);

        Player.WaitUntil(() => game.Resolve<MainMenuStateMachine>().CurrentState is StorePageState, "the shop");
    }

    [Fact]
    public void A_drag_closes_the_details_that_cover_the_stats()
    {
        var better = GiveBestEngine();
        OpenGarage();
        Press("Edit car");
        // Opens the details first, since they would otherwise hide the stats that a drag is meant
        // to preview.
        Press($"{better.Name} card");

        Player.Drag($"{better.Name} card", "Engine slot");
        game.Test.Advance(AnimationSeconds);

        Assert.Same(better, Engine.Part);
        Assert.False(Player.Shows("Upgrade parts"));
    }

    [Fact]
    public void The_swap_button_equips_after_the_panel_has_closed_and_Escape_backs_out_step_by_step()
    {
        var better = GiveBestEngine();
        OpenGarage();
        Press("Edit car");
        Press($"{better.Name} card");
        // Closes the details without equipping anything and stays in the editing view, where the
        // card can be pressed again.
        PressEscape();
        Assert.NotSame(better, Engine.Part);

        Press($"{better.Name} card");
        // Pressed without the wait, because the old engine must still be fitted while the panel
        // closes.
        Player.Press("Swap");
        Assert.NotSame(better, Engine.Part);
        // The name is read before the swap happens, so this is the old engine's card. The wait in
        // Press then lets the swap finish, and a single Escape must be enough to reach the main
        // view.
        Press($"{Engine.Part.Name} card");
        Assert.Same(better, Engine.Part);

        PressEscape();
        Assert.IsType<MainGarageState>(game.Resolve<GaragePageStateMachine>().CurrentState);
        PressEscape();
        Player.WaitUntil(() => game.Resolve<MainMenuStateMachine>().CurrentState is HomePageState, "the home page");
    }

    [Fact]
    public void The_upgrade_button_visits_every_upgradable_part_in_turn()
    {
        // Owning one of each part with no material for any leaves nothing to upgrade, so the two
        // chosen below are the only candidates.
        foreach (var part in Catalogue.Inventory.GetItems<VehiclePart>())
        {
            Inventory.ResetToValue(part.ID, 1);
            SpendMaterial(part);
        }

        VehiclePart[] upgradable = [Catalogue.Spare<VehicleBody>()[0], Catalogue.Spare<EngineVehiclePart>()[0]];
        Array.ForEach(upgradable, Afford);
        OpenGarage();
        Press("Edit car");

        // The first part is expected again at the end, so the round goes body, engine, body.
        foreach (var expected in upgradable.Append(upgradable[0]))
        {
            Press("Next upgrade");
            Assert.True(Player.Find<VehiclePartSelectionButton>($"{expected.Name} card").UpgradeAvailableFlash.GetBool("Flash"));
        }

        Press("Engine");
        var page = ShownCards();
        // Eight cards count as a full page, from which the list scrolls on; with fewer it scrolls
        // back instead. Either way no card may be on both pages.
        Player.Scroll("Part list", page.Count == 8 ? -1f : 1f);
        Assert.Empty(ShownCards().Intersect(page));
    }

    [Fact]
    public void A_part_at_the_highest_level_shows_no_progress_towards_another()
    {
        OpenGarage();
        var bar = Player.Find<VehiclePartSelectionButton>("Engine slot").Card.Upgrade;
        Assert.True(bar.IsActiveAndEnabled);

        // The engine is put on the level that pays the last cost. With four costs, for example,
        // level 4 has one upgrade left, and the press below buys it.
        Engine.Level = Engine.Part.Rarity!.PartsUpgradeCost.Length;
        Afford(Engine.Part);
        foreach (var button in (string[])["Engine slot", $"{Engine.Part.Name} card", "Upgrade part"])
            Press(button);

        Assert.False(bar.IsActiveAndEnabled);
    }

    [Fact]
    public void Of_two_quick_car_changes_only_the_last_drives_in()
    {
        OpenGarage();
        // With a single car there is nothing to change to, so the button must not be offered.
        Assert.DoesNotContain(
            game.Test.World.Scenes.FindAll<Button>(),
            static button => button is { Name: "Next car", IsActiveAndEnabled: true }
        );
        foreach (var car in Catalogue.Spare<VehicleBody>()[..2])
            Inventory.AwardInGame(car.ID, 1);
        game.Test.Advance(2.0);
        // The two cars awarded above make three with the starting one, in the order in which the
        // button steps through them.
        var cars = Garage.GetOwnedVehicleBodyParts().ConvertAll(static car => car.Part);
        var start = cars.IndexOf(Garage.VehicleSelection.VehicleBody!);
        var arrivals = 0;
        Stage.Displayer.VehicleDroveIn += () => arrivals++;

        // The second press comes while the first change is still running, so the car in between
        // must never arrive.
        Player.Press("Next car");
        Player.Press("Next car");
        Assert.False(Stage.CameraInput.IsEnabled);
        game.Test.Advance(2.5);

        // Two steps on, wrapping at three: from index 1 the selection ends at index 0.
        Assert.Same(cars[(start + 2) % 3], Garage.VehicleSelection.VehicleBody);
        // Only one car may be left on the stage, at rest near its place; a leftover from the
        // skipped change would be a second child.
        Assert.InRange(Assert.Single(Stage.Displayer.SceneObject.Children).Transform.LocalPosition.Z, -4f, 0f);
        Assert.Equal((1, true), (arrivals, Stage.CameraInput.IsEnabled));
    }

    [Fact]
    public void A_car_that_fails_to_load_is_reported_and_frees_the_camera()
    {
        // Announced before the press that brings the error about.
        game.Test.ExpectError("Vehicle prefab not set for");
        var broken = Catalogue.Spare<VehicleBody>()[0];
        broken.VehiclePrefab = null;
        Inventory.AwardInGame(broken.ID, 1);
        OpenGarage();

        Press("Next car");

        Assert.True(Player.Shows("Failed to load car"));
        Assert.False(Player.Shows("Loading car"));
        // The camera is locked during a car change, and a failure has to release it just as an
        // arrival does.
        Assert.True(Stage.CameraInput.IsEnabled);
    }

    [Fact]
    public void The_next_visit_starts_from_the_first_view()
    {
        OpenGarage();
        // Kept from the first visit, since the second has to reset this very axis to its centre.
        var turn = game.Test.World.Scenes.Find<GarageStage>()!.Orbit.HorizontalAxis;
        TurnAndZoom(OverCar);

        Press("Home");
        game.Test.Advance(2.0);
        OpenGarage();

        Assert.Equal(turn.Center, turn.Value, tolerance: 0.5f);
    }

    [Fact]
    public void The_camera_turns_and_zooms_only_over_the_car_in_the_main_view()
    {
        OpenGarage();
        // The same gesture is tried from a slot and from the car, so a refusal can't be blamed on
        // a gesture that never works.
        var overSlot = new Vector2(300f, 150f);
        Assert.Equal((false, false), TurnAndZoom(overSlot));
        Assert.Equal((true, true), TurnAndZoom(OverCar));

        Press("Edit car");
        Assert.Equal((false, false), TurnAndZoom(OverCar));
    }

    [Fact]
    public void A_restoration_shows_its_progress_and_story_until_the_car_can_be_driven()
    {
        var project = Catalogue.Inventory.GetItems<ProjectPart>()[0];
        var car = project.UnlockedVehicleBody!;
        // One piece of the project is enough to show the car in the list, but not to let it be
        // dragged or driven.
        Inventory.AwardInGame(project.ID, 1);
        OpenGarage();
        Press("Cars");
        Assert.False(Player.Find<VehiclePartSelectionButton>($"{car.Name} card").CanBeginDrag());

        Press($"{car.Name} card");
        Assert.True(Player.Shows($"1/{project.QuantityNeeded}"));
        var panel = game.Test.World.Scenes.Find<VehiclePartManagementPanel>()!;
        Assert.Equal(1f / project.QuantityNeeded, panel.RestorationProgress.Share, 4);
        Assert.DoesNotContain("Drive", Player.ShownTexts);
        // The story is opened twice with the stats in between, yet the car may be noted as read
        // only once.
        foreach (var button in (string[])["Story", "Stats", "Story"])
            Press(button);
        Assert.True(Player.Shows(car.Story));
        Assert.Equal([car.ID], game.Data.ReadCarStories);
        Press("Close part");

        // Completes the quantity, of which one piece was given above. The model then has to hand
        // out the car before it can be dragged into the slot.
        Inventory.AwardInGame(project.ID, project.QuantityNeeded - 1);
        game.Resolve<CarRestorationModel>().RewardCompletedProject(project);
        game.Test.AdvanceFrames(2);
        Player.Drag($"{car.Name} card", "Car slot");
        Assert.Same(car, Garage.VehicleSelection.VehicleBody);
    }

    [Fact]
    public void The_wrench_repairs_a_worn_car_and_is_kept_for_a_whole_one()
    {
        var car = Garage.GetSelectedVehicleData();
        var wrenches = Inventory[nameof(CurrencyType.Wrenches)];
        // Worn by 20 points, so that the first repair has something to do and the second has not.
        game.Resolve<DurabilityController>().SetDurability(car, car.MaxDurability - 20);
        OpenGarage();
        Assert.True(Player.Shows($"{car.MaxDurability - 20}/{car.MaxDurability}"));

        Press("Repair");
        Press("Repair");

        Assert.True(Player.Shows($"{car.MaxDurability}/{car.MaxDurability}"));
        Assert.True(Player.Shows("No repair needed!"));
        // Two presses may cost only one wrench, because the second finds the car whole.
        Assert.Equal(wrenches - 1, Inventory[nameof(CurrencyType.Wrenches)]);
    }

    private void OpenGarage()
    {
        Player.Press("Garage");
        Player.WaitUntil(() => game.Resolve<MainMenuStateMachine>().CurrentState is GaragePageState, "the garage");
        // The state changes before the page has finished moving in, so the animation is waited for
        // as well.
        game.Test.Advance(AnimationSeconds);
    }

    /// <summary>Drives one of the offered races in a fully repaired car.</summary>
    private float RaceAndGetTime()
    {
        game.SettleAtHome();
        Garage.RepairAllParts();
        var history = Garage.GetSelectedVehicleData().History;
        // The history only keeps a running total, so the time of this race is the difference
        // between two readings.
        var before = history.TotalElapsedTime;
        // An event with a single race keeps that difference to one run, and the entry fee must be
        // affordable for the button to start it.
        Player.Press(
            game.OpenRaceChoice().First(card => card.RaceEvent is { RaceSetup.Count: 1 } race && Garage.CanAffordEntryFee(race)).RaceButton
        );
        game.Drive();
        game.WaitForResults();
        var time = history.TotalElapsedTime - before;
        game.LeaveResults();
        game.SettleAtHome();
        return time;
    }

    private void Press(string title)
    {
        Player.Press(title);
        game.Test.Advance(AnimationSeconds);
    }

    private void PressEscape()
    {
        Player.PressKey(Key.Escape);
        game.Test.Advance(AnimationSeconds);
    }

    /// <summary>
    /// Material is added to what is there, while the cash is set to a fixed amount, whatever it was
    /// before.
    /// </summary>
    private void Afford(VehiclePart part)
    {
        Inventory.AwardInGame(part.UpgradeMaterial!.ID, 1_000);
        Inventory.ResetToValue(nameof(CurrencyType.Cash), 50_000);
    }

    /// <summary>
    /// Spends exactly the amount held, which leaves zero.
    /// </summary>
    private void SpendMaterial(VehiclePart part) => Inventory.Spend(part.UpgradeMaterial!.ID, Inventory[part.UpgradeMaterial.ID]);

    /// <summary>
    /// Picks the strongest spare engine and returns the catalogue's own object, so tests can
    /// compare it by reference with the fitted part.
    /// </summary>
    private EngineVehiclePart GiveBestEngine()
    {
        var best = Catalogue.Spare<EngineVehiclePart>().MaxBy(static engine => engine.BasePower)!;
        Inventory.AwardInGame(best.ID, 1);
        return best;
    }

    private List<VehiclePart> ShownCards() =>
        [.. Player.Find<PartListView>("Part list").Cards.Select(static card => card.PartInstance!.Part)];

    /// <summary>
    /// Turns the wheel once and drags a finger down and to the right, a frame for each step. From
    /// (760, 380) it passes (785, 480), reaches (810, 580) and lets go there. The result tells
    /// whether the orbit's angle and distance differ at all from before.
    /// </summary>
    private (bool HasTurned, bool HasZoomed) TurnAndZoom(Vector2 from)
    {
        var (orbit, input) = (Stage.Orbit, game.Test.World.Input);
        var (angle, distance) = (orbit.HorizontalAxis.Value, orbit.RadialAxis.Value);
        input.Enqueue(new WheelTurn(Vector2.UnitY));
        foreach (var (offset, isPressed) in ((float, bool)[])[(0f, false), (0f, true), (100f, true), (200f, true), (200f, false)])
        {
            input.Enqueue(new Touch(0, from + new Vector2(0f, offset) + new Vector2(offset / 4f, 0f), isPressed));
            game.Test.AdvanceFrames(1);
        }

        return (orbit.HorizontalAxis.Value != angle, orbit.RadialAxis.Value != distance);
    }
}
