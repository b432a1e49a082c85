namespace Engine.Maths;

/// <summary>A critically damped spring: it reaches its target without overshooting.</summary>
public static class Spring
{
    /// <param name="seconds">About how long the way takes.</param>
    public static (float Value, float Speed) Follow(float value, float target, float speed, float seconds, float deltaTime)
    {
        var pull = 2f / Math.Max(seconds, 0.0001f);
        var away = value - target;
        var drive = (speed + (pull * away)) * deltaTime;
        var decay = MathF.Exp(-pull * deltaTime);
        return (target + ((away + drive) * decay), (speed - (pull * drive)) * decay);
    }
}
