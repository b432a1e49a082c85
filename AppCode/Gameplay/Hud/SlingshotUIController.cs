using System.Collections;
using PDLX.Gameplay.Race;

namespace PDLX.Gameplay.Hud;

/// <summary>The handle that the player pulls back and lets go.</summary>
public sealed class SlingshotUIController : Component
{
    /// <summary>From the handle's rest to where the finger wants it, in pixels. It means something only while it is held.</summary>
    public Vector2 DesiredPullbackVector => throw new NotImplementedException();

    public bool IsDragging { get; private set; }

    public void Initialize(RacingGameManager gameManager, HumanInputController humanInputController) => throw new NotImplementedException();

    /// <summary>Ends when the handle is held for the first time; at once unless the race waits for that.</summary>
    public IEnumerator WaitForSlingshotStart() => throw new NotImplementedException();

    /// <summary>Ends when the handle is held again; at once while it is, or when the car cannot launch any more.</summary>
    public IEnumerator WaitForSlingshotRestartIfNeeded() => throw new NotImplementedException();
}
