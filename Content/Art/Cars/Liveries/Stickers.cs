using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Content.Art.Cars.Liveries;

/// <summary>Small signs of sponsors below each other, where every racing car has them: behind the front wheel.</summary>
public sealed record Stickers : LiveryLayer
{
    private const float Gap = 0.012f;

    /// <summary>The middle of the uppermost.</summary>
    public required float[] At { get; init; }

    public int Count { get; init; } = 4;

    /// <summary>The number of the sponsor whose sticker comes first.</summary>
    public int First { get; init; }

    public float Width { get; init; } = 0.24f;

    public override void Paint(BodyPictures pictures, BodyCurves curves)
    {
        var height = Width * 0.27f;
        foreach (var side in new[] { BodyView.Left, BodyView.Right })
        {
            for (var i = 0; i < Count; i++)
            {
                var sponsor = Sponsors.All[(First + i) % Sponsors.All.Count];
                pictures.Write(side, new Vector2(At[0], At[1] - (i * (height + Gap))), canvas => Draw(canvas, sponsor, height), Metallic);
            }
        }
    }

    private void Draw(SKCanvas canvas, Sponsor sponsor, float height)
    {
        using var ground = new SKPaint { Color = sponsor.Ground.ToSkia(), IsAntialias = true };
        using var ink = new SKPaint { Color = sponsor.Ink.ToSkia(), IsAntialias = true };
        canvas.DrawRoundRect(-Width / 2f, -height / 2f, Width, height, 0.008f, 0.008f, ground);

        // One word is enough at this size.
        using var letters = CarLettering.Outline(sponsor.Name.Split(' ')[0], height * 0.52f);
        var room = Width * 0.86f / Math.Max(letters.TightBounds.Width, 0.01f);
        canvas.Scale(Math.Min(1f, room), 1f);
        canvas.DrawPath(letters, ink);
    }
}
