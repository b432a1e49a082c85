/*
 * Checks how an `ActionRunner` works through the steps queued on a scene object as a test world
 * advances frame by frame. Most tests queue steps on `target`, advance time or skip ahead, and
 * then look at its position, the runner's count or the names gathered in `calls`. `EachFrame` and
 * `Step` are small helpers that run a delegate in the late update or as a step without an end.
 */
using Lattix.Actions;

namespace Tests.Runtime.Actions;

public sealed class ActionRunnerTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly SceneObject target;
    private readonly List<string> calls = [];

    public ActionRunnerTests() => target = test.Scene.Create("target");

    [Fact]
    public void Time_left_over_goes_to_the_next_step()
    {
        target.AddWait(0.03f);
        target.AddAction(target.Transform.MoveBy(1f, Vector3.UnitX));

        // Two frames of 1/60 s make 0.0333 s. The wait uses 0.03 of it, and the move, at one unit
        // a second, gets the remaining 0.0033.
        test.AdvanceFrames(2);

        Assert.Equal((2f / 60f) - 0.03f, target.Transform.Position.X, 1e-5f);
    }

    [Fact]
    public void Calls_run_while_time_stands_still_and_timed_steps_wait()
    {
        test.World.Clock.TimeScale = 0;
        Call("a");
        Call("b");
        // A move of zero length needs no time and completes even at time scale 0, while the
        // one-second move behind it stays at its start. The position is therefore exactly `UnitX`.
        target.AddAction(target.Transform.MoveBy(0f, Vector3.UnitX));
        target.AddAction(target.Transform.MoveBy(1f, Vector3.UnitY));
        var other = test.Scene.Create("unscaled");
        other.AddComponent(new ActionRunner { UnscaledTime = true }).AddAction(other.Transform.MoveBy(0.1f, Vector3.UnitX));

        test.Advance(0.2);

        Assert.Equal(["a", "b"], calls);
        Assert.Equal(Vector3.UnitX, target.Transform.Position);
        Assert.Equal(Vector3.UnitX, other.Transform.Position);
    }

    [Fact]
    public void A_call_that_queues_itself_runs_once_a_frame()
    {
        var count = 0;
        Repeat();
        test.AdvanceFrames(3);

        Assert.Equal(3, count);

        // The call queues its successor while it is running. If the runner took that up in the
        // same frame, the frame would not end.
        void Repeat() =>
            target.AddAction(() =>
            {
                count++;
                Repeat();
            });
    }

    [Fact]
    public void Skipping_ends_at_the_break_point_with_everything_in_its_place()
    {
        var runner = target.GetActionRunner();
        // A break point on an empty queue has nothing to end, so it is not stored.
        runner.AddBreakPoint();
        Assert.Equal(0, runner.Count);
        target.AddAction(target.Transform.MoveBy(1f, Vector3.UnitX));
        Call("moved");
        target.AddBreakPoint();
        target.AddAction(target.Transform.MoveBy(1f, Vector3.UnitX));

        // While `Finishable` is false the skip does nothing, and all four entries stay: move,
        // call, break point, move. The second skip completes the first two, takes the break point
        // out and leaves the last move untouched.
        runner.Finishable = false;
        runner.FinishToNextBreakPoint();
        Assert.Equal(4, runner.Count);
        runner.Finishable = true;
        runner.FinishToNextBreakPoint();

        Assert.Equal(1, runner.Count);
        Assert.Equal(["moved"], calls);
        Assert.Equal(Vector3.UnitX, target.Transform.Position);
    }

    [Fact]
    public void Skipping_calls_that_queue_themselves_ends()
    {
        // Skipping has no frame boundary to stop at, so the runner has to break off by itself and
        // report an error.
        test.ExpectError("queue new ones without end");
        Repeat();

        target.GetActionRunner().FinishToNextBreakPoint();

        void Repeat() => target.AddAction(() => Repeat());
    }

    [Fact]
    public void A_step_joins_the_last_one_unless_that_is_a_break_point()
    {
        var runner = target.GetActionRunner();
        // With an empty queue there is nothing to join, so this step is queued alone. The next one
        // joins it, giving one entry of two steps.
        target.AddAction(target.Transform.MoveBy(1f, Vector3.UnitX), compositeWithLastAction: true);
        target.AddAction(target.Transform.ScaleTo(1f, new Vector3(2f)), compositeWithLastAction: true);
        Assert.Equal(2, Assert.IsType<CompositeAction>(Assert.Single(runner.GetActions())).Count);

        target.AddBreakPoint();
        target.AddAction(new RunnableAction(null), compositeWithLastAction: true);
        Assert.Equal(3, runner.Count);
    }

    [Fact]
    public void A_runner_made_on_demand_goes_when_it_is_done()
    {
        var runner = target.GetActionRunner();
        Assert.Same(runner, target.GetActionRunner());
        ActionRunner? next = null;
        // The late update asks for a runner in the same frame in which the idle one goes. It must
        // get a new one, since steps queued on the old one would be lost.
        test.Scene.Create("later").AddComponent(new EachFrame(() => next ??= target.GetActionRunner()));

        test.AdvanceFrames(1);

        Assert.False(runner.IsAlive());
        Assert.NotSame(runner, next);
        Assert.Same(next, target.GetComponent<ActionRunner>());
    }

    [Fact]
    public void Steps_side_by_side_may_take_themselves_and_others_out()
    {
        var runner = target.AddComponent(new ActionRunner { RunInParallel = true });
        var early = new Step(() => calls.Add("early"));
        Step? self = null;
        // The step removes itself and an earlier one while the runner is going through the list.
        // The steps behind them move up but must not be missed, so "next" still runs in this
        // frame.
        self = new Step(() =>
        {
            calls.Add("self");
            runner.RemoveAction(self!);
            runner.RemoveAction(early);
        });
        runner.AddAction(early);
        runner.AddAction(self);
        runner.AddAction(new Step(() => calls.Add("next")));
        runner.AddAction(() => calls.Add("once"));
        runner.AddAction(new Step(() => calls.Add("last")));

        test.AdvanceFrames(2);

        Assert.Equal(["early", "self", "next", "once", "last", "next", "last"], calls);
    }

    [Fact]
    public void A_failing_step_is_reported_and_tried_again()
    {
        test.ExpectError("not yet");
        var tries = 0;
        // Throws on the first two tries. The runner keeps a step that threw, so three frames give
        // three tries.
        target.AddAction(new Step(() => _ = ++tries < 3 ? throw new InvalidOperationException("not yet") : tries));

        test.AdvanceFrames(3);

        Assert.Equal(3, tries);
    }

    [Fact]
    public void A_step_can_run_as_a_routine()
    {
        var host = target.AddComponent(new EachFrame(() => { }));
        var routine = host.StartRoutine(target.Transform.MoveBy(0.1f, Vector3.UnitX).AsCoroutine());

        test.Advance(0.15);

        Assert.True(routine.IsDone);
        Assert.Equal(Vector3.UnitX, target.Transform.Position);
    }

    public void Dispose() => test.Dispose();

    private void Call(string name) => target.AddAction(() => calls.Add(name));

    private sealed class EachFrame(Action update) : Component
    {
        protected override void LateUpdate() => update();
    }

    /// <summary>Never ends by itself.</summary>
    private sealed class Step(Action update) : IAction
    {
        public float Duration => 0f;

        public float Elapsed => 0f;

        /// <summary>
        /// Returning false tells the runner that the step is not done, so it comes round again
        /// every frame.
        /// </summary>
        public bool Update(float dt)
        {
            update();
            return false;
        }

        public void Finish() { }

        public void Rewind() { }
    }
}
