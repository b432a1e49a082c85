namespace Engine.Audio;

/// <summary>
/// Mixes all voices. The main thread starts and controls them while the audio thread calls <see cref="Render"/>; neither blocks the
/// other.
/// </summary>
public sealed class Mixer
{
    /// <summary>Below this a group is silent.</summary>
    public const float SilentDecibels = -80f;

    /// <summary>The voice limit; sounds beyond it are dropped.</summary>
    private const int MostVoices = 64;

    /// <summary>Changes of volume, pan and pitch are spread over 10 ms, so that none of them clicks.</summary>
    private const int RampFrames = AudioClip.SampleRate / 100;

    /// <summary>A pause fades in and out within 20 ms.</summary>
    private const int FadeFrames = AudioClip.SampleRate / 50;

    /// <summary>The level from which the mix is soft-clipped.</summary>
    private const float BendFrom = 0.8f;

    private static readonly string[] VolumeParameters = ["MusicVolume", "SfxVolume"];

    // The main thread fills empty slots, and the rendering thread clears them.
    private readonly Voice?[] voices = new Voice?[MostVoices];
    private readonly float[] groupDecibels = new float[VolumeParameters.Length];
    private readonly float[] groupGains = [1f, 1f];
    private float fade = 1f;

    /// <summary>Whether a device plays what <see cref="Render"/> gives. Without one, sounds still advance in time.</summary>
    public bool HasOutput { get; set; }

    /// <summary>Holds all sounds where they are.</summary>
    public bool IsPaused { get; set; }

    /// <summary>The same while the whole game is paused.</summary>
    internal bool IsGamePaused { get; set; }

    public AudioListener? Listener { get; internal set; }

    public int VoiceCount => voices.Count(static voice => voice is not null);

    /// <summary>Sets "MusicVolume" or "SfxVolume"; false when there is no such parameter.</summary>
    public bool SetParameter(string name, float decibels)
    {
        var group = Array.IndexOf(VolumeParameters, name);
        if (group < 0)
            return false;

        groupDecibels[group] = decibels;
        groupGains[group] = decibels <= SilentDecibels ? 0f : MathF.Pow(10f, decibels / 20f);
        return true;
    }

    public float? GetParameter(string name) => Array.IndexOf(VolumeParameters, name) is var group and >= 0 ? groupDecibels[group] : null;

    /// <summary>Fills the span with the next samples: 48 kHz, interleaved stereo.</summary>
    public void Render(Span<float> stereo)
    {
        stereo.Clear();
        for (var rest = stereo; rest.Length > 0; )
        {
            var piece = rest[..Math.Min(rest.Length, RampFrames * 2)];
            var change = piece.Length / 2f / FadeFrames;
            fade = Math.Clamp(fade + (IsPaused || IsGamePaused ? -change : change), 0f, 1f);
            for (var i = 0; i < voices.Length; i++)
            {
                if (Volatile.Read(ref voices[i]) is not { } voice)
                    continue;

                voice.MixInto(piece, fade * (voice.Group is { } group ? groupGains[(int)group] : 1f), isPaused: fade == 0f);
                if (voice.IsDone)
                    Volatile.Write(ref voices[i], null);
            }

            rest = rest[piece.Length..];
        }

        Bend(stereo);
    }

    internal void Add(Voice voice)
    {
        for (var i = 0; i < voices.Length; i++)
        {
            if (Volatile.Read(ref voices[i]) is not null)
                continue;

            Volatile.Write(ref voices[i], voice);
            return;
        }

        voice.IsDone = true;
    }

    /// <summary>Advances the voices by a frame when there is no output device, so that sounds still end on time.</summary>
    internal void PassFrame(double seconds)
    {
        if (HasOutput || IsPaused)
            return;

        for (var i = 0; i < voices.Length; i++)
        {
            voices[i]?.Skip(seconds);
            if (voices[i] is { IsDone: true })
                voices[i] = null;
        }
    }

    private static void Bend(Span<float> samples)
    {
        foreach (ref var sample in samples)
        {
            var size = MathF.Abs(sample);
            if (size > BendFrom)
                sample = MathF.CopySign(BendFrom + ((1f - BendFrom) * MathF.Tanh((size - BendFrom) / (1f - BendFrom))), sample);
        }
    }
}
