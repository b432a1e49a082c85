/*
 * Fills one gallery page with moving parts and a column of buttons that set them off. Build first
 * makes the targets, among them a dialog, a race page and a wipe that cover the whole page, and
 * then ties their methods to the buttons. The same targets are used again at each press, so
 * nothing new is built after Build returns.
 */
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using PDLX.Kit.Pictures;

namespace PDLX.Content.Scenes.Development.Gallery;

/// <summary>Whatever opens, closes, flies or sweeps.</summary>
internal static class MotionPage
{
    public static void Build(SceneObject page)
    {
        var buttons = page.At(Edge.TopLeft, .03f, .133f, .25f, .72f).FollowIn(0).StackDown(14f);
        var crate = page.At(Edge.Center, .45f, .25f, .2f, .32f);
        crate.AddPicture(CrateSprite.Gold);
        var landing = RewardLanding.AddTo(crate, Palette.Amber);
        var payout = new PayoutShow(page.At(Edge.Center, .42f, .68f, .26f, .14f));
        var tree = page.At(Edge.Right, .81f, .133f, .066f, .458f).AddStartingTree();
        page.At(Edge.Right, .72f, .63f, .25f, .04f).AddText("Downloading...", Lettering.Value);
        var bar = page.At(Edge.Right, .72f, .69f, .25f, .019f).AddProgressBar();
        // Tree and bar are moved only through here, which keeps both at the same share.
        void Load(float share) => tree.Progress = bar.Share = share;
        Load(0.62f);

        var dialog = EscapeKey.AddTo(AddDialog(page.Fill()));
        var choice = EscapeKey.AddTo(RaceChoice.Build(page.Fill()));
        // Needs an Image on the background object; without one this line would throw while the
        // page is built.
        choice.Background.GetComponent<Engine.UI.Graphics.Image>()!.Color = Palette.Night;
        var wipe = Wipe.AddTo(page.Fill());
        // Uncovers as soon as the cover is complete, so one call of Cover plays both halves of the
        // wipe.
        wipe.Covered += wipe.Uncover;

        buttons.Cell(height: 56f).AddButton("Land a reward", ButtonStyle.Confirm).Clicked.Add(landing.Play);
        buttons.Cell(height: 56f).AddButton("Pay out").Clicked.Add(payout.Play);
        buttons.Cell(height: 56f).AddButton("Skip ahead").Clicked.Add(payout.Skip);
        buttons.Cell(height: 56f).AddButton("Open a dialog").Clicked.Add(dialog.Open);
        buttons.Cell(height: 56f).AddButton("Choose a race", ButtonStyle.Race).Clicked.Add(choice.Open);
        buttons.Cell(height: 56f).AddButton("Wipe").Clicked.Add(wipe.Cover);
        // Adds 0.19 a press, so 0.62 becomes 0.81. Steps from 0 miss 1 exactly, 0.95 being
        // followed by 1.14, hence the test for 1 or more before starting over.
        buttons.Cell(height: 56f).AddButton("Load").Clicked.Add(() => Load(bar.Share >= 1f ? 0f : bar.Share + 0.19f));
    }

    /// <summary>
    /// Both offers and the close button do nothing but close the dialog; Escape is added by the
    /// caller.
    /// </summary>
    private static DialogFrame AddDialog(SceneObject page)
    {
        var dialog = page.AddDialog("Open Early");
        var body = dialog.Content.Cell(height: 100f);
        body.Inside(Edge.Left, 96f, 92f, 32f).AddPicture(CrateSprite.Silver);
        body.Inside(Edge.TopLeft, 300f, 30f, 184f, 12f).AddText("Crate opens in:", Lettering.Body with { Size = 22f });
        body.Inside(Edge.TopLeft, 300f, 40f, 184f, 48f).AddText("2h 14m", Lettering.Value with { Size = 34f });
        dialog.Buttons.Cell(0f, 60f).AddButton("Skip 1h", icon: "video").Clicked.Add(dialog.Close);
        dialog.Buttons.Cell(0f, 60f).AddButton("Open Now!", ButtonStyle.Spend).WithPrice("gold", 18).Clicked.Add(dialog.Close);
        dialog.CloseButton.Clicked.Add(dialog.Close);
        return dialog;
    }
}
