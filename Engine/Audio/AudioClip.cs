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

    internal short[] Samples { get; }

    public static short Quantize(float sample) => (short)Math.Clamp(MathF.Round(sample * FullScale), short.MinValue, short.MaxValue);

    public override string ToString() => Name;
}
