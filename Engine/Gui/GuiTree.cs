/*
 * Computes the rectangles of groups and controls in a flat array, where each group is followed by
 * its descendants up to its End. Begin starts a pass, AddControl and BeginGroup take the next node
 * through Take, and EndGroups closes groups. Once a layout pass has closed its groups, root
 * included, Arrange measures and places the nodes. Later passes walk the same array and read the
 * results through the indexer; a call that no longer matches gets node 0. Nodes are not cleared
 * between layouts, so laid-out text and scroll positions carry over by index.
 */
using Engine.Text;

namespace Engine.Gui;

/// <summary>
/// The places of everything in one window. The layout pass lists groups and controls in the order of their calls and then
/// arranges them; later passes ask for them in the same order.
/// </summary>
internal sealed class GuiTree(ITextEngine text)
{
    /// <summary>The empty node returned for a control that was not part of the layout pass.</summary>
    private const int Missing = 0;

    /// <summary>
    /// Begin sets next to this index and opens the root at once, so the root is the first node
    /// taken in a layout pass.
    /// </summary>
    private const int Root = 1;

    /// <summary>How many entries a list may lose at its beginning between two frames without being laid out anew.</summary>
    private const int MostEntriesLost = 256;

    /// <summary>
    /// Indices of the open groups, innermost on top. In later passes it may also hold Missing, so
    /// that opening and closing stay balanced.
    /// </summary>
    private readonly Stack<int> open = new();
    private GuiNode[] nodes = new GuiNode[64];
    private int next;
    private bool isLayout;

    /// <summary>
    /// Read before BeginGroup and later given to EndGroups, it closes that group and whatever was
    /// left open inside.
    /// </summary>
    public int Depth => open.Count;

    /// <summary>
    /// The reference points into the present array. Adding nodes in a layout pass may replace that
    /// array, so do not hold the reference across AddControl or BeginGroup.
    /// </summary>
    public ref GuiNode this[int index] => ref nodes[index];

    public void Begin(bool forLayout, GuiStyle? style)
    {
        (isLayout, next) = (forLayout, Missing + 1);
        open.Clear();
        BeginGroup(GuiNodeKind.Column, style, default);
    }

    /// <summary>Places everything after the layout pass. The area grows when the content does not fit.</summary>
    public GuiRect Arrange(GuiRect area)
    {
        // The order matters: final widths decide where texts wrap, and the wrapped lines decide
        // the heights. No nodes are added here, so the methods below can hold references to nodes
        // while they recurse.
        MeasureWidth(Root);
        PlaceAcross(Root, area.X, Math.Max(area.Width, nodes[Root].LeastWidth));
        MeasureHeight(Root);
        PlaceDown(Root, area.Y, Math.Max(area.Height, nodes[Root].Height));
        return nodes[Root].Rect;
    }

    public int AddControl(GuiStyle style, GuiLayout asked, string? label, Vector2 content = default)
    {
        var index = Take(GuiNodeKind.Control);
        // Outside a layout pass the arguments are ignored, and the node keeps what the layout gave
        // it.
        if (!isLayout || index == Missing)
            return index;

        // Taken only after Take, which may have moved the nodes to a larger array. Fields not set
        // here, such as the cached lines, remain from the previous layout for reuse.
        ref var node = ref nodes[index];
        node.Style = style;
        node.Asked = asked;
        node.Text = label;
        node.Content = content;
        node.Margin = style.Margin;
        node.End = next;
        return index;
    }

    public int BeginGroup(GuiNodeKind kind, GuiStyle? style, GuiLayout asked, int columns = 0)
    {
        var index = Take(kind);
        open.Push(index);
        if (isLayout)
            (nodes[index].Style, nodes[index].Asked, nodes[index].Text, nodes[index].Columns) = (style, asked, null, columns);
        return index;
    }

    /// <summary>Closes groups until only so many are open.</summary>
    public void EndGroups(int depth)
    {
        while (open.Count > depth)
        {
            var index = open.Pop();
            // In later passes this skips nodes that were not asked for, so the calls after the
            // group match again. With a group at 3 that ends at 9, next becomes 9 even if only one
            // child was requested. A missing group leaves next where it was.
            if (isLayout)
                nodes[index].End = next;
            else if (index != Missing)
                next = nodes[index].End;
        }
    }

    /// <summary>The next node in the order of calls, if it is still of this kind and in this group.</summary>
    private int Take(GuiNodeKind kind)
    {
        if (isLayout)
        {
            // Resizing copies the old nodes, which keeps their cached texts and scroll positions.
            if (next == nodes.Length)
                Array.Resize(ref nodes, nodes.Length * 2);
            nodes[next].Kind = kind;
            return next++;
        }

        // Only the root is taken with no group open. A missing group has the End of node 0, which
        // is 0, so whatever is asked for inside it is missing too.
        var end = open.TryPeek(out var group) ? nodes[group].End : nodes.Length;
        // A mismatch does not advance next, so a following call can still match this node.
        if (next >= end || nodes[next].Kind != kind)
            return Missing;

        return next++;
    }

    // Widths: preferred ones are gathered bottom-up, final ones assigned top-down.

    private void MeasureWidth(int index)
    {
        ref var node = ref nodes[index];
        var padding = node.Padding.Across;
        switch (node.Kind)
        {
            case GuiNodeKind.Control:
                SetText(index);
                node.Width = Math.Max(node.TextWidth, node.Content.X) + padding;
                var mayBreak = node.Text is not null && node.Style!.Text.Wraps;
                // A text that may wrap can shrink to two font sizes, 28 pixels at size 14; other
                // controls cannot shrink below their preferred width.
                node.LeastWidth = mayBreak ? Math.Min(node.Width, node.Style!.FontSize * 2f) : node.Width;
                node.StretchesWide = node.Style!.Stretches;
                break;
            case GuiNodeKind.Row:
                MeasureRowWidth(ref node, index);
                break;
            default:
                MeasureColumnWidth(ref node, index);
                break;
        }

        // A scroll view can be narrower than its content, so it demands no width from its parent
        // unless one is fixed below.
        if (node.Kind == GuiNodeKind.Scroll)
            node.LeastWidth = 0f;
        // The caller's width comes before the style's, where 0 means none. Equal preferred and
        // least widths and no stretching keep a row from changing it; only a row with Columns
        // overrides it.
        var fixedWidth = node.Asked.Width ?? (node.Style is { FixedWidth: > 0f } style ? style.FixedWidth : null);
        if (fixedWidth is not { } width)
            return;

        node.Width = width;
        node.LeastWidth = width;
        node.StretchesWide = false;
    }

    /// <summary>
    /// Lays out a text that has changed. When a list loses its first entries, as a long log does with each new line, the others only
    /// move up, so each finds its lines at a later node, which still has those of the last layout.
    /// </summary>
    private void SetText(int index)
    {
        ref var node = ref nodes[index];
        // A match needs equal text and the very same TextStyle object, so a style built anew in
        // each frame would defeat the cache.
        if (node.HasSetText)
            return;

        var end = Math.Min(nodes.Length, index + MostEntriesLost + 1);
        // Nodes are measured in ascending order, so those after this one are still untouched. If
        // A, B, C become B, C, D, the first node takes B from the second, the second takes C from
        // the third, and only D is laid out.
        for (var later = index + 1; later < end; later++)
        {
            if (node.TryTakeText(nodes[later]))
                return;
        }

        node.SetText(text);
    }

    private void MeasureRowWidth(ref GuiNode row, int index)
    {
        var (width, least, stretches, gap) = (0f, 0f, false, 0f);
        var margin = default(GuiEdges);
        for (var child = index + 1; child < row.End; child = nodes[child].End)
        {
            MeasureWidth(child);
            ref var node = ref nodes[child];
            var isFirst = child == index + 1;
            // Neighbouring margins overlap instead of adding up: a right margin of 4 next to a
            // left margin of 5 leaves 5 pixels. The outer margins of the first and last child are
            // not counted but reported in margin.
            var distance = isFirst ? 0f : Math.Max(gap, node.Margin.Left);
            width += distance + node.Width;
            least += distance + node.LeastWidth;
            stretches |= node.StretchesWide;
            gap = node.Margin.Right;
            margin = isFirst
                ? node.Margin
                : new GuiEdges(margin.Left, Math.Min(margin.Top, node.Margin.Top), gap, Math.Min(margin.Bottom, node.Margin.Bottom));
        }

        Wrap(ref row, margin, width, least, stretches);
    }

    private void MeasureColumnWidth(ref GuiNode column, int index)
    {
        var (width, least, stretches) = (0f, 0f, false);
        var margin = default(GuiEdges);
        for (var child = index + 1; child < column.End; child = nodes[child].End)
        {
            MeasureWidth(child);
            ref var node = ref nodes[child];
            width = Math.Max(width, node.Width + node.Margin.Across);
            least = Math.Max(least, node.LeastWidth + node.Margin.Across);
            stretches |= node.StretchesWide;
            margin =
                child == index + 1
                    ? node.Margin
                    : new GuiEdges(
                        Math.Min(margin.Left, node.Margin.Left),
                        margin.Top,
                        Math.Min(margin.Right, node.Margin.Right),
                        node.Margin.Bottom
                    );
        }

        // The margins shared by all children are taken off the width. In a plain column, two
        // children 100 wide with side margins of 4 and 10 need 108 and 120; the column gets
        // margins of 4 and a width of 112.
        Wrap(ref column, margin, width - margin.Across, least - margin.Across, stretches);
    }

    /// <summary>A group with a look of its own keeps its children's margins inside; a plain one passes them on.</summary>
    private static void Wrap(ref GuiNode group, GuiEdges childMargin, float width, float least, bool stretches)
    {
        // One stretching child is enough to make the group stretch. The margin set below includes
        // top and bottom, which the height steps rely on later.
        group.StretchesWide = stretches;
        if (group.Style is null)
        {
            group.Margin = childMargin;
            group.Width = width;
            group.LeastWidth = least;
            return;
        }

        var around = group.Style.Padding.Across;
        group.Margin = group.Style.Margin;
        group.Width = width + around;
        group.LeastWidth = least + around;
    }

    private void PlaceAcross(int index, float x, float width)
    {
        ref var node = ref nodes[index];
        // Sets only the horizontal half of the rectangle; PlaceDown fills in the rest.
        node.Rect = node.Rect with { X = x, Width = width };
        var padding = node.Padding;
        switch (node.Kind)
        {
            case GuiNodeKind.Control:
                node.FitText(text, width - padding.Across);
                break;
            case GuiNodeKind.Row:
                PlaceRowAcross(ref node, index, x + padding.Left, width - padding.Across);
                break;
            case GuiNodeKind.Scroll:
                var inner = width - padding.Across;
                // Children shrink to their least widths before sideways scrolling begins. With 200
                // pixels inside and 260 needed, the position may run from 0 to 60. As needed is at
                // least inner, the upper limit of the clamp cannot be negative.
                var needed = Math.Max(inner, LeastWidthInside(ref node, index));
                node.ScrolledSize.X = needed;
                node.ScrollPosition.X = Math.Clamp(node.ScrollPosition.X, 0f, needed - inner);
                PlaceColumnAcross(ref node, index, x + padding.Left - node.ScrollPosition.X, needed);
                break;
            default:
                PlaceColumnAcross(ref node, index, x + padding.Left, width - padding.Across);
                break;
        }
    }

    /// <summary>
    /// Gives the children their preferred widths. A shortage is taken from those that can shrink; spare room goes to those that stretch.
    /// </summary>
    private void PlaceRowAcross(ref GuiNode row, int index, float x, float width)
    {
        if (row.Columns > 0)
        {
            PlaceCellsAcross(ref row, index, x, width);
            return;
        }

        var (free, give, stretching, gap) = (width, 0f, 0, 0f);
        for (var child = index + 1; child < row.End; child = nodes[child].End)
        {
            ref var node = ref nodes[child];
            free -= node.Width + (child == index + 1 ? 0f : Math.Max(gap, node.Margin.Left));
            gap = node.Margin.Right;
            give += node.Width - node.LeastWidth;
            stretching += node.StretchesWide ? 1 : 0;
        }

        // The share of its slack that each child gives up. Children of 80 (least 20) and 60 (least
        // 60) in a width of 100 lack 40 of a possible 60, so the first shrinks by two thirds of
        // its slack to 40 and the second stays at 60. If the slack is not enough, share stops at 1
        // and the row runs over.
        var share = give > 0f ? Math.Clamp(-free / give, 0f, 1f) : 0f;
        var extra = stretching > 0 ? Math.Max(0f, free) / stretching : 0f;
        for (var child = index + 1; child < row.End; child = nodes[child].End)
        {
            ref var node = ref nodes[child];
            x += child == index + 1 ? 0f : Math.Max(gap, node.Margin.Left);
            var given = node.Width - ((node.Width - node.LeastWidth) * share) + (node.StretchesWide ? extra : 0f);
            PlaceAcross(child, x, given);
            x += given;
            gap = nodes[child].Margin.Right;
        }
    }

    private void PlaceCellsAcross(ref GuiNode row, int index, float x, float width)
    {
        // The first child's margins set the gap for the whole row, which keeps the cells equal. A
        // width of 310 with 3 columns and a gap of 5 gives cells of 100 at 0, 105 and 210.
        // Preferred and fixed widths are ignored, and children beyond Columns run past the right
        // edge.
        var gap = Math.Max(nodes[index + 1].Margin.Left, nodes[index + 1].Margin.Right);
        var cell = (width - (gap * (row.Columns - 1))) / row.Columns;
        for (var child = index + 1; child < row.End; child = nodes[child].End)
        {
            PlaceAcross(child, x, cell);
            x += cell + gap;
        }
    }

    private void PlaceColumnAcross(ref GuiNode column, int index, float x, float width)
    {
        // A plain column already passed its margin on to its parent, so children are indented only
        // by what exceeds it: with a column margin of 4, a child with 10 moves in by 6.
        var margin = column.Style is null ? column.Margin : default;
        for (var child = index + 1; child < column.End; child = nodes[child].End)
        {
            ref var node = ref nodes[child];
            var left = Math.Max(0f, node.Margin.Left - margin.Left);
            var room = width - left - Math.Max(0f, node.Margin.Right - margin.Right);
            // A child sticks out of a column that is too narrow rather than fall below its least
            // width.
            room = Math.Max(room, node.LeastWidth);
            PlaceAcross(child, x + left, node.StretchesWide ? room : Math.Min(node.Width, room));
        }
    }

    private float LeastWidthInside(ref GuiNode column, int index)
    {
        // Computed again from the children, because MeasureWidth has set the scroll view's own
        // least width to 0.
        var least = 0f;
        for (var child = index + 1; child < column.End; child = nodes[child].End)
            least = Math.Max(least, nodes[child].LeastWidth + nodes[child].Margin.Across);
        return least;
    }

    // Heights: known once the texts have their lines.

    private void MeasureHeight(int index)
    {
        ref var node = ref nodes[index];
        if (node.Kind == GuiNodeKind.Control)
        {
            // An empty text still gets the height of one line, while a control without text gets
            // none.
            var lines = node.Text is null ? 0f : Math.Max(node.Lines!.Size.Y, node.Style!.LineHeight);
            node.Height = Math.Max(lines, node.Content.Y) + node.Padding.Down;
            node.StretchesHigh = false;
        }
        else
        {
            MeasureGroupHeight(ref node, index);
        }

        // This also overrides the zero height and the stretching of a scroll view, which is how
        // one gets a definite height.
        var fixedHeight = node.Asked.Height ?? (node.Style is { FixedHeight: > 0f } style ? style.FixedHeight : null);
        if (fixedHeight is { } height)
            (node.Height, node.StretchesHigh) = (height, false);
    }

    private void MeasureGroupHeight(ref GuiNode group, int index)
    {
        var (height, gap, stretches) = (0f, 0f, false);
        for (var child = index + 1; child < group.End; child = nodes[child].End)
        {
            MeasureHeight(child);
            ref var node = ref nodes[child];
            stretches |= node.StretchesHigh;
            if (group.Kind == GuiNodeKind.Row)
            {
                height = Math.Max(height, node.Height);
                continue;
            }

            // Margins overlap as they do in rows: two children 20 high with margins of 4 and 5
            // make 45.
            height += (child == index + 1 ? 0f : Math.Max(gap, node.Margin.Top)) + node.Height;
            gap = node.Margin.Bottom;
        }

        (group.Height, group.StretchesHigh) = (height + group.Padding.Down, stretches);
        if (group.Kind != GuiNodeKind.Scroll)
            return;

        // The content's height is kept for scrolling, while the view itself asks for nothing and
        // lives on spare height. Its stretching passes up through the groups around it, so that
        // they receive spare height as well.
        group.ScrolledSize.Y = height;
        (group.Height, group.StretchesHigh) = (0f, true);
    }

    private void PlaceDown(int index, float y, float height)
    {
        ref var node = ref nodes[index];
        node.Rect = node.Rect with { Y = y, Height = height };
        var (top, room) = (y + node.Padding.Top, height - node.Padding.Down);
        switch (node.Kind)
        {
            case GuiNodeKind.Control:
                break;
            case GuiNodeKind.Row:
                // Controls fill the height of the row, even those with a fixed height, so that
                // their edges line up. Groups keep their own height unless something inside them
                // stretches.
                for (var child = index + 1; child < node.End; child = nodes[child].End)
                    PlaceDown(
                        child,
                        top,
                        nodes[child].Kind == GuiNodeKind.Control || nodes[child].StretchesHigh ? room : nodes[child].Height
                    );
                break;
            case GuiNodeKind.Scroll:
                // Pulls the position back when the content has become shorter: 500 in a room of
                // 200 allows 0 to 300. Content smaller than the room would give a negative limit,
                // hence the inner Max.
                node.ScrollPosition.Y = Math.Clamp(node.ScrollPosition.Y, 0f, Math.Max(0f, node.ScrolledSize.Y - room));
                PlaceColumnDown(ref node, index, top - node.ScrollPosition.Y, Math.Max(room, node.ScrolledSize.Y));
                break;
            default:
                PlaceColumnDown(ref node, index, top, room);
                break;
        }
    }

    private void PlaceColumnDown(ref GuiNode column, int index, float y, float height)
    {
        var (free, stretching) = (height, 0);
        var gap = 0f;
        for (var child = index + 1; child < column.End; child = nodes[child].End)
        {
            ref var node = ref nodes[child];
            free -= (child == index + 1 ? 0f : Math.Max(gap, node.Margin.Top)) + node.Height;
            gap = node.Margin.Bottom;
            stretching += node.StretchesHigh ? 1 : 0;
        }

        // Only spare height is shared out. In a shortage the children keep their heights and run
        // past the lower end, which a scroll view avoids by passing at least the height of its
        // content.
        var extra = stretching > 0 ? Math.Max(0f, free) / stretching : 0f;
        for (var child = index + 1; child < column.End; child = nodes[child].End)
        {
            ref var node = ref nodes[child];
            y += child == index + 1 ? 0f : Math.Max(gap, node.Margin.Top);
            var given = node.Height + (node.StretchesHigh ? extra : 0f);
            PlaceDown(child, y, given);
            y += given;
            gap = nodes[child].Margin.Bottom;
        }
    }
}
