namespace Engine.Audio;

/// <summary>
/// One playback of a clip. The game sets the target values at any time; the audio thread ramps towards them and owns all other state.
/// </summary>
internal sealed class Voice
{
    private readonly AudioClip clip;
    private double position;
    private float left;
    private float right;
    private float pitch;
    private bool isStarted;

    public Voice(AudioClip clip, AudioGroup? group, float fromSeconds = 0f)
    {
        (this.clip, Group) = (clip, group);
        position = Math.Clamp(fromSeconds * AudioClip.SampleRate, 0.0, clip.FrameCount - 1);
    }

    public AudioGroup? Group { get; }

    public bool IsLooping { get; init; }

    public float Volume { get; set; } = 1f;

    /// <summary>-1 is left, 1 is right.</summary>
    public float Pan { get; set; }

    public float Pitch { get; set; } = 1f;

    public bool IsHeld { get; set; }

    /// <summary>Fades out at once and ends.</summary>
    public bool IsStopping { get; set; }

    public bool IsDone { get; set; }

    public float PositionSeconds => (float)(position / AudioClip.SampleRate);

    public void MixInto(Span<float> stereo, float gain, bool isPaused)
    {
        var isSilenced = isPaused || IsHeld || IsStopping;
        var (wantedLeft, wantedRight) = isSilenced ? (0f, 0f) : WantedGains(gain * Volume);
        if (!isStarted)
            Begin(wantedLeft, wantedRight);
        else if (isSilenced && left == 0f && right == 0f)
        {
            IsDone = IsStopping;
            return;
        }

        var frames = stereo.Length / 2;
        var steps = new Steps((wantedLeft - left) / frames, (wantedRight - right) / frames, (Pitch - pitch) / frames);
        if (clip.Channels == 1)
            MixMono(stereo, steps);
        else
            MixStereo(stereo, steps);
        (left, right, pitch) = (wantedLeft, wantedRight, Pitch);
    }

    /// <summary>Advances the playback position without mixing.</summary>
    public void Skip(double seconds)
    {
        if (!IsHeld)
            position += seconds * AudioClip.SampleRate * Pitch;
        IsDone = IsStopping || !TryPlace(out _, out _, out _);
    }

    /// <summary>Starts the voice. A one-shot keeps its attack; a loop or a start in mid-clip fades in to avoid a click.</summary>
    private void Begin(float wantedLeft, float wantedRight)
    {
        isStarted = true;
        pitch = Pitch;
        if (position == 0.0 && !IsLooping)
            (left, right) = (wantedLeft, wantedRight);
    }

    /// <summary>Mono is panned with equal power; stereo is only balanced.</summary>
    private (float Left, float Right) WantedGains(float gain)
    {
        var pan = Math.Clamp(Pan, -1f, 1f);
        if (clip.Channels == 2)
            return (gain * Math.Min(1f, 1f - pan), gain * Math.Min(1f, 1f + pan));

        var (sin, cos) = MathF.SinCos((pan + 1f) * MathF.PI / 4f);
        return (gain * cos, gain * sin);
    }

    private static float Blend(short from, short to, float share) => (from + ((to - from) * share)) / AudioClip.FullScale;

    private void MixMono(Span<float> stereo, Steps steps)
    {
        var samples = clip.Samples;
        for (var i = 0; i + 1 < stereo.Length && TryPlace(out var here, out var next, out var share); i += 2)
        {
            var sample = Blend(samples[here], samples[next], share);
            if (clip.OctaveUp is { } octaveUp)
                sample = float.Lerp(sample, octaveUp.SampleAt(position / 2.0), Math.Clamp(pitch - 1f, 0f, 1f));
            stereo[i] += sample * left;
            stereo[i + 1] += sample * right;
            Step(steps);
        }
    }

    private void MixStereo(Span<float> stereo, Steps steps)
    {
        var samples = clip.Samples;
        for (var i = 0; i + 1 < stereo.Length && TryPlace(out var here, out var next, out var share); i += 2)
        {
            (here, next) = (here * 2, next * 2);
            stereo[i] += Blend(samples[here], samples[next], share) * left;
            stereo[i + 1] += Blend(samples[here + 1], samples[next + 1], share) * right;
            Step(steps);
        }
    }

    private void Step(in Steps steps)
    {
        position += pitch;
        left += steps.Left;
        right += steps.Right;
        pitch += steps.Pitch;
    }

    /// <summary>Finds the two samples around the position; false at the end of a clip that does not loop.</summary>
    private bool TryPlace(out int here, out int next, out float share)
    {
        var count = clip.FrameCount;
        if (!IsInClip())
        {
            if (!IsLooping)
            {
                IsDone = true;
                (here, next, share) = (0, 0, 0f);
                return false;
            }

            position -= Math.Floor(position / count) * count;

            // Rounding can give the count itself, and an impossible pitch no number. An exception on the audio thread would end the game.
            if (!IsInClip())
                position = 0.0;
        }

        here = (int)position;
        next =
            here + 1 < count ? here + 1
            : IsLooping ? 0
            : here;
        share = (float)(position - here);
        return true;
    }

    private bool IsInClip() => position >= 0.0 && position < clip.FrameCount;

    /// <summary>How much the gains and the pitch change with each frame of a piece.</summary>
    private readonly record struct Steps(float Left, float Right, float Pitch);
}
