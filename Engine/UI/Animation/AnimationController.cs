namespace Engine.UI.Animation;

/// <summary>The states of an animated object and the transitions between them. Any number of animators can share one.</summary>
public sealed record AnimationController
{
    /// <summary>The states; the first is the initial one.</summary>
    public required IReadOnlyList<AnimationState> States { get; init; }

    /// <summary>The transitions; earlier ones are tested first.</summary>
    public IReadOnlyList<AnimationTransition> Transitions { get; init; } = [];
}

/// <param name="Clip">None for a state that changes nothing.</param>
public sealed record AnimationState(string Name, AnimationClip? Clip = null)
{
    public float Speed { get; init; } = 1f;

    /// <summary>
    /// The clip events that must have fired by the end of the state. A missing one is logged, because a flow may wait for it.
    /// </summary>
    public IReadOnlyList<string> ExpectedEvents { get; init; } = [];
}

/// <param name="From">None for every state but the target itself.</param>
/// <param name="Conditions">All must hold. Without any the way is taken when the clip has ended.</param>
public sealed record AnimationTransition(string? From, string To, params IReadOnlyList<AnimationCondition> Conditions)
{
    /// <summary>The conditions count only once the clip has ended.</summary>
    public bool WaitsForEnd { get; init; } = Conditions.Count == 0;

    /// <summary>The cross-fade time in seconds.</summary>
    public float BlendSeconds { get; init; }
}

/// <summary>What a parameter must be for a transition.</summary>
public sealed record AnimationCondition(string Parameter, Comparison Comparison, float Value = 0f)
{
    /// <summary>The trigger has been set; taking the transition resets it.</summary>
    public static AnimationCondition Trigger(string name) => new(name, Comparison.Triggered);

    public static AnimationCondition Is(string name, bool value = true) => new(name, Comparison.Equal, value ? 1f : 0f);

    public static AnimationCondition Is(string name, int value) => new(name, Comparison.Equal, value);

    public static AnimationCondition Above(string name, float value) => new(name, Comparison.Greater, value);

    internal bool Holds(float value) =>
        Comparison switch
        {
            Comparison.Triggered => value != 0f,
            Comparison.Equal => value == Value,
            _ => value > Value,
        };
}

public enum Comparison
{
    Triggered,
    Equal,
    Greater,
}
