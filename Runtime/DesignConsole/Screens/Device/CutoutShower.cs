/*
 * Joins the world's screen layers when the component is enabled and leaves them when it is
 * disabled. In between, each call of Paint asks for the areas again, so a changed safe area is
 * followed.
 */
using Engine.Drawing;
using Engine.UI;
using Lattix.Util.UI;

namespace Lattix.DesignConsole.Screens.Device;

/// <summary>Frames the safe area and every cut-out of the display in red, above everything else.</summary>
internal sealed class CutoutShower : Component, IScreenLayer
{
    private const float Thickness = 3f;

    private static readonly Color Red = new(1f, 0f, 0f);

    int IScreenLayer.Order => int.MaxValue;

    void IScreenLayer.Paint(Painter painter)
    {
        foreach (var area in ScreenUtils.GetCutouts().Prepend(World.Platform.Screen.SafeArea))
        {
            // The four strips lie inside the area and overlap at its corners. With Right at 100,
            // the right strip covers 97 to 100.
            painter.Fill(new Rect(area.X, area.Y, Thickness, area.Height), Red);
            painter.Fill(new Rect(area.Right - Thickness, area.Y, Thickness, area.Height), Red);
            painter.Fill(new Rect(area.X, area.Y, area.Width, Thickness), Red);
            painter.Fill(new Rect(area.X, area.Top - Thickness, area.Width, Thickness), Red);
        }
    }

    protected override void OnEnabled() => World.Layers.Add(this);

    protected override void OnDisabled() => World.Layers.Remove(this);
}
