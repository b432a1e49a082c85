using PDLX.Menu;

namespace PDLX.StateMachine;

/// <summary>A state that runs a machine of its own. Each entry begins it anew.</summary>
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
