/*
 * Builds the ladder page and hands its parts to a LadderProgressDialog. Add lays out a scrolling
 * list with the lane and one template row, and a rank card at the right. The dialog makes the rows
 * of the ranks from that template and fills the texts when it is initialized. Clicks are bound
 * here: the claim button to its row, the close button to the dialog. Build makes a screen of the
 * page alone, and Sample opens it with example progress.
 */
using Engine.Text;
using Engine.UI;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Icons;
using PDLX.Kit.Motion;
using PDLX.Menu.Balances;
using PDLX.Screens;

namespace PDLX.Ladder.Screens;

/// <summary>A lane that fills upward beside the ranks, and a card with the player's own.</summary>
internal static class LadderDialogTemplate
{
    public const string Address = "Home/Ladder";

    /// <summary>
    /// The list cell, the row's accents and the ends of the lane all use this height, so the lane
    /// stays in step with the rows when it changes.
    /// </summary>
    private const float RowHeight = 88f;
    private const float RowGap = 10f;
    private const int ListMargin = 16;
    /// <summary>
    /// The padding left of the rows, which makes room for the lane at 96 to 140.
    /// </summary>
    private const int RowsLeft = 184;

    /// <summary>From steel over blue and violet to amber and red.</summary>
    private static readonly uint[] RankGroupColors =
    [
        0xA9A2AE,
        0x9DB4D0,
        0x4FD8FF,
        0x4FA8FF,
        0x8FA8FF,
        0xB87BFF,
        0xE070FF,
        0xFFB21A,
        0xFF8A1F,
        0xFF4A1F,
        0xFF4D7D,
    ];

    public static SceneObject Build() => ScreenEntry.Alone(static page => Add(page.Fill()));

    public static void Sample(ScreenStage stage)
    {
        var ladder = stage.Resolve<LadderService>();
        // All changes to the ladder come before Initialize, which reads it to fill the rows, the
        // lane and the card. A month begun at rank 22 and a claimed milestone 23 let the list show
        // skipped and claimed rows.
        ladder.ApplyPointGainWithPendingGaragePresentation(1640f);
        ladder.Save.MonthStartRank = 22;
        ladder.MarkMilestoneClaimed(23);
        stage.Open<LadderProgressDialog>().Initialize(ladder, ladder.Config);
    }

    /// <summary>
    /// The dialog that it returns still needs Initialize: until then it has no ladder, its labels
    /// are empty and the template row is hidden.
    /// </summary>
    public static LadderProgressDialog Add(SceneObject place)
    {
        var frame = place.AddMenuPage("Ladder");
        var list = frame.Content.Fill(right: 452f, top: 80f).AddScrollView(RowGap);
        var content = list.Content!.SceneObject;
        content.GetComponent<VerticalGroup>()!.Padding = new Padding(RowsLeft, 24, ListMargin, ListMargin);
        var (fill, points) = AddLane(content);
        var row = AddRow(content.Cell(height: RowHeight));
        var card = frame.Content.At(Edge.Right, .675f, .128f, .3f, .653f).FollowIn(0);

        // Each group colour becomes one configuration without a sprite, in the order of the
        // groups. The dialog clamps the group's index, so a group past the eleventh takes the last
        // colour.
        var view = place.AddComponent(
            new LadderProgressDialog
            {
                Frame = frame,
                MilestonesScroll = list,
                RowPrefab = row,
                CurrentPointsLabel = points,
                CurrentPointsProgressBar = fill,
                RankCard = AddRankCard(card),
                RankGroupViewConfigurations =
                [
                    .. RankGroupColors.Select(static rgb => new LadderProgressDialog.RankGroupViewConfiguration(null, Color.FromHex(rgb))),
                ],
                TimeRemainingLabel = AddFact(card, 36f, "clock", "Resets in"),
            }
        );
        // The heat has a displayer of its own and does not wait for the dialog. The flame stands
        // beside the label as an icon, so the format is the bare number.
        card.AddComponent(new HeatBalanceDisplayer { HeatText = AddFact(card, 86f, "flame", "Heat"), Format = "{0}" });
        frame.CloseButton.Clicked.Bind(view.Close);
        return view;
    }

    /// <summary>It runs from the middle of the lowest row to that of the highest, so that each rank is one equal step.</summary>
    private static (RectTransform Fill, Label Points) AddLane(SceneObject content)
    {
        // The list's margin of 16 and half a row of 88 make 60, the middle of the first or last
        // row. Between the ends, one rank is a row and a gap, 88 + 10 = 98.
        const float End = ListMargin + (RowHeight / 2f);

        var lane = content.Fill(left: 96f, bottom: End, top: End);
        // With both horizontal anchors at the left edge, the lane keeps its width from 96 to 140,
        // while its height still follows the content.
        lane.Rect.AnchorMax = Vector2.UnitY;
        lane.Rect.OffsetMax = new Vector2(140f, -End);
        // The content stacks its children in a vertical group, which would otherwise place the
        // lane as if it were a row.
        lane.AddComponent(new LayoutElement { IgnoresLayout = true });
        lane.AddComponent(new Image { Color = Palette.Row, IsHitTarget = false });

        var fill = lane.Fill(4f, 0f, 4f);
        fill.AddComponent(new Image { Gradient = new Gradient(Color.FromHex(0xFF4A1F), Color.FromHex(0xFFC53A)), IsHitTarget = false });
        // This line and the flag below hang on the top edge of the fill, so they rise with it when
        // the dialog sets its top anchor.
        fill.Inside(Edge.Top, 88f, 4f).AddComponent(new Image { Color = Palette.Chalk, IsHitTarget = false });
        var flag = fill.Inside(Edge.Top, 122f, 40f, -24f, -44f);
        flag.AddSurface(Surfaces.Toast, leans: true).IsHitTarget = false;
        return (fill.Rect, flag.Fill().AddText("", Lettering.Value with { Wraps = false }, null, HorizontalAlignment.Center));
    }

    private static LadderProgressDialogRow AddRow(SceneObject place)
    {
        // Hidden from the start, since it is only the template for the rows of the ranks.
        place.IsActive = false;
        var surface = place.AddListRow();
        // A tick across the lane. The row begins at 184, so an inset of -96 and a width of 60 put
        // it at 88 to 148, 8 beyond the lane on both sides.
        place.Inside(Edge.Left, 60f, 2f, -96f).AddComponent(new Image { Color = Palette.Chalk.WithAlpha(0.35f), IsHitTarget = false });
        // Present sets the colour of both accents. The gradient is white and only its alpha falls,
        // so it adds a fade and no hue.
        var shine = AddAccent(
            place.Inside(Edge.Left, 240f, RowHeight),
            new Gradient(Color.White.WithAlpha(0.22f), Color.White.WithAlpha(0f))
        );
        var edge = AddAccent(place.Inside(Edge.Left, 4f, RowHeight), null);
        var rewards = place.Inside(Edge.Left, 190f, 56f, 226f).AddRewards(22f);
        var claim = place.Inside(Edge.Right, 150f, 54f, 26f).AddButton("Claim", ButtonStyle.Confirm);
        var note = Lettering.Body with { Wraps = false };
        // The lock, the button and the two notes lie over one another at the right edge. That
        // works because Present shows at most one of them.
        var row = place.AddComponent(
            new LadderProgressDialogRow
            {
                Row = surface,
                RankLabel = place.Inside(Edge.Left, 190f, 36f, 32f, 14f).AddText("", Lettering.Section with { Wraps = false }),
                PointsLabel = place.Inside(Edge.Left, 190f, 24f, 26f, -19f).AddText("", note, Palette.Steel),
                DisplayedReward = rewards,
                RewardsGroup = rewards.SceneObject.AddComponent<CanvasGroup>(),
                RankBackgrounds = [shine, edge],
                IncompleteState = place.Inside(Edge.Right, 24f, 24f, 34f).AddIcon("lock", Palette.Ash).SceneObject,
                ClaimableState = claim.SceneObject,
                ClaimedState = AddNote("<sprite name=\"check\"> Claimed", Palette.GoLine),
                SkippedState = AddNote("Skipped", Palette.Ash),
            }
        );
        claim.Clicked.Bind(row.Claim);
        return row;

        SceneObject AddNote(string text, Color color) =>
            place.Inside(Edge.Right, 150f, 30f, 30f).AddText(text, note, color, HorizontalAlignment.Right).SceneObject;
    }

    private static Image AddAccent(SceneObject place, Gradient? fade) =>
        place.AddComponent(
            new Image
            {
                Gradient = fade,
                IsGradientVertical = false,
                LeanDegrees = BasicTemplates.LeanDegrees,
                IsHitTarget = false,
            }
        );

    private static LadderRankCard AddRankCard(SceneObject card)
    {
        const float Margin = 40f;

        card.AddSurface(Surfaces.Panel(Palette.Amber), leans: false);
        card.Inside(Edge.Top, 340f, 280f, 0f, 6f)
            .AddComponent(
                new Image
                {
                    Sprite = Shapes.Light,
                    Color = Palette.Amber.WithAlpha(0.3f),
                    IsHitTarget = false,
                }
            );
        card.Inside(Edge.Top, 100f, 100f, 0f, 40f).AddIcon("trophy");
        card.Strip(148f, 1f, Margin, Margin).AddComponent(new Image { Color = Palette.Seam, IsHitTarget = false });
        var rank = card.Strip(236f, 80f).AddText("", Lettering.Hero with { Size = 72f, Wraps = false }, null, HorizontalAlignment.Center);
        rank.Look = Lettering.Chrome;
        // Heights count from the card's bottom: the two point texts share 170 to 196, the bar
        // takes 206 to 219 and the rank starts at 236.
        return card.AddComponent(
            new LadderRankCard
            {
                RankText = rank,
                Progress = card.Strip(206f, 13f, Margin, Margin).AddProgressBar(),
                PointsText = card.Strip(170f, 26f, Margin, Margin).AddText("", Lettering.Body),
                NextRankPointsText = card.Strip(170f, 26f, Margin, Margin)
                    .AddText("", Lettering.Body, Palette.Steel, HorizontalAlignment.Right),
            }
        );
    }

    /// <returns>The label for its value.</returns>
    private static Label AddFact(SceneObject card, float bottom, string icon, string name)
    {
        // The two facts take 36 to 68 and 86 to 118, under the seam at 148.
        var line = card.Strip(bottom, 32f, 40f, 40f);
        // An icon without a colour of its own becomes amber.
        line.Inside(Edge.Left, 24f, 24f).AddIcon(icon, GameIcons.ColorOf(icon) ?? Palette.Amber);
        line.Fill(left: 34f).AddText(name, Lettering.Body);
        // The value spans the whole line, name included, and is set from the right, so a long
        // value would run into the name.
        return line.Fill().AddText("", Lettering.Value with { Size = 22f }, null, HorizontalAlignment.Right);
    }
}
