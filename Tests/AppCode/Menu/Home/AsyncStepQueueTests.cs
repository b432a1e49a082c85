/*
 * Tests the order in which AsyncStepQueue runs its steps, and what loading, failure, cancellation
 * and disposal do to it. Steps write their name into a shared list and the termination event adds
 * "end", so one comparison shows both what ran and that the queue finished. TestWorld advances the
 * frames that a waiting queue needs.
 */
using PDLX.Menu.Home;

namespace Tests.AppCode.Menu.Home;

public sealed class AsyncStepQueueTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly AsyncStepQueue queue = new();
    private readonly List<string> ran = [];

    public AsyncStepQueueTests() => queue.QueueTerminated += () => ran.Add("end");

    public void Dispose()
    {
        queue.Dispose();
        test.Dispose();
    }

    [Fact]
    public void Steps_that_still_load_let_the_others_pass_and_run_as_they_get_ready()
    {
        // Two of the preloads below fail, and their errors must be announced beforehand.
        test.ExpectError("Error while loading");
        test.ExpectError("unreadable");
        var (slow, slower, broken) = (new TaskCompletionSource(), new TaskCompletionSource(), new TaskCompletionSource());
        Add("slower", slower.Task);
        Add("broken", broken.Task);
        Add("never loaded", Task.FromException(new IOException()));
        Add("slow", slow.Task);
        Add("ready");

        var run = queue.ActivateQueueAsync(CancellationToken.None);
        broken.SetException(new IOException("unreadable"));
        slow.SetResult();
        test.AdvanceFrames(3);
        // "ready" was added last but has nothing to load, so it goes first. The two steps whose
        // preload failed are dropped.
        Assert.Equal(["ready", "slow"], ran);

        slower.SetResult();
        test.Await(run);
        Assert.Equal(["ready", "slow", "slower", "end"], ran);
    }

    [Theory]
    [InlineData(typeof(InvalidOperationException), "next end")]
    [InlineData(typeof(OperationCanceledException), "end")]
    public void A_failing_step_lets_the_queue_go_on_and_a_cancelled_one_ends_it(Type failure, string expected)
    {
        test.ExpectError(nameof(InvalidOperationException));
        // The exception comes from the step itself, not from its preload. An ordinary one costs
        // only this step, a cancellation also drops "next", and both still reach "end".
        queue.EnqueueAction(() => throw (Exception)Activator.CreateInstance(failure)!);
        Add("next");

        test.Await(queue.ActivateQueueAsync(CancellationToken.None));

        Assert.Equal(expected, string.Join(' ', ran));
    }

    [Fact]
    public void Cancelling_ends_the_wait_for_a_delayed_step()
    {
        using var leaving = new CancellationTokenSource();
        // This preload never completes, so only the token can end the wait.
        Add("slow", new TaskCompletionSource().Task);
        var run = queue.ActivateQueueAsync(leaving.Token);

        leaving.Cancel();

        test.Await(run);
        Assert.Equal(["end"], ran);
    }

    [Fact]
    public void A_step_that_ends_because_its_page_is_destroyed_starts_no_other()
    {
        var presentation = new TaskCompletionSource();
        queue.EnqueueTask(() => presentation.Task);
        Add("next");
        var run = queue.ActivateQueueAsync(CancellationToken.None);

        presentation.SetResult();
        // Disposed right after the step has completed, so the queue must notice before it starts
        // "next", and still report its end.
        queue.Dispose();

        test.Await(run);
        Assert.Equal(["end"], ran);
    }

    /// <summary>
    /// Without a preload the queue gets null instead of a function, which makes the step ready at
    /// once.
    /// </summary>
    private void Add(string name, Task? preload = null) => queue.EnqueueAction(() => ran.Add(name), preload is null ? null : _ => preload);
}
