using Engine.Drawing;

namespace Engine.UI.Controls;

/// <summary>The visual state of a control.</summary>
public enum ControlState
{
    Normal,
    Hover,
    Pressed,

    /// <summary>The control has keyboard focus and the player is using the keyboard.</summary>
    Selected,
    Disabled,
}

/// <summary>How a control looks in one state, measured against its normal look.</summary>
public readonly record struct StateLook()
{
    /// <summary>Multiplies the colour of the target graphic; parts above 1 make it lighter.</summary>
    public Color Tint { get; init; } = Color.White;

    /// <summary>Moves the control's content, y up.</summary>
    public Vector2 Offset { get; init; }

    public float Scale { get; init; } = 1f;

    /// <summary>Replaces the sprite of the target image; none keeps it.</summary>
    public Sprite? Sprite { get; init; }

    internal static StateLook Between(StateLook from, StateLook to, float share) =>
        share >= 1f
            ? to
            : new StateLook
            {
                Tint = Color.Lerp(from.Tint, to.Tint, share),
                Offset = Vector2.Lerp(from.Offset, to.Offset, share),
                Scale = float.Lerp(from.Scale, to.Scale, share),
            };
}

/// <summary>The looks of a control in all its states, and how fast one turns into the other.</summary>
public sealed record ControlLook
{
    /// <summary>Every state looks alike.</summary>
    public static ControlLook Plain { get; } = new();

    public StateLook Normal { get; init; } = new();

    /// <summary>The look under the pointer; null uses the normal look.</summary>
    public StateLook? Hover { get; init; }

    public StateLook? Pressed { get; init; }

    public StateLook? Selected { get; init; }

    public StateLook? Disabled { get; init; }

    public float ChangeSeconds { get; init; } = 0.06f;

    internal bool ChangesSprite => (Normal.Sprite ?? Hover?.Sprite ?? Pressed?.Sprite ?? Selected?.Sprite ?? Disabled?.Sprite) is not null;

    public StateLook this[ControlState state] =>
        state switch
        {
            ControlState.Hover => Hover,
            ControlState.Pressed => Pressed,
            ControlState.Selected => Selected,
            ControlState.Disabled => Disabled,
            _ => Normal,
        } ?? Normal;
}
