using Engine.Text;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using Lattix.Util.UI;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Sounds;
using PDLX.SaveData;
using PDLX.Screens;

namespace PDLX.Menu.Profile;

/// <summary>The profile: the card on the left, and beside it the figures or, while editing, the cosmetics.</summary>
internal static class ProfileTemplate
{
    public const string Address = "Home/Profile";

    public static SceneObject Build() => ScreenEntry.Alone(static page => Add(page.Fill()));

    public static void Sample(ScreenStage stage) => stage.Open<ProfilePanel>().ShowLocalPlayer();

    public static ProfilePanel Add(SceneObject place)
    {
        var frame = place.AddMenuPage("Profile");
        var card = AddCard(frame.Content.At(Edge.Center, .025f, .128f, .383f, .278f));
        var info = frame.Content.Fill();
        var edit = frame.Content.Fill();
        edit.IsActive = false;
        var choices = AddPanel(edit, "Avatar");
        choices.Inside(Edge.Top, 620f, 40f, 0f, 290f).AddText("Banner", Lettering.Section);
        var (avatars, avatar) = AddChoices(choices.Inside(Edge.Top, 620f, 220f, 0f, 62f), 6, new Vector2(94f));
        var (banners, banner) = AddChoices(choices.Inside(Edge.Top, 620f, 210f, 0f, 336f), 3, new Vector2(198f, 81f));
        var panel = place.AddComponent(
            new ProfilePanel
            {
                Frame = frame,
                LocalPlayerProfileDisplayer = card.SceneObject.AddComponent(new LocalPlayerProfileDisplayer { ProfileView = card }),
                RemotePlayerProfileDisplayer = card.SceneObject.AddComponent(new PlayerProfileDisplayer { ProfileView = card }),
                Stats = AddStats(info),
                EditButton = ButtonPlace(info).AddButton("Edit", icon: "edit"),
                InfoState = info,
                EditState = edit,
                SelectionPanels =
                [
                    avatars.SceneObject.AddComponent(
                        new AvatarSelectionPanel
                        {
                            Template = avatar,
                            Preview = card,
                            ScrollView = avatars,
                        }
                    ),
                    banners.SceneObject.AddComponent(
                        new BannerSelectionPanel
                        {
                            Template = banner,
                            Preview = card,
                            ScrollView = banners,
                        }
                    ),
                ],
                Editor = AddEditor(edit.At(Edge.Center, .025f, .44f, .383f, .14f)),
            }
        );
        foreach (var selection in panel.SelectionPanels)
        {
            var button = selection.Template;
            button.Toggle.Changed.Bind(_ => selection.Select(button));
        }

        panel.EditButton.Clicked.Bind(panel.OpenEdit);
        ButtonPlace(edit).AddButton("Confirm", ButtonStyle.Confirm).Clicked.Bind(panel.ConfirmEdit);
        frame.CloseButton.Clicked.Bind(panel.Close);
        return panel;
    }

    private static SceneObject ButtonPlace(SceneObject page) => page.At(Edge.Center, .029f, .828f, .234f, .083f);

    private static PlayerProfileView AddCard(SceneObject place) =>
        place.AddComponent(
            new PlayerProfileView
            {
                Banner = place.Fill().AddComponent(new Image { IsHitTarget = false }),
                Avatar = place.Inside(Edge.Left, 148f, 148f, 26f).AddAvatar(null, Palette.Chalk),
                PlayerNameText = place
                    .Strip(92f, 52f, 198f, 16f)
                    .AddText("", Lettering.Display(40f) with { AutoSize = (16f, 40f), Wraps = false, IsRich = false }),
                PlayerLevelText = place.Strip(54f, 30f, 198f).AddText("", Lettering.Value),
            }
        );

    private static SceneObject AddPanel(SceneObject page, string title)
    {
        var panel = page.At(Edge.Center, .441f, .128f, .534f, .783f);
        panel.AddSurface(Surfaces.Panel(Palette.Amber), leans: false);
        panel.Inside(Edge.Top, 620f, 40f, 0f, 16f).AddText(title, Lettering.Section).SceneObject.AddComponent<ConfigurableUIComponent>();
        return panel;
    }

    private static ProfileStatsView AddStats(SceneObject page)
    {
        var rows = AddPanel(page, "Stats").Inside(Edge.Top, 620f, 480f, 0f, 66f);
        rows.AddComponent(new GridGroup { CellSize = new Vector2(296f, 59f), Spacing = new Vector2(24f, 0f) });
        return page.AddComponent(
            new ProfileStatsView
            {
                LadderRankText = AddFigure(page, 0, "trophy", "Ladder Rank"),
                PartsOwnedText = AddFigure(page, 1, "engine", "Parts Owned"),
                CarsOwnedText = AddFigure(page, 2, "car", "Cars Owned"),
                Amounts = [.. ProfileStatsView.Stats.Select(stat => AddStat(rows.Cell(), stat.Title))],
            }
        );
    }

    private static Label AddFigure(SceneObject page, int index, string icon, string title)
    {
        var place = page.At(Edge.Center, .032f + (index * .128f), .433f, .116f, .144f);
        place.AddSurface(Surfaces.Row, leans: true);
        place.Inside(Edge.Top, 26f, 26f, 2f, 10f).AddIcon(icon, Palette.Amber);
        place.Strip(8f, 22f).AddText(title, Lettering.Label, Palette.Steel, HorizontalAlignment.Center);
        return place.Strip(32f, 32f).AddText("", Lettering.Value with { Size = 26f }, null, HorizontalAlignment.Center);
    }

    private static Label AddStat(SceneObject row, string title)
    {
        row.Strip(58f, 1f).AddComponent(new Image { Color = Palette.Card, IsHitTarget = false });
        row.Fill().AddText(title, Lettering.Body, Palette.Steel);
        return row.Fill().AddText("", Lettering.Value, null, HorizontalAlignment.Right);
    }

    private static (ScrollView List, CosmeticSelectionButton Template) AddChoices(SceneObject place, int columns, Vector2 size)
    {
        var list = place.AddScrollView(padding: 4);
        var grid = list.Content!.SceneObject.Cell().StackInGrid(columns, size.X, size.Y);
        var cell = grid.Cell();
        cell.IsActive = false;
        var image = cell.AddComponent<Image>();
        var mark = cell.Fill(-3f, -3f, -3f, -3f).AddSurface(Surfaces.Frame(Palette.Amber), leans: false);
        cell.AddComponent<ButtonClickSound>();
        var toggle = cell.AddComponent(
            new Toggle
            {
                TargetGraphic = image,
                CheckMark = mark,
                Group = grid.AddComponent<ToggleGroup>(),
            }
        );
        return (list, cell.AddComponent(new CosmeticSelectionButton { Toggle = toggle, Image = image }));
    }

    private static PlayerEditor AddEditor(SceneObject place)
    {
        var area = place.Fill();
        var field = area.Strip(44f, 50f).AddTextField("Name").Input;
        field.CharacterLimit = PlayerManager.MaxPlayerNameLength;
        field.Filter = static (_, _, typed) => Inter.HasGlyph(typed) ? typed : '\0';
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
