/*
 * Lays out working controls on one canvas: buttons at the left, fields and tabs in the middle, a
 * scrolling panel at the right, navigation tabs along the bottom, and a dialog. Build keeps
 * nothing itself; the behaviour lives in the click handlers it attaches. Pressing a button writes
 * its title into the status line, and the Claim button also opens the dialog.
 */
using Engine.UI;
using Engine.UI.Controls;
using PDLX.Content.Art;
using PDLX.Content.Templates;
using PDLX.Content.Templates.Controls;

namespace PDLX.Content.Scenes.Development;

/// <summary>Every control of the game, to play with.</summary>
internal static class ControlGallery
{
    public static void Build(Scene scene)
    {
        var canvas = scene.CreateUi("Canvas");
        canvas.AddComponent<Canvas>();
        canvas.Fill().AddComponent(new Engine.UI.Graphics.Image { Color = Palette.Night });
        canvas.At(Edge.TopLeft, .025f, .033f, .469f, .061f).AddTitle("Controls");

        var buttons = canvas.At(Edge.TopLeft, .025f, .133f, .25f, .7f).StackDown(14f);
        // Made before the buttons, so that it heads the stack and is there for their handlers to
        // write to.
        var status = buttons.Cell(height: 24f).AddText("Nothing pressed yet", Lettering.Label, Palette.Steel);
        GameButton[] all =
        [
            buttons.Cell(height: 60f).AddButton("Edit car", icon: "wrench"),
            buttons.Cell(height: 60f).AddButton("Claim", ButtonStyle.Confirm),
            buttons.Cell(height: 60f).AddButton("Race", ButtonStyle.Race),
            buttons.Cell(height: 60f).AddButton("Open Now!", ButtonStyle.Spend).WithPrice("gold", 18),
            buttons.Cell(height: 44f).AddPriceButton("cash", 900),
            buttons.Cell(height: 50f).AddButton("Stats", ButtonStyle.Outline),
            buttons.Cell(height: 44f).AddButton("Sold Out"),
        ];
        // Buttons are picked by their position in the array here and below. A new one must leave
        // Edit car at 0, Claim at 1 and Sold Out at the end, or the badge, the dialog and the
        // disabled state move to another button.
        all[^1].Button.IsInteractable = false;
        all[0].SceneObject.AddBadge(3);
        // The title is read at the click, not now. A button without a title adds nothing after
        // "Pressed".
        foreach (var button in all)
            button.Clicked.Add(() => status.Text = $"Pressed {button.Title?.Text}");

        var fields = canvas.At(Edge.TopLeft, .3f, .133f, .25f, .7f).StackDown(14f);
        fields.Cell(height: 34f).Inside(Edge.Left, 78f, 34f).AddSwitch(true);
        fields.Cell(height: 34f).Inside(Edge.Left, 78f, 34f).AddSwitch();
        fields.Cell(height: 28f).AddSlider(0.6f);
        fields.Cell(height: 50f).AddTextField("Your name");
        fields.Cell(height: 50f).AddDropdown("Friendly", "Competitive", "Night owls");
        fields.Cell(height: 14f).AddProgressBar(0.6f);
        fields.Cell(height: 14f).AddProgressBar(0.6f, "12/20");
        fields.Cell(height: 14f).AddProgressBar(1f, "20/20");
        fields.Cell(height: 14f).AddStatBar(0.5f, 0.1f);
        var tabs = fields.Cell(height: 44f).StackAcross(8f).TakeTurns();
        foreach (var title in (string[])["Cars", "Engine", "Intake"])
            tabs.Cell(0f, 44f).AddTab(title, title == "Engine");

        var panel = canvas.At(Edge.Right, .6f, .133f, .36f, .7f);
        panel.AddSurface(Surfaces.Panel(Palette.Rarities[1]), leans: false);
        var scroll = panel.Fill(32f, 32f, 32f, 32f).AddScrollView();
        // Twenty rows of 60 come to 1200 in height, gaps not counted. Only row 1 gets the
        // claimable surface, so it can be compared with the plain rows around it.
        for (var i = 0; i < 20; i++)
        {
            var row = scroll.Content!.SceneObject.Cell(height: 60f);
            row.AddSurface(i == 1 ? Surfaces.ClaimableRow : Surfaces.Row, leans: true);
        }

        canvas.At(Edge.Bottom, 0f, .9f, 1f, .1f).AddSurface(Surfaces.NightPlate, leans: false);
        var strip = canvas.At(Edge.BottomLeft, 0f, .9f, .7f, .1f).TakeTurns();
        (string, string)[] places = [("Shop", "shop"), ("Garage", "garage"), ("Home", "home"), ("Teams", "team"), ("Tournaments", "tournament")];
        // The left edges lie at .027, .147, .267, .387 and .507. A step of .12 with a width of
        // .117 leaves a gap of .003 between neighbours.
        for (var i = 0; i < places.Length; i++)
            strip.At(Edge.BottomLeft, .027f + (i * .12f), .911f, .117f, .078f).AddNavigationTab(places[i].Item1, places[i].Item2, i == 1);

        var dialog = canvas.Fill().AddDialog("Open Early");
        dialog.Content.Cell().AddText("Crate opens in: 2h 14m", Lettering.Body);
        dialog.Buttons.Cell(0f, 60f).AddButton("Skip 1h", icon: "video").Clicked.Add(dialog.Close);
        dialog.Buttons.Cell(0f, 60f).AddButton("Open Now!", ButtonStyle.Spend).WithPrice("gold", 18);
        dialog.CloseButton.Clicked.Add(dialog.Close);
        // Claim now has two handlers, the one for the status line and this one.
        all[1].Clicked.Add(dialog.Open);
    }
}
