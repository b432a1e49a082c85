/*
 * Builds the tile for a team member and the two details dialogs, one for other members and one for
 * the local player. AddTile is the entry: it creates both dialogs under the page, stores them in
 * the tile and binds the tile's click to ShowMemberDetails. Both dialogs start from AddCard, which
 * makes the rows they have in common, and then add their own controls to the button bar. Each view
 * is created before its buttons are bound, since the handlers are its methods.
 */
using Engine.Text;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Sounds;
using PDLX.Menu.Profile;
using PDLX.SaveData;

namespace PDLX.Menu.Teams.Members;

/// <summary>The tile of a member, and the two dialogs that tiles open.</summary>
internal static class MemberTemplates
{
    private const float RowHeight = 28f;
    /// <summary>
    /// Equals the height of the three rows beside it: 3 × 28 plus two gaps of 12 make 108. A change
    /// to the row height or the spacing should change this too.
    /// </summary>
    private const float PortraitSize = 108f;

    private static readonly ControlLook TileLook = new() { Hover = new StateLook { Tint = new Color(1.35f, 1.35f, 1.35f) } };

    /// <param name="page">The parent of the dialogs.</param>
    public static TeamMemberTile AddTile(SceneObject place, SceneObject page, TeamsPage owner)
    {
        place.Name = "Member";
        // Starts hidden; whoever uses the tile has to activate it.
        place.IsActive = false;
        var surface = place.Fill().AddSurface(Surfaces.Row, leans: false);
        // The highlight and the coloured strip are no hit targets, so that clicks reach the
        // surface of the button. The name's margins follow from its neighbours: the avatar ends at
        // 14 + 40 = 54, which leaves 12 before 66, and the rank takes 62 + 10 = 72 on the right.
        // The dialogs are added to the page, because a tile is too small to hold them.
        var tile = place.AddComponent(
            new TeamMemberTile
            {
                Highlight = place
                    .Fill()
                    .AddComponent(new Image { Color = Palette.Amber.WithAlpha(0.12f), IsHitTarget = false })
                    .SceneObject,
                Background = place.Inside(Edge.Left, 4f, 54f).AddComponent(new Image { IsHitTarget = false }),
                Portrait = place.AddComponent(new PlayerProfileView { Avatar = place.Inside(Edge.Left, 40f, 40f, 14f).AddAvatar(null) }),
                MemberName = place
                    .Fill(left: 66f, right: 72f)
                    .AddPlainLine(Lettering.Body with { Weight = FontWeight.Bold, AutoSize = (12f, 16f) }),
                MemberRank = place.Inside(Edge.Right, 62f, 22f, 10f).AddPlainLine(Lettering.Label, null, HorizontalAlignment.Right),
                DetailsView = AddOtherDetails(page.Fill(), owner),
                LocalPlayerDetailsView = AddOwnDetails(page.Fill(), owner),
            }
        );
        place.AddComponent(new Button { TargetGraphic = surface, Look = TileLook }).Clicked.Bind(tile.ShowMemberDetails);
        place.AddComponent<ButtonClickSound>();
        return tile;
    }

    /// <summary>
    /// The buttons appear in the order of the initialiser: Kick, Demote, Promote.
    /// </summary>
    private static TeamMemberView AddOtherDetails(SceneObject place, TeamsPage owner)
    {
        var card = AddCard(place);
        var view = place.AddComponent(
            new TeamMemberView
            {
                Owner = owner,
                Card = card,
                KickButton = AddButton("Kick", "leave"),
                DemoteButton = AddButton("Demote", "down"),
                PromoteButton = AddButton("Promote", "up"),
            }
        );

        view.KickButton.Clicked.Bind(view.Kick);
        view.DemoteButton.Clicked.Bind(view.Demote);
        view.PromoteButton.Clicked.Bind(view.Promote);
        return view;

        // Uses the card from the enclosing method, so it can only be called once the card has been
        // made.
        Button AddButton(string title, string icon) => card.Frame.Buttons.Cell(168f, 52f).AddButton(title, icon: icon).Button;
    }

    private static LocalTeamMemberView AddOwnDetails(SceneObject place, TeamsPage owner)
    {
        var card = AddCard(place);
        // The name field takes the place in the button bar where other members have their Kick,
        // Demote and Promote buttons.
        var name = card.Frame.Buttons.Cell(354f, 50f).AddTextField("Your name").Input;
        name.CharacterLimit = PlayerManager.MaxPlayerNameLength;
        var view = place.AddComponent(
            new LocalTeamMemberView
            {
                Owner = owner,
                Card = card,
                EditNameField = name,
            }
        );

        // Enter hands the text to ChangeName directly. The button below has no text to pass, so
        // Rename reads it from the field.
        name.Submitted.Bind(view.ChangeName);
        card.Frame.Buttons.Cell(160f, 50f).AddButton("Rename", icon: "edit").Clicked.Bind(view.Rename);
        return view;
    }

    /// <summary>
    /// Returns the shared controls as one component, so that both kinds of view can fill the same
    /// card.
    /// </summary>
    private static MemberDetailsCard AddCard(SceneObject place)
    {
        var frame = place.AddClosableDialog("Member");
        // The title also serves as MemberName, which shows a name typed by a player. With rich
        // text off, tags in it appear as plain characters.
        frame.Title.IsRich = false;
        var body = frame.Content.Cell().StackDown(12f);
        var portrait = body.Inside(Edge.TopRight, PortraitSize, PortraitSize);
        // Takes the portrait out of the stack. Otherwise it would get a row of its own and push
        // the values down.
        portrait.AddComponent(new LayoutElement { IgnoresLayout = true });
        var rank = AddValue(body, "Rank");
        var joined = AddValue(body, "Joined");
        var firstPlayed = AddValue(body, "First played");
        // The points have a stack of their own so that one CanvasGroup can fade both rows
        // together. Its spacing is the same as that of the body, which keeps all rows evenly
        // apart.
        var points = body.Cell().StackDown(12f);
        return place.AddComponent(
            new MemberDetailsCard
            {
                Frame = frame,
                Portrait = portrait.AddComponent(new PlayerProfileView { Avatar = portrait.Fill().AddAvatar(null) }),
                MemberRank = rank,
                JoinedTime = joined,
                FirstPlayedTime = firstPlayed,
                PointsContainer = points.AddComponent<CanvasGroup>(),
                PointsSubmittedThisVersion = AddValue(points, "This challenge"),
                PointsSubmittedLastVersion = AddValue(points, "Last challenge"),
            }
        );

        // Takes the column as a parameter, because it adds rows to the body as well as to the
        // points. Rows appear in the order of the calls.
        static Label AddValue(SceneObject column, string caption) =>
            column.AddFormRow(caption, RowHeight).AddPlainLine(Lettering.Value with { Size = 18f });
    }
}
