/*
 * Fills one gallery page with three columns: text fields and dropdowns, a settings panel, and a
 * scrolling list. Build makes the outer columns itself and leaves the middle one to BuildSettings,
 * whose local function Setting makes a row and returns the place for its control. Just the team
 * code reacts here to what is typed.
 */
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;

namespace PDLX.Content.Scenes.Development.Gallery;

/// <summary>Whatever the player sets, and lists.</summary>
internal static class FieldsPage
{
    public static void Build(SceneObject page)
    {
        var fields = page.At(Edge.TopLeft, .03f, .133f, .27f, .72f).FollowIn(0).StackDown(14f);
        fields.Cell(height: 30f).AddText("Texts and choices", Lettering.Section);
        fields.Cell(height: 50f).AddTextField("Your name");
        fields.Cell(height: 50f).AddTextField("Password", Engine.UI.Controls.ContentType.Password);
        var code = fields.Cell(height: 50f).AddTextField("Team code, 6 signs");
        // An empty field is not marked wrong, so the error shows once typing starts: 3 signs are
        // wrong, 6 are right, 7 are wrong again.
        code.Input.Changed.Add(text => code.IsWrong = text.Length is > 0 and not 6);
        fields.Cell(height: 50f).AddDropdown("Friendly", "Competitive", "Night owls", "Beginners");
        var several = fields.Cell(height: 50f).AddDropdown("50s", "60s", "70s", "80s", "90s", "Modern");
        (several.IsMultiSelect, several.Value) = (true, 5);

        BuildSettings(page.At(Edge.TopLeft, .34f, .133f, .3f, .72f).FollowIn(1));

        var list = page.At(Edge.TopLeft, .685f, .133f, .27f, .72f).FollowIn(2);
        list.Inside(Edge.TopLeft, 200f, 30f).AddText("A list", Lettering.Section);
        var rows = list.Fill(top: 44f).AddScrollView().Content!.SceneObject;
        // Counts from 1 because i is printed as the rank. Rank 2 is the sample to claim; the look
        // of its row and its button hang on two separate tests that must name the same row.
        for (var i = 1; i <= 20; i++)
        {
            var row = rows.Cell(height: 60f);
            row.AddListRow(isClaimable: i == 2);
            row.Fill(left: 28f).AddText($"Rank {i}", Lettering.Display(20f));
            if (i == 2)
                row.Inside(Edge.Right, 110f, 42f, 18f).AddButton("Claim", ButtonStyle.Confirm);
        }
    }

    private static void BuildSettings(SceneObject place)
    {
        place.AddSurface(Surfaces.Panel(Palette.Amber), leans: false);
        var rows = place.Fill(28f, 20f, 28f, 28f).StackDown(8f);
        var tabs = rows.Cell(height: 44f).StackAcross(6f).TakeTurns();
        // The tab chosen at first is found by its title, so a new name has to be changed in both
        // places.
        foreach (var title in (string[])["Settings", "Community", "Support"])
            tabs.Cell(0f, 44f).AddTab(title, title == "Settings");

        Setting("note", "Music", 150f).AddSlider(0.7f);
        Setting("speaker", "Effects", 150f).AddSlider(0.9f);
        Setting("inbox", "Notifications", 78f).AddSwitch(isOn: true);
        Setting("vibration", "Vibration", 78f).AddSwitch();
        var units = Setting("speedometer", "Speedometer", 130f).StackAcross(2f).TakeTurns();
        units.Cell(0f, 34f).AddTab("MPH", isChosen: true);
        units.Cell(0f, 34f).AddTab("KPH");

        // Each call adds the next cell to the captured rows, so the order of calls is the order on
        // screen. Width is that of the returned place at the right: 150 for a slider, 78 for a
        // switch.
        SceneObject Setting(string icon, string name, float width)
        {
            var row = rows.Cell(height: 58f);
            row.Strip(57f, 1f).AddComponent(new Engine.UI.Graphics.Image { Color = Palette.Seam });
            row.Inside(Edge.Left, 24f, 24f).AddIcon(icon, Palette.Amber);
            row.Fill(left: 42f).AddText(name, Lettering.Body with { Size = 18f, Weight = Engine.Text.FontWeight.SemiBold });
            return row.Inside(Edge.Right, width, 34f, 4f);
        }
    }
}
