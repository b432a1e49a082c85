using Engine.UI;

namespace Engine.Drawing;

/// <summary>
/// One piece of a drawn sprite. A nine-slice sprite has nine pieces, of which the inner ones stretch; any other sprite has one.
/// </summary>
public readonly record struct SpritePart(Rect Area, Vector2 UvMin, Vector2 UvMax)
{
    public const int Most = 9;

    /// <summary>Finds the pieces, the sprite's margin included, and returns their number.</summary>
    public static int Cut(Sprite sprite, in AtlasRegion region, Rect area, Span<SpritePart> parts)
    {
        var border = sprite.Border;
        var margin = border.IsNone ? sprite.Margin * area.Size / sprite.Size : new Vector2(sprite.Margin);
        var outer = new Rect(area.X - margin.X, area.Y - margin.Y, area.Width + (2f * margin.X), area.Height + (2f * margin.Y));
        if (border.IsNone)
        {
            parts[0] = new SpritePart(outer, region.UvMin, region.UvMax);
            return 1;
        }

        // Borders that do not fit shrink together.
        var fit = Math.Min(1f, Math.Min(area.Width / (border.Left + border.Right), area.Height / (border.Bottom + border.Top)));
        Span<float> x = [outer.X, area.X + (border.Left * fit), area.Right - (border.Right * fit), outer.Right];
        Span<float> y = [outer.Y, area.Y + (border.Bottom * fit), area.Top - (border.Top * fit), outer.Top];
        var whole = sprite.Size + (2f * margin);
        Span<float> u = [0f, (margin.X + border.Left) / whole.X, 1f - ((margin.X + border.Right) / whole.X), 1f];
        Span<float> v = [0f, (margin.Y + border.Bottom) / whole.Y, 1f - ((margin.Y + border.Top) / whole.Y), 1f];

        // A stretched piece begins in the middle of its first pixel: the border's last one would be smeared into it.
        var half = new Vector2(0.5f) / Vector2.Max(region.Size, Vector2.One);
        for (var i = 0; i < Most; i++)
        {
            var (column, row) = (i % 3, i / 3);
            var inset = half * new Vector2(column == 1 ? 1f : 0f, row == 1 ? 1f : 0f);
            parts[i] = new SpritePart(
                new Rect(x[column], y[row], x[column + 1] - x[column], y[row + 1] - y[row]),
                region.At(new Vector2(u[column], v[row]) + inset),
                region.At(new Vector2(u[column + 1], v[row + 1]) - inset)
            );
        }

        return Most;
    }
}
