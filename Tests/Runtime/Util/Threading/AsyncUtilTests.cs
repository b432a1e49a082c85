using System.Collections;
using Lattix.Util.Threading;

namespace Tests.Runtime.Util.Threading;

public sealed class AsyncUtilTests
{
    /// <summary>
    /// A cancelled task is reported like a failed one, while the completed one stays silent, hence
    /// two lines for three tasks.
    /// </summary>
    [Fact]
    public void A_forgotten_task_reports_its_failure_only()
    {
        using var test = new TestWorld();
        test.ExpectError("broken");
        test.ExpectError("TaskCanceled");

        AsyncUtil.FireAndForget(Task.CompletedTask);
        AsyncUtil.FireAndForget(Task.FromException(new InvalidDataException("broken")));
        AsyncUtil.FireAndForget(Task.FromCanceled(new CancellationToken(canceled: true)));

        Assert.Equal(2, test.LogLines.Count());
    }

    [Fact]
    public void An_event_is_awaited_also_when_it_happens_while_subscribing()
    {
        using var test = new TestWorld();
        var (isDone, happened) = (false, (Action?)null);

        var waiting = Wait(default);
        Assert.False(waiting.IsCompleted);
        happened?.Invoke();
        test.Await(waiting);
        // The handler has to be removed after success and after cancellation alike, or the event
        // would keep the finished wait alive.
        Assert.Null(happened);

        using var cancellation = new CancellationTokenSource();
        waiting = Wait(cancellation.Token);
        cancellation.Cancel();
        Assert.ThrowsAny<OperationCanceledException>(() => test.Await(waiting));
        Assert.Null(happened);

        // Here subscribing makes the condition true without calling the callback, so the condition
        // must be checked again after subscribing or the wait would never end.
        test.Await(AsyncUtil.WaitForCallbackAsync(() => isDone, _ => isDone = true, callback => happened -= callback));
        // A condition that already holds must end the wait before subscribing, which would throw
        // here.
        test.Await(AsyncUtil.WaitForCallbackAsync(() => true, _ => throw new InvalidOperationException(), _ => { }));

        Task Wait(CancellationToken token) =>
            AsyncUtil.WaitForCallbackAsync(() => false, callback => happened += callback, callback => happened -= callback, token);
    }

    /// <summary>
    /// Requests for a key that is still being worked on join the running work. The second callback
    /// throws, and the third must still get its answer.
    /// </summary>
    [Fact]
    public void One_piece_of_work_answers_all_who_ask_meanwhile()
    {
        using var test = new TestWorld();
        test.ExpectError("Exception raised in callback after completing task key");
        test.ExpectError("broken");
        var performer = new Performer();
        var results = new List<string?>();

        Ask("key", result => results.Add("1 " + result));
        Ask("key", _ => throw new InvalidDataException("broken"));
        Ask(
            "key",
            result =>
            {
                results.Add("3 " + result);
                // By the time callbacks run, the work for the key is over, so asking from inside
                // one starts a second run and yields key#2.
                Ask("key", again => results.Add("4 " + again));
            }
        );
        test.AdvanceFrames(5);
        Assert.Equal(["1 key#1", "3 key#1", "4 key#2"], results);

        results.Clear();
        test.ExpectError("fails");
        Ask("fails", result => results.Add(result));
        var stopped = Ask("stopped", result => results.Add(result));
        ThreadingUtil.Instance.CancelRunLater(stopped);
        test.AdvanceFrames(5);
        // A failure and a cancellation both answer with null, so nobody is left waiting.
        Assert.Equal([null, null], results);

        object Ask(string key, MultiCallbackTaskPerformer<string, string>.ResultCallback callback) =>
            ThreadingUtil.Instance.RunLater(performer.PerformTask(key, callback));
    }

    [Fact]
    public void Routines_and_tasks_wait_for_each_other()
    {
        using var test = new TestWorld();
        var host = test.Scene.Create("host").AddComponent<Host>();
        var source = new TaskCompletionSource();

        var task = source.Task.AsCoroutine().AsTask(host);
        test.AdvanceFrames(3);
        Assert.False(task.IsCompleted);
        source.SetResult();
        // The routine notices the finished task only when it is stepped again, so frames must pass
        // before the outer task completes.
        test.AdvanceFrames(2);
        Assert.True(task.IsCompleted);

        var endless = new TaskCompletionSource().Task.AsCoroutine().AsTask(host);
        // An inactive host no longer steps its routines. The task has to complete at that point,
        // as its source never will.
        host.SceneObject.IsActive = false;
        Assert.True(endless.IsCompleted);
        // An enumerator without items ends on its first step and needs no frame.
        Assert.True(new List<int>().GetEnumerator().AsTask(host).IsCompleted);
    }

    private sealed class Host : Component;

    private sealed class Performer : MultiCallbackTaskPerformer<string, string>
    {
        private int runs;

        protected override IEnumerator DoPerformTask(string task, ResultCallback loadedCallback)
        {
            // The number is taken before the yield, so it names this run even if another one
            // starts in the meantime.
            var run = ++runs;
            yield return null;
            if (task == "fails")
                throw new InvalidDataException("fails");

            loadedCallback($"{task}#{run}");
        }
    }
}
