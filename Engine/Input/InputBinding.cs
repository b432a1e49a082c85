namespace Engine.Input;

/// <summary>Where an action gets its value from.</summary>
public abstract record InputBinding
{
    /// <summary>1 while the key is held, and at least for one frame.</summary>
    public static InputBinding Key(Key key) => new KeyBinding(key);

    public static InputBinding Keys(Key left, Key right, Key down, Key up) => new KeysBinding(left, right, down, up);

    /// <summary>The movement of the pressed pointer in this frame, in window pixels.</summary>
    public static InputBinding PointerDrag(float factor = 1f) => new DragBinding(factor);

    public static InputBinding Wheel(float factor = 1f) => new WheelBinding(factor);

    /// <summary>A control of a virtual device, while that device is present.</summary>
    public static InputBinding Device<T>(Func<T, InputControl> control)
        where T : InputDevice => new DeviceBinding<T>(control);

    internal abstract Vector2 Read(InputDevices devices);

    private sealed record KeyBinding(Key Bound) : InputBinding
    {
        internal override Vector2 Read(InputDevices devices) => devices.IsFree(Bound) ? Vector2.UnitX : Vector2.Zero;
    }

    private sealed record KeysBinding(Key Left, Key Right, Key Down, Key Up) : InputBinding
    {
        internal override Vector2 Read(InputDevices devices) =>
            new(
                (devices.IsFree(Right) ? 1f : 0f) - (devices.IsFree(Left) ? 1f : 0f),
                (devices.IsFree(Up) ? 1f : 0f) - (devices.IsFree(Down) ? 1f : 0f)
            );
    }

    private sealed record DragBinding(float Factor) : InputBinding
    {
        internal override Vector2 Read(InputDevices devices) => (devices.Pointer?.Delta ?? Vector2.Zero) * Factor;
    }

    private sealed record WheelBinding(float Factor) : InputBinding
    {
        internal override Vector2 Read(InputDevices devices) => devices.Wheel * Factor;
    }

    private sealed record DeviceBinding<T>(Func<T, InputControl> Control) : InputBinding
        where T : InputDevice
    {
        internal override Vector2 Read(InputDevices devices) => devices.Find<T>() is { } device ? Control(device).Value : Vector2.Zero;
    }
}
