using Engine.Drawing;

namespace Engine.UI.Controls;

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
