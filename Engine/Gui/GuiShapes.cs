using Engine.Drawing;

namespace Engine.Gui;

/// <summary>A background that is drawn from colours at any size and needs no picture.</summary>
public abstract class GuiShape(string name) : Sprite(name, Vector2.One)
{
    /// <param name="border">The style's border.</param>
    /// <param name="tint">Multiplies what the background colour is meant to change: the fill, not the lines.</param>
    public abstract void Paint(GuiCanvas canvas, GuiRect area, GuiEdges border, Color tint);
}

/// <summary>A plate with a light upper edge and a dark foot, or with a frame.</summary>
public sealed class GuiPlate(string name, Color top, Color bottom) : GuiShape(name)
{
    private static readonly Color Light = Color.White.WithAlpha(0.14f);
    private static readonly Color Dark = Color.Black.WithAlpha(0.45f);

    public float Lean { get; init; }

    /// <summary>The darker lower edge of a plate that is not pressed.</summary>
    public float Foot { get; init; }

    public Color? Frame { get; init; }

    /// <summary>A coloured line along the top.</summary>
    public Color? Crown { get; init; }

    /// <summary>When set, the background colour does not tint the plate.</summary>
    public bool KeepsColor { get; init; }

    public override void Paint(GuiCanvas canvas, GuiRect area, GuiEdges border, Color tint)
    {
        tint = KeepsColor ? Color.White : tint;
        if (Frame is { } frame)
        {
            canvas.Fill(area, frame, frame, Lean);
            area = area.Within(border);
        }

        canvas.Fill(area, top * tint, bottom * tint, Lean);
        if (Foot > 0f)
            Stripe(canvas, area, area.Height - Foot, Foot, Dark);
        if (Crown is { } crown)
            Stripe(canvas, area, 0f, border.Top, crown);
        else if (Frame is null)
            Stripe(canvas, area, 0f, 1f, Light);
    }

    /// <summary>Lies on the plate and follows its lean.</summary>
    private void Stripe(GuiCanvas canvas, GuiRect area, float from, float height, Color color)
    {
        var shift = Lean * ((area.Height / 2f) - from - (height / 2f));
        canvas.Fill(new GuiRect(area.X + shift, area.Y + from, area.Width, height), color, color, Lean);
    }
}

/// <summary>The groove that a slider runs in.</summary>
public sealed class GuiGroove(string name, Color color) : GuiShape(name)
{
    private const float Height = 0.4f;

    public override void Paint(GuiCanvas canvas, GuiRect area, GuiEdges border, Color tint)
    {
        var height = MathF.Round(area.Height * Height);
        canvas.Fill(area with { Y = area.Y + MathF.Round((area.Height - height) / 2f), Height = height }, color, color, GuiSkin.Lean);
    }
}

/// <summary>A switch at the left end: its knob stands right when on.</summary>
public sealed class GuiSwitch(string name, bool isOn, Color track, Color knob) : GuiShape(name)
{
    /// <summary>The switch is this much narrower than the border kept for it.</summary>
    private const float Gap = 8f;

    public override void Paint(GuiCanvas canvas, GuiRect area, GuiEdges border, Color tint)
    {
        var height = (border.Left - Gap) / 2.1f;
        var body = new GuiRect(area.X + 2f, area.Y + ((area.Height - height) / 2f), border.Left - Gap, height);
        canvas.Fill(body, track * tint, track * tint, GuiSkin.Lean);

        var width = body.Width * 0.42f;
        var x = isOn ? body.Right - width - 2f : body.X + 2f;
        canvas.Fill(new GuiRect(x, body.Y + 2f, width, height - 4f), knob, knob, GuiSkin.Lean);
    }
}
