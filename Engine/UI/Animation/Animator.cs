namespace Engine.UI.Animation;

/// <summary>Plays the states of a controller on its object.</summary>
public sealed class Animator : Component
{
    /// <summary>The limit on instant transitions in a row, which stops an endless loop of them.</summary>
    private const int MostChangesAtOnce = 8;

    private readonly Dictionary<string, float> parameters = [];
    private PlayingState? playing;

    /// <summary>Raised after a clip has called a method, with the method's name.</summary>
    public event Action<string>? Called;

    public AnimationController? Controller { get; set; }

    public float Speed { get; set; } = 1f;

    public bool UsesUnscaledTime { get; set; }

    /// <summary>When off, switching the object off and on again begins with the first state and without parameters.</summary>
    public bool KeepsStateWhenDisabled { get; set; }

    /// <summary>The name of the running state; empty before the animator first runs.</summary>
    public string State => playing?.State.Name ?? "";

    /// <summary>How far the state has come; 1 at its end, and counting on in a loop.</summary>
    public float NormalizedTime => playing?.NormalizedTime ?? 0f;

    public void SetTrigger(string name) => SetFloat(name, 1f);

    public void ResetTrigger(string name) => SetFloat(name, 0f);

    public bool GetBool(string name) => GetFloat(name) != 0f;

    public void SetBool(string name, bool value) => SetFloat(name, value ? 1f : 0f);

    public void SetInt(string name, int value) => SetFloat(name, value);

    public float GetFloat(string name) => parameters.GetValueOrDefault(name);

    public void SetFloat(string name, float value) => parameters[name] = value;

    /// <summary>Jumps into a state, at a share of its length; its properties are set at once.</summary>
    public void Play(string state, float normalizedTime = 0f)
    {
        var next =
            Controller?.States.FirstOrDefault(known => known.Name == state)
            ?? throw new ArgumentException($"The animator of '{Name}' has no state '{state}'.", nameof(state));
        Enter(next, normalizedTime, blendSeconds: 0f);
    }

    /// <summary>Advances this animator immediately. 0 only takes the transitions that are due.</summary>
    public void Advance(float seconds)
    {
        seconds *= Speed;
        for (var changes = 0; changes < MostChangesAtOnce && playing is { } now; changes++)
        {
            if (FindTransition(now.State, now.HasEnded) is { } due)
            {
                Take(due);
                continue;
            }

            seconds = now.Advance(seconds);
            if (playing == now && (!now.HasEnded || FindTransition(now.State, hasEnded: true) is null))
                return;
        }
    }

    protected internal override void OnEnabled()
    {
        if (playing is null && Controller is { States: [var first, ..] })
            Enter(first, 0f, blendSeconds: 0f);
    }

    protected internal override void OnDisabled()
    {
        if (KeepsStateWhenDisabled)
            return;

        playing = null;
        parameters.Clear();
    }

    protected internal override void Update() => Advance(UsesUnscaledTime ? Clock.UnscaledDeltaTime : Clock.DeltaTime);

    internal void ReportCall(string method) => Called?.Invoke(method);

    private void Take(AnimationTransition transition)
    {
        foreach (var condition in transition.Conditions)
        {
            if (condition.Comparison == Comparison.Triggered)
                ResetTrigger(condition.Parameter);
        }

        Enter(Controller!.States.First(state => state.Name == transition.To), 0f, transition.BlendSeconds);
    }

    private void Enter(AnimationState state, float normalizedTime, float blendSeconds)
    {
        playing?.Leave();
        playing = new PlayingState(this, state, normalizedTime, blendSeconds);
    }

    private AnimationTransition? FindTransition(AnimationState state, bool hasEnded)
    {
        var transitions = Controller!.Transitions;
        for (var i = 0; i < transitions.Count; i++)
        {
            var transition = transitions[i];
            var leadsFromHere = transition.From is null ? transition.To != state.Name : transition.From == state.Name;
            if (leadsFromHere && (hasEnded || !transition.WaitsForEnd) && AllHold(transition.Conditions))
                return transition;
        }

        return null;
    }

    private bool AllHold(IReadOnlyList<AnimationCondition> conditions)
    {
        for (var i = 0; i < conditions.Count; i++)
        {
            if (!conditions[i].Holds(GetFloat(conditions[i].Parameter)))
                return false;
        }

        return true;
    }
}
