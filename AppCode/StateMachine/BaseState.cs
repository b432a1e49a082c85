/*
 * Gives states their link to the machine, a log entry on entering and leaving, and defaults that
 * do nothing. A derived state overrides what it needs and calls the base method to keep the log
 * entry.
 */
using System.Runtime.CompilerServices;
using Lattix.Support;
using PDLX.Menu;

namespace PDLX.StateMachine;

public abstract class BaseState : IState
{
    public string Name => GetType().Name;

    /// <summary>The machine that this state belongs to.</summary>
    public StateMachine StateMachine { get; private set; } = null!;

    /// <summary>
    /// Must run before the state is entered, since StateMachine is null until then and transitions
    /// go through it.
    /// </summary>
    public virtual void Initialize(StateMachine machine) => StateMachine = machine;

    public virtual void Enter() => DebugLog($"Entering state: {Name}");

    public virtual void Exit() => DebugLog($"Exiting state: {Name}");

    public virtual IFocusable.BackPressedResult BackButtonPressed() => IFocusable.BackPressedResult.Skipped;

    public virtual void Update() { }

    /// <summary>
    /// The compiler fills in the last three arguments at the call, so the entry points to the
    /// calling state; callers pass only the message.
    /// </summary>
    protected static void DebugLog(
        string message,
        [CallerMemberName] string caller = "",
        [CallerFilePath] string sourceFile = "",
        [CallerLineNumber] int sourceLineNumber = 0
    ) => IssueManager.LogIssue(StateMachine.StateMachineIssueType, message, error: false, caller, sourceFile, sourceLineNumber);
}
