using Engine.Drawing;
using Engine.Text;

namespace Engine.Gui;

/// <param name="Background">Fills the control, multiplied by the GUI's background colour.</param>
public sealed record GuiStyleState(Color TextColor, Sprite? Background = null);

/// <summary>How one kind of control looks and how much room it takes. Copies with other values come from "with".</summary>
public sealed record GuiStyle
{
    public required GuiStyleState Normal { get; init; }

    public GuiStyleState? Hover { get; init; }

    /// <summary>The background while the control is pressed.</summary>
    public GuiStyleState? Active { get; init; }

    public GuiStyleState? Focused { get; init; }

    public GuiStyleState? OnNormal { get; init; }

    public GuiStyleState? OnHover { get; init; }

    public GuiStyleState? OnActive { get; init; }

    public GuiStyleState? OnFocused { get; init; }

    public TextStyle Text { get; init; } = new() { Size = 14f, Vertical = VerticalAlignment.Middle };

    public float FontSize
    {
        get => Text.Size;
        init => Text = Text with { Size = value };
    }

    public HorizontalAlignment Horizontal
    {
        get => Text.Horizontal;
        init => Text = Text with { Horizontal = value };
    }

    public VerticalAlignment Vertical
    {
        get => Text.Vertical;
        init => Text = Text with { Vertical = value };
    }

    /// <summary>The least distance to neighbours.</summary>
    public GuiEdges Margin { get; init; }

    /// <summary>Room between the edge and the text.</summary>
    public GuiEdges Padding { get; init; }

    /// <summary>The parts of the background that belong to an edge and keep their size.</summary>
    public GuiEdges Border { get; init; }

    /// <summary>A fixed width; 0 fits the text.</summary>
    public float FixedWidth { get; init; }

    public float FixedHeight { get; init; }

    /// <summary>Moves the text, not the background.</summary>
    public Vector2 ContentOffset { get; init; }

    /// <summary>When set, the control expands into spare width.</summary>
    public bool Stretches { get; init; } = true;

    public float LineHeight => MathF.Ceiling(FontSize * TextLayout.LineHeight);

    internal GuiStyleState StateFor(bool isOn, bool isHot, bool isHovered, bool isFocused)
    {
        var plain = (isOn ? OnNormal : null) ?? Normal;
        var special = (isHot, isHovered, isFocused) switch
        {
            (true, _, _) => isOn ? OnActive ?? Active : Active,
            (_, _, true) => isOn ? OnFocused ?? Focused : Focused,
            (_, true, _) => isOn ? OnHover ?? OnNormal ?? Hover : Hover,
            _ => null,
        };
        return special ?? plain;
    }
}
