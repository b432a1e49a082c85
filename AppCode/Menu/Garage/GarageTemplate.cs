/*
 * Builds the garage page as a tree of views over a 3D stage and wires its buttons to the
 * navigation. Build makes a page with a stage of its own in an inactive world, while Add works
 * with the stage that its caller passes. The order in Add matters: the views come first, then the
 * slots, since GarageScene needs their buttons, then the stats and the warm-up, which need
 * GarageScene's methods. It ends with the GarageViews component, which animates the views and is
 * what the caller gets back.
 */
using Engine.Rendering;
using Engine.Text;
using Engine.UI;
using Engine.UI.Animation;
using Engine.UI.Graphics;
using Lattix.Saving;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Menu.Balances;
using PDLX.Menu.Garage.Crew;
using PDLX.Menu.Garage.PartList;
using PDLX.Menu.Garage.PartPanel;
using PDLX.Menu.Garage.Parts;
using PDLX.Menu.Garage.Stage;
using PDLX.Menu.Garage.Stats;
using PDLX.Menu.Widgets;
using PDLX.Screens;
using static PDLX.Kit.Sounds.ButtonClickSound;

namespace PDLX.Menu.Garage;

/// <summary>The garage page: the selected car's stats and equipped parts, with the part list and the crew as overlays.</summary>
public static class GarageTemplate
{
    public const string Address = "Garage/Page";

    private const float SlotWidth = 166f;
    private const float SlotHeight = 122f;
    private const float BottomBarHeight = 72f;

    /// <summary>The page alone, without its 3D stage.</summary>
    public static SceneObject Build()
    {
        var page = SceneObject.CreateUi("Garage");
        page.Rect.Stretch();
        // Add cannot do without a stage, so one is built here, but its world stays inactive and
        // the page shows without the 3D scene.
        var world = new SceneObject("World", page) { IsActive = false };
        var stage = GarageStageTemplate.Build(world.AddComponent<Camera>());
        stage.SceneObject.SetParent(world);
        Add(page, stage);
        return page;
    }

    public static void SampleEditCar(ScreenStage stage) => stage.Open<GarageViews>().ShowEditCar();

    public static GarageViews Add(SceneObject page, GarageStage stage)
    {
        var navigation = page.AddComponent<GaragePageNavigationBehavior>();
        // The names are the paths that the clips in GarageViews animate. The car is a view of its
        // own because it stays visible beside the part list, where parts are dropped on its slots,
        // while the main view fades out.
        var main = AddView(page, GarageViews.Main);
        var editCar = AddView(page, GarageViews.EditCar);
        var car = AddView(page, GarageViews.Car);
        var crew = AddView(page, GarageViews.ManageCrew);
        // Matches the "Main" state of the clips, in which both overlays are inactive.
        editCar.IsActive = crew.IsActive = false;

        // The four numbers are fractions of the parent: left, top, width and height. The
        // right-hand shade below starts at .82 and is .18 wide, so it ends exactly at the edge.
        main.At(Edge.Top, 0f, 0f, 1f, .16f)
            .AddComponent(
                new Image { Gradient = new Gradient(Palette.Night.WithAlpha(0f), Palette.Night.WithAlpha(0.95f)), IsHitTarget = false }
            );
        AddShade(main.At(Edge.Left, 0f, 0f, .4f, 1f), edge: 0f);
        AddShade(main.At(Edge.Right, .82f, 0f, .18f, 1f), edge: 1f);
        editCar.Fill().AddComponent(new Image { Color = Palette.Night.WithAlpha(0.9f) });
        editCar.Strip(BottomBarHeight, 144f).AddComponent(new Image { Color = Palette.Panel });
        var edit = main.At(Edge.BottomRight, .791f, .753f, .18f, .092f).AddButton("Edit car", icon: "wrench");
        edit.Clicked.Bind(navigation.OnSwapPartsClicked);
        edit.SceneObject.AddBadge(static at => at.PartNews);
        var cars = main.At(Edge.BottomRight, .853f, .675f, .122f, .064f).AddButton("Cars", icon: "car");
        cars.Clicked.Bind(navigation.OnCarSelectClicked);
        cars.SceneObject.AddBadge(static at => at.CarNews);
        main.At(Edge.TopLeft, .029f, .606f, .085f, .05f).AddBalance(CurrencyType.Wrenches);
        // Done takes the same rectangle as Edit car, so one button replaces the other as the views
        // fade; move both together.
        editCar
            .At(Edge.BottomRight, .791f, .753f, .18f, .092f)
            .AddButton("Done", icon: "check")
            .Sounding(ButtonSoundType.Cancel)
            .Clicked.Bind(navigation.DismissEditCar);
        var crewColumn = CrewPageTemplate.AddColumn(main, navigation.OnManageCrewClicked);
        var crewPanel = CrewPageTemplate.Add(crew);
        crewPanel.ClosePanel.Bind(navigation.DismissManageCrew);

        var slots = car.At(Edge.BottomLeft, .034f, .711f, .68f, .169f).StackAcross();
        var vehicleSlot = AddSlot(slots).Navigating(navigation).ForVehicles();
        var partSlot = AddSlot(slots).Navigating(navigation);
        // Only a template: GarageScene copies it for the car's part types, so it must not show
        // itself.
        partSlot.SceneObject.IsActive = false;
        var scene = page.AddComponent(
            new GarageScene
            {
                VehicleButton = vehicleSlot,
                PartSelectionButtonTemplate = partSlot,
                CameraInput = stage.CameraInput,
            }
        );

        var heading = car.At(Edge.TopLeft, .025f, .028f, .39f, .083f).StackAcross(14f);
        // The stats view must be a direct child of the car view, since the clips reach it as
        // Car/Stats.
        var stats = VehicleStatsTemplate.Add(page, heading, AddView(car, GarageViews.Stats), scene.QuickRepairVehicleBody);
        var swapper = AddSwapper(page, car.At(Edge.TopLeft, .425f, .028f, .08f, .083f).StackAcross(), stage);

        var list = PartListTemplate.Add(page, editCar, navigation, PartPanelTemplate.Add(page.Fill()));
        PartListTemplate.AddDragRegistry(page, editCar, list, slots);
        // The steps run in this order, one a frame. ForceRefresh comes first because it
        // recalculates the stats before UpdateUIFromModel shows them.
        stage.SceneObject.AddComponent(
            new GarageWarmUp
            {
                Steps = [scene.ForceRefresh, stats.UpdateUIFromModel, swapper.ForceRefresh, crewColumn.Refresh, crewPanel.CreateGrid],
            }
        );
        return page.AddComponent(new GarageViews { Animator = page.AddComponent(new Animator { Controller = GarageViews.Motion }) });
    }

    private static SceneObject AddView(SceneObject page, string name)
    {
        var view = page.Fill();
        view.Name = name;
        // The fade tracks animate the alpha of this group, so a view without it could not fade.
        view.AddComponent<CanvasGroup>();
        return view;
    }

    /// <summary>Darkens the room behind the text at one side of the window.</summary>
    /// <param name="edge">The dark side of the place: 0 for the left, 1 for the right.</param>
    private static void AddShade(SceneObject place, float edge)
    {
        // Raises the lower edge by 72, so the shade leaves the bottom bar uncovered.
        place.Rect.OffsetMin += new Vector2(0f, BottomBarHeight);
        // For the left side the positions are 0, 0.62 and 1. For the right they come out as 1,
        // 0.38 and 0, which is why the list is reversed below: it then rises through 0, 0.38 and
        // 1, from clear to dark.
        GradientStop[] stops =
        [
            new(edge, Palette.Night.WithAlpha(0.94f)),
            new(Math.Abs(edge - 0.62f), Palette.Night.WithAlpha(0.88f)),
            new(1f - edge, Palette.Night.WithAlpha(0f)),
        ];
        place.AddComponent(
            new Image
            {
                Gradient = new Gradient(edge == 0f ? stops : [.. stops.Reverse()]),
                IsGradientVertical = false,
                IsHitTarget = false,
            }
        );
    }

    private static VehiclePartSelectionButton AddSlot(SceneObject row)
    {
        var place = row.Cell(SlotWidth, SlotHeight);
        var button = place.AddPartButton();
        var highlight = place.AddPulse(Surfaces.Frame(Palette.GoLine), GarageEquippedPartDropSlot.DropTargetActive);
        place.AddComponent(new GarageEquippedPartDropSlot { PartButton = button, Highlight = highlight });
        return button;
    }

    private static GarageVehicleSwapper AddSwapper(SceneObject page, SceneObject arrows, GarageStage stage)
    {
        var previous = arrows.Cell(42f, 40f).AddIconButton("back");
        var next = arrows.Cell(42f, 40f).AddIconButton("next");
        previous.SceneObject.Name = "Previous car";
        next.SceneObject.Name = "Next car";
        var swapper = page.AddComponent(
            new GarageVehicleSwapper
            {
                SelectPreviousVehicleButton = previous.SceneObject,
                SelectNextVehicleButton = next.SceneObject,
                Stage = stage,
            }
        );
        previous.Clicked.Bind(swapper.SelectPreviousVehicle);
        next.Clicked.Bind(swapper.SelectNextVehicle);

        var loading = page.Inside(Edge.Center, 240f, 30f)
            .AddText("Loading car…", Lettering.Body, Palette.Steel, HorizontalAlignment.Center);
        // Hidden at first, then handed to the stage's displayer as its loading indicator.
        loading.SceneObject.IsActive = false;
        loading.SceneObject.MoveToBack();
        stage.Displayer.VehicleLoadingIndicator = loading.SceneObject;
        return swapper;
    }
}
