/*
 * Tests the order in which a state machine leaves, enters and reports its states, including
 * changes made during an entry, transition states and machines nested in a state. The small states
 * at the end write their entries and exits to a shared log, which the tests compare line by line.
 * Flow makes a machine from a list of states and begins with the first.
 */
using PDLX.StateMachine;

namespace Tests.AppCode.StateMachine;

public class StateMachineTests
{
    private readonly List<string> log = [];

    [Fact]
    public void A_state_may_send_the_machine_on_while_it_is_entered()
    {
        using var test = new TestWorld();
        var machine = new Flow(new First(log), new Second(log), new Detour(log));
        // Subscribed before Initialize, so that the step from no state to First is noted too.
        machine.StateChanged += (previous, current) => log.Add($"{previous?.Name ?? "none"} to {current?.Name ?? "none"}");
        machine.Initialize();

        // Detour asks for Second from within its own Enter, so the inner change finishes and
        // reports first. The outer one then reports "First to Second", with the state that is
        // current by then and not Detour.
        machine.TransitionTo<Detour>();
        // A change to the current state is not skipped: Second is left and entered again.
        machine.TransitionTo<Second>();
        // The cast selects the overload that takes a state; null leaves the machine without one.
        machine.TransitionTo((IState?)null);

        Assert.Equal(
            [
                "enter First",
                "none to First",
                "exit First",
                "enter Detour",
                "exit Detour",
                "enter Second",
                "Detour to Second",
                "First to Second",
                "exit Second",
                "enter Second",
                "Second to Second",
                "exit Second",
                "Second to none",
            ],
            log
        );
    }

    [Fact]
    public void An_unknown_state_changes_nothing()
    {
        using var test = new TestWorld();
        test.ExpectError("State Second not registered");
        test.ExpectError("State First is not assignable to ITransitionState");
        var machine = new Flow(new First(log));
        machine.Initialize();

        machine.TransitionTo<Second>();
        // First is registered but is no transition state. The error is logged and the task is
        // already complete, so a caller that awaits it does not hang.
        Assert.True(machine.TransitionThroughAsync(typeof(First)).IsCompletedSuccessfully);

        Assert.Equal(["enter First"], log);
    }

    [Fact]
    public void A_transition_moves_on_in_the_frame_after_its_end()
    {
        using var test = new TestWorld();
        var shrinking = new ShrinkingToSecond();
        var machine = new Flow(new First(log), shrinking, new Second(log));
        machine.Initialize();
        // Reports the end while the transition is still beginning, the earliest moment possible.
        // The machine must nevertheless wait for its next Update.
        shrinking.BeginTransition += (_, _) => shrinking.ReportTransitionComplete();

        var passed = machine.TransitionThroughAsync<ShrinkingToSecond>();
        Assert.Same(shrinking, machine.CurrentState);
        machine.Update();

        Assert.IsType<Second>(machine.CurrentState);
        // The state has changed, but the caller's task ends later, once the test world has run on.
        Assert.False(passed.IsCompleted);
        test.Await(passed);
        // The finished run does not satisfy a new wait, which belongs to the next one.
        Assert.False(shrinking.WaitForTransitionToCompleteAsync().IsCompleted);
    }

    [Fact]
    public void Leaving_a_state_ends_the_flow_inside_it_and_coming_back_begins_it_anew()
    {
        using var test = new TestWorld();
        var inner = new Flow(new First(log), new Second(log));
        var outer = new Flow(new Owner(inner, log), new Detour(log), new Third(log));
        outer.Initialize();
        // Moves the inner machine off its first state, so that "enter First" at the end proves a
        // new beginning.
        inner.TransitionTo<Second>();
        outer.Update();
        log.Clear();

        outer.TransitionTo<Third>();
        // The inner machine has no state while its owner is not current, so nothing in it can run
        // on.
        Assert.Null(inner.CurrentState);
        outer.TransitionTo<Owner>();

        Assert.Equal(["exit Owner", "exit Second", "enter Third", "exit Third", "enter Owner", "enter First"], log);
    }

    private sealed class Flow : PDLX.StateMachine.StateMachine
    {
        public Flow(params IState[] states)
        {
            // The first state given is the initial one, so the list must not be empty.
            InitialState = states[0];
            RegisterStates(states);
        }

        public override IState InitialState { get; }
    }

    /// <summary>
    /// Writes to the list it is given, so states of several machines can share one log and their
    /// order can be compared.
    /// </summary>
    private class Noted(List<string> log) : BaseState
    {
        public override void Enter() => log.Add($"enter {Name}");

        public override void Exit() => log.Add($"exit {Name}");
    }

    private sealed class First(List<string> log) : Noted(log);

    private sealed class Second(List<string> log) : Noted(log);

    private sealed class Third(List<string> log) : Noted(log);

    private sealed class Detour(List<string> log) : Noted(log)
    {
        /// <summary>
        /// Notes the entry before it moves on; the other way round, the log would show Second
        /// before Detour.
        /// </summary>
        public override void Enter()
        {
            base.Enter();
            StateMachine.TransitionTo<Second>();
        }
    }

    private sealed class ShrinkingToSecond : TransitionState<Second>;

    /// <summary>
    /// Notes its own entry and exit before the base class starts or ends the inner machine, so the
    /// owner's lines come before those of the inner states.
    /// </summary>
    private sealed class Owner(Flow inner, List<string> log) : SubStateMachineState
    {
        public override PDLX.StateMachine.StateMachine SubStateMachine => inner;

        public override void Enter()
        {
            log.Add($"enter {Name}");
            base.Enter();
        }

        public override void Exit()
        {
            log.Add($"exit {Name}");
            base.Exit();
        }
    }
}
