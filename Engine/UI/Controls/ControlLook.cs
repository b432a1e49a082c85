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
