namespace Engine.Input;

/// <summary>A named input, independent of the keys or devices bound to it.</summary>
public sealed class InputAction : IDisposable
{
    /// <summary>A push beyond this counts as pressed.</summary>
    private const float PressedFrom = 0.5f;

    private readonly InputDevices devices;
    private readonly InputBinding[] bindings;

    internal InputAction(InputDevices devices, string name, InputBinding[] bindings) =>
        (this.devices, Name, this.bindings) = (devices, name, bindings);

    /// <summary>Raised when the action is pressed, or its value leaves zero.</summary>
    public event Action? Performed;

    public string Name { get; }

    public bool IsEnabled { get; private set; }

    /// <summary>The value in this frame; 1 to the right for a pressed key.</summary>
    public Vector2 Value { get; private set; }

    public bool IsPressed => Value.LengthSquared() > PressedFrom * PressedFrom;

    public void Enable() => IsEnabled = true;

    public void Disable() => (IsEnabled, Value) = (false, Vector2.Zero);

    public void Dispose()
    {
        Disable();
        devices.Remove(this);
    }

    internal void Advance()
    {
        if (!IsEnabled)
            return;

        var wasPressed = IsPressed;
        Value = Vector2.Zero;
        foreach (var binding in bindings)
            Value += binding.Read(devices);
        if (!wasPressed && IsPressed)
            Performed.CallAll();
    }
}
