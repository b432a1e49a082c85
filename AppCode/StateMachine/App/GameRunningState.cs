using Lattix.Saving;
using Lattix.Util.Notifications;
using PDLX.StateMachine.Game;

namespace PDLX.StateMachine.App;

/// <summary>Runs the game machine of the current save game, until another save game takes its place.</summary>
public sealed class GameRunningState(NotificationCenter notifications) : SubStateMachineState
{
    private GameStateMachine? game;
    private bool isReloadPending;

    /// <summary>Set while a save game is current.</summary>
    public Func<GameStateMachine>? GameStateMachineFactory { get; set; }

    public override StateMachine? SubStateMachine => game;

    public override void Enter()
    {
        isReloadPending = false;
        notifications.AddObserver(RequestReload, AbstractSaveManager.DataWillReloadNotification);
        notifications.AddObserver(RequestReload, AbstractSaveManager.ConflictSceneWillDisplayNotification);
        try
        {
            game = GameStateMachineFactory?.Invoke() ?? throw new InvalidOperationException("The save game could not begin.");
            base.Enter();
        }
        catch (Exception failure)
        {
            Log.Ex(failure, logToCrashReport: true);
            StateMachine.TransitionTo<ErrorSceneState>();
        }
    }

    public override void Exit()
    {
        base.Exit();
        notifications.RemoveObserver(this);
        game = null;
    }

    public override void Update()
    {
        if (!TryReload())
            base.Update();
    }

    private void RequestReload(Notification notification)
    {
        isReloadPending = true;
        TryReload();
    }

    /// <summary>A scene load is never interrupted; the reload follows in the frame after it.</summary>
    private bool TryReload()
    {
        if (!isReloadPending || game!.CurrentState is LoadSceneState)
            return false;

        StateMachine.TransitionTo<ReloadToBeginningState>();
        return true;
    }
}
