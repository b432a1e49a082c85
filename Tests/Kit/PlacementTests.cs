/*
 * Checks where places given as fractions of the window land in pixels when its size is not 1280 by
 * 720. Each test resizes the device, creates its places, draws and only then reads the areas
 * through AreaOf, with y counted upwards from the bottom.
 */
using Engine.UI;
using PDLX.Kit;
using Tests.Engine.UI;

namespace Tests.Kit;

public sealed class PlacementTests : IDisposable
{
    private readonly CanvasFixture ui = new();

    public void Dispose() => ui.Dispose();

    /// <summary>
    /// The place ends at 0.9 both ways, which leaves 0.1 × 1280 = 128 to the right and 0.1 × 720 =
    /// 72 below. Twice the window doubles all four numbers; growth in one direction changes none.
    /// </summary>
    [Theory]
    [InlineData("the usual window shows everything where it was drawn", 1280, 720, 128f, 72f, 256f, 144f)]
    [InlineData("a larger one shows it larger", 2560, 1440, 256f, 144f, 512f, 288f)]
    [InlineData("a wider one has more room in the middle", 1600, 720, 128f, 72f, 256f, 144f)]
    [InlineData("a higher one too", 1280, 960, 128f, 72f, 256f, 144f)]
    public void A_place_keeps_its_distance_to_its_corner(
        string rule,
        int width,
        int height,
        float fromRight,
        float fromBelow,
        float wide,
        float high
    )
    {
        ui.Test.Device.Resize(width, height);
        var place = ui.Root.At(Edge.BottomRight, 0.7f, 0.7f, 0.2f, 0.2f);

        ui.Draw();

        var area = AreaOf(place);
        Assert.True((area.Width, area.Height) == (wide, high), rule);
        Assert.True(MathF.Abs(width - area.Right - fromRight) + MathF.Abs(area.Y - fromBelow) < 0.01f, $"{rule}: {area}");
    }

    [Fact]
    public void A_part_keeps_its_numbers_when_it_moves_into_a_panel()
    {
        ui.Test.Device.Resize(1800, 720);
        var alone = ui.Root.At(Edge.Right, 0.6f, 0.3f, 0.1f, 0.05f);
        // The panel is no new frame of reference: neither its fractions, the insets of its fill
        // nor the other edge may move the part.
        var inPanel = ui
            .Root.At(Edge.Right, 0.541f, 0.106f, 0.434f, 0.861f)
            .Fill(10f, 20f, 30f, 40f)
            .At(Edge.Left, 0.6f, 0.3f, 0.1f, 0.05f);

        ui.Draw();

        var (first, second) = (AreaOf(alone), AreaOf(inPanel));
        Assert.True(
            Vector2.Distance(first.Center, second.Center) + Vector2.Distance(first.Size, second.Size) < 0.01f,
            $"{first} and {second}"
        );
    }

    [Fact]
    public void What_is_as_wide_as_the_window_stays_so()
    {
        ui.Test.Device.Resize(2000, 720);
        var strip = ui.Root.At(Edge.Bottom, 0f, 0.9f, 1f, 0.1f);

        ui.Draw();

        // The width follows all 2000 pixels, while the height stays 0.1 × 720 = 72.
        Assert.Equal(new Rect(0f, 0f, 2000f, 72f), AreaOf(strip));
    }

    private static Rect AreaOf(SceneObject place)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        // Corners 0 and 2 lie diagonally opposite, so they give all four edges.
        place.Rect.GetWorldCorners(corners);
        return Rect.FromEdges(corners[0].X, corners[0].Y, corners[2].X, corners[2].Y);
    }
}
