/*
 * Fills a gallery page with two counters and three columns: button styles, prices with icon
 * buttons, and a sample panel for an engine part. Build places the columns and hands the third to
 * BuildPanel. The counters are what the first two columns share: some of their buttons change the
 * amounts directly, so a press shows at the top of the page. The amounts begin anew with each
 * Build.
 */
using PDLX.Kit;
using PDLX.Kit.Controls;
using PDLX.Kit.Motion;
using static PDLX.Kit.Sounds.ButtonClickSound;

namespace PDLX.Content.Scenes.Development.Gallery;

/// <summary>Whatever is pressed, and a counter to see that it was.</summary>
internal static class ButtonsPage
{
    public static void Build(SceneObject page)
    {
        var cash = page.At(Edge.TopRight, .585f, .028f, .117f, .05f).AddCounter("cash", 48_250, hasMore: true);
        var gold = page.At(Edge.TopRight, .712f, .028f, .097f, .05f).AddCounter("gold", 315, hasMore: true);
        // More is taken to exist because both counters were made with hasMore; the two belong
        // together.
        cash.More!.Clicked.Add(() => cash.Amount.Value += 1_000);
        gold.More!.Clicked.Add(() => gold.Amount.Value += 50);

        // The numbers given to FollowIn count the columns from left to right: 0, 1 and 2.
        var styles = page.At(Edge.TopLeft, .03f, .133f, .22f, .72f).FollowIn(0).StackDown(14f);
        styles.Cell(height: 30f).AddText("Styles", Lettering.Section);
        styles.Cell(height: 60f).AddButton("Edit car", icon: "wrench");
        styles.Cell(height: 60f).AddButton("Claim", ButtonStyle.Confirm).Clicked.Add(() => Claim(cash));
        styles.Cell(height: 60f).AddButton("Race", ButtonStyle.Race);
        // The price shown and the amount taken are separate numbers and must be changed together.
        // The same holds for Upgrade and its 1,200.
        styles.Cell(height: 60f).AddButton("Refill", ButtonStyle.Spend).WithPrice("gold", 50).Clicked.Add(() => gold.Amount.Value -= 50);
        styles.Cell(height: 52f).AddButton("Stats", ButtonStyle.Outline);
        styles.Cell(height: 52f).AddButton("Sold Out").Button.IsInteractable = false;

        var prices = page.At(Edge.TopLeft, .285f, .133f, .24f, .72f).FollowIn(1).StackDown(14f);
        prices.Cell(height: 30f).AddText("Prices", Lettering.Section);
        prices
            .Cell(height: 60f)
            .AddButton("Upgrade", ButtonStyle.Confirm)
            .WithPrice("cash", 1_200)
            .Clicked.Add(() => cash.Amount.Value -= 1_200);
        prices.Cell(height: 44f).AddPriceButton("gold", 100);
        prices.Cell(height: 44f).AddPriceButton("cash", 900);
        // Refuses at each press, whatever the gold counter holds: the handler compares nothing and
        // takes nothing.
        var dear = prices
            .Cell(height: 60f)
            .AddButton("Too dear", ButtonStyle.Spend)
            .WithPrice("gold", 9_999)
            .Sounding(ButtonSoundType.Error);
        dear.Clicked.Add(dear.Refuse);

        prices.Cell(height: 30f).AddText("Icons", Lettering.Section);
        var icons = prices.Cell(height: 44f).StackAcross(12f);
        // The badge is made without a count, so its dot and its text are set by hand below.
        var badge = icons.Cell(44f, 42f).AddIconButton("inbox").SceneObject.AddBadge();
        badge.Dot!.IsActive = true;
        badge.CountText!.Text = "3";
        icons.Cell(44f, 42f).AddIconButton("gear");
        icons.Cell(44f, 42f).AddIconButton("back", ButtonStyle.Outline);
        icons.Cell(44f, 42f).AddIconButton("next", ButtonStyle.Outline);
        icons.Cell(44f, 42f).AddCloseButton();

        BuildPanel(page.At(Edge.TopLeft, .56f, .133f, .415f, .72f).FollowIn(2));
    }

    private static void Claim(Counter cash)
    {
        cash.Amount.Value += 250;
        cash.Pulse();
    }

    private static void BuildPanel(SceneObject place)
    {
        place.AddSurface(Surfaces.Panel(Palette.Rarities[1]), leans: false);
        var text = place.Fill(32f, 32f, 32f, 28f).StackDown(12f);
        text.Cell(height: 44f).AddText("Twin Lantern", Lettering.Title);
        text.Cell().AddText("Engine by <b>Halden Forge</b>", Lettering.Body, Palette.Steel);
        text.Cell()
            .AddText(
                "Perfect launches add <b><#FFB21A>+6%</color></b> Power for the whole run. Wears out <b><#FFB21A>10%</color></b> slower in the rain.",
                Lettering.Body
            );
        text.Cell(height: 1f).AddComponent(new Engine.UI.Graphics.Image { Color = Palette.Seam });
        (string Icon, string Name, int Value, int Gain)[] stats =
        [
            ("power", "Power", 186, 14),
            ("torque", "Torque", 222, 17),
            ("endurance", "Endurance", 90, 0),
            ("handling", "Handling", 64, 4),
        ];
        // The bars share a full scale of 300: Power fills 186 / 300 = 0.62, and its gain adds
        // about 0.05. Torque comes closest to the end with 222 + 17 = 239; larger values need a
        // larger scale, in both divisions.
        foreach (var (icon, name, value, gain) in stats)
        {
            var row = text.Cell(height: 26f).StackAcross(14f);
            row.Cell(24f, 24f).AddIcon(icon, Palette.Amber);
            row.Cell(90f, 24f).AddText(name, Lettering.Body);
            row.Cell(0f, 13f).AddStatBar(value / 300f, gain / 300f);
            // A gain of 0 leaves out the coloured part, so Endurance reads just 90.
            row.Cell(100f, 24f)
                .AddText(
                    gain > 0 ? $"{value} <size=80%><#3BF296>+{gain}</color></size>" : $"{value}",
                    Lettering.Value,
                    null,
                    Engine.Text.HorizontalAlignment.Right
                );
        }

        // An empty cell that widens the gap before the next heading.
        text.Cell(height: 6f);
        text.Cell(height: 20f).AddText("Upgrade parts", Lettering.Body);
        // 9 / 20 = 0.45. Both the fraction and the text must agree with the 9 that parts starts
        // from below.
        var bar = text.Cell(height: 14f).AddProgressBar(0.45f, "9/20");
        var more = place.Inside(Edge.BottomRight, 190f, 54f, 36f, 26f).AddButton("Find more", icon: "plus");
        var parts = 9;
        // Adds 4 at each press, stops at 20 and then starts over at 1: 9, 13, 17, 20, 1, 5. The
        // assignment inside the call updates the captured variable, which keeps the count between
        // presses.
        more.Clicked.Add(() => bar.Show(parts = parts >= 20 ? 1 : Math.Min(20, parts + 4), 20));
    }
}
