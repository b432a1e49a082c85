namespace Engine.Audio;

/// <summary>An immutable sound in memory, ready to be mixed.</summary>
public sealed class AudioClip : INamedObject
{
    public const int SampleRate = 48_000;

    /// <summary>The stored value of a sample of 1. Sixteen bits are all that can be heard, and halve the memory that music takes.</summary>
    public const float FullScale = 32_768f;

    /// <param name="samples">Values from -1 to 1; with two channels left and right take turns.</param>
    public AudioClip(string name, float[] samples, int channels = 1)
        : this(name, Array.ConvertAll(samples, Quantize), channels) { }

    /// <param name="samples">Results of <see cref="Quantize"/>. The clip keeps the array.</param>
    public AudioClip(string name, short[] samples, int channels)
    {
        if (channels is not (1 or 2))
            throw new ArgumentOutOfRangeException(nameof(channels), channels, $"Sound '{name}' must have one channel or two.");
        if (samples.Length == 0 || samples.Length % channels != 0)
            throw new ArgumentException($"Sound '{name}' has {samples.Length} samples for {channels} channels.", nameof(samples));

        (Name, Samples, Channels) = (name, samples, channels);
    }

    public string Name { get; }

    public int Channels { get; }

    /// <summary>The number of samples per channel.</summary>
    public int FrameCount => Samples.Length / Channels;

    public float LengthSeconds => (float)FrameCount / SampleRate;

    public ReadOnlySpan<short> Data => Samples;

    /// <summary>
    /// The sound as it really is at double speed, in half the time. A faster voice blends into it, so that what does not depend on the
    /// speed, such as the ring of an exhaust, keeps its pitch. Only for loops with one channel.
    /// </summary>
    public AudioClip? OctaveUp
    {
        get;
        init
        {
            if (value is not null && (Channels, value.Channels, value.FrameCount * 2) != (1, 1, FrameCount))
                throw new ArgumentException($"Sound '{value}' is not half as long as '{Name}'.", nameof(value));
            field = value;
        }
    }

    internal short[] Samples { get; }

    public static short Quantize(float sample) => (short)Math.Clamp(MathF.Round(sample * FullScale), short.MinValue, short.MaxValue);

    /// <summary>The sample at a position of the loop, from 0 to the number of frames.</summary>
    internal float SampleAt(double position)
    {
        var here = (int)position;
        var (from, to) = (Samples[here], Samples[here + 1 < Samples.Length ? here + 1 : 0]);
        return (from + ((to - from) * (float)(position - here))) / FullScale;
    }

    public override string ToString() => Name;
}
