/*
 * Checks ThreadingUtil, which runs work on the main thread, after delays, repeatedly or on
 * workers, and the ManualMainThreadCallbackRunner, which is driven by hand. Most tests append to
 * one list as work runs and then compare its order. Time and frames pass only when a test advances
 * its TestWorld or calls Update on the runner, so what has run at each assertion is known. Tests
 * with workers wait for them explicitly, since those threads keep their own pace.
 */
using System.Collections;
using Lattix.Util.Threading;
using Lattix.Util.Time;

namespace Tests.Runtime.Util.Threading;

public sealed class ThreadingTests
{
    /// <summary>
    /// xUnit creates a new instance for each test, so the list starts empty.
    /// </summary>
    private readonly List<string> done = [];

    [Fact]
    public void A_started_routine_is_its_own_receipt()
    {
        using var test = new TestWorld();
        var routine = Enumerable
            .Range(0, 5)
            .Select(
                object? (step) =>
                {
                    done.Add($"{step}");
                    return null;
                }
            )
            .GetEnumerator();

        // With a delay of 0 the first step is taken inside this call, which is why "0" is there
        // although the routine is cancelled next. The enumerator itself serves as the receipt.
        ThreadingUtil.Instance.RunLater(routine, 0f);
        ThreadingUtil.Instance.CancelRunLater(routine);
        test.AdvanceFrames(3);

        Assert.Equal(["0"], done);
    }

    [Fact]
    public void Posted_work_runs_in_order_and_what_it_posts_waits_a_frame()
    {
        using var test = new TestWorld();

        ThreadingUtil.Instance.RunOnEngineMainThread(() =>
        {
            done.Add("first");
            // Work posted while the queue is being run waits for the next frame, so work that
            // posts itself again cannot hold up a frame forever.
            ThreadingUtil.Instance.RunOnEngineMainThread(() => done.Add("third"));
        });
        // A delay this small counts as none and keeps its place in the queue, behind "first".
        ThreadingUtil.Instance.RunOnEngineMainThread(() => done.Add("second"), 0.00005f);
        // On the main thread, immediate work runs inside the call and overtakes what is queued.
        ThreadingUtil.Instance.RunOnEngineMainThread(() => done.Add("at once"), immediate: true);

        Assert.Equal(["at once"], done);
        test.AdvanceFrames(1);
        Assert.Equal(["at once", "first", "second"], done);
        test.AdvanceFrames(1);
        Assert.Equal("third", done[^1]);
    }

    [Fact]
    public void Delays_pass_in_real_time_and_can_be_cancelled()
    {
        using var test = new TestWorld();
        // With the game's time stopped, delays can only pass if they are measured in real time.
        test.World.Clock.TimeScale = 0;
        var threading = ThreadingUtil.Instance;

        threading.RunLater(() => done.Add("next frame"));
        // A routine takes its first step at once, whereas the action above waits for a frame.
        threading.RunLater(Steps(), 0f);
        var repeating = threading.RunLaterRepeating(() => done.Add("again"), 0.5f, 1f);
        threading.CancelRunLater(threading.RunLater(() => done.Add("cancelled"), 1f));
        // An unknown receipt is ignored without an exception.
        threading.CancelRunLater("no receipt");

        Assert.Equal(["step"], done);
        test.AdvanceFrames(1);
        Assert.Equal(["step", "next frame", "step"], done);
        // The repeating action is due at 0.5, 1.5 and 2.5 seconds, so 2.6 seconds give three runs;
        // the 5 seconds after its cancellation add none.
        test.Advance(2.6);
        threading.CancelRunLater(repeating);
        test.Advance(5);
        Assert.Equal(["again", "again", "again"], done.Skip(3));

        IEnumerator Steps()
        {
            done.Add("step");
            yield return null;
            done.Add("step");
        }
    }

    [Fact]
    public void A_worker_can_wait_for_the_main_thread_and_hears_of_a_failure()
    {
        using var test = new TestWorld { WaitsForWorkers = false };
        var worker = Task.Run(() =>
        {
            ThreadingUtil.Instance.RunOnEngineMainThread(() => done.Add($"main {ThreadingUtil.IsMainThread}"), waitForCompletion: true);
            done.Add($"worker {ThreadingUtil.IsMainThread}");
            // The exception is carried back to the waiting worker and fails its task.
            ThreadingUtil.Instance.RunOnEngineMainThread(() => throw new InvalidDataException("broken"), waitForCompletion: true);
        });

        // Await must keep the main thread's queue running, because the worker blocks until its
        // work is done there. A plain blocking wait would deadlock.
        Assert.Throws<InvalidDataException>(() => test.Await(worker));
        Assert.Equal(["main True", "worker False"], done);
    }

    /// <summary>
    /// No frame is advanced here, so the posted work is not run. Whether the worker is already
    /// waiting when the service is disposed or calls afterwards, it must end with a cancellation.
    /// </summary>
    [Fact]
    public void A_worker_does_not_wait_for_a_service_that_has_ended()
    {
        using var test = new TestWorld();
        var threading = (ThreadingUtil)ThreadingUtil.Instance;
        var worker = StartWorker(() => threading.RunOnEngineMainThread(() => done.Add("never"), waitForCompletion: true));

        threading.Dispose();

        // GetResult throws the worker's own exception, where Wait would wrap it in an
        // AggregateException.
        Assert.Throws<OperationCanceledException>(() => worker.GetAwaiter().GetResult());
    }

    [Fact]
    public void Work_that_fails_is_reported_and_stops_only_itself()
    {
        using var test = new TestWorld();
        test.ExpectError("broken");

        // It would be due at 0, 0.1 and 0.2 seconds. A single report from it shows that the first
        // failure ended the repetition.
        ThreadingUtil.Instance.RunLaterRepeating(() => throw new InvalidDataException("broken"), 0f, 0.1f);
        ThreadingUtil.Instance.RunOnBackgroundThread(() => throw new InvalidDataException("broken too"), 0.001f);
        ThreadingUtil.Instance.RunLaterRepeating(() => done.Add("fine"), 0f, 0.1f);

        test.Advance(0.25);
        // The background thread fails at a moment of its own, so the test advances until both
        // reports are there.
        test.AdvanceUntil(() => test.LogLines.Count(line => line.Kind is LogKind.Error or LogKind.Exception) == 2, "both reports");
        Assert.True(done.Count >= 2);
    }

    /// <summary>
    /// A negative delay is refused, and so is a repeat interval of 0.
    /// </summary>
    [Fact]
    public void Wrong_delays_are_refused()
    {
        using var test = new TestWorld();
        var threading = ThreadingUtil.Instance;

        Assert.Throws<ArgumentOutOfRangeException>(() => threading.RunLater(() => { }, -1f));
        Assert.Throws<ArgumentOutOfRangeException>(() => threading.RunOnEngineMainThread(() => { }, -1f));
        Assert.Throws<ArgumentOutOfRangeException>(() => threading.RunLaterRepeating(() => { }, 1f, 0f));
    }

    /// <summary>A task of the thread pool would run on the thread that waits for it.</summary>
    internal static Task StartWorker(Action work) =>
        Task.Factory.StartNew(work, CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);

    [Fact]
    public void Nested_routines_become_one()
    {
        // The inner enumerator is replaced by its items and is never handed out itself, while null
        // passes through as an ordinary item.
        var flat = ThreadingUtil.FlattenCoroutine(new object?[] { 1, new object?[] { null, 5 }.GetEnumerator(), 2 }.GetEnumerator());

        foreach (var expected in new object?[] { 1, null, 5, 2 })
        {
            Assert.True(flat.MoveNext());
            Assert.Equal(expected, flat.Current);
        }

        Assert.False(flat.MoveNext());
    }

    [Fact]
    public void A_manual_runner_follows_its_clock_and_notices_an_endless_routine()
    {
        var clock = new FakeTimeSource { Now = DateTime.UnixEpoch };
        using var runner = new ManualMainThreadCallbackRunner(clock);
        // Declared before it is assigned because the callback below needs its own receipt to
        // cancel itself while it runs.
        object? self = null;

        runner.RunAfterDelay(() => done.Add("repeating"), 1f, 1f);
        // A negative interval means that the action runs once.
        runner.RunAfterDelay(() => done.Add("once"), 1f, -1f);
        self = runner.RunAfterDelay(() => runner.CancelRunLater(self), 1f, 1f);
        runner.AddCodeToRunFromOffMainThread(() => done.Add("posted"), -1f);

        // Nothing runs yet: the delays are not over, and the posted work, despite its negative
        // delay, comes in the next Update behind the delayed actions.
        runner.Update();
        Assert.Empty(done);
        clock.Now += TimeSpan.FromSeconds(1);
        runner.Update();
        Assert.Equal(["repeating", "once", "posted"], done);

        runner.StartCoroutine(Endless());
        // The limit turns a routine that never ends into an exception, here after four steps in
        // total, instead of hanging the caller.
        Assert.Throws<ManualMainThreadCallbackRunner.ThreadTimeoutException>(() => runner.Run(3));
        Assert.Equal(4, done.Count(entry => entry == "step"));

        IEnumerator Endless()
        {
            while (true)
            {
                done.Add("step");
                yield return null;
            }
        }
    }
}
