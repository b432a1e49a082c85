namespace Engine.Rendering.PostProcessing;

/// <summary>One setting of a picture effect. Only an overridden one takes part in the blend.</summary>
public abstract class VolumeParameter
{
    public bool IsOverridden { get; set; }

    /// <summary>Moves towards another parameter of the same kind.</summary>
    internal abstract void Approach(VolumeParameter target, float amount);

    internal abstract void Reset();

    internal abstract void CopyFrom(VolumeParameter other);
}

/// <param name="start">The value that changes nothing in the picture, or the usual one.</param>
public abstract class VolumeParameter<T>(T start) : VolumeParameter
    where T : struct
{
    private readonly T start = start;

    public T Value { get; set; } = start;

    /// <summary>Sets the value and marks it as overridden.</summary>
    public void Override(T value)
    {
        IsOverridden = true;
        Value = value;
    }

    public override string ToString() => $"{Value}{(IsOverridden ? "" : " (not overridden)")}";

    internal abstract T Mix(T from, T to, float amount);

    internal override void Approach(VolumeParameter target, float amount) => Value = Mix(Value, ((VolumeParameter<T>)target).Value, amount);

    internal override void Reset() => Value = start;

    internal override void CopyFrom(VolumeParameter other) =>
        (Value, IsOverridden) = (((VolumeParameter<T>)other).Value, other.IsOverridden);
}

/// <summary>A choice, a switch or a count: it changes as a whole as soon as a volume has any weight.</summary>
public sealed class ChoiceParameter<T>(T start) : VolumeParameter<T>(start)
    where T : struct
{
    internal override T Mix(T from, T to, float amount) => amount > 0f ? to : from;
}

/// <summary>A number that is clamped to its limits when set.</summary>
public sealed class FloatParameter(float start, float min = float.NegativeInfinity, float max = float.PositiveInfinity)
    : VolumeParameter<float>(Math.Clamp(start, min, max))
{
    public float Min { get; } = min;

    public float Max { get; } = max;

    internal override float Mix(float from, float to, float amount) => float.Lerp(from, Math.Clamp(to, Min, Max), amount);
}

public sealed class ColorParameter(Color start) : VolumeParameter<Color>(start)
{
    internal override Color Mix(Color from, Color to, float amount) => Color.Lerp(from, to, amount);
}

public sealed class Vector2Parameter(Vector2 start) : VolumeParameter<Vector2>(start)
{
    internal override Vector2 Mix(Vector2 from, Vector2 to, float amount) => Vector2.Lerp(from, to, amount);
}

public sealed class Vector4Parameter(Vector4 start) : VolumeParameter<Vector4>(start)
{
    internal override Vector4 Mix(Vector4 from, Vector4 to, float amount) => Vector4.Lerp(from, to, amount);
}
