using Engine.Input;
using Engine.Rendering.Cameras;

namespace PDLX.Gameplay.Cameras;

/// <summary>Lets the player turn a camera about its target by dragging, and come closer by pinching or with the wheel.</summary>
public sealed class OrbitByHand : Component
{
    /// <summary>For each pixel of a drag.</summary>
    private const float Degrees = 0.22f;

    private const float ZoomPerWheelStep = 0.08f;

    private OrbitalFollow orbit = null!;
    private InputAction turn = null!;
    private InputAction zoom = null!;
    private bool isPressOnUi;

    /// <summary>A drag that begins on the UI, and the wheel over it, leave the camera alone.</summary>
    public bool RespectsUi { get; init; }

    /// <summary>Ignores all input, independently of whether the component is enabled.</summary>
    public bool IsLocked { get; set; }

    protected override void OnCreated()
    {
        orbit = GetComponent<OrbitalFollow>() ?? throw new InvalidOperationException($"'{Name}' does not orbit.");
        turn = World.Devices.AddAction("Turn camera", InputBinding.PointerDrag(Degrees));
        zoom = World.Devices.AddAction(
            "Zoom camera",
            InputBinding.Wheel(ZoomPerWheelStep),
            InputBinding.Device<PinchZoomDevice>(static device => device.Delta)
        );
    }

    protected override void OnEnabled()
    {
        turn.Enable();
        zoom.Enable();
    }

    protected override void Update()
    {
        var pointer = World.Devices.Pointer;
        if (pointer is { Began: true } press)
            isPressOnUi = IsOnUi(press.StartPosition);
        if (IsLocked)
            return;

        // Two fingers zoom and pan.
        if (World.Devices.PressedTouchCount < 2 && !isPressOnUi)
        {
            orbit.HorizontalAxis.Value += turn.Value.X;
            orbit.VerticalAxis.Value -= turn.Value.Y;
        }

        if (zoom.Value.Y != 0f && !(pointer is { } hover && IsOnUi(hover.Position)))
            orbit.RadialAxis.Value -= zoom.Value.Y;
    }

    protected override void OnDisabled()
    {
        turn.Disable();
        zoom.Disable();
    }

    protected override void OnDestroyed()
    {
        // A camera that was never active has no actions.
        turn?.Dispose();
        zoom?.Dispose();
    }

    private bool IsOnUi(Vector2 position) => RespectsUi && World.Ui.Events.FindFirstHit(position) is not null;
}
