/*
 * Checks how layout groups, fitters and elements turn minimum and preferred sizes into rectangles,
 * and when layout runs again. Tests build a small tree on the CanvasFixture, let layout run either
 * at once through RebuildLayout or by advancing frames, and then read sizes and positions. Child
 * makes an entry with given sizes, and LeftIn measures where it ended up within its group. Spy
 * counts layout passes and HeightReader records what a component sees in Start.
 */
using Engine.UI.Graphics;
using Engine.UI.Layout;

namespace Tests.Engine.UI;

public sealed class LayoutTests : IDisposable
{
    private readonly CanvasFixture ui = new();

    public void Dispose() => ui.Dispose();

    /// <summary>
    /// The gap of 10 is taken off first. At width 210 there are 200 left, halfway between the
    /// minimum sum of 100 and the preferred sum of 300, so each child gets half of its own range:
    /// 50 and 150. At width 410 the surplus of 100 is split evenly. The rule's text serves as the
    /// failure message.
    /// </summary>
    [Theory]
    [InlineData("preferred sizes when there is room", 400f, false, new[] { 0f, 110f }, new[] { 100f, 200f })]
    [InlineData("between smallest and preferred all shrink alike", 210f, false, new[] { 0f, 60f }, new[] { 50f, 150f })]
    [InlineData("what is left over goes to those that expand", 410f, true, new[] { 0f, 160f }, new[] { 150f, 250f })]
    public void A_row_shares_its_width(string rule, float width, bool expands, float[] lefts, float[] widths)
    {
        var row = ui.Add("Row", 0f, 0f, width, 50f);
        row.AddComponent(new HorizontalGroup { Spacing = 10f, ExpandsWidth = expands });
        SceneObject[] children = [Child(row, 0f, 100f), Child(row, 100f, 200f)];

        row.Rect.RebuildLayout();

        Assert.True(widths.SequenceEqual(children.Select(child => child.Rect.Size.X)), rule);
        Assert.True(lefts.SequenceEqual(children.Select(child => LeftIn(row, child))), rule);
    }

    [Fact]
    public void A_list_is_as_high_as_its_visible_rows_and_wrapped_texts_on_the_next_line_of_code()
    {
        // The starting height of 10 is of no account, since the fitter replaces it with the
        // preferred height.
        var list = ui.Add("List", 0f, 0f, 100f, 10f);
        list.AddComponent(
            new VerticalGroup
            {
                Padding = new Padding(5, 5, 7, 3),
                Spacing = 10f,
                ExpandsWidth = true,
            }
        );
        list.AddComponent(new SizeFitter { VerticalFit = FitMode.PreferredSize });
        var text = SceneObject.CreateUi("Text", list).AddComponent(new Label { Text = "The lights run down to green" });
        var row = Child(list, 0f, 0f, height: 40f);
        var hidden = Child(list, 0f, 0f, height: 1000f);
        // An inactive row must add neither its 1000 of height nor another gap.
        hidden.IsActive = false;

        list.Rect.RebuildLayout();
        var withText = list.Rect.Size.Y;
        // The text's height depends on how it wraps in the width it is given, so a shorter text
        // must also pull the list together on the next rebuild.
        text.Text = "The";
        list.Rect.RebuildLayout();
        var withOneLine = list.Rect.Size.Y;

        // Top padding 7, the text, one gap of 10, the row's 40 and bottom padding 3.
        Assert.Equal(7f + text.Rect.Size.Y + 10f + 40f + 3f, withOneLine);
        Assert.True(withText >= withOneLine + (2f * 16f), "Three lines need more room than one.");
        // 100 less the padding of 5 on both sides.
        Assert.Equal(90f, text.Rect.Size.X);
        // Adding Rect.Y to Position.Y gives a lower edge whatever the pivot, so the difference is
        // the row's distance from the bottom of the list: the padding of 3.
        Assert.Equal(3f, row.Rect.Rect.Y + row.Rect.Position.Y - list.Rect.Position.Y - list.Rect.Rect.Y, 0.01);
    }

    [Fact]
    public void The_element_with_the_highest_priority_decides_and_ignored_ones_stay_where_they_are()
    {
        var row = ui.Add("Row", 0f, 0f, 500f, 50f);
        row.AddComponent<HorizontalGroup>();
        var child = Child(row, 0f, 100f);
        // Child has already added an element that prefers 100. Priority 5 beats both that one and
        // the 300 below, which shows that the largest value doesn't win.
        child.AddComponent(new LayoutElement { PreferredWidth = 70f, LayoutPriority = 5 });
        child.AddComponent(new LayoutElement { PreferredWidth = 300f });
        var badge = Child(row, 0f, 30f);
        badge.GetComponent<LayoutElement>()!.IgnoresLayout = true;
        badge.Rect.AnchoredPosition = new Vector2(123f, 4f);

        ui.Test.AdvanceFrames(1);

        Assert.Equal(70f, child.Rect.Size.X);
        Assert.Equal(new Vector2(123f, 4f), badge.Rect.AnchoredPosition);
    }

    /// <summary>
    /// Three columns need 3 * 100 + 2 * 10 = 320, exactly the grid's width, so the ninth cell is in
    /// column 2 and row 2, at -2 * 55 = -110. A fixed row count of 1 keeps five cells in one row
    /// although they reach beyond the width.
    /// </summary>
    [Theory]
    [InlineData(GridConstraint.Flexible, 0, 9, 2, -110f)]
    [InlineData(GridConstraint.FixedColumnCount, 3, 4, 0, -55f)]
    [InlineData(GridConstraint.FixedRowCount, 1, 5, 4, 0f)]
    public void A_grid_breaks_its_rows(GridConstraint constraint, int fixedCount, int cellCount, int lastColumn, float lastY)
    {
        var grid = ui.Add("Grid", 0f, 0f, 320f, 300f);
        grid.AddComponent(
            new GridGroup
            {
                CellSize = new Vector2(100f, 50f),
                Spacing = new Vector2(10f, 5f),
                Constraint = constraint,
                ConstraintCount = fixedCount,
            }
        );
        var cells = Enumerable.Range(0, cellCount).Select(_ => Child(grid, 0f, 0f)).ToArray();

        ui.Test.AdvanceFrames(1);

        var last = cells[^1].Rect;
        // The anchored position is the cell's centre measured from the grid's upper left corner,
        // hence half a cell, 50 and 25, on top of the steps of 110 and 55.
        Assert.Equal(new Vector2((lastColumn * 110f) + 50f, lastY - 25f), last.AnchoredPosition);
        Assert.Equal(new Vector2(100f, 50f), last.Size);
    }

    [Fact]
    public void Layout_follows_every_change_that_matters_and_rests_otherwise()
    {
        var column = ui.Add("Column", 0f, 0f, 200f, 600f);
        column.AddComponent(new VerticalGroup { ExpandsWidth = true });
        var spy = column.AddComponent<Spy>();
        var (first, second) = (Child(column, 0f, 0f, height: 30f), Child(column, 0f, 0f, height: 40f));
        ui.Test.AdvanceFrames(3);
        Assert.Equal(1, spy.Layouts);

        // Position and scale don't enter into the sizes a group works with, so they must not set
        // off another pass.
        first.Rect.AnchoredPosition += new Vector2(5f, 0f);
        first.Rect.LocalScale = new Vector3(2f);
        ui.Test.AdvanceFrames(1);
        Assert.Equal(1, spy.Layouts);

        first.GetComponent<LayoutElement>()!.PreferredHeight = 100f;
        ui.Test.AdvanceFrames(2);
        // The second child's centre lies below the first child's 100 and half of its own 40, so at
        // -120. Without the first it rises to -20.
        Assert.Equal((2, -120f), (spy.Layouts, second.Rect.AnchoredPosition.Y));

        first.IsActive = false;
        ui.Test.AdvanceFrames(2);
        Assert.Equal((3, -20f), (spy.Layouts, second.Rect.AnchoredPosition.Y));

        first.IsActive = true;
        // Both changes fall before the next frame and share one pass. Moved to the back, the
        // second child is laid out first and so stays at -20.
        second.MoveToBack();
        ui.Test.AdvanceFrames(2);
        Assert.Equal((4, -20f), (spy.Layouts, second.Rect.AnchoredPosition.Y));
    }

    [Fact]
    public void Components_find_laid_out_sizes_in_their_first_frame()
    {
        var column = ui.Add("Column", 0f, 0f, 200f, 10f);
        column.AddComponent(new VerticalGroup());
        column.AddComponent(new SizeFitter { VerticalFit = FitMode.PreferredSize });
        Child(column, 0f, 0f, height: 80f);
        var reader = column.AddComponent<HeightReader>();

        ui.Test.AdvanceFrames(1);

        // Start must already find the fitted 80, not the 10 the column was created with.
        Assert.Equal(80f, reader.HeightAtStart);
    }

    [Fact]
    public void The_canvas_fits_its_reference_size_into_the_window_and_stretched_rectangles_follow()
    {
        var panel = ui.AddImage("Panel", 0f, 0f, 0f, 0f);
        panel.Rect.Stretch(10f, 20f, 30f, 40f);
        // Inside the namespace Tests.Engine.UI a plain Engine would mean Tests.Engine, so the name
        // needs global.
        var platform = (global::Engine.Platform.HeadlessPlatform)ui.Test.World.Platform;
        platform.Screen = platform.Screen with { Width = 2560, Height = 1080 };

        ui.Test.AdvanceFrames(1);

        Span<Vector3> corners = stackalloc Vector3[4];
        panel.Rect.GetWorldCorners(corners);
        Assert.Equal(1.5f, ui.Canvas.ScaleFactor);
        // The margins 10, 20, 30 and 40 from left, bottom, right and top become 15, 30, 45 and 60
        // pixels at a factor of 1.5. Corner 0 is the lower left one and corner 2 the upper right
        // one.
        Assert.Equal((15f, 30f), (corners[0].X, corners[0].Y));
        Assert.Equal((2560f - 45f, 1080f - 60f), (corners[2].X, corners[2].Y));
    }

    private static SceneObject Child(SceneObject parent, float minWidth, float preferredWidth, float height = 0f)
    {
        var child = SceneObject.CreateUi("Child", parent);
        child.AddComponent(
            new LayoutElement
            {
                MinWidth = minWidth,
                PreferredWidth = preferredWidth,
                PreferredHeight = height,
            }
        );
        return child;
    }

    /// <summary>
    /// Position is where the pivot lies and Rect.X is the left edge seen from it, so their sum is
    /// the left edge itself. The difference holds for objects that are neither scaled nor turned.
    /// </summary>
    private static float LeftIn(SceneObject group, SceneObject child) =>
        child.Rect.Position.X + child.Rect.Rect.X - group.Rect.Position.X - group.Rect.Rect.X;

    private sealed class HeightReader : Component
    {
        public float HeightAtStart { get; private set; }

        protected override void Start() => HeightAtStart = SceneObject.Rect.Size.Y;
    }

    private sealed class Spy : Component, ILayoutController
    {
        public int Layouts { get; private set; }

        /// <summary>
        /// Counting in one of the two methods is enough for one count per pass.
        /// </summary>
        public void ArrangeWidths() => Layouts++;

        public void ArrangeHeights() { }
    }
}
