/*
 * Builds the teams page in code and wires its buttons. Add makes four layers, creates TeamsPage
 * first because the other views need it as their owner, and then sets the list, pending and team
 * displays on it. The pending and team layers start inactive, and TeamsPage.OnTeamChanged switches
 * them. The form is built once, in the dialog layer, and shared by the list and the team view.
 */
using Engine.Text;
using Engine.UI.Graphics;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Menu.Teams.Browsing;
using PDLX.Menu.Teams.Challenge;
using PDLX.Menu.Teams.Chat;
using PDLX.Menu.Teams.Editing;
using PDLX.Menu.Teams.Members;
using PDLX.SaveData;
using PDLX.Screens;

namespace PDLX.Menu.Teams;

/// <summary>The teams page of the main menu.</summary>
internal static class TeamsTemplate
{
    public const string Address = "Menu/Teams";

    /// <summary>Up to the top of its chosen tab.</summary>
    private const float BottomBarHeight = 80f;

    public static SceneObject Build() => ScreenEntry.Alone(Add);

    public static void Sample(ScreenStage stage)
    {
        stage.Resolve<PDLXSaveManager>().EnsureUserExists();
        stage.Open();
    }

    public static void Add(SceneObject page)
    {
        // Later layers lie over earlier ones, so dialogs cover the views. The busy cover is added
        // to the page after these four and lies over them all.
        var (list, pending, team, dialogs) = (page.Fill(), page.Fill(), page.Fill(), page.Fill());
        var owner = page.AddComponent(
            new TeamsPage { TeamsInitializingIndicator = AddServiceNotice(list), LoadingIndicator = AddBusyCover(page) }
        );
        var form = TeamFormTemplate.Add(dialogs.Fill(), owner);
        TeamListTemplate.Add(list, owner, form);
        // The notice was made before the list's contents, so it has to move over them. The title
        // is added afterwards and stays above the notice.
        owner.TeamsInitializingIndicator.SceneObject.MoveToFront();
        AddPageTitle(list);
        owner.TeamListDisplay = list;
        owner.PendingTeamDisplay = AddPendingRequest(pending, owner);
        owner.CurrentTeamDisplay = AddTeam(team, owner, form);
    }

    private static TeamView AddTeam(SceneObject place, TeamsPage owner, CreateOrEditTeamView form)
    {
        place.Name = "Team";
        place.IsActive = false;
        var name = place.At(Edge.TopLeft, .025f, .033f, .53f, .061f).SlideIn().AddTitle("");
        // The name is written by players, so tags in it are shown as they stand.
        name.IsRich = false;
        var level = place.At(Edge.TopLeft, .025f, .122f, .234f, .16f).FollowIn(0);
        var members = place.Fill(32f, 86f, 0f, 214f).FollowIn(0);
        // Anchoring the right edge to the left side gives the column a fixed width: it runs from
        // 32 to 326, which leaves 30 before the chat's left edge at 356.
        members.Rect.AnchorMax = Vector2.UnitY;
        members.Rect.OffsetMax = new Vector2(326f, -214f);
        var rows = members.Fill().AddScrollView(6f).Content!.SceneObject;
        var chat = ChatTemplate.Add(place.Fill(356f, 86f, 368f, 92f).FollowIn(1));
        var challengePlace = place.At(Edge.TopRight, .731f, .128f, .244f, .65f).FollowIn(2);
        var challenge = ChallengeTemplate.Add(challengePlace);
        var addPoints = challengePlace.Inside(Edge.TopRight, 40f, 28f, 16f, 18f).AddButton("+5", ButtonStyle.Small);
        var buttons = place.At(Edge.BottomRight, .736f, .811f, .234f, .064f).FollowIn(3);
        var edit = buttons.Inside(Edge.Left, 146f, 46f).AddButton("Edit", icon: "edit");
        var leave = buttons.Inside(Edge.Right, 146f, 46f).AddButton("Leave", icon: "leave");

        var view = place.AddComponent(
            new TeamView
            {
                Owner = owner,
                TeamName = name,
                TeamLevel = level.Strip(88f, 26f).AddPlainLine(Lettering.Value with { Size = 18f }),
                LevelProgress = level.Strip(68f, 11f).AddProgressBar(),
                TeamPoints = level.Strip(38f, 22f).AddPlainLine(Lettering.Label, Palette.Steel),
                MemberTitle = level.Strip(-2f, 28f).AddPlainLine(Lettering.Display(20f)),
                MemberEntryPrefab = MemberTemplates.AddTile(rows.Cell(height: 54f), place, owner),
                MembersLoadingIndicator = members.Fill().AddSpinner(),
                ChatView = chat,
                ChallengeDisplayer = challenge,
                EditTeamView = form,
                EditTitle = edit.Title!,
                AddPointsButton = addPoints.SceneObject,
            }
        );
        // The view requires its tile at creation, so the tile's owner can be set only now. The
        // tile needs it to sort the list after a change of rank.
        view.MemberEntryPrefab.Owner = view;
        // The amount has to match the caption of the button, "+5".
        addPoints.Clicked.Bind(view.AddPoints, 5);
        edit.Clicked.Bind(view.EditTeam);
        leave.Clicked.Bind(view.Leave);
        return view;
    }

    private static PendingTeamView AddPendingRequest(SceneObject place, TeamsPage owner)
    {
        place.Name = "Pending request";
        place.IsActive = false;
        // This layer needs a title of its own, because the list's title is hidden along with the
        // list.
        AddPageTitle(place);
        var panel = place.Inside(Edge.Center, 600f, 300f, 0f, 20f).FollowIn(0);
        panel.AddSurface(Surfaces.Panel(Palette.Amber), leans: false);
        panel.Inside(Edge.Top, 40f, 40f, 0f, 32f).AddIcon("clock", Palette.Amber);
        panel
            .Strip(120f, 30f, 32f, 32f)
            .AddText("Your request to join is waiting for approval.", Lettering.Body, Palette.Steel, HorizontalAlignment.Center);
        var name = panel
            .Strip(158f, 50f, 32f, 32f)
            .AddPlainLine(Lettering.Title with { AutoSize = (18f, Lettering.Title.Size) }, null, HorizontalAlignment.Center);
        var view = place.AddComponent(new PendingTeamView { Owner = owner, TeamName = name });
        panel.Inside(Edge.Bottom, 280f, 56f, 0f, 36f).AddButton("Withdraw request").Clicked.Bind(view.Leave);
        return view;
    }

    private static void AddPageTitle(SceneObject place) => place.At(Edge.TopLeft, .025f, .033f, .469f, .061f).SlideIn().AddTitle("Teams");

    private static ServiceNotice AddServiceNotice(SceneObject list)
    {
        // The menu's bottom bar stays uncovered, so its tabs remain visible while the notice
        // stands.
        var cover = list.Fill(bottom: BottomBarHeight);
        cover.Name = "Service notice";
        cover.IsActive = false;
        cover.AddComponent(new Image { Color = Palette.Night.WithAlpha(0.94f) });
        // The spinner and the sign share the centre, and ServiceNotice.Refresh shows one of them
        // at a time.
        return cover.AddComponent(
            new ServiceNotice
            {
                Spinner = cover.Fill().AddSpinner(),
                Sign = cover.Inside(Edge.Center, 44f, 44f).AddIcon("wrench", Palette.Amber),
                Text = cover
                    .Inside(Edge.Center, 700f, 30f, 0f, -56f)
                    .AddText("", Lettering.Body, Palette.Steel, HorizontalAlignment.Center),
            }
        );
    }

    private static SceneObject AddBusyCover(SceneObject page)
    {
        // AddSpinner hides the place and returns it, so the shade goes on the same object and one
        // switch shows both.
        var cover = page.Fill().AddSpinner();
        cover.AddComponent(new Image { Color = Palette.Night.WithAlpha(0.5f) });
        return cover;
    }
}
