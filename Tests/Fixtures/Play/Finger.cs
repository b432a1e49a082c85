/*
 * Keeps the place and pressed state of a single simulated touch. Press and Release only change
 * that state; the game sees it when Touch queues it, so Touch has to run every frame.
 */
using Engine.Input;
using PDLX.Gameplay.Hud;

namespace Tests.Play;

/// <summary>The one that races are driven with.</summary>
public sealed class Finger(World world)
{
    private SlingshotUIController? slingshot;

    public Vector2 Place { get; private set; }

    public bool IsPressed { get; private set; }

    /// <summary>Where the handle that launches the car rests.</summary>
    public Vector2 HandlePlace => Slingshot.SlingshotHandle.Rect.ParentRect!.Position is var rest ? new Vector2(rest.X, rest.Y) : default;

    public bool IsHandleHeld => Slingshot.IsDragging;

    public Vector2 ScreenSize => new(world.Platform.Screen.Width, world.Platform.Screen.Height);

    /// <summary>
    /// Looked up again once the cached controller is destroyed, as when another race scene loads.
    /// </summary>
    private SlingshotUIController Slingshot =>
        slingshot.IsAlive() ? slingshot : slingshot = world.Scenes.Find<SlingshotUIController>(includeInactive: true)!;

    public void Press(Vector2 place) => (Place, IsPressed) = (place, true);

    /// <summary>
    /// Place stays as it was, so the touch ends where it last was.
    /// </summary>
    public void Release() => IsPressed = false;

    /// <summary>Before each frame.</summary>
    public void Touch() => world.Input.Enqueue(new Touch(0, Place, IsPressed));
}
