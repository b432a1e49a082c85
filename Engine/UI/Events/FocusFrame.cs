using Engine.Drawing;
using Engine.UI.Controls;
using Engine.UI.Graphics;

namespace Engine.UI.Events;

/// <summary>Shows which control has the keyboard, while the player uses it.</summary>
public sealed class FocusFrame : IScreenLayer
{
    private readonly EventSystem events;
    private readonly UiMesh mesh = new();

    internal FocusFrame(EventSystem events) => this.events = events;

    public Color Color { get; set; } = Color.FromHex(0xF7F1E6);

    /// <summary>The frame's thickness in units, which is also its gap to the control.</summary>
    public float Thickness { get; set; } = 2f;

    public float Gap { get; set; } = 3f;

    /// <summary>The drawing order: above all canvases of the game.</summary>
    public int Order { get; set; } = 1000;

    void IScreenLayer.Paint(Painter painter)
    {
        if (!events.IsFocusVisible || events.Selected?.GetComponent<Selectable>() is not { IsActiveAndEnabled: true } control)
            return;

        var target = control.TargetGraphic ?? control.GetComponent<Graphic>();
        var lean = (target as Image)?.LeanDegrees ?? 0f;
        painter.Transform = control.Rect.LocalToWorld.Flat();
        painter.Clip = target?.View.Mask?.Shape;
        mesh.Begin(painter);
        Frame.Build(mesh, control.Rect.Rect.Grown(Gap + Thickness), Thickness, Color, lean);
        mesh.Paint(painter);
    }
}
