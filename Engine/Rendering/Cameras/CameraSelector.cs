namespace Engine.Rendering.Cameras;

/// <summary>
/// Switches shots on and off by named values that the game sets. The first shot whose rule holds is on, all others are off.
/// </summary>
public sealed class CameraSelector : Component
{
    private readonly Dictionary<string, int> values = [];
    private readonly List<(SceneObject Shot, Func<CameraSelector, bool> IsWanted)> rules = [];
    private bool isStale = true;

    /// <summary>Adds a shot with its rule; earlier rules take precedence.</summary>
    public CameraSelector Show(SceneObject shot, Func<CameraSelector, bool> when)
    {
        rules.Add((shot, when));
        isStale = true;
        return this;
    }

    public int GetInteger(string name) => values.GetValueOrDefault(name);

    public bool GetBool(string name) => GetInteger(name) != 0;

    public void SetInteger(string name, int value)
    {
        isStale |= GetInteger(name) != value;
        values[name] = value;
    }

    public void SetBool(string name, bool value) => SetInteger(name, value ? 1 : 0);

    protected internal override void LateUpdate()
    {
        if (!isStale)
            return;

        isStale = false;
        var chosen = rules.Find(rule => rule.IsWanted(this)).Shot;
        foreach (var (shot, _) in rules)
            shot.IsActive = shot == chosen;
    }
}
