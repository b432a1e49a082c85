/*
 * Builds the part panel below a given object and returns its view. Add first makes the areas,
 * buttons and labels, then the view that takes them as required properties, and last binds the
 * clicks, which need the view. Two animation controllers drive the result: one fades and scales
 * the panel and calls the view's Closed at the end of hiding, the other flashes behind the picture
 * on an upgrade. Areas that overlap are switched by the view, not here.
 */
using Engine.Text;
using Engine.UI;
using Engine.UI.Animation;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.Parts;
using static PDLX.Menu.Garage.PartPanel.VehiclePartManagementPanel;

namespace PDLX.Menu.Garage.PartPanel;

/// <summary>The part panel on the right of the garage page. Places inside it are in units from its corners.</summary>
internal static class PartPanelTemplate
{
    /// <summary>
    /// Names the panel object and is also the path in the scale tracks, so both must stay equal for
    /// the tracks to find it.
    /// </summary>
    private const string Panel = "Panel";
    /// <summary>
    /// The length of both clips and the time of the closing event, which therefore falls on the
    /// last moment of the hide animation.
    /// </summary>
    private const float Seconds = 0.25f;
    /// <summary>
    /// The view reads this scale back from the first animated frame to work out where the panel
    /// must grow from.
    /// </summary>
    private const float StartScale = 0.25f;
    private const float Margin = 32f;
    private const float Width = 492f;
    private const float ButtonHeight = 58f;

    /// <summary>Only at rest: while it grows, the panel would take the pointer from the card that is still being pressed.</summary>
    private static readonly AnimatedProperty TakesPointer = AnimatedProperty.Of<CanvasGroup>(
        group => group.BlocksHits ? 1f : 0f,
        (group, value) => group.BlocksHits = value > 0.99f
    );

    /// <summary>
    /// The Visible flag moves Hidden or Gone to Shown, and Shown to Gone, so a panel can be
    /// reopened after it has closed once. Fading acts on the whole place and scaling on the panel
    /// inside it. The eased pointer track passes 0.99 just before 0.25 seconds, which is when the
    /// panel starts to take hits; on closing, the held 0 gives them up at once. The event calls
    /// Closed by name, and without it the visit would not end.
    /// </summary>
    private static readonly AnimationController Presentation = new()
    {
        States =
        [
            new("Hidden", new AnimationClip("Hidden", 0f) { Tracks = [AnimationTrack.Hold("", AnimatedProperty.GroupAlpha, 0f)] }),
            new(
                "Shown",
                new AnimationClip("Shown", Seconds)
                {
                    Tracks =
                    [
                        AnimationTrack.EaseOut("", AnimatedProperty.GroupAlpha, 0f, 1f, Seconds),
                        AnimationTrack.EaseOut(Panel, AnimatedProperty.Scale, StartScale, 1f, Seconds),
                        AnimationTrack.EaseIn("", TakesPointer, 0f, 1f, Seconds),
                    ],
                }
            ),
            new(
                "Gone",
                new AnimationClip("Gone", Seconds)
                {
                    Tracks =
                    [
                        AnimationTrack.EaseIn("", AnimatedProperty.GroupAlpha, 1f, 0f, Seconds),
                        AnimationTrack.EaseIn(Panel, AnimatedProperty.Scale, 1f, StartScale, Seconds),
                        AnimationTrack.Hold("", TakesPointer, 0f),
                    ],
                    Events = [new AnimationEvent(Seconds, nameof(VehiclePartManagementPanel.Closed))],
                }
            ),
        ],
        Transitions =
        [
            new("Hidden", "Shown", AnimationCondition.Is(Visible)),
            new("Gone", "Shown", AnimationCondition.Is(Visible)),
            new("Shown", "Gone", AnimationCondition.Is(Visible, false)),
        ],
    };

    /// <summary>
    /// No transition leads back to Off, so a second upgrade finds the animator in Flash; the
    /// transition names no source state for that reason. The clip ends at alpha 0, which leaves the
    /// light invisible at rest.
    /// </summary>
    private static readonly AnimationController UpgradeFlash = new()
    {
        States =
        [
            new("Off", new AnimationClip("Off", 0f) { Tracks = [AnimationTrack.Hold("", AnimatedProperty.Alpha, 0f)] }),
            new(
                "Flash",
                new AnimationClip("Flash", 0.5f) { Tracks = [AnimationTrack.EaseOut("", AnimatedProperty.Alpha, 0.9f, 0f, 0.5f)] }
            ),
        ],
        Transitions = [new(null, "Flash", AnimationCondition.Trigger(UpgradePart))],
    };

    public static VehiclePartManagementPanel Add(SceneObject place)
    {
        place.Name = "Part panel";
        // ShowPart activates the place and Closed deactivates it again.
        place.IsActive = false;
        // The tracks with an empty path animate this group, so it has to sit on the place itself.
        place.AddComponent<CanvasGroup>();
        var panel = place.At(Edge.TopRight, .541f, .106f, .434f, .782f);
        panel.Name = Panel;
        panel.AddSurface(Surfaces.Panel(Palette.Seam), leans: false);

        // Also handed to the header, which loads the rarity background into it.
        var background = panel.Fill().AddComponent(new Image { IsHitTarget = false });
        var picture = panel.Inside(Edge.TopLeft, 190f, 140f, 14f, 24f);
        // The negative insets let the light reach 50 units beyond the picture on each side. It
        // starts transparent, and the flash clip animates its alpha.
        var flash = picture.Fill(-50f, -50f, -50f, -50f).AddPicture(Shapes.Light, Palette.GoLine.WithAlpha(0f));
        var header = AddHeader(panel, picture, background);
        var level = AddLevel(panel.Inside(Edge.TopLeft, 100f, 30f, 338f, 118f));
        var close = panel.Inside(Edge.TopRight, 44f, 40f, 12f, 14f).AddCloseButton();
        close.SceneObject.Name = "Close part";
        var inspect = panel.Inside(Edge.TopRight, 84f, 34f, 24f, 116f).AddButton("Story", ButtonStyle.Outline);

        var stats = panel.Inside(Edge.TopLeft, Width, 250f, Margin, 176f);
        // The inset of 74 leaves 250 - 74 = 176 units, exactly four rows of 44 without gaps. Below
        // them lie the dividing line at 68 and the ability text from 0 to 62, so another row needs
        // a taller area.
        var rows = stats.Fill(bottom: 74f).StackDown(0f);
        stats.Strip(68f, 1f).AddComponent(new Image { Color = Palette.Seam, IsHitTarget = false });

        // As large as the panel, so its children keep the panel's corners as reference while one
        // switch hides the title, button and progress bar together.
        var upgradeArea = panel.Fill();
        upgradeArea.Strip(116f, 22f, Margin, Margin).AddText("Upgrade parts", Lettering.Body);
        var upgrade = upgradeArea.Inside(Edge.BottomRight, 322f, ButtonHeight, Margin, 24f).AddButton("Upgrade", ButtonStyle.Confirm);
        upgrade.SceneObject.Name = "Upgrade part";
        // Both buttons take the same place; the view shows the first for a part, the second for a
        // car, or neither.
        var swapPart = AddSwapButton(panel, "Swap");
        var swapVehicle = AddSwapButton(panel, "Drive");
        // Spans 24 to 108 from the bottom and so overlaps the upgrade button at 24 to 82. The two
        // areas have separate context flags, and the flag for this one is not in All.
        var restoration = panel.Strip(24f, 84f, Margin, Margin);

        // The animator keeps its state while the place is inactive, so a closed panel waits in
        // Gone and opens from there the next time. The story lies over the stats, and the view
        // shows one of them at a time.
        var view = place.AddComponent(
            new VehiclePartManagementPanel
            {
                PanelRect = panel.Rect,
                PresentationAnimator = place.AddComponent(new Animator { Controller = Presentation, KeepsStateWhenDisabled = true }),
                Header = header,
                PartLevelText = level,
                PartAbilityText = stats.Strip(0f, 62f).AddText("", Lettering.Body with { AutoSize = (12f, 16f) }),
                StatRows =
                [
                    AddStatRow(rows, "Power", PartStat.Power),
                    AddStatRow(rows, "Torque", PartStat.Torque),
                    AddStatRow(rows, "Handling", PartStat.Handling),
                    AddStatRow(rows, "Endurance", PartStat.Endurance),
                ],
                StatsDisplayContainer = stats,
                StoryView = AddStory(panel.Inside(Edge.TopLeft, Width - 12f, 226f, Margin, 190f)),
                InspectButton = inspect,
                UpgradeArea = upgradeArea,
                UpgradeButton = upgrade,
                UpgradeCostText = AddCost(upgrade),
                UpgradeProgress = upgradeArea.Strip(98f, 12f, Margin, Margin).AddProgressBar(),
                UpgradeAvailableAnimator = upgrade.SceneObject.AddPulse(Surfaces.Frame(Palette.GoLine), UpgradeAvailable),
                UpgradeAnimator = flash.SceneObject.AddComponent(new Animator { Controller = UpgradeFlash }),
                UpgradeParticles = RewardLanding.AddTo(picture, Palette.GoLine),
                RestorationArea = restoration,
                RestorationProgressText = restoration
                    .Fill(bottom: 22f)
                    .AddText("", Lettering.Display(22f), Palette.Amber, HorizontalAlignment.Center),
                RestorationProgress = restoration.Strip(0f, 16f).AddProgressBar(),
                SwapPartButton = swapPart.SceneObject,
                SwapVehicleButton = swapVehicle.SceneObject,
            }
        );
        // Closing goes through the view, which starts the hide animation instead of switching the
        // place off. Both swap buttons share one handler, because the view knows which part it
        // shows.
        close.Clicked.Bind(view.Close);
        inspect.Clicked.Bind(view.ToggleStoryView);
        upgrade.Clicked.Bind(view.Upgrade);
        swapPart.Clicked.Bind(view.Equip);
        swapVehicle.Clicked.Bind(view.Equip);
        return view;
    }

    private static PartHeaderView AddHeader(SceneObject panel, SceneObject picture, Image background)
    {
        // The tag's own image is fetched below as the icon background, so AddTag must leave an
        // Image on this object.
        var rarity = panel.Inside(Edge.TopLeft, 112f, 30f, 218f, 118f);
        var rarityText = rarity.AddTag("", Color.White);
        return panel.AddComponent(
            new PartHeaderView
            {
                PartNameText = panel
                    .Inside(Edge.TopLeft, 268f, 44f, 220f, 26f)
                    .AddText("", Lettering.Title with { AutoSize = (18f, 34f), Wraps = false }),
                PartTypeText = panel
                    .Inside(Edge.TopLeft, 130f, 26f, 218f, 78f)
                    .AddText("", Lettering.Body with { Wraps = false }, Palette.Steel),
                BrandLogo = panel.Inside(Edge.TopLeft, 168f, 28f, 348f, 77f).AddPicture(null),
                PartRarityText = rarityText,
                PartRarityIconBackground = rarity.GetComponent<Image>()!,
                RarityImageBackground = background,
                PartIcon = picture.Fill(20f, 0f, 20f).AddPicture(null),
                VehicleIcon = picture.Fill(6f, 0f, 0f).AddPicture(null),
            }
        );
    }

    /// <summary>
    /// Returns the second label alone. The word stays fixed in the first, so the upgrade animation
    /// can count the number without rebuilding the text.
    /// </summary>
    private static Label AddLevel(SceneObject place)
    {
        place.AddSurface(Surfaces.Tab, leans: true).IsHitTarget = false;
        place.StackAcross(5f, Alignment.MiddleCenter);
        var style = Lettering.Display(17f) with { Wraps = false };
        place.Cell().AddText("Level", style);
        return place.Cell().AddText("", style);
    }

    /// <summary>
    /// The columns fit a row of 492 units: the title ends at 38 + 100 = 138, where the track
    /// starts; the track ends at 338, and the amount begins at 492 - 150 = 342. The band is created
    /// before the bar, since initializers run in the order written, which puts the bar later among
    /// the track's children.
    /// </summary>
    private static PartStatRow AddStatRow(SceneObject rows, string title, PartStat stat)
    {
        var row = rows.Cell(height: 44f);
        row.Name = title;
        row.Inside(Edge.Left, 24f, 24f).AddIcon(stat.Variable, Palette.Amber);
        row.Inside(Edge.Left, 100f, 24f, 38f).AddText(title, Lettering.Body);
        var track = row.Inside(Edge.Left, 200f, 12f, 138f);
        track.AddSurface(Surfaces.Track, leans: true).IsHitTarget = false;
        return row.AddComponent(
            new PartStatRow
            {
                Stat = stat,
                UpgradeAmountBar = AddBar(Palette.GoLine),
                AmountBar = AddBar(Palette.Chalk),
                AmountText = row.Inside(Edge.Right, 150f, 44f)
                    .AddText("", Lettering.Value with { Size = 17f, Wraps = false }, null, HorizontalAlignment.Right),
            }
        );

        // Each bar fills the track with no offsets, so its anchors alone set its span: anchors
        // from 0 to 0.5 cover 100 of the 200 units. PartStatRow moves them through the returned
        // rectangle.
        RectTransform AddBar(Color color) =>
            track
                .Fill()
                .AddComponent(
                    new Image
                    {
                        Color = color,
                        LeanDegrees = BasicTemplates.LeanDegrees,
                        IsHitTarget = false,
                    }
                )
                .Rect;
    }

    private static VehiclePartStoryView AddStory(SceneObject place)
    {
        var scroll = place.AddScrollView();
        // Starts hidden because the view reads this flag to decide whether the story or the stats
        // come next.
        place.IsActive = false;
        var text = scroll.Content!.SceneObject.Cell().AddText("", Lettering.Body with { Size = 20f });
        return place.AddComponent(new VehiclePartStoryView { ScrollRect = scroll, StoryText = text });
    }

    /// <summary>
    /// The chip sits inside the button and ignores hits, so a press on the cost still reaches the
    /// button.
    /// </summary>
    private static Label AddCost(GameButton button)
    {
        var chip = button.Content.Cell(132f, 46f);
        chip.AddSurface(Surfaces.Chip, leans: true).IsHitTarget = false;
        return chip.Fill().AddText("", Lettering.Value with { Size = 16f, Wraps = false }, null, HorizontalAlignment.Center);
    }

    private static GameButton AddSwapButton(SceneObject panel, string title) =>
        panel.Inside(Edge.BottomLeft, 156f, ButtonHeight, Margin, 24f).AddButton(title);
}
