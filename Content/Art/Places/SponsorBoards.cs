using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using PDLX.Content.Art.Shaders;
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Content.Art.Places;

/// <summary>The boards of all sponsors in one picture, and the meshes that show them.</summary>
public static class SponsorBoards
{
    private const int BoardWidth = 1024;
    private const int BoardHeight = 104;

    private static readonly Lazy<Material> Painted = new(() =>
        new Material(ShaderFiles.Surface("Picture"), "boards").Set("_MainTex", Paint())
    );

    public static Material Material => Painted.Value;

    /// <summary>Adds a board, which faces a viewer who sees its right end on the right.</summary>
    /// <param name="sponsor">Any number; they follow each other in a circle.</param>
    public static void AddBoard(this MeshBuilder builder, int sponsor, Vector3 lowerLeft, Vector3 lowerRight, float height)
    {
        var count = Sponsors.All.Count;
        var row = count - 1 - (((sponsor % count) + count) % count);
        var up = new Vector3(0f, height, 0f);
        builder.Quad(
            lowerLeft,
            lowerLeft + up,
            lowerRight + up,
            lowerRight,
            new Vector2(0f, row / (float)count),
            new Vector2(1f, (row + 1f) / count)
        );
    }

    private static PaintedTexture Paint()
    {
        var sprite = new PaintedSprite(
            "boards",
            new Vector2(BoardWidth, BoardHeight * Sponsors.All.Count),
            static canvas =>
            {
                foreach (var sponsor in Sponsors.All)
                {
                    PaintBoard(canvas, sponsor);
                    canvas.Translate(0f, BoardHeight);
                }
            }
        );
        return new PaintedTexture(sprite.Name, sprite.ToPixels(1f)) { IsOnlyDrawn = true };
    }

    private static void PaintBoard(SKCanvas canvas, Sponsor sponsor)
    {
        using var ground = new SKPaint { Color = sponsor.Ground.ToSkia() };
        using var ink = new SKPaint { Color = sponsor.Ink.ToSkia(), IsAntialias = true };
        using var letters = CarLettering.Outline(sponsor.Name, BoardHeight * 0.52f, lean: 0f, narrow: 1f);
        canvas.DrawRect(0f, 0f, BoardWidth, BoardHeight, ground);
        canvas.DrawRect(22f, 10f, 10f, BoardHeight - 20f, ink);
        canvas.DrawRect(BoardWidth - 32f, 10f, 10f, BoardHeight - 20f, ink);

        // Long names get narrow letters and short ones stay as they are.
        canvas.Save();
        canvas.Translate(BoardWidth / 2f, BoardHeight / 2f);
        canvas.Scale(Math.Min(1.3f, BoardWidth * 0.84f / letters.TightBounds.Width), 1f);
        canvas.DrawPath(letters, ink);
        canvas.Restore();
    }
}
