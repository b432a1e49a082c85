namespace Engine.Input;

/// <summary>A virtual device, such as one that turns a pinch into a number.</summary>
public abstract class InputDevice(string name)
{
    public string Name { get; } = name;

    protected internal virtual void OnAdded() { }

    protected internal virtual void OnRemoved() { }
}

/// <summary>A value of a device, for one dimension or two.</summary>
public sealed class InputControl(string name)
{
    public string Name { get; } = name;

    public Vector2 Value { get; set; }
}
