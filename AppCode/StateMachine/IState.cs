using PDLX.Menu;

namespace PDLX.StateMachine;

/// <summary>One step of a flow.</summary>
public interface IState
{
    string Name { get; }

    /// <summary>Called once, when the state is registered with a machine.</summary>
    void Initialize(StateMachine machine);

    void Enter();

    void Exit();

    /// <summary>Called every frame while the state is current.</summary>
    void Update();

    IFocusable.BackPressedResult BackButtonPressed();
}
