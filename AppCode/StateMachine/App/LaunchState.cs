/*
 * Names the favoured source of timestamps on entry and moves on to CatalogLoadState with its first
 * update, so the choice is made before the catalogue starts to load.
 */
using Lattix.Util.Time;

namespace PDLX.StateMachine.App;

/// <summary>The first frame of the game.</summary>
public sealed class LaunchState : BaseState
{
    private const string SocketTimestampSource = "LumiskWebSocket";

    public override void Enter()
    {
        base.Enter();
        DebugLog("Initializing...");
        TimeManager.Instance.FavoredTimestampSource = SocketTimestampSource;
    }

    public override void Update() => StateMachine.TransitionTo<CatalogLoadState>();
}
