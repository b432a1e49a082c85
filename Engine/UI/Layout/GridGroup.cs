/*
 * Lays out the group's children in equal cells, filled row by row whatever the constraint. Columns
 * settles the column count and RowsFor derives the rows from it. Widths are measured and arranged
 * before heights, which matters because a flexible grid counts its columns from its own final
 * width.
 */
namespace Engine.UI.Layout;

public enum GridConstraint
{
    /// <summary>As many columns as fit.</summary>
    Flexible,
    FixedColumnCount,
    FixedRowCount,
}

/// <summary>Puts its children into cells of one size, row by row.</summary>
public sealed class GridGroup : LayoutGroup
{
    public Vector2 CellSize
    {
        get;
        set => SetLayout(ref field, value);
    } = new(100f, 100f);

    public Vector2 Spacing
    {
        get;
        set => SetLayout(ref field, value);
    }

    public GridConstraint Constraint
    {
        get;
        set => SetLayout(ref field, value);
    }

    public int ConstraintCount
    {
        get;
        set => SetLayout(ref field, Math.Max(value, 1));
    } = 2;

    protected override (float Min, float Preferred, float Flexible) Measure(Axis axis)
    {
        if (axis == Axis.Vertical)
        {
            // The width is settled by now, so Columns gives the count that Arrange will use too.
            var height = Extent(axis, RowsFor(Columns));
            return (height, height, -1f);
        }

        // Without a fixed count a grid would like to be about as wide as high, and can do with one column.
        return Constraint == GridConstraint.Flexible
            ? (Extent(axis, 1), Extent(axis, (int)MathF.Ceiling(MathF.Sqrt(Children.Length))), -1f)
            : (Extent(axis, Columns), Extent(axis, Columns), -1f);
    }

    protected override void Arrange(Axis axis)
    {
        var columns = Columns;
        // Counts only columns that hold a child, so 3 children in a grid of 5 columns are aligned
        // as a block of 3.
        var used = axis == Axis.Horizontal ? Math.Min(columns, Children.Length) : RowsFor(columns);
        var start =
            (axis == Axis.Horizontal ? Padding.Left : Padding.Top)
            + ((Rect.Size.Along(axis) - Extent(axis, used)) * AlignmentShare.Along(axis));
        for (var i = 0; i < Children.Length; i++)
        {
            var place = axis == Axis.Horizontal ? i % columns : i / columns;
            Children[i].PlaceFromEdge(axis, start + (place * (CellSize + Spacing).Along(axis)), CellSize.Along(axis));
        }
    }

    /// <summary>
    /// With 3 fixed rows, 7 children give (7 + 2) / 3 = 3 columns. At least 1 even without
    /// children, as RowsFor divides by it.
    /// </summary>
    private int Columns =>
        Constraint switch
        {
            GridConstraint.FixedColumnCount => ConstraintCount,
            GridConstraint.FixedRowCount => Math.Max(1, (Children.Length + ConstraintCount - 1) / ConstraintCount),
            _ => ColumnsThatFit,
        };

    /// <summary>
    /// The last cell has no gap after it, so one spacing is added to the room: width 320 without
    /// padding, cells of 100 and spacing 10 give 330 / 110 = 3. A step of zero or less puts all
    /// children in one row.
    /// </summary>
    private int ColumnsThatFit
    {
        get
        {
            var step = CellSize.X + Spacing.X;
            // The small addition keeps a grid of exactly n cells from losing one to rounding.
            return step <= 0f
                ? Math.Max(Children.Length, 1)
                : Math.Max(1, (int)((Rect.Size.X - Padding.Horizontal + Spacing.X + 0.001f) / step));
        }
    }

    private int RowsFor(int columns) => (Children.Length + columns - 1) / columns;

    private float Extent(Axis axis, int cells) =>
        (axis == Axis.Horizontal ? Padding.Horizontal : Padding.Vertical)
        + (cells * CellSize.Along(axis))
        + (Math.Max(cells - 1, 0) * Spacing.Along(axis));
}
