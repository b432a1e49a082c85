/*
 * Builds the missions page and wires its parts together. Add makes the three sections first,
 * because the tabs need them as scroll targets, then the navigation, and last the panel, whose
 * methods the close and season points buttons call. Each section is a header over a grid with one
 * inactive template bar, and the screen component added to the section fills that grid with
 * copies. Sample brings missions into various states and opens the page with them.
 */
using Engine.Drawing;
using Engine.Text;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using Lattix.Badges;
using PDLX.FlyingCoins;
using PDLX.GameData;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Sounds;
using PDLX.Ladder;
using PDLX.Menu.Shop;
using PDLX.Menu.Widgets;
using PDLX.Missions;
using PDLX.Screens;

namespace PDLX.Menu.Missions;

/// <summary>The missions panel, and the button that opens it.</summary>
internal static class MissionsTemplate
{
    public const string Address = "Home/Missions";

    private const float HeaderHeight = 48f;
    /// <summary>
    /// A tab is .117 of the page high, so this step leaves a gap of .011 between tabs.
    /// </summary>
    private const float TabStep = .128f;
    private const float BarGap = 14f;

    public static SceneObject Build() => ScreenEntry.Alone(static page => Add(page.Fill()));

    public static void Sample(ScreenStage stage)
    {
        var license = stage.Resolve<LicenseManager>();
        // Ends when the license reports itself complete, so each call has to advance it.
        while (!license.IsLicenseComplete)
            license.MarkCurrentEventCompleted();

        var missions = stage.Resolve<MissionsController>();
        // OfType drops the empty slots. At least one daily mission must remain, since the last one
        // is read below.
        var dailies = missions.GetMissionBoardViewModel().OfType<MissionInstance>().ToList();
        foreach (var daily in dailies.Take(4))
            missions.AddMissionProgress(daily, 2);
        // Completes the last mission after the first four have progressed, so that a finished bar
        // is on the page too.
        stage.Resolve<MissionsModel>().CompleteMission(dailies[^1]);
        stage.Open<MissionsPanel>().Open();
    }

    public static void AddButton(SceneObject place, MissionsPanel panel)
    {
        place.AddButton("Missions", icon: "star").Clicked.Bind(panel.Open);
        place.AddBadge(static at => at.MissionComplete);
    }

    public static MissionsPanel Add(SceneObject place)
    {
        var frame = place.AddMenuPage("Missions");
        // The left margin keeps the list clear of the tabs, which stand in the page's own content
        // and do not scroll.
        var list = frame.Content.Fill(left: 238f, right: 30f, top: 88f).AddScrollView(spacing: 28f, padding: 4);
        var content = list.Content!.SceneObject;
        // The sections are stacked in the order of these calls, which has to match the order of
        // the tabs below.
        var daily = AddDaily(AddSection(content));
        var (season, seasonPoints) = AddSeason(AddSection(content));
        var career = AddCareer(AddSection(content));

        // Room below the last section, so that its tab can bring it to the top.
        content.Cell(height: 450f);

        var navigation = place.AddComponent(
            new MissionNavigation
            {
                Scroller = list.SceneObject.AddComponent(new ShopScroller { View = list }),
                Indicator = AddIndicator(TabPlace(frame.Content, 0)),
                Sections =
                [
                    AddTab(TabPlace(frame.Content, 0), "Daily", "flag", daily, static at => at.DailyMissionComplete),
                    AddTab(TabPlace(frame.Content, 1), "Season", "star", season, static at => at.SeasonMissionComplete),
                    AddTab(TabPlace(frame.Content, 2), "Career", "trophy", career, static at => at.CareerMissionComplete),
                ],
            }
        );
        // Bound here because the handlers belong to the navigation, which is built from the
        // finished tabs. Each tab must already hold the Button that AddTab gives it.
        foreach (var tab in navigation.Sections)
            tab.GetComponent<Button>()!.Clicked.Bind(tab.Target == season ? navigation.ScrollToSeasons : navigation.ButtonClick, tab);
        // Dragging and scrolling by a tab both change the list, so the marker follows either.
        list.Changed.Bind(navigation.OnScrolled);

        var panel = place.AddComponent(
            new MissionsPanel
            {
                Frame = frame,
                Scroll = list,
                Navigation = navigation,
            }
        );
        frame.CloseButton.Clicked.Bind(panel.Close);
        seasonPoints.Clicked.Bind(panel.ComingSoonToast);
        return panel;
    }

    private static SceneObject AddSection(SceneObject content) => content.Cell().StackDown(10f);

    private static RectTransform AddDaily(SceneObject section)
    {
        var header = AddHeader(section, "Daily", "flag");
        // Cells run from left to right in the order they are added: the countdown from AddHeader,
        // the free slots, then the button.
        var freeSlots = AddNote(header.SceneObject);
        var button = header.SceneObject.Cell(200f, 44f).AddButton("Refill");
        var price = button.Content.Cell(height: 30f).StackAcross(0f, Alignment.MiddleCenter, new Padding(12, 12, 0, 0));
        // Not a hit target, so that clicks on the price chip reach the button under it.
        price.AddSurface(Surfaces.Chip, leans: true).IsHitTarget = false;
        var refill = header.SceneObject.AddComponent(
            new MissionRefill
            {
                Timer = header.Time,
                FreeSlots = freeSlots,
                RefillButton = button,
                RefillButtonText = price.Cell().AddText("", Lettering.Value with { Size = 16f, Wraps = false }),
            }
        );
        button.Clicked.Bind(refill.RefillClicked);
        // The header is already in the section, so the grid made by AddBars comes below it.
        section.AddComponent(new DailyMissionsScreen { MissionCardTemplate = AddBars(section), Refill = refill });
        return section.Rect;
    }

    /// <summary>
    /// The points button is returned because its click calls the panel, which does not exist yet.
    /// </summary>
    private static (RectTransform Section, GameButton Points) AddSeason(SceneObject section)
    {
        var header = AddHeader(section, "Season", "star");
        var button = header.SceneObject.Cell(132f, 44f).AddPriceButton("seasonProgress", 0);
        button.SceneObject.Name = "Season points";
        var points = button.Price!;
        // Makes the icon of the points button the target for season progress coins.
        points.Icon.SceneObject.AddComponent<SeasonProgressCoinTarget>().PulseOnLanding();
        section.AddComponent(
            new SeasonalMissionsScreen
            {
                MissionCardTemplate = AddBars(section),
                Timer = header.Time,
                SeasonProgress = points.Amount,
            }
        );
        return (section.Rect, button);
    }

    private static RectTransform AddCareer(SceneObject section)
    {
        // The other sections hand this label to a component as their timer; here it keeps a fixed
        // text.
        AddHeader(section, "Career", "trophy").Time.Text = "Each milestone leads to the next";
        section.AddComponent(new CareerMilestonesScreen { MissionCardTemplate = AddBars(section, columnSpan: 2) });
        return section.Rect;
    }

    /// <summary>A row; what is added to it goes to its right end.</summary>
    private static MissionHeader AddHeader(SceneObject section, string title, string icon)
    {
        var row = section.Cell(height: HeaderHeight).StackAcross(24f, padding: new Padding(8, 12, 0, 0));
        var heading = row.Cell(0f).StackAcross(10f);
        return row.AddComponent(
            new MissionHeader
            {
                Icon = heading.Cell(24f, 24f).AddIcon(icon, Palette.Amber),
                Title = heading.Cell().AddText(title, Lettering.Section with { Wraps = false }),
                Time = AddNote(row),
            }
        );
    }

    private static Label AddNote(SceneObject header) => header.Cell().AddText("", Lettering.Body with { Wraps = false }, Palette.Steel);

    /// <summary>As many columns as the window has room for.</summary>
    private static MissionBar AddBars(SceneObject section, int columnSpan = 1)
    {
        // Each column adds a bar and a gap, and the last gap is taken off: one column gives 498 -
        // 14 = 484, two give 996 - 14 = 982. The wide career bar thus lines up with two columns of
        // the other grids.
        var width = (columnSpan * (MissionBarTemplate.Width + BarGap)) - BarGap;
        var grid = section.Cell();
        grid.AddComponent(
            new GridGroup
            {
                CellSize = new Vector2(width, MissionBarTemplate.Height),
                Spacing = new Vector2(BarGap, 12f),
                Padding = new Padding(8, 8, 0, 0),
            }
        );
        return MissionBarTemplate.Add(grid, width);
    }

    /// <summary>
    /// Positions and sizes are fractions of the page: the tabs start at .133, .261 and .389 from
    /// its top. The marker uses the same method, so its anchored position can be blended between
    /// those of the tabs.
    /// </summary>
    private static SceneObject TabPlace(SceneObject page, int index) =>
        page.At(Edge.TopLeft, .03f, .133f + (index * TabStep), .136f, .117f);

    private static RectTransform AddIndicator(SceneObject place)
    {
        place
            .Inside(Edge.Left, 5f, place.Rect.Size.Y, -12f)
            .AddComponent(
                new Image
                {
                    Color = Palette.Amber,
                    LeanDegrees = BasicTemplates.LeanDegrees,
                    IsHitTarget = false,
                }
            );
        // Returns the whole tab-sized place and not the thin strip in it, because the navigation
        // gives it the tabs' own positions.
        return place.Rect;
    }

    private static MissionNavigationTab AddTab(
        SceneObject place,
        string title,
        string icon,
        RectTransform section,
        Func<BadgeLocations, BadgeLocationBase?> badge
    )
    {
        // The tab has two faces with the same icon and title in different colors. The chosen one
        // lies in a child over the resting one, and its CanvasGroup lets the navigation fade it
        // without touching the resting face.
        var resting = AddFace(place, Surfaces.Tab, Palette.Steel);
        var chosen = AddFace(place.Fill(), Surfaces.ChosenTab, Palette.Ink).SceneObject.AddComponent<CanvasGroup>();
        place.Name = $"{title} tab";
        place.AddBadge(badge);
        place.AddComponent<ButtonClickSound>();
        place.AddComponent(
            new Button
            {
                TargetGraphic = resting,
                Look = new ControlLook { Hover = ButtonStyle.Default.Look.Hover },
            }
        );
        return place.AddComponent(new MissionNavigationTab { Target = section, ChosenFace = chosen });

        // Adds the icon and title to the given face and returns its surface, which for the resting
        // face becomes the button's target graphic.
        Image AddFace(SceneObject face, Sprite surface, Color color)
        {
            face.Inside(Edge.Center, 28f, 28f, 2f, 14f).AddIcon(icon, color);
            face.Fill(top: 42f).AddText(title, Lettering.Display(18f), color, HorizontalAlignment.Center);
            return face.AddSurface(surface, leans: true);
        }
    }
}
