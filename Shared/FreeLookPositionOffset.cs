using Engine.Input;
using Engine.Rendering.Cameras;
using Lattix.Util.Logging;

namespace PDLX.Shared;

/// <summary>Lets the player move what a freely turning camera looks at over the ground: with two fingers, or with keys.</summary>
public sealed class FreeLookPositionOffset : Component
{
    private const float SmallestKeyValue = 0.01f;

    private Vector2? lastTouchMidpoint;

    public HardLookAt? HardLookAt { get; set; }

    public OrbitalFollow? OrbitalFollow { get; set; }

    /// <summary>Metres moved by a drag across the whole screen.</summary>
    public float TwoFingerTouchSensitivity { get; set; } = 5f;

    /// <summary>Metres a second.</summary>
    public float KeyboardSensitivity { get; set; } = 2f;

    /// <summary>Pans to the right with x, and ahead with y.</summary>
    public InputAction? PanAction { get; set; }

    protected override void OnEnabled() => PanAction?.Enable();

    protected override void OnDisabled() => PanAction?.Disable();

    protected override void Start()
    {
        HardLookAt ??= GetComponent<HardLookAt>();
        OrbitalFollow ??= GetComponent<OrbitalFollow>();
        if (HardLookAt is null && OrbitalFollow is null)
            Log.W($"'{Name}' has neither HardLookAt nor OrbitalFollow whose target could be moved.");
    }

    protected override void Update()
    {
        HandleTwoFingerTouchInput();
        HandleKeyboardInput();
    }

    private void HandleTwoFingerTouchInput()
    {
        if (!World.Devices.TryGetTwoFingers(out var first, out var second))
        {
            lastTouchMidpoint = null;
            return;
        }

        var midpoint = (first.Position + second.Position) / 2f;
        var screen = World.Platform.Screen;
        if (lastTouchMidpoint is { } last)
            ApplyOffsetDelta((midpoint - last) / new Vector2(screen.Width, screen.Height) * TwoFingerTouchSensitivity);
        lastTouchMidpoint = midpoint;
    }

    private void HandleKeyboardInput()
    {
        if (PanAction is { Value: var pan } && pan.LengthSquared() > SmallestKeyValue)
            ApplyOffsetDelta(pan * (KeyboardSensitivity * Clock.UnscaledDeltaTime));
    }

    /// <param name="delta">To the camera's right, and ahead.</param>
    private void ApplyOffsetDelta(Vector2 delta)
    {
        // The right side is level whenever the horizon is, even for a camera that looks straight down.
        var right = Vector3.Normalize(Transform.Right with { Y = 0f });
        var offset = (right * delta.X) + (Vector3.Cross(right, Vector3.UnitY) * delta.Y);
        HardLookAt?.LookAtOffset += offset;
        OrbitalFollow?.TargetOffset += offset;
    }
}
