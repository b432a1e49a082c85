using Engine.UI;
using Lattix.Actions;

namespace PDLX.Kit.Controls;

/// <summary>A card that turns about its vertical axis and shows whichever side faces the player.</summary>
public sealed class TwoSidedCard : UiComponent
{
    /// <summary>The angle at which the back is seen.</summary>
    public const float FaceDown = 180f;

    /// <summary>The place for what is on the card's face.</summary>
    public required SceneObject Front { get; init; }

    public required SceneObject Back { get; init; }

    /// <summary>0 shows the face.</summary>
    [NotSerialized]
    public float Degrees
    {
        get;
        set
        {
            field = value;
            var width = MathF.Cos(float.DegreesToRadians(value));
            Transform.LocalScale = new Vector3(MathF.Abs(width), 1f, 1f);

            // The face stays active, so that its pictures load while it is hidden.
            Front.GetComponent<CanvasGroup>()!.Alpha = width < 0f ? 0f : 1f;
            Back.IsActive = width < 0f;
        }
    }

    public DurationAction Turn(float seconds, float fromDegrees, float toDegrees) =>
        new RunnableBezierAction(seconds, degrees => Degrees = degrees[0], [fromDegrees, toDegrees]);
}
