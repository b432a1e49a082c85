/*
 * Eases a number towards a target: GoTo starts a new way, JumpTo skips it, and Value only moves on
 * when Advance is called with the time that has passed.
 */
namespace PDLX.Kit.Motion;

/// <summary>A number that eases towards a target.</summary>
public struct Glide(float value)
{
    private float from = value;
    private float passed = 1f;

    public float Target { get; private set; } = value;

    public float Value { get; private set; } = value;

    public readonly bool IsMoving => passed < 1f;

    public void JumpTo(float value) => (from, Target, Value, passed) = (value, value, value, 1f);

    public void GoTo(float target)
    {
        // Repeating the current target must not restart a running ease.
        if (Target != target)
            (from, Target, passed) = (Value, target, 0f);
    }

    /// <param name="seconds">How long the whole way takes.</param>
    public void Advance(float deltaTime, float seconds)
    {
        passed = Math.Min(1f, passed + (deltaTime / seconds));
        // Half of the time from 0 to 10 gives 8.75.
        Value = passed >= 1f ? Target : float.Lerp(from, Target, Easing.Out(passed));
    }
}
