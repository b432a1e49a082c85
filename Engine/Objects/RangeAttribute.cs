namespace Engine.Objects;

/// <summary>The values between which an editor offers a number.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class RangeAttribute(float min, float max) : Attribute
{
    public float Min => min;

    public float Max => max;
}
