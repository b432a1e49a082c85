/*
 * Lays out the team list and connects it to a TeamsListView. The left side gets the key search,
 * the tags and the create button; the right side gets the scrolling rows, two notes and a spinner,
 * all within one area. The controls are built first because the view requires them, and the
 * buttons that call the view are bound after it exists.
 */
using Engine.Text;
using Engine.UI.Controls;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Menu.Teams.Editing;

namespace PDLX.Menu.Teams.Browsing;

/// <summary>The team list, with the key search and the tag filters on its left.</summary>
internal static class TeamListTemplate
{
    private const int MaxKeyLength = 16;

    public static void Add(SceneObject place, TeamsPage owner, CreateOrEditTeamView form)
    {
        place.Name = "Team list";

        var search = place.At(Edge.TopLeft, .025f, .128f, .234f, .069f).FollowIn(0);
        // The 96 on the right leave room for the Find button, which is 82 wide at offset 4 and so
        // reaches to 86.
        var key = search.Fill(right: 96f).AddTextField("Team key").Input;
        key.CharacterLimit = MaxKeyLength;
        var find = search.Inside(Edge.Right, 82f, 46f, 4f).AddButton("Find");

        place.At(Edge.TopLeft, .025f, .228f, .234f, .05f).FollowIn(1).AddText("Tags", Lettering.Display(22f));
        var tags = place.At(Edge.TopLeft, .028f, .289f, .228f, .48f).FollowIn(1).StackDown();
        // Lets the player switch off the chosen tag without having to choose another.
        tags.AddComponent(new ToggleGroup { AllowsNone = true });
        var filter = tags.Cell(height: 42f).AddTab("Tag");
        // Inactive because it is handed to the view as a prefab and is not itself a tag to pick.
        filter.SceneObject.IsActive = false;

        var create = place
            .At(Edge.BottomLeft, .029f, .803f, .226f, .075f)
            .FollowIn(2)
            .AddButton("Create a team", ButtonStyle.Confirm, "plus");
        // Bound right away, because it leads to the form and does not need the list view.
        create.Clicked.Bind(form.InitializeForNewTeam);

        var area = place.Fill(356f, 86f, 48f, 92f).FollowIn(1);
        var list = area.Fill().AddScrollView();
        var rows = list.Content!.SceneObject;
        var (entry, join) = AddEntry(rows.Cell(height: 72f));
        var more = rows.Cell(height: 56f);
        // Hidden at first; the view receives this whole row, not just the button inside it.
        more.IsActive = false;
        // Both notes fill the same area as the list and would cover it, so AddNote leaves them
        // inactive.
        var (empty, showAll) = AddNote(area.Fill(), "No teams to show", "All teams", "team");
        var (failure, retry) = AddNote(area.Fill(), "Teams cannot be reached", "Try again", "reroll");
        var view = place.AddComponent(
            new TeamsListView
            {
                Owner = owner,
                SearchField = key,
                TagSearchPrefab = filter,
                List = list,
                TeamEntryPrefab = entry,
                MoreButton = more,
                EmptyNote = empty,
                FailureNote = failure,
                LoadingIndicator = area.Fill().AddSpinner(),
            }
        );
        find.Clicked.Bind(view.SearchForTypedKey);
        showAll.Clicked.Bind(view.ShowAllTeams);
        retry.Clicked.Bind(view.Retry);
        // The entry is bound along with the handler, so JoinGuild learns which row the button
        // belongs to.
        join.Clicked.Bind(view.JoinGuild, entry);
        more.Inside(Edge.Center, 220f, 46f).AddButton("More teams").Clicked.Bind(view.PopulateGuilds);
    }

    /// <summary>Stands in place of the list, with a button that leads on.</summary>
    private static (SceneObject Note, GameButton Button) AddNote(SceneObject place, string text, string buttonTitle, string icon)
    {
        place.Name = "Note";
        place.IsActive = false;
        place.Inside(Edge.Center, 600f, 40f, 0f, 36f).AddText(text, Lettering.Section, Palette.Steel, HorizontalAlignment.Center);
        // The centres of text and button lie 66 apart. Half their heights, 20 and 25, take up 45
        // of that, which leaves a gap of 21.
        return (place, place.Inside(Edge.Center, 200f, 50f, 0f, -30f).AddButton(buttonTitle, icon: icon));
    }

    /// <summary>
    /// Builds the inactive pattern of a row. The join button is returned separately, because the
    /// view that handles its click does not exist yet.
    /// </summary>
    private static (TeamsListEntry Entry, GameButton Join) AddEntry(SceneObject row)
    {
        row.Name = "Team";
        row.IsActive = false;
        row.Fill().AddSurface(Surfaces.Row, leans: false);
        row.Inside(Edge.Left, 32f, 32f, 20f).AddIcon("team", Palette.Amber);
        // The right-hand columns are measured from the right edge and must not overlap: the button
        // takes 20 to 136, the member count 146 to 220, this icon 226 to 244, the lock 264 to 282
        // and the key 296 to 386. Widening one means moving those beyond it.
        row.Inside(Edge.Right, 18f, 18f, 226f).AddIcon("person", Palette.Steel);
        var entry = row.AddComponent(
            new TeamsListEntry
            {
                TeamName = row.Strip(32f, 32f, 70f, 400f).AddPlainLine(Lettering.Display(22f)),
                Tags = row.Strip(10f, 22f, 70f, 400f).AddPlainLine(Lettering.Label, Palette.Steel),
                TeamKey = row.Inside(Edge.Right, 90f, 24f, 296f).AddPlainLine(Lettering.Body, Palette.Steel),
                MemberCount = row.Inside(Edge.Right, 74f, 24f, 146f).AddPlainLine(Lettering.Body),
                ClosedMark = row.Inside(Edge.Right, 18f, 18f, 264f).AddIcon("lock", Palette.Amber).SceneObject,
            }
        );
        return (entry, row.Inside(Edge.Right, 116f, 46f, 20f).AddButton("Join"));
    }
}
