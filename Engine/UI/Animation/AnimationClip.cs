namespace Engine.UI.Animation;

/// <summary>
/// Moves properties of an object and of those below it over time, and calls methods on the way. One clip serves any number
/// of animators.
/// </summary>
/// <param name="Seconds">The length; the end is reached exactly, however long the frames are.</param>
public sealed record AnimationClip(string Name, float Seconds)
{
    public bool Loops { get; init; }

    public IReadOnlyList<AnimationTrack> Tracks { get; init; } = [];

    public IReadOnlyList<AnimationEvent> Events
    {
        get;
        init => field = [.. value.OrderBy(call => call.Seconds)];
    } = [];
}

/// <summary>Calls a method, by its name, on the components of the animator's object when the clip reaches a moment.</summary>
public sealed record AnimationEvent(float Seconds, string Method, object? Argument = null);
