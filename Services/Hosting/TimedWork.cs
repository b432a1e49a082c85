namespace PDLX.Server.Hosting;

internal sealed record TimedJob(string Name, TimeSpan Interval, int CatchUpLimit, Action<ServiceContext> Work);

/// <summary>Runs the services' recurring jobs. The database remembers when each is due, so that missed runs can be made up for.</summary>
internal sealed class TimedWork(Backend backend)
{
    /// <summary>Timers stand still while the machine sleeps, so the date is looked at again after this long at the latest.</summary>
    private static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(30);

    private readonly TimedJob[] jobs = [.. backend.Services.SelectMany(static service => service.Jobs)];
    private long nextDueTicks;
    private long caughtUpTicks;

    /// <summary>Also true after the clock was set back, when the next run is too far ahead.</summary>
    public bool MayBeDue =>
        backend.Now.Ticks is var now && (now >= Volatile.Read(ref nextDueTicks) || now < Volatile.Read(ref caughtUpTicks));

    public void Prepare(Transaction db)
    {
        db.ExecuteScript("CREATE TABLE IF NOT EXISTS timed_work (name TEXT PRIMARY KEY, due INTEGER NOT NULL)");
        Volatile.Write(ref nextDueTicks, 0);
    }

    /// <summary>Runs everything that is due, the oldest first.</summary>
    /// <returns>When the next run is due.</returns>
    public DateTime CatchUp(Transaction db)
    {
        var now = backend.Now;
        var queue = new PriorityQueue<TimedJob, (DateTime Due, int Order)>(
            jobs.Select((job, order) => (job, (FindFirstRun(db, job, now), order)))
        );
        while (queue.TryPeek(out var job, out var run) && run.Due <= now)
        {
            Run(db, job, run.Due);
            queue.DequeueEnqueue(job, (run.Due + job.Interval, run.Order));
        }

        var next = queue.TryPeek(out _, out var first) ? first.Due : DateTime.MaxValue;
        db.AfterCommit(() =>
        {
            Volatile.Write(ref nextDueTicks, next.Ticks);
            Volatile.Write(ref caughtUpTicks, now.Ticks);
        });
        return next;
    }

    /// <summary>Keeps the jobs running while no request arrives.</summary>
    public async Task KeepRunningAsync(CancellationToken stopping)
    {
        while (!stopping.IsCancellationRequested)
        {
            var wait = LongestWait;
            try
            {
                await backend.RunAsync(static _ => { });
                wait = TimeSpan.FromTicks(
                    Math.Clamp(Volatile.Read(ref nextDueTicks) - backend.Now.Ticks, TimeSpan.TicksPerMillisecond, wait.Ticks)
                );
            }
            catch (Exception failure)
            {
                backend.Log.Write($"The timed work could not run: {failure}");
            }

            await Task.Delay(wait, backend.Environment.Time, stopping)
                .ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing | ConfigureAwaitOptions.ForceYielding);
        }
    }

    private static DateTime FindFirstRun(Transaction db, TimedJob job, DateTime now)
    {
        // The upper bound keeps a job from stalling after the clock was set back.
        var due = db.Find<DateTime>(
            $"INSERT INTO timed_work VALUES ({job.Name}, {now}) ON CONFLICT DO UPDATE SET due = min(due, {now + job.Interval}) RETURNING due"
        );
        var missed = ((now - due).Ticks / job.Interval.Ticks) + 1;
        return due.AddTicks(Math.Max(0, missed - job.CatchUpLimit) * job.Interval.Ticks);
    }

    private void Run(Transaction db, TimedJob job, DateTime due)
    {
        if (db.Attempt(() => job.Work(new ServiceContext(backend, db, due))) is { } failure)
            backend.Log.Write($"The job '{job.Name}' failed: {failure}");
        db.Execute($"UPDATE timed_work SET due = {due + job.Interval} WHERE name = {job.Name}");
    }
}
