/*
 * Checks helpers for scrolling, screen measures, rectangles, object replacement, camera visibility
 * and smooth rotation. The constructor builds one horizontal scroll view that the scrolling tests
 * share, each starting from its left end. Content of 300 in a view of 100 leaves 200 units of
 * travel, so a normalized position is an offset divided by 200. The screen tests replace the
 * headless platform's screen information before they call the helpers.
 */
using Engine.Platform;
using Engine.Rendering;
using Engine.UI;
using Engine.UI.Controls;
using Lattix.Util.Maths;
using Lattix.Util.Objects;
using Lattix.Util.UI;

namespace Tests.Runtime.Util.UI;

public sealed class ScreenAndScrollTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly ScrollView scroll;
    private readonly RectTransform child;

    /// <summary>A view of 100 by 100 onto a row of 300 with a child of 20 at its 150th unit.</summary>
    public ScreenAndScrollTests()
    {
        var view = test.Scene.CreateUi("view");
        view.Rect.SizeDelta = new Vector2(100f, 100f);
        var content = SceneObject.CreateUi("content", view);
        content.Rect.Place(Vector2.Zero, Vector2.Zero, new Vector2(300f, 100f));
        child = SceneObject.CreateUi("child", content).Rect;
        child.Place(Vector2.Zero, new Vector2(140f, 40f), new Vector2(20f, 20f));
        // With the pivot in the middle, the anchored position means the child's centre: 140 + 20 /
        // 2 = 150. Tests move the child by that centre.
        child.Pivot = new Vector2(0.5f, 0.5f);
        child.AnchoredPosition = new Vector2(150f, 50f);
        scroll = view.AddComponent(new ScrollView { Content = content.Rect });
    }

    [Fact]
    public void A_child_is_scrolled_into_the_middle()
    {
        // The centre at 150 belongs at the view's middle, 50, so the offset is 100 and the
        // position 100 / 200 = 0.5.
        scroll.ScrollChildToCenterImmediate(child);

        Assert.Equal(0.5f, scroll.NormalizedPosition.X, 1e-4f);
        Assert.Equal(0f, scroll.Rect.InverseTransformPoint(child.Position).X, 1e-3f);
        child.AnchoredPosition = new Vector2(290f, 50f);
        // (290 - 50) / 200 would be 1.2 and is limited to 1. This call only computes the target;
        // the view itself stays at 0.5.
        Assert.Equal(1f, scroll.GetTargetNormalizedPositionForChild(child).X);
        // An axis that can't scroll reports its present position, whatever the child's place.
        scroll.Horizontal = false;
        Assert.Equal(0.5f, scroll.GetTargetNormalizedPositionForChild(child).X, 1e-4f);
    }

    /// <summary>
    /// The view starts by showing 0 to 100. A child centred at 110 ends at 120; with 10 units of
    /// padding the offset is 130 - 100 = 30, or 0.15, but the larger trigger value leaves the view
    /// still. At 50 the child is already visible, and at 295 the result is limited to 1.
    /// </summary>
    [Theory]
    [InlineData(110f, 0.1f, 0.25f, 0f)]
    [InlineData(110f, 0.1f, 0.1f, 0.15f)]
    [InlineData(50f, 0.1f, 0f, 0f)]
    [InlineData(295f, 0.1f, 0f, 1f)]
    public void A_child_is_scrolled_just_into_view(float place, float padding, float trigger, float expected)
    {
        child.AnchoredPosition = new Vector2(place, 50f);

        scroll.ScrollChildIntoViewImmediate(child, padding, trigger);

        Assert.Equal(expected, scroll.NormalizedPosition.X, 1e-4f);
    }

    /// <summary>
    /// From the far right the view shows 200 to 300. The child's left edge at 140, less 10 units of
    /// padding, becomes the view's left edge.
    /// </summary>
    [Fact]
    public void A_child_left_of_the_view_is_scrolled_back()
    {
        scroll.NormalizedPosition = Vector2.One;

        scroll.ScrollChildIntoViewImmediate(child, paddingFraction: 0.1f);

        Assert.Equal((140f - 10f) / 200f, scroll.NormalizedPosition.X, 1e-4f);
    }

    /// <summary>
    /// At speed 1 the way from 0 to 0.5 takes half a second. The range at a quarter second leaves
    /// room for the length of a frame.
    /// </summary>
    [Fact]
    public void Scrolling_takes_its_time()
    {
        var routine = scroll.StartRoutine(scroll.ScrollChildToCenterCoroutine(child, speed: 1f));

        test.Advance(0.25);
        Assert.InRange(scroll.NormalizedPosition.X, 0.2f, 0.3f);
        test.Advance(0.3);
        Assert.Equal(0.5f, scroll.NormalizedPosition.X, 1e-4f);
        Assert.True(routine.IsDone);

        // The child is already centred, within minDistance, so the routine ends inside
        // StartRoutine without waiting for a frame.
        Assert.True(scroll.StartRoutine(scroll.ScrollChildToCenterCoroutine(child, 1f, minDistance: 0.01f)).IsDone);
    }

    [Fact]
    public void Cutouts_are_told_in_pixels_of_the_picture()
    {
        var platform = (HeadlessPlatform)test.World.Platform;
        platform.Screen = new ScreenInfo(1280, 720, 96f, default) { Cutouts = [new Rect(0f, 300f, 40f, 120f)] };
        // With no resolutions listed, the platform's own list is handed back unchanged.
        Assert.Same(platform.Screen.Cutouts, ScreenUtils.GetCutouts());

        // Cutouts now count in pixels of the largest resolution, which is deliberately not the
        // first or last entry. It is twice the picture's size, so 2500 becomes 1250, and 60 by
        // 1440 becomes 30 by 720.
        platform.Screen = platform.Screen with
        {
            Cutouts = [new Rect(2500f, -720f, 60f, 1440f)],
            Resolutions = [(1280, 720, 60), (2560, 1440, 60), (1920, 1080, 60)],
        };
        Assert.Equal([new Rect(1250f, 0f, 30f, 720f)], ScreenUtils.GetCutouts());
    }

    /// <summary>
    /// Of a height of 720, 72 pixels are a tenth and count as no keyboard; 216 are three tenths and
    /// are returned in full.
    /// </summary>
    [Theory]
    [InlineData(72, 0)]
    [InlineData(216, 216)]
    public void Only_a_large_panel_is_a_keyboard(int covered, int expected)
    {
        ((HeadlessPlatform)test.World.Platform).Screen = new ScreenInfo(1280, 720, 96f, default) { CoveredHeight = covered };

        Assert.Equal(expected, ScreenUtils.GetAndroidKeyboardHeight());
    }

    [Fact]
    public void A_rectangle_is_laid_over_another_one()
    {
        var target = test.Scene.CreateUi("target").Rect;
        target.Place(Vector2.Zero, new Vector2(30f, 40f), new Vector2(50f, 60f));

        // The two rectangles have different parents. Position and size must match in world terms
        // while the child stays under its own parent.
        child.CopyRectTransform(target, applyScaling: true);

        Assert.Equal((target.Position, target.Size), (child.Position, child.Size));
        Assert.Equal("content", child.SceneObject.Parent!.Name);
    }

    [Fact]
    public void An_object_takes_the_place_of_another()
    {
        var parent = test.Scene.Create("parent");
        SceneObject[] children = [new("a", parent), new("old", parent), new("c", parent)];
        children[1].Transform.LocalPosition = Vector3.One;
        var substitute = test.Scene.Create("new");

        // The substitute comes from outside the parent and must take over both the middle index
        // and the local position. The parent stands at the origin, so the world position reads the
        // same.
        substitute.Transform.Replace(children[1].Transform, destroyOther: true);
        test.AdvanceFrames(1);

        Assert.Equal(["a", "new", "c"], parent.Children.Select(child => child.Name));
        Assert.Equal(Vector3.One, substitute.Transform.Position);
    }

    [Fact]
    public void A_camera_tells_what_it_sees()
    {
        var camera = test.Scene.Create("camera").AddComponent<Camera>();
        var thing = test.Scene.Create("thing").Transform;

        // The camera stands at the origin and looks along positive Z, so a point straight ahead
        // falls on the middle of the screen, 0.5 in both axes.
        thing.Position = new Vector3(0f, 0f, 10f);
        Assert.True(thing.IsInCameraFrustum(camera));
        Assert.Equal(new Vector2(0.5f), thing.NormalizedPointOnScreen(camera));
        thing.Position = new Vector3(0f, 0f, -10f);
        Assert.False(thing.IsInCameraFrustum(camera));
    }

    [Fact]
    public void A_smooth_turn_arrives_without_going_too_far()
    {
        var (current, target) = (Quaternion.Identity, Rotations.FromEulerDegrees(0f, 90f, 0f));
        var velocity = 0f;
        var last = 0f;
        for (var i = 0; i < 120; i++)
        {
            // SmoothDamp is given no time step, hence the frame that passes before each call. The
            // velocity must be carried from call to call.
            test.AdvanceFrames(1);
            current = QuaternionUtilities.SmoothDamp(current, target, ref velocity, 0.3f);
            // Each step may fall back by no more than rounding and may not pass 90 degrees.
            Assert.InRange(current.ToEulerDegrees().Y, last - 1e-3f, 90.01f);
            last = current.ToEulerDegrees().Y;
        }

        Assert.Equal(90f, last, 0.1f);
    }

    public void Dispose() => test.Dispose();
}
