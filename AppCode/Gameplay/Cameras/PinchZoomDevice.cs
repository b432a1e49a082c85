using Engine.Input;

namespace PDLX.Gameplay.Cameras;

/// <summary>An input device that reports how far two fingers have spread or closed in this frame.</summary>
public sealed class PinchZoomDevice() : InputDevice("PinchZoom")
{
    private float? previousTouchDistance;

    /// <summary>There is one while a <see cref="PinchZoomManager"/> runs.</summary>
    public static PinchZoomDevice? Current
    {
        get => World.State<State>().Device;
        private set => World.State<State>().Device = value;
    }

    /// <summary>The change in y; positive when the fingers spread.</summary>
    public InputControl Delta { get; } = new("delta");

    /// <summary>How much the zoom changes for each pixel between the fingers.</summary>
    public float Sensitivity { get; set; } = 0.01f;

    public bool InvertZoom { get; set; }

    public void UpdatePinchZoom(InputDevices devices)
    {
        var isPinching = devices.TryGetTwoFingers(out var first, out var second);
        float? distance = isPinching ? Vector2.Distance(first.Position, second.Position) : null;
        var change = first.Began || second.Began ? 0f : distance - previousTouchDistance ?? 0f;
        Delta.Value = new Vector2(0f, change * (InvertZoom ? -Sensitivity : Sensitivity));
        previousTouchDistance = distance;
    }

    protected override void OnAdded() => Current = this;

    protected override void OnRemoved() => Current = Current == this ? null : Current;

    private sealed class State
    {
        public PinchZoomDevice? Device { get; set; }
    }
}
