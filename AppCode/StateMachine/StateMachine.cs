using Lattix.Support;
using PDLX.Menu;

namespace PDLX.StateMachine;

/// <summary>
/// Holds states, of which one is current. A state may switch to another one at any time, also while it is being entered. For the main
/// thread only.
/// </summary>
public abstract class StateMachine
{
    private readonly Dictionary<Type, IState> states = [];

    /// <summary>Raised with the previous and the current state; null stands for none.</summary>
    public event Action<IState?, IState?>? StateChanged;

    public static IssueType StateMachineIssueType { get; } = new("StateMachine", 0x40000, logToCrashReport: false);

    public IState? CurrentState { get; private set; }

    public IEnumerable<IState> AllStates => states.Values;

    public abstract IState InitialState { get; }

    /// <summary>Enters the initial state.</summary>
    public virtual void Initialize() => TransitionTo(InitialState);

    /// <summary>Replaces a registered state of the same class.</summary>
    public void RegisterState<T>(T state)
        where T : IState
    {
        states[state.GetType()] = state;
        state.Initialize(this);
    }

    public void RegisterStates(params IState[] all)
    {
        foreach (var state in all)
            RegisterState(state);
    }

    /// <summary>Null when there is no state of exactly this class.</summary>
    public T? GetState<T>()
        where T : class, IState => states.GetValueOrDefault(typeof(T)) as T;

    /// <param name="state">The current state is exited and entered again; null leaves the machine without one.</param>
    public void TransitionTo(IState? state)
    {
        var previous = CurrentState;
        previous?.Exit();
        CurrentState = state;
        CurrentState?.Enter();
        StateChanged?.Invoke(previous, CurrentState);
    }

    public void TransitionTo(Type stateType)
    {
        if (states.TryGetValue(stateType, out var state))
            TransitionTo(state);
        else
            Report($"State {stateType.Name} not registered");
    }

    public void TransitionTo<T>()
        where T : IState => TransitionTo(typeof(T));

    /// <summary>Switches to a transition state and completes once the machine has moved past it.</summary>
    public async Task TransitionThroughAsync(Type stateType)
    {
        if (!typeof(ITransitionState).IsAssignableFrom(stateType))
        {
            Report($"State {stateType.Name} is not assignable to ITransitionState");
            return;
        }

        TransitionTo(stateType);
        if (CurrentState is ITransitionState transition)
            await PassAsync(transition);
    }

    /// <inheritdoc cref="TransitionThroughAsync(Type)"/>
    public async Task TransitionThroughAsync<T>()
        where T : IState, ITransitionState
    {
        TransitionTo<T>();
        if (CurrentState is T transition)
            await PassAsync(transition);
    }

    /// <summary>Must be called once a frame.</summary>
    public void Update() => CurrentState?.Update();

    public IFocusable.BackPressedResult BackButtonPressed() => CurrentState?.BackButtonPressed() ?? IFocusable.BackPressedResult.Skipped;

    /// <summary>Exits the current state without raising <see cref="StateChanged"/>.</summary>
    public void Cleanup()
    {
        CurrentState?.Exit();
        CurrentState = null;
    }

    private static void Report(string mistake)
    {
        Log.E(mistake);
        IssueManager.LogIssue(StateMachineIssueType, mistake);
    }

    /// <summary>Completes once the machine has entered the state after the transition.</summary>
    internal static async Task PassAsync(ITransitionState transition)
    {
        await transition.WaitForTransitionToCompleteAsync();

        // The task completes inside the transition's exit, before the next state is entered.
        await Task.Yield();
    }
}
