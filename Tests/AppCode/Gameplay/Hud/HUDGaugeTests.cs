/*
 * Builds a gauge with needle, perfect zone and coloured band on a test canvas, and checks how
 * values become positions, colours and brightness. The constructor wires the parts and sets Window
 * as the range, so the tests share one scale. They then call the gauge directly, advance frames
 * where the effect is animated, and read the images, the colorizer or the drawn vertices.
 */
using Engine.UI.Graphics;
using PDLX.Gameplay.Hud;
using PDLX.Gameplay.Timing;
using Tests.Engine.UI;

namespace Tests.AppCode.Gameplay.Hud;

public sealed class HUDGaugeTests : IDisposable
{
    /// <summary>
    /// The fourth bound, 7000, ends the perfect window, and the scale ends 2.5 % above it: 7000 ×
    /// 1.025 = 7175. The perfect zone begins at 6000.
    /// </summary>
    private static readonly QTEWindowRange Window = new(4000f, 5000f, 6000f, 7000f, 8000f, 9000f);

    private readonly CanvasFixture ui = new();
    private readonly HUDGauge gauge;
    private readonly Image band;

    public HUDGaugeTests()
    {
        var place = ui.Add("gauge", 0f, 0f, 400f, 400f);
        band = ui.AddImage("band", 0f, 0f, 100f, 400f, place);
        var pivot = ui.Add("pivot", 0f, 0f, 1f, 1f, place);
        gauge = place.AddComponent(
            new HUDGauge
            {
                Needle = ui.Add("needle", 0f, 0f, 100f, 10f, place).Rect,
                NeedleAngleRange = new Vector2(-40f, 40f),
                NeedleRotationSpeed = 0f,
                PerfectSizeAngle = pivot.Rect,
                PerfectSize = ui.AddImage("perfect", 300f, 0f, 20f, 20f, pivot),
                PerfectFlash = ui.AddImage("flash", 0f, 0f, 20f, 20f, pivot),
                VerticalGaugeColorizer = band.SceneObject.AddComponent<VerticalGaugeColorizer>(),
            }
        );
        gauge.SetRadialGaugeRange(Window);
    }

    public void Dispose() => ui.Dispose();

    /// <summary>
    /// Values outside the scale are clamped to 0 and 1. The middle of the scale, 7175 / 2 = 3587.5,
    /// lands at about 0.24 and not at 0.5, which leaves the upper values about three quarters of
    /// the room.
    /// </summary>
    [Theory]
    [InlineData("below the scale", -500f, 0f)]
    [InlineData("half way: the lower half takes a quarter of the room", 3587.5f, 0.2403f)]
    [InlineData("2.5 % above the perfect window the scale ends", 7175f, 1f)]
    [InlineData("beyond it", 9000f, 1f)]
    public void The_upper_part_of_the_scale_is_spread(string place, float value, float expected) =>
        Assert.True(MathF.Abs(gauge.ValueToPercent(value) - expected) < 0.001f, place);

    /// <summary>
    /// Brightness and colour follow different rules: 5999 is already as bright as 6500, but only a
    /// value inside the perfect zone turns the frame and the needle to the highlight colour.
    /// </summary>
    [Theory]
    [InlineData(6500f, 0.8f, true)]
    [InlineData(5999f, 0.8f, false)]
    [InlineData(4000f, 0.45f, false)]
    [InlineData(1000f, 0.1f, false)]
    public void The_frame_of_the_perfect_zone_lights_up_as_the_needle_comes_near(float value, float alpha, bool isGreen)
    {
        gauge.SetValue(value);
        ui.Test.AdvanceFrames(2);

        Assert.Equal(alpha, gauge.PerfectSize.Color.A, 0.01);
        Assert.Equal(isGreen, gauge.PerfectSize.Color.R == 0f);
        Assert.Equal(isGreen, gauge.GetNeedleColor() == gauge.PerfectAreaHighlightColor);
    }

    [Fact]
    public void The_band_is_green_up_to_the_end_of_the_perfect_window_and_orange_above_it()
    {
        // The colours are probed 0.001 to either side of this edge, so a gradual blend across it
        // would fail as well as a misplaced edge.
        var edge = gauge.ValueToPercent(Window.PerfectWindowEnd);

        var (below, above) = (
            gauge.VerticalGaugeColorizer.EvaluateColor(edge - 0.001f),
            gauge.VerticalGaugeColorizer.EvaluateColor(edge + 0.001f)
        );
        Assert.True(below.G > below.R && above.R > above.G, $"{below} below and {above} above.");

        // What is painted has a hard edge there, too.
        var height = (edge * 400f) + 160f;
        // The band is 400 high and starts at 160 on the canvas, so the edge lies at 160 plus its
        // share of 400. A sharp change of colour needs vertices at that height, otherwise the
        // colour would be interpolated across it.
        Assert.Contains(ui.Draw().Vertices.ToArray(), vertex => MathF.Abs(vertex.Position.Y - height) < 0.2f);
    }

    [Fact]
    public void A_flash_jumps_up_stays_bright_and_ends()
    {
        ui.Test.AdvanceFrames(1);
        gauge.FlashGauge();
        ui.Test.AdvanceFrames(1);
        Assert.InRange(gauge.VerticalGaugeColorizer.ColorMultiplier, 3f, 4f);

        ui.Test.Advance(0.5);
        // A second call during a flash must not start the jump again: the multiplier is exactly 2
        // a frame later, not between 3 and 4 as after the first call.
        gauge.FlashGauge();
        ui.Test.AdvanceFrames(1);
        Assert.Equal(2f, gauge.VerticalGaugeColorizer.ColorMultiplier);

        // The brightness lasts until this call and is back at 1 within 0.2 s.
        gauge.EndFlashGauge();
        ui.Test.Advance(0.2);
        Assert.Equal(1f, gauge.VerticalGaugeColorizer.ColorMultiplier);
    }
}
