/*
 * Raises each side of a layout group's padding to the safe area's inset where that inset is
 * larger. The group's own padding is read once, at construction, so repeated calls to Apply start
 * from the same base and do not add up.
 */
using Engine.UI;
using Engine.UI.Layout;

namespace PDLX.Menu.News.Dialog;

/// <summary>Widens the padding of a layout group where the screen's safe area asks for more.</summary>
internal sealed class SafeAreaPadding(LayoutGroup group, float paddingScale)
{
    private readonly Padding basePadding = group.Padding;

    public void Apply()
    {
        var screen = World.Current.Platform.Screen;
        var canvasScale = group.SceneObject.GetComponentInParent<Canvas>()?.Root.ScaleFactor ?? 1f;
        // With a canvas scale of 2 and a padding scale of 0.5 this is 4, so an inset of 100 pixels
        // needs 25 units.
        var pixelsPerUnit = (canvasScale > 0f ? canvasScale : 1f) / paddingScale;
        group.Padding = new Padding(
            AtLeast(basePadding.Left, screen.SafeArea.X),
            AtLeast(basePadding.Right, screen.Width - screen.SafeArea.Right),
            AtLeast(basePadding.Top, screen.Height - screen.SafeArea.Top),
            AtLeast(basePadding.Bottom, screen.SafeArea.Y)
        );

        int AtLeast(int units, float pixels) => Math.Max(units, (int)MathF.Round(pixels / pixelsPerUnit));
    }
}
