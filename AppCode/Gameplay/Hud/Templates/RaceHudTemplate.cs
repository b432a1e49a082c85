/*
 * Builds the race HUD as a tree of scene objects and connects it to one RacingGameUI on the page.
 * Build lets each helper create a part under the HUD object and return its component or texts,
 * then hands these to the RacingGameUI, so the parts must exist first. The HUD object starts
 * inactive, while the opponent search, the pause menu and the layer with the camera button are its
 * siblings on the page. Positions passed to At are shares of the screen, measured from the top
 * left: x, y, width, height.
 */
using Engine.Drawing;
using Engine.Text;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Pictures;
using PDLX.Kit.Sounds;
using PDLX.Screens;

namespace PDLX.Gameplay.Hud.Templates;

/// <summary>Builds the race HUD, which is copied for each race.</summary>
public static class RaceHudTemplate
{
    public const string Address = "Race/Hud";

    /// <summary>
    /// Length that the progress strip stands for. It scales the marks and also decides which of
    /// them is the finish, so the list in AddTimelines must contain this value.
    /// </summary>
    private const float FeetOfStrip = 1000f;
    private const float GlowStrength = 0.8f;

    /// <summary>Keeps figures readable before floodlights and sky.</summary>
    private static readonly TextLook OverScene = new() { Shadow = Palette.Night.WithAlpha(0.9f), ShadowOffset = new Vector2(0f, -2f) };

    /// <summary>
    /// Returns the page with its HUD still inactive, so nothing of the race shows until someone
    /// activates that object, as Sample does.
    /// </summary>
    public static SceneObject Build()
    {
        var page = SceneObject.CreateUi("Race HUD");
        page.AddComponent<Canvas>();
        // The HUD is a child and not the page itself, so that it can be hidden while the
        // RacingGameUI on the page and the opponent search stay usable.
        var hud = page.Fill();
        (hud.Name, hud.IsActive) = ("HUD", false);

        var engineSpeed = AddEngineSpeed(hud);
        var grid = SlowMotionGrid.Add(hud.Fill());
        var (player, opponent) = AddTimelines(hud);
        var clock = AddClock(hud);
        var tree = AddTree(hud);
        var slingshot = SlingshotTemplate.Add(hud);
        var (speed, unit) = AddSpeedometer(hud);
        var durability = AddDurability(hud);
        var feedback = AddFeedback(hud);
        var tutorials = TutorialTemplates.Add(hud);
        // A sibling of the HUD and of the pause menu, because only then can it be moved in front
        // of the menu. The price is that hiding the HUD does not hide it, hence the ShownWith that
        // ties the two together.
        var overPause = page.Fill();
        page.AddComponent(new ShownWith { Leader = hud, Follower = overPause });
        var camera = overPause.At(Edge.TopLeft, .028f, .025f, .056f, .061f).AddButton("1", ButtonStyle.Outline, icon: "camera");
        // Unlike the camera button, the toggle belongs to the HUD and therefore lies beneath the
        // pause menu, which has its own button to resume.
        var pause = AddPauseToggle(hud);

        var ui = page.AddComponent(
            new RacingGameUI
            {
                HUD = hud,
                SlingshotController = slingshot,
                EngineSpeed = engineSpeed,
                CountdownDisplay = tree,
                Feedback = feedback,
                RaceClock = clock,
                SpeedometerText = speed,
                SpeedometerUnitsText = unit,
                PlayerTimeline = player,
                OpponentTimeline = opponent,
                PreLaunchDurability = durability,
                LoadingIndicator = AddOpponentSearch(page),
                TutorialsUI = tutorials,
                CameraButton = camera.Button,
                CameraIndexText = camera.Title!,
                BulletTimeGridImage = grid,
            }
        );
        // Bound only now, since the handler is a method of the component just created, while the
        // toggle had to be built earlier as part of the HUD.
        pause.Changed.Bind(ui.PauseToggled);
        PauseMenuTemplate.Add(page.Fill(), pause);

        // The camera can be changed while the race is paused.
        overPause.MoveToFront();
        return page;
    }

    /// <summary>
    /// Switches on the HUD that Build leaves inactive; without this the sample would show an empty
    /// page.
    /// </summary>
    public static void Sample(ScreenStage stage) => stage.Open<RacingGameUI>().HUD.IsActive = true;

    // What the car does

    private static EngineSpeedDisplay AddEngineSpeed(SceneObject hud)
    {
        var place = hud.Fill();
        place.Name = "Engine speed";
        var edges = place.Fill();
        // One group dims both edge glows together, whatever colour each has, and lets presses
        // through although it spans the screen.
        edges.AddComponent(new CanvasGroup { Alpha = GlowStrength, BlocksHits = false });
        var glow = edges.AddEdgeGlow();

        // The gauge decides about the colour in every frame.
        glow.IsEnabled = false;
        var face = place.At(Edge.Center, .466f, .2475f, .278f, .605f).AddGauge();
        // Leaves the band with a single plain colour, which a gradient would otherwise override.
        face.Band.Gradient = null;
        face.Band.SceneObject.AddComponent<Lattix.Actions.ActionRunner>();
        // As a child of the perfect zone, the flash follows when the zone is moved or turned.
        var flash = face.PerfectZone.SceneObject.Fill();
        flash.Name = "Flash";
        flash.AddComponent(new BentZone { Zone = face.PerfectZone.Rect });
        var gauge = face.SceneObject.AddComponent(
            new HUDGauge
            {
                NeedleAngleRange = new Vector2(-GaugeSprites.Sweep, GaugeSprites.Sweep),
                Needle = face.Needle,
                PerfectSizeAngle = face.PerfectPivot,
                PerfectSize = face.PerfectZone,
                PerfectFlash = flash.AddComponent(
                    new Image
                    {
                        Color = Palette.SignalGreen,
                        Glow = 1f,
                        IsHitTarget = false,
                    }
                ),
                VerticalGaugeColorizer = face.Band.SceneObject.AddComponent<VerticalGaugeColorizer>(),
            }
        );
        // The EngineSpeedDisplay sits on the parent, so it is not switched off together with the
        // gauge.
        gauge.SceneObject.IsActive = flash.IsActive = false;
        return place.AddComponent(
            new EngineSpeedDisplay
            {
                RPMGauge = gauge,
                Glow = [glow.Left, glow.Right],
                HashMarks = face.Marks,
                HashMarkSprites = [.. GaugeSprites.Marks],
            }
        );
    }

    private static (FigureText Speed, Label Unit) AddSpeedometer(SceneObject hud)
    {
        // Added before the figures so that it lies behind them. It runs past the screen on
        // purpose: .62 + .56 = 1.18 across and .6 + .62 = 1.22 down, which puts its middle at .90
        // and .91, near the corner where the figures stand.
        AddShade(hud.At(Edge.BottomRight, .62f, .6f, .56f, .62f), 0.9f);
        var speed = hud.At(Edge.BottomRight, .65f, .778f, .268f, .181f).AddFigures("0", Lettering.Hero, HorizontalAlignment.Right);
        speed.Look = Lettering.Chrome with { Shadow = Color.Black, ShadowOffset = new Vector2(0f, -4f) };
        var unit = hud.At(Edge.BottomRight, .932f, .885f, .055f, .05f)
            .AddText("MPH", Lettering.Section with { Wraps = false }, Palette.Steel);
        unit.Look = OverScene;
        (speed.SceneObject.Name, unit.SceneObject.Name) = ("Speed", "Unit");
        return (speed, unit);
    }

    /// <summary>Darkens the picture where figures stand, so that they can be read in bright daylight.</summary>
    private static void AddShade(SceneObject place, float strength)
    {
        place.Name = "Shade";
        place.AddComponent(
            new Image
            {
                Sprite = Shapes.Light,
                Color = Palette.Night.WithAlpha(strength),
                IsHitTarget = false,
            }
        );
    }

    // How the race stands

    private static (VehicleTimelineHUD Player, VehicleTimelineHUD Opponent) AddTimelines(SceneObject hud)
    {
        var plate = hud.At(Edge.Top, .255f, .017f, .491f, .072f);
        plate.Name = "Progress";
        // The plate is only decoration and must not take presses, because a press during the race
        // can be a shift. The other night plates are set up the same way.
        plate.AddSurface(Surfaces.NightPlate, leans: true).IsHitTarget = false;
        // Marks and lanes share this inset strip, so a mark and a car at the same share of the
        // distance line up.
        var strip = plate.Fill(left: 18f, right: 18f);
        foreach (var feet in (float[])[60f, 330f, 660f, FeetOfStrip])
            AddMark(strip, feet);
        // Lanes come after the marks and so cross over them. Heights 0.68 and 0.32 lie equally
        // far, 0.18, from the middle of the strip.
        var player = AddLane(strip, "Player", 0.68f, Palette.Heat, Palette.Amber);
        var opponent = AddLane(strip, "Opponent", 0.32f, new Gradient(Color.FromHex(0x56708F), Palette.Rival), Color.FromHex(0xC9DAEE));
        return (player, opponent);
    }

    private static void AddMark(SceneObject strip, float feet)
    {
        var mark = strip.Fill(top: 7f, bottom: 7f);
        mark.Name = $"{feet} ft";
        // With the marks given, only 1000 passes; 660 stays an ordinary mark, thinner and in a
        // duller colour.
        var isFinish = feet >= FeetOfStrip;
        (mark.Rect.AnchorMin, mark.Rect.AnchorMax) = (new Vector2(feet / FeetOfStrip, 0f), new Vector2(feet / FeetOfStrip, 1f));
        // Both anchors share one x, 0.33 for 330 feet, so X is the mark's whole width. Y is kept
        // because it carries the insets of 7 from Fill.
        mark.Rect.SizeDelta = mark.Rect.SizeDelta with { X = isFinish ? 4f : 1.5f };
        mark.AddComponent(
            new Image
            {
                Color = isFinish ? Palette.Chalk : Palette.Ash,
                LeanDegrees = BasicTemplates.LeanDegrees,
                IsHitTarget = false,
            }
        );
    }

    private static VehicleTimelineHUD AddLane(SceneObject strip, string name, float height, Gradient fill, Color marker)
    {
        // The lane spans the strip from anchor 0 to 1, but both anchors have the same height, so
        // the 8 in SizeDelta is its full thickness.
        var lane = strip.Fill();
        lane.Name = name;
        (lane.Rect.AnchorMin, lane.Rect.AnchorMax, lane.Rect.SizeDelta) = (
            new Vector2(0f, height),
            new Vector2(1f, height),
            new Vector2(0f, 8f)
        );
        lane.AddComponent(new Image { Color = Color.Black.WithAlpha(0.5f), IsHitTarget = false });
        var bar = lane.Fill();
        bar.Name = "Fill";
        bar.AddComponent(
            new Image
            {
                Gradient = fill,
                IsGradientVertical = false,
                IsHitTarget = false,
            }
        );
        // At 20 high the marker is taller than the lane of 8 and stands out above and below it.
        var car = lane.Inside(Edge.Center, 26f, 20f);
        car.Name = "Car";
        car.AddPicture(HudSprites.CarMarker, marker);
        return lane.AddComponent(new VehicleTimelineHUD { Fill = bar.Rect, Vehicle = car.Rect });
    }

    private static RaceClockDisplay AddClock(SceneObject hud)
    {
        var place = hud.At(Edge.Top, .344f, .097f, .312f, .061f);
        place.Name = "Clock";
        var plate = place.Fill(left: 100f, right: 100f);
        plate.Name = "Plate";
        plate.AddSurface(Surfaces.NightPlate, leans: true).IsHitTarget = false;
        // The text gets the whole place, although the plate is 100 narrower on each side, so a
        // long time is not squeezed into the plate.
        var time = place.Fill().AddFigures("0s", Lettering.Title, HorizontalAlignment.Center);
        time.Look = OverScene;
        // Hangs on the HUD beside the clock, and starts inactive with an empty text so that no
        // blank plate shows before there is a target.
        var target = hud.At(Edge.Top, .6f, .1f, .125f, .055f);
        target.AddSurface(Surfaces.NightPlate, leans: true).IsHitTarget = false;
        target.Inside(Edge.Left, 18f, 18f, 16f).AddIcon("flag", Palette.Amber);
        var targetTime = target.Fill(left: 42f, right: 12f).AddText("", Lettering.Value with { Wraps = false }, Palette.Amber);
        (time.SceneObject.Name, target.Name, target.IsActive) = ("Time", "Target time", false);
        return place.AddComponent(
            new RaceClockDisplay
            {
                TimerText = time,
                TargetTime = target,
                TargetTimeText = targetTime,
            }
        );
    }

    private static ChristmasTreeDisplay AddTree(SceneObject hud)
    {
        var tree = hud.At(Edge.Center, .252f, .272f, .066f, .458f).AddStartingTree();
        tree.SceneObject.IsActive = false;
        // The countdown lights are listed backwards to suit a number that falls to zero: index 3
        // is Ambers[0], index 1 is Ambers[2] and index 0 is green. Keep this order when changing
        // the lights.
        return tree.SceneObject.AddComponent(
            new ChristmasTreeDisplay
            {
                PreStageLight = tree.PreStage,
                StagingLight = tree.Stage,
                FalseStartLight = tree.Red,
                CountdownLights = [tree.Green, tree.Ambers[2], tree.Ambers[1], tree.Ambers[0]],
            }
        );
    }

    private static FeedbackPanel AddFeedback(SceneObject hud)
    {
        var place = hud.At(Edge.Top, .387f, .172f, .227f, .089f);
        var plate = place.Fill().AddFeedbackPlate();
        // Only the plate is hidden; the FeedbackPanel sits on the place around it and stays
        // active.
        plate.SceneObject.IsActive = false;
        place.Name = "Feedback panel";
        return place.AddComponent(new FeedbackPanel { FeedbackImage = plate.Plate, FeedbackText = plate.Text });
    }

    // Before the race

    private static DurabilityWidget AddDurability(SceneObject hud)
    {
        var place = hud.At(Edge.BottomLeft, .029f, .833f, .242f, .081f);
        (place.Name, place.IsActive) = ("Durability", false);
        // Nested positions are again shares of the screen, not of the place. The plate runs from
        // .029 to .202 and the wrench from .207 to .271, exactly where the place ends (.029 +
        // .242).
        var plate = place.At(Edge.BottomLeft, .029f, .833f, .173f, .081f);
        plate.AddSurface(Surfaces.NightPlate, leans: true).IsHitTarget = false;
        plate.Inside(Edge.TopLeft, 18f, 18f, 20f, 9f).AddIcon("endurance", Palette.Steel);
        var value = plate.Fill(left: 46f, bottom: 22f, right: 18f).AddText("", Lettering.Value with { Wraps = false });
        var bar = plate.Strip(10f, 10f, 18f, 22f).AddProgressBar(1f);
        var fill = bar.Fill;
        fill.Gradient = null;
        // Only the look of the ready-made bar is wanted. Its own component is disabled so that it
        // does not compete with the DurabilityWidget, which receives the fill both for its length
        // and for its colour.
        bar.IsEnabled = false;
        var wrench = place.At(Edge.BottomLeft, .207f, .833f, .064f, .081f).AddIconButton("wrench", ButtonStyle.Confirm);
        return place.AddComponent(
            new DurabilityWidget
            {
                Group = place.AddComponent<CanvasGroup>(),
                DurabilityBarFill = fill,
                DurabilityBarColor = fill,
                DurabilityValue = value,
                WrenchButton = wrench.Button,
            }
        );
    }

    private static OpponentSearchDisplay AddOpponentSearch(SceneObject page)
    {
        // Placed on the page because it must be able to show while the HUD is still hidden.
        var place = page.At(Edge.Center, .344f, .417f, .312f, .167f);
        (place.Name, place.IsActive) = ("Opponent search", false);
        place.AddSurface(Surfaces.Panel(Palette.Amber), leans: false);
        // The message stays on one line and shrinks from size 20 down to 12 instead of wrapping.
        var message = place
            .Strip(66f, 34f, 20f, 20f)
            .AddText("", Lettering.Value with { Wraps = false, AutoSize = (12f, 20f) }, null, HorizontalAlignment.Center);
        var search = place.AddComponent(new OpponentSearchDisplay { LoadingMessage = message });
        place.Inside(Edge.Bottom, 200f, 42f, 0f, 16f).AddButton("Stop waiting").Clicked.Bind(search.ImpatientButtonClicked);
        return search;
    }

    private static Toggle AddPauseToggle(SceneObject hud)
    {
        var place = hud.At(Edge.TopRight, .934f, .025f, .037f, .061f);
        // This surface stays a hit target, unlike the decorative plates, since the toggle needs it
        // to receive presses and also changes its look through it.
        var surface = place.AddSurface(ButtonStyle.Outline.Surface, leans: true);
        place.Inside(Edge.Center, 22f, 22f).AddIcon("pause");
        place.Name = "Pause";
        place.AddComponent<ButtonClickSound>();
        return place.AddComponent(new Toggle { TargetGraphic = surface, Look = ButtonStyle.Outline.Look });
    }
}
