/*
 * Drives composed steps by hand, without a scene or a runner. The tests pass seconds to `Update`,
 * whose result tells whether the step is done, and check `Elapsed`, `Duration` and the order of
 * names in `calls`. `Finish` skips to the end and `Rewind` prepares another run. `Wait` and `Call`
 * build the two basic parts: a step that only takes time and one that only runs a delegate.
 */
using Lattix.Actions;

namespace Tests.Runtime.Actions;

/// <summary>Steps put together: in chains, groups and repeats and on bent clocks.</summary>
public class CompositionTests
{
    private readonly List<string> calls = [];

    [Fact]
    public void Operators_put_steps_together()
    {
        // A delegate becomes a call and a number becomes a wait, so these are four steps lasting 1
        // + 0 + 0.5 + 1 = 2.5 s.
        var chain = Wait(1f) + (() => calls.Add("called")) + 0.5f + Wait(1f);
        Assert.Equal((4, 2.5f), (chain.Count, chain.Duration));
        Assert.Equal(1.5f, (0.5f + Wait(1f)).Duration);

        var group = Wait(1f) & Wait(2f);
        Assert.Equal((2, 2f), (group.Count, group.Duration));
        // Joining a step to a group changes that group and returns it, even when the group stands
        // on the right. `Then` does the same with a chain.
        Assert.Same(group, Wait(3f) & group);
        Assert.Equal((3, 3f), (group.Count, group.Duration));
        Assert.Same(chain, Wait(1f).Then(chain));

        // `int.MaxValue` is turned into -1, the count for a repeat without end, whose duration is
        // infinite.
        Assert.Equal(-1, (Wait(1f) * int.MaxValue).LoopCount);
        Assert.Equal(float.PositiveInfinity, (Wait(1f) * -1).Duration);
        Assert.True((Wait(1f) * 0).Update(0f));
    }

    [Fact]
    public void A_chain_keeps_its_exact_length()
    {
        var wait = Wait(1f);
        var chain = Wait(0.5f) + Call("a") + wait + Call("b");

        // The first wait takes 0.5 s of the 0.75, and the second gets the other 0.25. Calls use no
        // time, so two updates of 0.75 s end the chain exactly.
        Assert.False(chain.Update(0.75f));
        Assert.Equal((0.25f, 0.75f), (wait.Elapsed, chain.Elapsed));
        Assert.True(chain.Update(0.75f));
        Assert.Equal(["a", "b"], calls);
        Assert.True(new SequenceAction().Update(1f));
    }

    [Fact]
    public void A_chain_can_be_skipped_and_run_again()
    {
        var chain = Call("a") + Wait(1f) + Call("b");
        chain.Update(0.5f);

        // "a" has already run, so finishing adds only "b", and a further update runs nothing.
        // After the rewind both run again.
        chain.Finish();
        Assert.True(chain.Update(1f));
        chain.Rewind();
        chain.Update(2f);

        Assert.Equal(["a", "b", "a", "b"], calls);
    }

    [Fact]
    public void What_follows_an_open_ended_repeat_runs_when_that_ends()
    {
        var isOn = true;
        var chain = Wait(1f).RepeatWhile(() => isOn).ThenRun(() => calls.Add("after"));
        chain.Update(1.5f);
        // The condition turns false halfway through the second pass. The next update both ends the
        // repeat and runs the call behind it.
        isOn = false;

        Assert.True(chain.Update(1f));
        Assert.Equal(["after"], calls);
    }

    [Fact]
    public void A_group_lasts_as_long_as_its_longest_step()
    {
        var group = Wait(1f) & Call("a");

        Assert.False(group.Update(0.5f));
        Assert.True(group.Update(0.5f));
        Assert.Equal(["a"], calls);
        Assert.Throws<NotSupportedException>(group.Rewind);
    }

    [Fact]
    public void A_step_of_a_group_may_finish_the_group()
    {
        CompositeAction? group = null;
        // The first step finishes the group from inside the group's own update. "b" must still run
        // just once, and the group is done although only 0.1 s has passed.
        group = new RunnableAction(() => group!.Finish()) & Wait(1f) & Call("b");

        Assert.True(group.Update(0.1f));
        Assert.Equal(["b"], calls);
    }

    [Fact]
    public void Repeats_carry_time_into_the_next_pass()
    {
        var repeat = Wait(1f) * 3;

        Assert.False(repeat.Update(2.5f));
        // `LoopIdx` counts from 0: after 2.5 s two passes are complete and the third is half done.
        Assert.Equal((2, 2.5f, 3f), (repeat.LoopIdx, repeat.Elapsed, repeat.Duration));
        Assert.True(repeat.Update(0.6f));
        repeat.Rewind();
        Assert.False(repeat.Update(2.9f));
    }

    [Fact]
    public void A_repeated_call_runs_once_a_frame_or_is_made_up_for()
    {
        var repeat = Call("a") * 3;
        // A call takes no time, so a whole second still gives one run per update. `Finish` makes
        // up the other two.
        Assert.False(repeat.Update(1f));
        Assert.Single(calls);

        repeat.Finish();

        Assert.Equal(3, calls.Count);
        Assert.True(repeat.Update(0f));
    }

    [Fact]
    public void A_lazy_step_is_built_for_each_run()
    {
        var built = 0;
        // The factory runs once at the start and once after each rewind. On the third run it
        // returns null, which counts as a step that is done at once.
        var lazy = new LazyAction(() => ++built == 3 ? null : Wait(1f));

        Assert.False(lazy.Update(0.5f));
        Assert.Equal(1f, lazy.Duration);
        lazy.Rewind();
        Assert.True(lazy.Update(1f));
        lazy.Rewind();
        Assert.True(lazy.Update(0f));
        Assert.Equal(3, built);
    }

    [Fact]
    public void One_signal_ends_one_wait()
    {
        var wait = new WaitUntilSignaledAction(null, () => calls.Add("skipped"), "skip");

        Assert.False(wait.Update(1f));
        wait.Signaled = true;
        // The update that sees the signal also uses it up, so the next one waits again. `Finish`
        // ends the wait without a signal, and only then does the callback run.
        Assert.True(wait.Update(0f));
        Assert.False(wait.Update(0f));
        wait.Finish();
        Assert.True(wait.Update(0f));
        Assert.Equal(["skipped"], calls);
    }

    [Theory]
    [InlineData("in", 0.078906f, 0.21875f, 0.499219f)]
    [InlineData("out", 0.500781f, 0.78125f, 0.921094f)]
    [InlineData("both", 0.184375f, 0.5f, 0.815625f)]
    [InlineData("square", 0.125f, 0.5f, 0.875f)]
    public void Eased_steps_run_on_a_bent_clock(string kind, float first, float second, float third)
    {
        var inner = Wait(4f);
        var eased = kind switch
        {
            "in" => inner.EaseIn(),
            "out" => inner.EaseOut(),
            "both" => inner.EaseInEaseOut(),
            _ => inner.EasePolynomial(2f),
        };

        foreach (var share in new[] { first, second, third })
        {
            Assert.False(eased.Update(1f));
            Assert.Equal(share * 4f, inner.Elapsed, 1e-4f);
        }

        Assert.True(eased.Update(1f));
        Assert.Equal(4f, inner.Elapsed);
    }

    [Theory]
    [InlineData(new[] { 0f }, "A distort time action must have an order of at least 2")]
    [InlineData(new[] { 0.1f, 1f }, "The first element in a distort time action's control points must be 0")]
    [InlineData(new[] { 0f, 1.2f }, "The last element in a distort time action's control points must be 1")]
    [InlineData(new[] { 0f, 0.6f, 0.5f, 1f }, "The elements in a distort time action's control points must be monotonically increasing")]
    public void Bad_ease_curves_are_refused(float[] values, string message) =>
        Assert.Equal(message, Assert.Throws<ArgumentException>(() => DistortTimeAction.BezierEaseFunction(values)).Message);

    [Fact]
    public void Bad_powers_are_refused() =>
        Assert.Equal(
            "Bad power -0.5; powers must be positive",
            Assert.Throws<ArgumentException>(() => Wait(1f).EasePolynomial(-0.5f)).Message
        );

    private static RunnableAction Wait(float seconds) => new(null, seconds);

    private RunnableAction Call(string name) => new(() => calls.Add(name));
}
