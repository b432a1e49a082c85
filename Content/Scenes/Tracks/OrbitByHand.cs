/*
 * Turns pointer, wheel and pinch input into changes of the orbit's three axes. The input actions
 * are made once in OnCreated, listen only while the component is enabled, and are disposed of with
 * it. The object must carry an OrbitalFollow.
 */
using Engine.Input;
using Engine.Rendering.Cameras;
using PDLX.Gameplay.Cameras;

namespace PDLX.Content.Scenes.Tracks;

/// <summary>Lets the player turn a camera about its target by dragging, and come closer by pinching or with the wheel.</summary>
public sealed class OrbitByHand : Component
{
    /// <summary>For each pixel.</summary>
    private const float Degrees = 0.22f;

    private const float ZoomPerWheelStep = 0.08f;

    private OrbitalFollow orbit = null!;
    private InputAction turn = null!;
    private InputAction zoom = null!;

    protected override void OnCreated()
    {
        orbit = GetComponent<OrbitalFollow>() ?? throw new InvalidOperationException($"'{Name}' does not orbit.");
        // The binding scales the drag, so 100 pixels turn the camera by 22 degrees.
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
        // Two fingers zoom and pan.
        if (World.Devices.PressedTouchCount < 2)
        {
            orbit.HorizontalAxis.Value += turn.Value.X;
            orbit.VerticalAxis.Value -= turn.Value.Y;
        }

        // Subtracted so that zooming in shortens the distance: one wheel step takes the axis from
        // 1 to 0.92.
        orbit.RadialAxis.Value -= zoom.Value.Y;
    }

    protected override void OnDisabled()
    {
        turn.Disable();
        zoom.Disable();
    }

    protected override void OnDestroyed()
    {
        turn.Dispose();
        zoom.Dispose();
    }
}
