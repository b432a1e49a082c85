namespace Engine.Input;

/// <summary>
/// The pointer, the fingers and the keys as they stand in this frame, with devices and actions of the game's own beside them.
/// </summary>
public sealed class InputDevices
{
    /// <summary>A press this soon after the last one in the same place counts as its repetition.</summary>
    private const double TapSeconds = 0.5;
    private const float TapDistance = 40f;

    private readonly InputFrame frame;
    private readonly FrameClock clock;
    private readonly List<TouchState> touches = [];
    private readonly HashSet<Key> heldKeys = [];
    private readonly List<InputDevice> devices = [];
    private readonly List<InputAction> actions = [];
    private readonly HashSet<int> ignored = [];

    /// <summary>By finger. A lifted finger leaves the touches, but its next press may be a double tap.</summary>
    private readonly Dictionary<int, TouchState> lastPresses = [];

    internal InputDevices(InputFrame frame, FrameClock clock) => (this.frame, this.clock) = (frame, clock);

    /// <summary>The mouse or the first finger; none where there is no such device, or while no finger touches the screen.</summary>
    public TouchState? Pointer => touches.Count > 0 ? touches[0] : null;

    /// <summary>The mouse, pressed or not, and all fingers on the screen, including those lifted in this frame.</summary>
    public IReadOnlyList<TouchState> Touches => touches;

    public int PressedTouchCount
    {
        get
        {
            var count = 0;
            foreach (var touch in touches)
                count += touch.IsPressed ? 1 : 0;
            return count;
        }
    }

    /// <summary>False unless exactly two fingers touch the screen.</summary>
    public bool TryGetTwoFingers(out TouchState first, out TouchState second)
    {
        (first, second) = (default, default);
        if (PressedTouchCount != 2)
            return false;

        first = touches.Find(static touch => touch.IsPressed);
        second = touches.FindLast(static touch => touch.IsPressed);
        return true;
    }

    public bool HasTouchScreen => frame.HasTouchScreen;

    /// <summary>Wheel steps since the last frame, y up.</summary>
    public Vector2 Wheel => IsBlocked ? Vector2.Zero : frame.Wheel;

    /// <summary>While set, presses, keys and the wheel do not reach the game. The immediate GUI still gets them.</summary>
    public bool IsBlocked { get; set; }

    /// <summary>True while a text field has the keyboard; actions bound to keys are suspended then.</summary>
    public bool IsKeyboardCaptured { get; internal set; }

    public bool IsHeld(Key key) => !IsBlocked && heldKeys.Contains(key);

    public bool WasPressed(Key key) => !IsBlocked && frame.KeysPressed.Contains(key);

    public bool WasReleased(Key key) => !IsBlocked && frame.KeysReleased.Contains(key);

    public TouchState? FindTouch(int id)
    {
        foreach (var touch in touches)
        {
            if (touch.Id == id)
                return touch;
        }

        return null;
    }

    /// <summary>
    /// Cancels all presses from the next frame on, without a click. A finger or button counts again after it was released.
    /// </summary>
    public void ResetPointer()
    {
        foreach (var touch in touches)
        {
            if (touch.IsPressed)
                ignored.Add(touch.Id);
        }
    }

    public void Add(InputDevice device)
    {
        devices.Add(device);
        device.OnAdded();
    }

    public void Remove(InputDevice device)
    {
        if (devices.Remove(device))
            device.OnRemoved();
    }

    public T? Find<T>()
        where T : InputDevice
    {
        foreach (var device in devices)
        {
            if (device is T match)
                return match;
        }

        return null;
    }

    /// <summary>Creates an action, which is disabled at first.</summary>
    public InputAction AddAction(string name, params ReadOnlySpan<InputBinding> bindings)
    {
        var action = new InputAction(this, name, bindings.ToArray());
        actions.Add(action);
        return action;
    }

    internal void Remove(InputAction action) => actions.Remove(action);

    /// <summary>Applies the raw input since the last frame.</summary>
    internal void BeginFrame()
    {
        if (IsBlocked)
            ResetPointer();

        touches.RemoveAll(static touch => touch.Ended && touch.Id != 0);
        for (var i = 0; i < touches.Count; i++)
        {
            var isTakenBack = touches[i].IsPressed && ignored.Contains(touches[i].Id);
            touches[i] = touches[i] with
            {
                Delta = Vector2.Zero,
                IsPressed = touches[i].IsPressed && !isTakenBack,
                Began = false,
                Ended = isTakenBack,
                IsCanceled = isTakenBack,
            };
        }

        foreach (var touch in frame.Touches)
            Follow(touch);
        heldKeys.UnionWith(frame.KeysPressed);
        heldKeys.ExceptWith(frame.KeysReleased);
        IsKeyboardCaptured = IsBlocked;
    }

    /// <summary>Runs the input actions. Called after the UI has handled the frame's input.</summary>
    internal void RunActions()
    {
        for (int i = 0, count = actions.Count; i < count && i < actions.Count; i++)
            actions[i].Advance();
    }

    private void Follow(Touch now)
    {
        var place = touches.Count - 1;
        while (place >= 0 && touches[place].Id != now.Id)
            place--;

        var before = place >= 0 ? touches[place] : new TouchState(now.Id, now.Position);
        if (!now.IsPressed)
            ignored.Remove(now.Id);
        else if (IsBlocked)
            ignored.Add(now.Id);

        var isPressed = now.IsPressed && !ignored.Contains(now.Id);
        var next = before with
        {
            Position = now.Position,
            Delta = now.Position - before.Position,
            IsPressed = isPressed,
            Began = isPressed && !before.IsPressed,
            Ended = before.Ended || (!isPressed && before.IsPressed),
        };
        if (next.Began)
            next = Press(next);
        if (place >= 0)
            touches[place] = next;
        else
            touches.Add(next);
    }

    private TouchState Press(TouchState touch)
    {
        var last = lastPresses.GetValueOrDefault(touch.Id);
        var repeats = clock.Time - last.StartTime < TapSeconds && Vector2.Distance(touch.Position, last.StartPosition) < TapDistance;
        return lastPresses[touch.Id] = touch with
        {
            TapCount = repeats ? last.TapCount + 1 : 1,
            StartTime = clock.Time,
            StartPosition = touch.Position,
        };
    }
}
