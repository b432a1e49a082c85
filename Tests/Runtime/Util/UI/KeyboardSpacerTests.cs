/*
 * Checks that a spacer grows by the part of the on-screen keyboard that reaches above its
 * container's lower edge. The constructor builds a container with an AdjustUIForMobileKeyboard and
 * an initially empty spacer. Tests then change the simulated screen and draw frames, since the
 * spacer reacts only while drawing.
 */
using Engine.UI.Layout;
using Lattix.Util.UI;
using Tests.Engine.UI;

namespace Tests.Runtime.Util.UI;

public sealed class KeyboardSpacerTests : IDisposable
{
    private readonly CanvasFixture ui = new();
    private readonly LayoutElement spacer;
    private readonly AdjustUIForMobileKeyboard adjuster;

    public KeyboardSpacerTests()
    {
        // Twice as many pixels as units; the container's lower edge stands 200 pixels above the window's.
        ui.Test.Device.Resize(2560, 1440);
        var container = ui.Add("container", 0f, 0f, 800f, 520f);
        spacer = ui.Add("spacer", 0f, 0f, 100f, 0f, container).AddComponent<LayoutElement>();
        adjuster = container.AddComponent(new AdjustUIForMobileKeyboard { ResizeForKeyboardParent = spacer });
        ui.Draw();
    }

    public void Dispose() => ui.Dispose();

    /// <summary>
    /// Every new height gets one frame, so the keyboard still counts as moving. The next frame sees
    /// 800 again and opens the spacer: (800 - 200) pixels / 2 = 300 units. Closing likewise takes a
    /// second frame.
    /// </summary>
    [Fact]
    public void The_spacer_follows_a_keyboard_that_has_come_to_rest()
    {
        Assert.False(spacer.SceneObject.IsActive);
        foreach (var height in (int[])[400, 600, 800])
        {
            ShowKeyboard(height);
            Assert.False(spacer.SceneObject.IsActive);
        }

        ui.Draw();
        Assert.Equal((true, 300f), (spacer.SceneObject.IsActive, spacer.MinHeight));

        ShowKeyboard(0);
        ui.Draw();
        Assert.False(spacer.SceneObject.IsActive);
    }

    /// <summary>
    /// The expected pixels are 42.5% of the height in portrait and 65% in landscape for the first
    /// two screens, about 5.5 inches across. For the other two, about 9.7 inches, they are 30% and
    /// 40%.
    /// </summary>
    [Theory]
    [InlineData(1080, 1920, 400f, 816f)]
    [InlineData(1920, 1080, 400f, 702f)]
    [InlineData(1536, 2048, 264f, 614.4f)]
    [InlineData(2048, 1536, 264f, 614.4f)]
    public void An_unknown_keyboard_covers_a_usual_share(int width, int height, float dpi, float expected)
    {
        ui.Test.Device.Resize(width, height);
        ui.Test.Device.Screen = ui.Test.Device.Screen with { Dpi = dpi };
        // With the container filling the canvas, nothing is subtracted for a raised lower edge.
        spacer.SceneObject.Parent!.Rect.Stretch();
        adjuster.TestKeyboardVisible = true;
        ui.Draw();
        ui.Draw();

        Assert.Equal(expected, spacer.MinHeight * ui.Canvas.ScaleFactor, 0.1f);
    }

    private void ShowKeyboard(int height)
    {
        ui.Test.Device.Screen = ui.Test.Device.Screen with { CoveredHeight = height };
        ui.Draw();
    }
}
