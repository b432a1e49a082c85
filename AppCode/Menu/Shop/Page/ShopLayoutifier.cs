using Engine.UI;
using Engine.UI.Layout;

namespace PDLX.Menu.Shop.Page;

/// <summary>Arranges its children in centred rows, and takes their height. A wide child gets a row of its own.</summary>
public sealed class ShopLayoutifier : UiComponent
{
    private static readonly Vector2 TopCenter = new(0.5f, 1f);

    public int Columns { get; init; } = 3;

    public Vector2 Spacing { get; init; } = new(8f);

    public Padding Padding { get; init; }

    /// <summary>A child with this share of the available width counts as wide.</summary>
    public float FullRowWidthTolerance { get; init; } = 0.5f;

    public void Refresh()
    {
        float y = Padding.Top;
        var rows = BuildRows();
        foreach (var row in rows)
        {
            var x = -(row.Sum(static child => child.Size.X) + (Spacing.X * (row.Count - 1))) / 2f;
            foreach (var child in row)
            {
                child.Place(TopCenter, new Vector2(x + (child.Size.X / 2f), -y), child.Size);
                x += child.Size.X + Spacing.X;
            }

            y += row.Max(static child => child.Size.Y) + (row == rows[^1] ? 0f : Spacing.Y);
        }

        Rect.SetSize(Rect.Size with { Y = y + Padding.Bottom });
    }

    private List<List<RectTransform>> BuildRows()
    {
        var fullRowWidth = FullRowWidthTolerance * Math.Max(0f, Rect.Size.X - Padding.Horizontal);
        List<List<RectTransform>> rows = [];
        foreach (var child in SceneObject.Children.Where(static child => child.IsActive).Select(static child => child.Rect))
        {
            if (rows is [.., var row] && row.Count < Columns && row[0].Size.X < fullRowWidth && child.Size.X < fullRowWidth)
                row.Add(child);
            else
                rows.Add([child]);
        }

        return rows;
    }
}
