/*
 * Checks the sound library in two ways: by measuring the samples of its sounds and by loading one
 * through the content system. The first test makes each named clip and passes it to FindFaults,
 * which takes figures from Measure for one channel at a time and yields a sentence per fault. Both
 * helpers are pure functions of the clip, so clips can be examined in parallel.
 */
using Engine.Audio;
using PDLX.Content.Sounds;

namespace Tests.Content.Sounds;

public class SoundLibraryTests
{
    /// <summary>
    /// A clip whose name starts with one of these is judged as a loop: its end must meet its
    /// beginning, whereas other clips must start and end near silence.
    /// </summary>
    private static readonly string[] Loops = ["Engines/", "Crowd/Ambience", "Weather/", "Music/"];

    [Fact]
    public void Every_sound_is_clean()
    {
        // The query is lazy: the clips are made and measured only when Assert.Empty enumerates it.
        var faults = SoundLibrary.Names.AsParallel().SelectMany(name => FindFaults(SoundLibrary.Make(name)));

        Assert.Empty(faults);
    }

    [Fact]
    public void Sounds_are_loaded_by_their_address_in_the_background()
    {
        using var test = new TestWorld();
        SoundLibrary.Register(test.World.Content);

        var handle = test.World.Content.LoadAsync<AudioClip>("Sounds/Menu/Click");
        test.AdvanceUntil(() => handle.IsDone, "the click");

        Assert.Equal("Menu/Click", handle.Result?.Name);
    }

    private static IEnumerable<string> FindFaults(AudioClip clip)
    {
        for (var channel = 0; channel < clip.Channels; channel++)
        {
            var (peak, loudness, offset, usualStep) = Measure(clip, channel);
            // Samples are interleaved, so the last one of a channel is counted from the end: in
            // stereo, channel 0 ends at ^2 and channel 1 at ^1.
            var (first, last) = (clip.Data[channel] / AudioClip.FullScale, clip.Data[^(clip.Channels - channel)] / AudioClip.FullScale);
            var isLoop = Loops.Any(clip.Name.StartsWith);

            // Written as a negation so that a NaN peak, for which comparisons are false, counts as
            // a fault too.
            if (!(peak < 0.95))
                yield return $"{clip.Name} is too loud";
            if (loudness < 0.01)
                yield return $"{clip.Name} is hardly heard";
            if (Math.Abs(offset) > 0.002)
                yield return $"{clip.Name} does not swing about zero";
            if (isLoop && Math.Abs(first - last) > usualStep * 4.0)
                yield return $"{clip.Name} clicks where it begins again";
            if (!isLoop && Math.Max(Math.Abs(first), Math.Abs(last)) > 0.01f)
                yield return $"{clip.Name} clicks at its beginning or end";
        }
    }

    private static (double Peak, double Loudness, double Offset, double UsualStep) Measure(AudioClip clip, int channel)
    {
        var (peak, squares, sum, steps, before) = (0.0, 0.0, 0.0, 0.0, 0.0);
        for (var i = channel; i < clip.Data.Length; i += clip.Channels)
        {
            double sample = clip.Data[i] / AudioClip.FullScale;
            peak = Math.Max(peak, Math.Abs(sample));
            squares += sample * sample;
            sum += sample;
            // The root of the mean squared step tells how fast this sound normally moves, which
            // gives the seam of a loop a limit that suits it.
            steps += (sample - before) * (sample - before);
            before = sample;
        }

        var count = clip.FrameCount;
        return (peak, Math.Sqrt(squares / count), sum / count, Math.Sqrt(steps / count));
    }
}
