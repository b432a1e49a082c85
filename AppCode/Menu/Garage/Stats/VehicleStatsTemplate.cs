/*
 * Builds the stats part of the garage page once and hands its labels, bars and rows to a
 * `VehicleStatsView`, which fills them from then on. `Add` lays out the heading, the durability
 * plate and the wrench, then creates the view on the page. `AddRow` makes a row that shows numbers
 * only, and `WithBars` gives it a pair of bars afterwards.
 */
using Engine.Text;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using PDLX.Kit;
using PDLX.Kit.Controls;
using static PDLX.Kit.Sounds.ButtonClickSound;
using static PDLX.Menu.Garage.Model.VehiclePartStatsCalculator;

namespace PDLX.Menu.Garage.Stats;

/// <summary>The car's name and level, its five stat rows, and its durability with the wrench.</summary>
internal static class VehicleStatsTemplate
{
    /// <summary>
    /// The fifth row starts at .144 + 4 × .075 = .444 and, being .053 high, ends at .497, just
    /// above the durability plate at .508. A larger step or a sixth row would run into the plate.
    /// </summary>
    private const float RowStep = .075f;

    /// <param name="heading">A row that receives the name and the level.</param>
    public static VehicleStatsView Add(SceneObject page, SceneObject heading, SceneObject stats, Action repair)
    {
        heading.Cell(24f, 60f).AddTitle("");
        var name = heading.Cell().AddText("", Lettering.Name with { AutoSize = (28f, 48f), Wraps = false });
        var level = AddLevel(heading.Cell(78f, 32f));

        var plate = stats.At(Edge.TopLeft, .029f, .508f, .173f, .081f);
        plate.AddSurface(Surfaces.NightPlate, leans: true);
        plate.Strip(26f, 22f, 18f, 16f).AddText("Durability", Lettering.Body);
        var wrench = stats
            .At(Edge.TopLeft, .207f, .508f, .064f, .081f)
            .AddIconButton("wrench", ButtonStyle.Spend)
            .Sounding(ButtonSoundType.Silent);
        wrench.SceneObject.Name = "Repair";
        wrench.Clicked.Bind(repair);
        // Durability has no preview, so only the bar's `Fill` is used.
        var durability = plate.Strip(11f, 9f, 16f, 18f).AddStatBar();
        durability.Fill.Color = Palette.GoLine;

        return page.AddComponent(
            new VehicleStatsView
            {
                VehicleName = name,
                VehicleLevel = level,
                DurabilityText = plate
                    .Strip(26f, 22f, 18f, 16f)
                    .AddText("", Lettering.Value with { Size = 17f }, null, HorizontalAlignment.Right),
                DurabilityBar = durability.Fill,
                Rows =
                [
                    WithBars(AddRow(stats, 0, "Power", Power)),
                    WithBars(AddRow(stats, 1, "Torque", Torque)),
                    WithBars(AddRow(stats, 2, "Handling", Handling)),
                    WithBars(AddRow(stats, 3, "Endurance", Endurance)),
                ],
                ShineRow = AddRow(stats, 4, "Shine", Shine),
            }
        );
    }

    /// <summary>
    /// Returns only the label of the number, because "Lv" in front of it never changes.
    /// </summary>
    private static Label AddLevel(SceneObject place)
    {
        place.AddSurface(Surfaces.ChosenTab, leans: true).IsHitTarget = false;
        place.StackAcross(5f, Alignment.MiddleCenter);
        var style = Lettering.Display(19f) with { Wraps = false };
        place.Cell().AddText("Lv", style, Palette.Ink);
        return place.Cell().AddText("", style, Palette.Ink);
    }

    /// <summary>
    /// `variable` names the icon and is also the key by which the view reads the stat, so a new
    /// value has to fit both.
    /// </summary>
    private static VehicleStatRow AddRow(SceneObject stats, int index, string title, string variable)
    {
        var row = stats.At(Edge.TopLeft, .03f, .144f + (index * RowStep), .228f, .053f);
        row.Name = $"{title} row";
        row.Inside(Edge.Left, 22f, 22f).AddIcon(variable, Palette.Amber);
        row.Strip(14f, 24f, left: 36f).AddText(title, Lettering.Body);

        var style = Lettering.Value with { Size = 19f, Wraps = false };
        var values = row.Strip(14f, 24f, left: 36f).StackAcross(6f, Alignment.MiddleRight);
        var current = values.Cell().AddText("0", style);
        var preview = values.Cell().StackAcross(4f);
        // Hidden from the start, because the view leaves the rows alone while the garage has no
        // stats, and an arrow with a 0 would show until then.
        preview.IsActive = false;
        return row.AddComponent(
            new VehicleStatRow
            {
                Variable = variable,
                CurrentText = current,
                Preview = preview,
                ModifierArrow = preview.Cell(14f, 14f).AddIcon("up"),
                PreviewText = preview.Cell().AddText("0", style),
            }
        );
    }

    /// <summary>
    /// With 300 now, 350 previewed and a maximum of 1000, `Gain` reaches .35 and `Fill` .30, so the
    /// piece between them shows the change. The shine row skips this method; its bars stay null,
    /// which `DisplayStat` accepts.
    /// </summary>
    private static VehicleStatRow WithBars(VehicleStatRow row)
    {
        var bar = row.SceneObject.Strip(0f, 10f, left: 36f).AddStatBar();
        bar.Fill.Color = Color.White;
        bar.Fill.Gradient = Palette.Heat;
        row.LongerBar = bar.Gain;
        row.ShorterBar = bar.Fill;
        return row;
    }
}
