namespace Engine.Rendering.Timelines;

/// <summary>Plays tracks together and raises signals at set times, for camera moves and intros.</summary>
public sealed class TimelinePlayer : Component
{
    private double time;
    private double signalledUntil = -1.0;

    [Serialized]
    private double? length;

    public event Action<string>? SignalEmitted;

    public event Action? Stopped;

    public IReadOnlyList<TimelineTrack> Tracks { get; set; } = [];

    public IReadOnlyList<TimelineSignal> Signals { get; set; } = [];

    public bool PlaysOnEnable { get; set; }

    public bool IsLooping { get; set; }

    public float Speed { get; set; } = 1f;

    public bool IsPlaying { get; private set; }

    /// <summary>Seconds to the end of the last track or signal, unless set.</summary>
    public double Duration
    {
        get => length ?? FindEnd();
        set => length = value;
    }

    /// <summary>
    /// The playback time. Seeking forwards raises every skipped signal on the next frame, so that a skipped timeline still reports its
    /// end.
    /// </summary>
    public double Time
    {
        get => time;
        set
        {
            time = Math.Clamp(value, 0.0, Duration);
            if (time < signalledUntil)
                signalledUntil = time;
        }
    }

    /// <summary>Plays from the start, or goes on from where the playback position was set.</summary>
    public void Play()
    {
        if (time >= Duration)
            Rewind();
        IsPlaying = true;
        ApplyTracks();
    }

    public void Stop()
    {
        var wasPlaying = IsPlaying;
        IsPlaying = false;
        Rewind();
        if (wasPlaying)
            Stopped?.Invoke();
    }

    protected internal override void OnEnabled()
    {
        if (PlaysOnEnable)
            Play();
    }

    protected internal override void OnDisabled() => Stop();

    protected internal override void Update()
    {
        if (!IsPlaying)
            return;

        time = Math.Min(time + (Clock.DeltaTime * Speed), Duration);
        ApplyTracks();
        EmitSignals();
        if (!IsPlaying || time < Duration)
            return;

        if (IsLooping)
        {
            Rewind();
            return;
        }

        IsPlaying = false;
        Stopped?.Invoke();
    }

    private double FindEnd()
    {
        var end = 0.0;
        for (var i = 0; i < Tracks.Count; i++)
            end = Math.Max(end, Tracks[i].Duration);
        for (var i = 0; i < Signals.Count; i++)
            end = Math.Max(end, Signals[i].Time);
        return end;
    }

    private void Rewind() => (time, signalledUntil) = (0.0, -1.0);

    private void ApplyTracks()
    {
        for (var i = 0; i < Tracks.Count; i++)
            Tracks[i].Apply((float)time);
    }

    private void EmitSignals()
    {
        var (after, until) = (signalledUntil, time);
        signalledUntil = until;
        for (var i = 0; i < Signals.Count; i++)
        {
            if (Signals[i].Time > after && Signals[i].Time <= until)
                SignalEmitted?.Invoke(Signals[i].Name);
        }
    }
}
