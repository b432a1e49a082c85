using Lattix.DependencyInjection;
using PDLX.Gameplay.Timing;

namespace PDLX.Gameplay.Race;

/// <summary>Turns the player's touches into the launch and the shifts.</summary>
public sealed class HumanInputController : Component, IInjectOnLoad
{
    public event Action? StartedPulling;

    /// <summary>Touches don't shift.</summary>
    public bool Paused { get; set; }

    /// <summary>How far the handle is pulled, in pixels; never upwards.</summary>
    public Vector2 SlingshotVector { get; private set; }

    /// <summary>The same in heights of the screen, downwards.</summary>
    public float PullbackDistance { get; private set; }

    /// <summary>The engine speed that the pull asks for.</summary>
    public float RPMValue { get; private set; }

    /// <summary>Where the car points, as it is graded.</summary>
    public float AngleValue { get; private set; }

    public QTEWindowRange? LaunchRPMWindowRange { get; private set; }

    public QTEWindowRange? LaunchAngleWindowRange { get; private set; }

    /// <summary>For the player's car on the same object.</summary>
    public void Initialize() => throw new NotImplementedException();
}
