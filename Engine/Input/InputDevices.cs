using Engine.UI.Events;

namespace Engine.Input;

/// <summary>
/// The pointer, the fingers and the keys as they stand in this frame, with devices and actions of the game's own beside them.
/// </summary>
public sealed class InputDevices
{
    /// <summary>A press this soon after the last one in the same place counts as its repetition.</summary>
    private const double TapSeconds = 0.5;
    private const float TapDistance = 40f;

    private readonly FrameClock clock;
    private readonly List<InputEvent> events = [];
    private readonly List<TouchState> touches = [];
    private readonly HashSet<Key> heldKeys = [];
    private readonly HashSet<Key> pressedKeys = [];
    private readonly HashSet<Key> releasedKeys = [];

    /// <summary>Keys that the UI has used; they do nothing else until they are pressed again.</summary>
    private readonly HashSet<Key> usedKeys = [];
    private readonly List<InputDevice> devices = [];
    private readonly List<InputAction> actions = [];
    private readonly HashSet<int> ignored = [];

    /// <summary>By finger. A lifted finger leaves the touches, but its next press may be a double tap.</summary>
    private readonly Dictionary<int, TouchState> lastPresses = [];

    internal InputDevices(FrameClock clock) => this.clock = clock;

    /// <summary>What the player has done in this frame, in order.</summary>
    public IReadOnlyList<InputEvent> Events => events;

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

    public bool HasTouchScreen { get; set; }

    /// <summary>Wheel steps in this frame, y up.</summary>
    public Vector2 Wheel { get; private set; }

    /// <summary>While set, presses, keys and the wheel do not reach the game. The immediate GUI still gets them.</summary>
    public bool IsBlocked { get; set; }

    public bool IsHeld(Key key) => !IsBlocked && heldKeys.Contains(key);

    public bool WasPressed(Key key) => !IsBlocked && pressedKeys.Contains(key);

    public bool WasReleased(Key key) => !IsBlocked && releasedKeys.Contains(key);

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

    /// <summary>Takes the input since the last frame, and hands each event to the UI in its turn.</summary>
    internal void ReadInput(Queue<InputEvent> input, EventSystem ui)
    {
        BeginFrame(ui);
        while (input.TryPeek(out var next) && !IsSecondPress(next))
        {
            events.Add(input.Dequeue());
            switch (next)
            {
                case Touch touch:
                    ui.Follow(Follow(touch));
                    break;
                case KeyPress press:
                    Hold(press, isUsed: IsBlocked || ui.Press(press));
                    break;
                case KeyRelease release:
                    heldKeys.Remove(release.Key);
                    releasedKeys.Add(release.Key);
                    break;
                case TypedText typed when !IsBlocked:
                    ui.Type(typed);
                    break;
                case WheelTurn turn when !IsBlocked:
                    Wheel += turn.Steps;
                    ui.Scroll(turn.Steps);
                    break;
            }
        }
    }

    /// <summary>Whether an action may react to a key: it is held, or was pressed in this frame, and the UI has not used it.</summary>
    internal bool IsFree(Key key) => (IsHeld(key) || WasPressed(key)) && !usedKeys.Contains(key);

    /// <summary>Runs the input actions. Called after the UI has handled the frame's input.</summary>
    internal void RunActions()
    {
        for (int i = 0, count = actions.Count; i < count && i < actions.Count; i++)
            actions[i].Advance();
    }

    /// <summary>
    /// A second press of the same button or key waits for the next frame, because the first may have changed what it should meet.
    /// </summary>
    private bool IsSecondPress(InputEvent next) =>
        next switch
        {
            Touch { IsPressed: true } touch => FindTouch(touch.Id) is { IsPressed: false, Ended: true },
            KeyPress { IsRepeat: false } press => pressedKeys.Contains(press.Key),
            _ => false,
        };

    private void BeginFrame(EventSystem ui)
    {
        events.Clear();
        pressedKeys.Clear();
        releasedKeys.Clear();
        Wheel = Vector2.Zero;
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
            if (isTakenBack)
                ui.Follow(touches[i]);
        }
    }

    private void Hold(KeyPress press, bool isUsed)
    {
        heldKeys.Add(press.Key);
        if (isUsed)
            usedKeys.Add(press.Key);
        if (press.IsRepeat)
            return;

        pressedKeys.Add(press.Key);
        if (!isUsed)
            usedKeys.Remove(press.Key);
    }

    /// <returns>What has changed with this event alone.</returns>
    private TouchState Follow(Touch now)
    {
        var place = touches.FindIndex(touch => touch.Id == now.Id);
        if (place < 0)
        {
            place = touches.Count;
            touches.Add(new TouchState(now.Id, now.Position));
        }

        if (!now.IsPressed)
            ignored.Remove(now.Id);
        else if (IsBlocked)
            ignored.Add(now.Id);

        var before = touches[place];
        var isPressed = now.IsPressed && !ignored.Contains(now.Id);
        var change = before with
        {
            Position = now.Position,
            Delta = before.IsPressed ? now.Position - before.Position : Vector2.Zero,
            IsPressed = isPressed,
            Began = isPressed && !before.IsPressed,
            Ended = !isPressed && before.IsPressed,
            IsCanceled = false,
        };
        if (change.Began)
            change = Press(change);
        touches[place] = change with
        {
            Delta = before.Delta + change.Delta,
            Began = before.Began || change.Began,
            Ended = before.Ended || change.Ended,
            IsCanceled = before.IsCanceled,
        };
        return change;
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
