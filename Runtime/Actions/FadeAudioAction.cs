/*
 * Drives an audio source's volume along a single channel of control points: PropertyAction asks
 * ReadCurrent for the volume when the start is unknown, and Update writes each new value back.
 */
using Engine.Audio;

namespace Lattix.Actions;

/// <summary>Makes a sound louder or quieter.</summary>
public sealed class FadeAudioAction : PropertyAction
{
    private readonly AudioSource source;

    public FadeAudioAction(AudioSource source, float duration, float startVolume, float endVolume)
        : this(source, duration, [startVolume, endVolume], shouldResetFirstPoint: false) { }

    /// <summary>Starts from the volume at the time the step begins.</summary>
    public FadeAudioAction(AudioSource source, float duration, float endVolume)
        : this(source, duration, [0f, endVolume], shouldResetFirstPoint: true) { }

    /// <summary>Sets the volume instantly.</summary>
    public FadeAudioAction(AudioSource source, float volume)
        : this(source, 0f, [volume], shouldResetFirstPoint: false) { }

    /// <summary>
    /// Wraps the points as the one channel. With shouldResetFirstPoint set, entry 0 is only a
    /// placeholder: [0, 0.3] on a source at volume 0.8 becomes [0.8, 0.3] when the step begins.
    /// </summary>
    public FadeAudioAction(AudioSource source, float duration, float[] controlPoints, bool shouldResetFirstPoint)
        : base(duration, [controlPoints], shouldResetFirstPoint ? OffsetType.FirstPointUnknown : OffsetType.Absolute) =>
        this.source = source;

    protected override void ReadCurrent(Span<float> values) => values[0] = source.Volume;

    protected override void Update(float[] values) => source.Volume = values[0];
}
