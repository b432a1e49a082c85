namespace Engine.UI.Animation;

/// <summary>One run through a state: moves the properties, calls the methods, and notices when a call that others wait for is missing.</summary>
internal sealed class PlayingState
{
    private readonly Animator animator;
    private readonly BoundTrack[] tracks;
    private readonly float blendSeconds;
    private readonly HashSet<string> called = [];
    private float seconds;
    private float blended;
    private int loops;
    private int nextEvent;
    private bool isOver;

    public PlayingState(Animator animator, AnimationState state, float normalizedTime, float blendSeconds)
    {
        this.animator = animator;
        State = state;
        this.blendSeconds = blendSeconds;
        tracks = state.Clip is null ? [] : [.. state.Clip.Tracks.Select(Bind).OfType<BoundTrack>()];
        loops = IsLoop ? (int)normalizedTime : 0;
        seconds = Math.Clamp(normalizedTime - loops, 0f, 1f) * Length;
        while (nextEvent < Events.Count && Events[nextEvent].Seconds < seconds)
            nextEvent++;
        Apply();
    }

    public AnimationState State { get; }

    public bool HasEnded => !IsLoop && seconds >= Length;

    public float NormalizedTime => Length > 0f ? loops + (seconds / Length) : 1f;

    private bool IsLoop => State.Clip is { Loops: true, Seconds: > 0f };

    private float Length => State.Clip?.Seconds ?? 0f;

    private IReadOnlyList<AnimationEvent> Events => State.Clip?.Events ?? [];

    /// <returns>What is left of the time after the end.</returns>
    public float Advance(float passed)
    {
        passed *= State.Speed;
        seconds += passed;
        blended += passed;
        while (IsLoop && seconds >= Length)
        {
            Call(upTo: Length);
            seconds -= Length;
            loops++;
            nextEvent = 0;
        }

        var rest = IsLoop ? 0f : Math.Max(0f, seconds - Length);
        // Subtracting the rest could round to just below the length, and with frames of equal time the clip would never end.
        seconds = Math.Min(seconds, Length);
        Apply();
        Call(upTo: seconds);
        if (HasEnded)
            Leave();
        return State.Speed > 0f ? rest / State.Speed : 0f;
    }

    /// <summary>The state is over, or is being left early.</summary>
    public void Leave()
    {
        if (isOver)
            return;

        isOver = true;
        foreach (var expected in State.ExpectedEvents)
        {
            if (!called.Contains(expected))
                EngineLog.Warning($"The state '{State.Name}' of '{animator.Name}' is over, but it never called '{expected}'.", animator);
        }
    }

    private void Apply()
    {
        var share = blendSeconds > 0f ? Math.Min(blended / blendSeconds, 1f) : 1f;
        foreach (var track in tracks)
        {
            var value = track.Curve.Evaluate(seconds);
            track.Property.Write(track.Owner, share < 1f ? float.Lerp(track.ValueBefore, value, share) : value);
        }
    }

    private void Call(float upTo)
    {
        while (nextEvent < Events.Count && Events[nextEvent].Seconds <= upTo && animator.IsActiveAndEnabled)
        {
            var due = Events[nextEvent++];
            try
            {
                if (!animator.SceneObject.SendMessage(due.Method, due.Argument))
                {
                    EngineLog.Warning($"'{animator.Name}' has no method '{due.Method}' for its state '{State.Name}'.", animator);
                    continue;
                }
            }
            catch (Exception)
            {
                // The exception has been logged, and the animation goes on.
            }

            called.Add(due.Method);
            animator.ReportCall(due.Method);
        }
    }

    private BoundTrack? Bind(AnimationTrack track)
    {
        SceneObject? place = animator.SceneObject;
        foreach (var name in track.Path.Split('/', StringSplitOptions.RemoveEmptyEntries))
            place = place?.FindChild(name);

        if (place is not null && track.Property.FindOwner(place) is { } owner)
            return new BoundTrack(track.Property, owner, track.Curve, track.Property.Read(owner));

        EngineLog.Warning($"The animation '{State.Clip!.Name}' finds nothing to move at '{track.Path}' in '{animator.Name}'.", animator);
        return null;
    }

    private sealed record BoundTrack(AnimatedProperty Property, object Owner, AnimationCurve Curve, float ValueBefore);
}
