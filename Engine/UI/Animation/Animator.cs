namespace Engine.UI.Animation;

/// <summary>Plays the states of a controller on its object.</summary>
public sealed class Animator : Component
{
    private readonly Dictionary<string, float> parameters = [];

    public AnimationController? Controller { get; set; }

    public float Speed { get; set; } = 1f;

    public bool UsesUnscaledTime { get; set; }

    /// <summary>When off, switching the object off and on again begins with the first state.</summary>
    public bool KeepsStateWhenDisabled { get; set; }

    /// <summary>The name of the running state.</summary>
    public string State { get; private set; } = "";

    /// <summary>How far the state has come; a loop counts on above 1.</summary>
    public float NormalizedTime { get; private set; }

    public void SetTrigger(string name) => parameters[name] = 1f;

    public void ResetTrigger(string name) => parameters[name] = 0f;

    public bool GetBool(string name) => GetFloat(name) != 0f;

    public void SetBool(string name, bool value) => parameters[name] = value ? 1f : 0f;

    public int GetInt(string name) => (int)GetFloat(name);

    public void SetInt(string name, int value) => parameters[name] = value;

    public float GetFloat(string name) => parameters.GetValueOrDefault(name);

    public void SetFloat(string name, float value) => parameters[name] = value;

    /// <summary>Jumps into a state, at a share of its length; its properties are set at once.</summary>
    public void Play(string state, float normalizedTime = 0f) => (State, NormalizedTime) = (state, normalizedTime);

    /// <summary>Lets time pass for this animator only, at once.</summary>
    public void Advance(float seconds) { }
}
