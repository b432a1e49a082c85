/*
 * Builds a time slip as a paper inside a masked window, with a slot across the top edge, and hands
 * paper and rows to the TimeSlip component that animates them. AddTimeSlip divides the height
 * among the names, and AddRow makes one row with its name and two empty value labels. The sizes
 * are computed once from the place's area, so the place must have its final height before the
 * call. The caller fills in the values and the better side through the returned rows.
 */
using Engine.Drawing;
using Engine.Text;
using Engine.UI.Graphics;
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Kit.Controls;

/// <summary>Builds the time slip.</summary>
public static class TimeSlipTemplate
{
    private const float EdgeHeight = 9f;
    /// <summary>
    /// Height of the total row, measured in ordinary rows.
    /// </summary>
    private const float TotalRows = 1.9f;

    /// <summary>
    /// Only the name styles keep their size; AddRow replaces that of the value styles with one
    /// taken from the row height.
    /// </summary>
    private static readonly (TextStyle Name, TextStyle Value) RowText = (
        Lettering.Label with
        {
            Size = 15f,
            Weight = FontWeight.SemiBold,
        },
        Lettering.Value
    );
    private static readonly (TextStyle Name, TextStyle Value) TotalText = (Lettering.Value with { Size = 18f }, Lettering.Name);

    private static readonly Sprite Slot = new SurfaceSprite(
        "slot",
        new Surface
        {
            Fill = new Gradient(Color.Black, Color.FromHex(0x141217)),
            ShadowReach = 10f,
            ShadowDrop = 4f,
            ShadowDarkness = 0.6f,
        }
    );

    private static readonly Sprite TornEdge = new PaintedSprite(
        "torn edge",
        new Vector2(492f, EdgeHeight),
        static canvas =>
        {
            const float Tooth = 492f / 21f;
            using var edge = new SKPathBuilder();
            edge.MoveTo(0f, 0f);
            for (var i = 0; i < 21; i++)
            {
                // The first tooth has its tip at about 11.7 and is back on the straight side at
                // 23.4. The last one ends at 492, the full width, so closing the path only draws
                // the straight side.
                edge.LineTo((i + 0.5f) * Tooth, EdgeHeight);
                edge.LineTo((i + 1f) * Tooth, 0f);
            }

            edge.Close();
            using var path = edge.Detach();
            using var paint = new SKPaint { Color = Palette.Paper.ToSkia(), IsAntialias = true };
            canvas.DrawPath(path, paint);
        }
    );

    /// <param name="names">Of the rows; the last one is the total.</param>
    /// <param name="isSolo">For one driver: the names stand on the left, and only the right column is for values.</param>
    public static TimeSlip AddTimeSlip(this SceneObject place, IReadOnlyList<string> names, bool isSolo = false)
    {
        place.Name = "Time slip";
        var window = place.Fill();
        // The mask sits on the window and not on the paper, because TimeSlip shifts the paper and
        // the visible area has to stay where it is.
        window.AddComponent(new Mask { Margins = new Margins(-20f, 0f, -20f, -20f) });
        var paper = window.Fill();
        paper.Name = "Paper";
        paper.Fill(bottom: EdgeHeight).AddComponent(new Image { Color = Palette.Paper });
        paper.Strip(0f, EdgeHeight).AddComponent(new Image { Sprite = TornEdge });
        place.Strip(Placement.WindowArea(place.Rect).Height - 3f, 8f, -8f, -8f).AddSurface(Slot, leans: false);

        // With five names and a height of 304, the torn edge takes 9 and the remaining 295 is
        // divided by 5.9: ordinary rows are 50 high and the total is 95.
        var height = (Placement.WindowArea(place.Rect).Height - EdgeHeight) / (names.Count - 1 + TotalRows);
        var rows = names
            .Select(
                (name, i) =>
                    i < names.Count - 1
                        ? AddRow(paper.Strip(Bottom(i), height), name, i % 2 == 0, RowText, height * 0.5f, isSolo)
                        : AddRow(
                            paper.Strip(EdgeHeight, height * TotalRows),
                            name,
                            isShaded: false,
                            TotalText,
                            height * TotalRows * 0.48f,
                            isSolo
                        )
            )
            .ToList();
        return place.AddComponent(new TimeSlip { Paper = paper.Rect, Rows = rows });

        // Counts from the bottom, while row 0 is the topmost. In the example above row 0 starts at
        // 254 and reaches 304, and row 3 starts at 104, right on top of the total.
        float Bottom(int row) => EdgeHeight + (height * (TotalRows + names.Count - 2 - row));
    }

    private static TimeSlipRow AddRow(
        SceneObject place,
        string name,
        bool isShaded,
        (TextStyle Name, TextStyle Value) style,
        float valueSize,
        bool isSolo
    )
    {
        if (isShaded)
            place.AddComponent(new Image { Color = Palette.PaperText.WithAlpha(0.07f), IsHitTarget = false });
        var values = style.Value with { Size = MathF.Round(valueSize), Wraps = false };
        place
            .Fill(left: 24f, right: 24f)
            .AddText(name, style.Name, Palette.PaperText.WithAlpha(0.8f), isSolo ? HorizontalAlignment.Left : HorizontalAlignment.Center);
        // Both labels exist for a solo slip too, as a row needs two; the left one shares its side
        // with the name there.
        return new TimeSlipRow(
            place.Fill(left: 24f).AddText("", values, Palette.PaperText),
            place.Fill(right: 24f).AddText("", values, Palette.PaperText, HorizontalAlignment.Right)
        );
    }
}
