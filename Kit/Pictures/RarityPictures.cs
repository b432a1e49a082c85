using Engine.Drawing;
using PDLX.Kit.Painting;
using SkiaSharp;

namespace PDLX.Kit.Pictures;

/// <summary>Backgrounds in the colour of a rarity.</summary>
public static class RarityPictures
{
    private static readonly Vector2 PanelSize = new(556f, 563f);

    public static Sprite Tag(string name, Color color) =>
        new SurfaceSprite(name, new Surface { Fill = new Gradient(color, color), EdgeLight = 0f });

    /// <summary>Lies over the part panel: a line along its top, and a light behind the part's picture.</summary>
    public static Sprite Panel(string name, Color color) =>
        PaintedSprite.WithBrush(
            name,
            PanelSize,
            brush =>
            {
                brush.Canvas.ClipRoundRect(new SKRoundRect(SKRect.Create(PanelSize.X, PanelSize.Y), 7f), antialias: true);
                brush.Light(110f, 95f, 250f, color.WithAlpha(0.42f), flatness: 0.72f);
                brush.Box(0f, 0f, PanelSize.X, 5f, color);
            }
        );
}
