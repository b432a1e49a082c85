/*
 * Builds the profile page in code and wires its controls to a ProfilePanel. Add lays out the
 * shared card, then one layer for information and one for editing, and creates the panel once the
 * parts it needs exist. The handlers are bound last, because they call that panel. The other
 * methods each build one part and return the components that the panel or its views need. Places
 * given to At are fractions, while the sizes inside a part are in units.
 */
using Engine.Drawing;
using Engine.Text;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using Lattix.Util.UI;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Kit.Painting;
using PDLX.Kit.Sounds;
using PDLX.SaveData;
using PDLX.Screens;

namespace PDLX.Menu.Profile;

/// <summary>The profile: the card on the left, and beside it the figures or, while editing, the cosmetics.</summary>
internal static class ProfileTemplate
{
    public const string Address = "Home/Profile";

    private static readonly Sprite EmblemSurface = new SurfaceSprite(
        "team emblem",
        new Surface { Fill = new Gradient(Color.FromHex(0x9A3A0C), Palette.Amber), Radius = 4f }
    );

    public static SceneObject Build() => ScreenEntry.Alone(static page => Add(page.Fill()));

    /// <summary>
    /// Opens the page with the local player's data.
    /// </summary>
    public static void Sample(ScreenStage stage) => stage.Open<ProfilePanel>().ShowLocalPlayer();

    public static ProfilePanel Add(SceneObject place)
    {
        var frame = place.AddMenuPage("Profile");
        frame.Background.GetComponent<Image>()!.Color = Palette.Night;
        // The card hangs on the frame's content and not on either layer, so it stays visible in
        // both states and can preview picks during an edit.
        var card = AddCard(frame.Content.At(Edge.Center, .025f, .128f, .383f, .278f).FollowIn(0));
        var info = frame.Content.Fill();
        // Two layers over the same area; the panel switches between them, and editing starts
        // hidden.
        var edit = frame.Content.Fill();
        edit.IsActive = false;

        var (stats, more) = AddStats(info);
        // Lies exactly where the statistics panel lies in the other layer.
        var choices = AddPanel(edit);
        var tabs = choices.Fill().TakeTurns();
        // Both displayers write to the same card, so the panel must keep one of them idle. The
        // tabs and the selection panels are listed in the same order, avatar then banner, since
        // they are matched by index.
        var panel = place.AddComponent(
            new ProfilePanel
            {
                Frame = frame,
                Style = place.AddComponent<ProfileStyle>(),
                LocalPlayerProfileDisplayer = card.SceneObject.AddComponent(new LocalPlayerProfileDisplayer { ProfileView = card }),
                RemotePlayerProfileDisplayer = card.SceneObject.AddComponent(new PlayerProfileDisplayer { ProfileView = card }),
                Stats = stats,
                Team = AddTeam(info.At(Edge.Center, .025f, .611f, .383f, .089f).FollowIn(3)),
                EditButton = ButtonPlace(info).AddButton("Edit", icon: "edit"),
                InfoState = info,
                EditState = edit,
                SelectionTabs = [AddTab(tabs, 0, "Avatar"), AddTab(tabs, 1, "Banner")],
                SelectionPanels = [AddAvatars(choices, card), AddBanners(choices, card)],
                Editor = AddEditor(edit.At(Edge.Center, .025f, .433f, .383f, .2f)),
            }
        );

        foreach (var (index, tab) in panel.SelectionTabs.Index())
        {
            // A tab also reports being switched off, which must not bring its own panel back.
            tab.Changed.Bind(isOn =>
            {
                if (isOn)
                    panel.ShowSelectionPanel(index);
            });
        }

        more.Clicked.Bind(panel.ShowComingSoon);
        panel.EditButton.Clicked.Bind(panel.OpenEdit);
        // Takes the same place as the edit button, so one replaces the other when the state
        // changes.
        ButtonPlace(edit).AddButton("Confirm", ButtonStyle.Confirm).Clicked.Bind(panel.ConfirmEdit);
        // Starts at .272, just after the confirm button's end at .029 + .234 = .263, and ends at
        // .404, level with the last of the three figures.
        edit.At(Edge.Center, .272f, .828f, .132f, .083f)
            .AddButton("Cancel")
            .Sounding(ButtonClickSound.ButtonSoundType.Cancel)
            .Clicked.Bind(panel.Close);
        // Shares its handler with the cancel button: during an edit it goes back to the
        // information, and otherwise it closes the page.
        frame.CloseButton.Clicked.Bind(panel.Close);
        return panel;
    }

    /// <summary>
    /// Called with either layer, which keeps the edit and confirm buttons at one spot.
    /// </summary>
    private static SceneObject ButtonPlace(SceneObject page) => page.At(Edge.Center, .029f, .828f, .234f, .083f);

    private static PlayerProfileView AddCard(SceneObject place)
    {
        // Added first so that the shade, the avatar and the texts lie over it. It takes no hits,
        // as it is only a picture.
        var banner = place.Fill().AddComponent(new Image { IsHitTarget = false });

        // Some banners are as light as the name.
        place.Strip(46f, 104f, left: 174f).AddComponent(new Image { Color = Palette.Night.WithAlpha(0.65f), IsHitTarget = false });
        // The name shrinks from 40 to 16 before it is cut with an ellipsis. Rich text is off
        // because another player's name could hold tags.
        return place.AddComponent(
            new PlayerProfileView
            {
                Banner = banner,
                Avatar = place.Inside(Edge.Left, 148f, 148f, 26f).AddAvatar(null, Palette.Chalk),
                PlayerNameText = place
                    .Strip(92f, 52f, 198f, 16f)
                    .AddText(
                        "",
                        Lettering.Display(40f) with
                        {
                            AutoSize = (16f, 40f),
                            Wraps = false,
                            IsRich = false,
                            Overflow = TextOverflow.Ellipsis,
                        }
                    ),
                PlayerLevelText = place.Strip(54f, 30f, 198f).AddText("", Lettering.Value),
            }
        );
    }

    private static SceneObject AddPanel(SceneObject page)
    {
        // Spans .441 to .975 across, leaving the same margin of .025 on the right as the card has
        // on the left.
        var panel = page.At(Edge.Center, .441f, .128f, .534f, .783f).FollowIn(1);
        panel.AddSurface(Surfaces.Panel(Palette.Amber), leans: false);
        return panel;
    }

    private static SceneObject AddTeam(SceneObject place)
    {
        var emblem = place.Inside(Edge.Left, 64f, 64f);
        emblem.AddSurface(EmblemSurface, leans: false);
        emblem.Fill(14f, 14f, 14f, 14f).AddIcon("team", Palette.Ink);
        // A team's name is kept to one line and its tags are not read, as with the player's name.
        var line = Lettering.Value with { Wraps = false, IsRich = false, Overflow = TextOverflow.Ellipsis };
        return place
            .AddComponent(
                new ProfileTeamView
                {
                    TeamName = place.Strip(30f, 28f, left: 80f).AddText("", line),
                    Detail = place.Strip(5f, 24f, left: 80f).AddText("", Lettering.Body, Palette.Steel),
                }
            )
            .SceneObject;
    }

    private static (ProfileStatsView View, GameButton More) AddStats(SceneObject page)
    {
        var panel = AddPanel(page);
        // The component lets the configuration restyle this heading.
        panel.Inside(Edge.Top, 620f, 40f, 0f, 16f).AddText("Stats", Lettering.Section).SceneObject.AddComponent<ConfigurableUIComponent>();
        var rows = panel.Inside(Edge.Top, 620f, 480f, 0f, 66f);
        // Two columns and their gap take 2 * 296 + 24 = 616 of the 620 units. The 15 figures then
        // need 8 rows, 8 * 59 = 472 of the 480 units.
        rows.AddComponent(new GridGroup { CellSize = new Vector2(296f, 59f), Spacing = new Vector2(24f, 0f) });
        // The amounts are made from the Stats table itself, so labels and figures agree in number
        // and order.
        var view = new ProfileStatsView
        {
            LadderRankText = AddFigure(page, 0, "trophy", "Ladder Rank"),
            PartsOwnedText = AddFigure(page, 1, "engine", "Parts Owned"),
            CarsOwnedText = AddFigure(page, 2, "car", "Cars Owned"),
            Amounts = [.. ProfileStatsView.Stats.Select(stat => AddStat(rows.Cell(), stat.Title))],
        };
        return (page.AddComponent(view), panel.Inside(Edge.TopRight, 96f, 34f, 34f, 20f).AddButton("More"));
    }

    private static Label AddFigure(SceneObject page, int index, string icon, string title)
    {
        // The step of .128 leaves .012 between figures .116 wide: they start at .032, .160 and
        // .288. The index also delays the entrance, so they follow one after another.
        var place = page.At(Edge.Center, .032f + (index * .128f), .433f, .116f, .144f).FollowIn(index + 1);
        place.AddSurface(Surfaces.Row, leans: true);
        place.Inside(Edge.Top, 26f, 26f, 2f, 10f).AddIcon(icon, Palette.Amber);
        place.Strip(8f, 22f).AddText(title, Lettering.Label, Palette.Steel, HorizontalAlignment.Center);
        return place.Strip(32f, 32f).AddText("", Lettering.Value with { Size = 26f }, null, HorizontalAlignment.Center);
    }

    private static Label AddStat(SceneObject row, string title)
    {
        // A thin line along the row's edge: 58 + 1 fills the cell's height of 59.
        row.Strip(58f, 1f).AddComponent(new Image { Color = Palette.Card, IsHitTarget = false });
        // Title and amount fill the same row; aligning the amount to the right keeps them apart.
        row.Fill().AddText(title, Lettering.Body, Palette.Steel);
        return row.Fill().AddText("", Lettering.Value, null, HorizontalAlignment.Right);
    }

    /// <summary>
    /// Tabs start at 36 and 216, with a gap of 10. The first is chosen from the start, matching the
    /// panel that OpenEdit shows.
    /// </summary>
    private static Toggle AddTab(SceneObject tabs, int index, string title) =>
        tabs.Inside(Edge.TopLeft, 170f, 46f, 36f + (index * 180f), 24f).AddTab(title, isChosen: index == 0).Toggle;

    private static AvatarSelectionPanel AddAvatars(SceneObject choices, PlayerProfileView card)
    {
        // Four cells of 142 with three gaps of 14 come to 610 units, the same width as the
        // banners' grid.
        var (list, toggle, image) = AddChoices(choices, columns: 4, new Vector2(142f));
        var button = toggle.SceneObject.AddComponent(new AvatarSelectionButton { Toggle = toggle, Image = image });
        var panel = list.SceneObject.AddComponent(
            new AvatarSelectionPanel
            {
                Template = button,
                PreviewDisplays = [card],
                ScrollView = list,
            }
        );
        toggle.Changed.Bind(_ => panel.Select(button));
        return panel;
    }

    private static BannerSelectionPanel AddBanners(SceneObject choices, PlayerProfileView card)
    {
        // Two cells of 298 and one gap of 14 give 610 units, as wide as the avatars' grid.
        var (list, toggle, image) = AddChoices(choices, columns: 2, new Vector2(298f, 122f));
        var button = toggle.SceneObject.AddComponent(new BannerSelectionButton { Toggle = toggle, Image = image });
        var panel = list.SceneObject.AddComponent(
            new BannerSelectionPanel
            {
                Template = button,
                PreviewDisplays = [card],
                ScrollView = list,
            }
        );
        toggle.Changed.Bind(_ => panel.Select(button));
        return panel;
    }

    /// <summary>Adds a scrolling grid with one hidden choice to copy.</summary>
    private static (ScrollView List, Toggle Toggle, Image Image) AddChoices(SceneObject panel, int columns, Vector2 size)
    {
        // The top margin of 84 leaves room for the tabs, which end at 24 + 46 = 70.
        var list = panel.Fill(left: 30f, bottom: 12f, right: 30f, top: 84f).AddScrollView(padding: 6);
        var grid = list.Content!.SceneObject.Cell().StackInGrid(columns, size.X, size.Y, spacing: 14f);
        var cell = grid.Cell();
        // The cell is a template: it stays hidden, and the selection panel shows copies of it.
        cell.IsActive = false;
        cell.AddComponent<ButtonClickSound>();
        var image = cell.AddComponent<Image>();
        // The group sits on the grid, so the choices in one grid exclude each other and leave the
        // other grid alone. The check mark reaches 5 units past the cell to frame the picture.
        var toggle = new Toggle
        {
            TargetGraphic = image,
            Look = new ControlLook { Hover = ButtonStyle.Default.Look.Hover },
            CheckMark = cell.Fill(-5f, -5f, -5f, -5f).AddSurface(Surfaces.Frame(Palette.Amber), leans: false),
            Group = grid.AddComponent<ToggleGroup>(),
        };
        return (list, cell.AddComponent(toggle), image);
    }

    private static PlayerEditor AddEditor(SceneObject place)
    {
        // The input parts get an area of their own, beside the loading and error texts, so hiding
        // them does not hide those messages.
        var area = place.Fill();
        area.Strip(100f, 36f).AddText("Name", Lettering.Section);
        var field = area.Strip(44f, 50f).AddTextField("Name").Input;
        field.CharacterLimit = PlayerManager.MaxPlayerNameLength;
        // A character the font has no glyph for becomes '\0', which keeps it out of the name.
        field.Filter = static (_, _, typed) => Inter.HasGlyph(typed) ? typed : '\0';
        // The hint and the length share one strip, the first at its left and the second at its
        // right.
        var editor = place.AddComponent(
            new PlayerEditor
            {
                NewNameField = field,
                NameLengthText = area.Strip(10f, 26f).AddText("", Lettering.Label, Palette.Steel, HorizontalAlignment.Right),
                TapOrCooldownDuration = area.Strip(10f, 26f).AddText(PlayerEditor.DefaultHint, Lettering.Label, Palette.Steel),
                EditableArea = area,
                LoadingArea = place.Fill().AddText("Connecting...", Lettering.Body, Palette.Steel).SceneObject,
                Error = place.Fill().AddText("Your name cannot be changed right now.", Lettering.Body, Palette.Steel).SceneObject,
            }
        );
        field.Changed.Bind(editor.ShowLength);
        return editor;
    }
}
