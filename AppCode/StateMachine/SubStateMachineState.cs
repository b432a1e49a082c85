using PDLX.Menu;

namespace PDLX.StateMachine;

/// <summary>A state that runs a nested machine. Each entry restarts it at its initial state.</summary>
public abstract class SubStateMachineState : BaseState
{
    public abstract StateMachine? SubStateMachine { get; }

    public override void Enter()
    {
        base.Enter();
        SubStateMachine?.Initialize();
    }

    public override void Exit()
    {
        base.Exit();
        SubStateMachine?.Cleanup();
    }

    public override void Update() => SubStateMachine?.Update();

    public override IFocusable.BackPressedResult BackButtonPressed() =>
        SubStateMachine?.BackButtonPressed() ?? IFocusable.BackPressedResult.Skipped;
}
