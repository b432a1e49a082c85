using PDLX.Menu;

namespace PDLX.StateMachine;

/// <summary>One step of a flow.</summary>
public interface IState
{
    string Name { get; }

    /// <summary>Once, when the machine takes the state in.</summary>
    void Initialize(StateMachine machine);

    void Enter();

    void Exit();

    /// <summary>Every frame while the state is current.</summary>
    void Update();

    IFocusable.BackPressedResult BackButtonPressed();
}
