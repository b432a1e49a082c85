/*
 * Tests the mixer by the samples it produces and by how far each source has moved through its
 * clip. Most clips hold one constant value, so any change in the output comes from volume, pan or
 * fading and can be worked out by hand. Some tests listen through a loudspeaker, some call Render
 * with a buffer of their own, and others have no output at all and only let time pass. Output is
 * stereo with left and right taking turns, so the last sample belongs to the right ear.
 */
using Engine.Audio;

namespace Tests.Engine.Audio;

public class MixerTests
{
    /// <summary>
    /// One second long. In the middle each ear gets 0.5 times the root of 0.5, about 0.354.
    /// </summary>
    private static readonly AudioClip Steady = new("steady", [.. Enumerable.Repeat(0.5f, AudioClip.SampleRate)]);

    [Fact]
    public void Changes_of_volume_pan_and_pitch_never_click()
    {
        using var test = new TestWorld();
        var speaker = new Loudspeaker(test);
        // Ten whole waves of 480 samples, so the loop has no seam. It starts at its peak of 0.5,
        // where a sudden start or stop would be a large jump.
        var hum = new AudioClip("hum", [.. Enumerable.Range(0, 4800).Select(i => 0.5f * MathF.Cos(i * MathF.Tau / 480f))]);
        var source = Place(test, new AudioSource { Clip = hum, IsLooping = true });
        source.Play();

        // The values repeat after 2, 3 and 5 frames, so 30 frames go through every combination,
        // and 60 do so twice.
        for (var frame = 0; frame < 60; frame++)
        {
            (source.Volume, source.Pan, source.Pitch) = (frame % 2, (frame % 3) - 1, 0.6f + (frame % 5 * 0.15f));
            if (frame == 40)
                source.Pause();
            if (frame == 45)
                source.Resume();
            if (frame == 55)
                source.Stop();
            speaker.Listen(frames: 1);
        }

        // The steepest rise of the hum itself is 0.007 a sample.
        Assert.InRange(speaker.LargestJump, 0.001f, 0.012f);
        // The five frames from the stop on are enough for the fade to reach zero.
        Assert.Equal(0f, speaker.Heard[^1]);
    }

    [Theory]
    [InlineData("MusicVolume", -6.0206f, 0.5f)]
    [InlineData("MusicVolume", -80f, 0f)]
    [InlineData("SfxVolume", -80f, 1f)]
    public void A_group_volume_in_decibels_moves_its_own_sounds_only(string parameter, float decibels, float expected)
    {
        using var test = new TestWorld();
        var speaker = new Loudspeaker(test);
        Place(test, new AudioSource { Clip = Steady, Group = AudioGroup.Music }).Play();
        speaker.Listen(frames: 1);
        var before = speaker.Heard[^1];

        Assert.True(test.World.Audio.SetParameter(parameter, decibels));
        speaker.Listen(frames: 2);

        // -6.0206 decibels are a factor of 10^(-6.0206/20) = 0.5. -80 are 0.0001, which the
        // tolerance takes for silence. The volume of the other group changes nothing.
        Assert.Equal(before * expected, speaker.Heard[^1], 0.001f);
        // An unknown name is reported by the result, not by an exception.
        Assert.False(test.World.Audio.SetParameter("Volume", 0f));
    }

    [Fact]
    public void A_sound_with_a_place_is_heard_from_its_side_and_fades_with_distance()
    {
        using var test = new TestWorld();
        var speaker = new Loudspeaker(test);
        test.Scene.Create("ears").AddComponent<AudioListener>();
        var source = Place(
            test,
            new AudioSource
            {
                Clip = Steady,
                IsLooping = true,
                SpatialBlend = 1f,
                FullVolumeMeters = 5f,
            }
        );
        source.Play();

        // At 5 metres the source is still at full volume, and straight to the right that ear gets
        // the whole 0.5. At 10 metres it is 5/10 of that.
        source.Transform.Position = new Vector3(5f, 0f, 0f);
        speaker.Listen(frames: 3);
        var (left, right) = (speaker.Heard[^2], speaker.Heard[^1]);
        source.Transform.Position = new Vector3(10f, 0f, 0f);
        speaker.Listen(frames: 3);

        Assert.Equal(0f, left, 0.001f);
        Assert.Equal(0.5f, right, 0.01f);
        Assert.Equal(right / 2f, speaker.Heard[^1], 0.01f);
    }

    [Theory]
    [InlineData(0.8f, 0.4f)]
    [InlineData(1.5f, 0.3f)]
    [InlineData(2.4f, 0.2f)]
    public void A_faster_loop_blends_into_its_recording_at_double_speed(float pitch, float expected)
    {
        using var test = new TestWorld();
        var speaker = new Loudspeaker(test);
        var fast = new AudioClip("fast", [.. Enumerable.Repeat(0.2f, 500)]);
        // The faster recording must have half the length, here 500 for 1000. That is why 900
        // samples are refused below.
        var loop = new AudioClip("slow", [.. Enumerable.Repeat(0.4f, 1000)]) { OctaveUp = fast };
        Place(
                test,
                new AudioSource
                {
                    Clip = loop,
                    IsLooping = true,
                    Pitch = pitch,
                }
            )
            .Play();

        speaker.Listen(frames: 10);

        // The root of 2 takes out the 0.707 of the middle position. What remains is 0.4 for the
        // slow clip, 0.2 for the fast one, and 0.3 for an even mix at pitch 1.5.
        Assert.Equal(expected, speaker.Heard[^1] * MathF.Sqrt(2f), 0.001f);
        Assert.Throws<ArgumentException>(() => new AudioClip("slow", new float[900]) { OctaveUp = fast });
    }

    [Theory]
    [InlineData(-50f, 1f, 1.17f)]
    [InlineData(50f, 1f, 0.87f)]
    [InlineData(50f, 0f, 1f)]
    public void Speed_bends_the_pitch(float metresPerSecond, float dopplerLevel, float expected)
    {
        using var test = new TestWorld();
        test.Scene.Create("ears").AddComponent<AudioListener>();
        var source = Place(
            test,
            new AudioSource
            {
                Clip = Steady,
                IsLooping = true,
                SpatialBlend = 1f,
                DopplerLevel = dopplerLevel,
            }
        );
        // Far enough that 42 frames at 50 metres a second, about 35 metres, never carry it past
        // the listener.
        source.Transform.Position = new Vector3(0f, 0f, 400f);
        source.Play();
        // Lets the pitch settle before it is measured.
        for (var frame = 0; frame < 30; frame++)
            Drive();

        var before = source.PositionSeconds;
        for (var frame = 0; frame < 12; frame++)
            Drive();

        // Twelve frames last 0.2 seconds, so the way through the clip divided by 0.2 is the pitch.
        // With sound at 343 metres a second, coming closer gives 343/293 = 1.17 and going away
        // 343/393 = 0.87. At most 0.82 seconds of the clip are played in all, so the loop does not
        // start over between the readings.
        Assert.Equal(expected, (source.PositionSeconds - before) / 0.2f, 0.01f);

        void Drive()
        {
            source.Transform.Position += new Vector3(0f, 0f, metresPerSecond * (float)TestWorld.FrameSeconds);
            test.AdvanceFrames(1);
        }
    }

    [Theory]
    [InlineData(0.5, 0.5f, 0.35f)]
    [InlineData(0.0, 0f, 0f)]
    public void What_follows_time_gets_deeper_in_slow_motion_and_silent_when_time_stands_still(
        double timeScale,
        float pitch,
        float loudness
    )
    {
        using var test = new TestWorld();
        var speaker = new Loudspeaker(test);
        var source = Place(
            test,
            new AudioSource
            {
                Clip = Steady,
                IsLooping = true,
                FollowsTime = true,
            }
        );
        source.Play();
        test.World.Clock.TimeScale = timeScale;
        speaker.Listen(frames: 2);

        var before = source.PositionSeconds;
        speaker.Listen(frames: 12);

        // Measured against real time: at half speed, 0.2 seconds move the clip by 0.1.
        Assert.Equal(pitch, (source.PositionSeconds - before) / 0.2f, 0.01f);
        Assert.Equal(loudness, speaker.Heard[^1], 0.01f);
    }

    [Fact]
    public void Without_a_device_sounds_take_their_time_and_a_pause_holds_them()
    {
        using var test = new TestWorld();
        var source = Place(test, new AudioSource { Clip = Steady });
        source.Play();
        AudioSource.PlayAt(test.Scene, Steady, Vector3.Zero);

        test.Advance(0.5);
        test.World.Audio.IsPaused = true;
        test.Advance(2);
        Assert.True(source.IsPlaying);
        // The two seconds of the pause do not count. The 0.6 after it bring the total to 1.1, past
        // the clip's end.
        Assert.Equal(0.5f, source.PositionSeconds, 0.05f);

        test.World.Audio.IsPaused = false;
        test.Advance(0.6);
        Assert.False(source.IsPlaying);
        Assert.Equal(0, test.World.Audio.VoiceCount);
        // Only the source's own object is left; the one that PlayAt used is gone with its sound.
        Assert.Single(test.Scene.RootObjects);
    }

    [Fact]
    public void A_paused_game_falls_silent_within_twenty_milliseconds_and_goes_on_where_it_was()
    {
        using var test = new TestWorld();
        var source = Place(test, new AudioSource { Clip = Steady, IsLooping = true });
        // A fiftieth of a second, times two for the two ears.
        var twentyMilliseconds = new float[AudioClip.SampleRate / 50 * 2];
        source.Play();
        test.World.Audio.Render(twentyMilliseconds);
        var loudness = twentyMilliseconds[^1];

        test.World.SetPaused(true);
        test.World.Audio.Render(twentyMilliseconds);
        // The fade is even: half the loudness is left in the middle of the buffer and almost none
        // at its end.
        Assert.Equal(loudness / 2f, twentyMilliseconds[twentyMilliseconds.Length / 2], 0.01f);
        Assert.Equal(0f, twentyMilliseconds[^1], 0.01f);

        // Read after the fade, during which the source may still move on.
        var place = source.PositionSeconds;
        test.World.Audio.Render(twentyMilliseconds);
        // The clip has no negative values, so a maximum of 0 means silence.
        Assert.Equal((0f, place), (twentyMilliseconds.Max(), source.PositionSeconds));

        test.World.SetPaused(false);
        test.World.Audio.Render(twentyMilliseconds);
        Assert.Equal(loudness, twentyMilliseconds[^1], 0.01f);
    }

    [Fact]
    public void Rendering_allocates_nothing_and_any_number_of_voices_stays_in_range()
    {
        using var test = new TestWorld();
        var source = Place(test, new AudioSource());
        for (var i = 0; i < 100; i++)
            source.PlayOneShot(Steady);
        var buffer = new float[960];
        // A first call outside the measurement, so that what is set up once does not count.
        test.World.Audio.Render(buffer);

        var before = GC.GetAllocatedBytesForCurrentThread();
        test.World.Audio.Render(buffer);

        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        // A hundred voices of 0.354 would add up to about 35; the output has to stay near 1
        // without passing it.
        Assert.InRange(buffer.Max(), 0.9f, 1f);
    }

    [Theory]
    [InlineData(float.NaN)]
    [InlineData(float.PositiveInfinity)]
    [InlineData(-1e30f)]
    public void An_impossible_pitch_does_not_end_the_mix(float pitch)
    {
        using var test = new TestWorld();
        var source = Place(test, new AudioSource { Clip = Steady, IsLooping = true });
        var buffer = new float[1920];
        source.Play();
        source.PlayOneShot(Steady);
        test.World.Audio.Render(buffer);

        source.Pitch = pitch;
        test.AdvanceFrames(1);
        test.World.Audio.Render(buffer);
        source.Pitch = 1f;
        test.AdvanceFrames(1);
        test.World.Audio.Render(buffer);
        // One more buffer, so that fades are over before the last sample is checked.
        test.World.Audio.Render(buffer);

        // This is the level of one voice, the loop. If the single shot still sounded as well, the
        // sum would be about 0.707.
        Assert.Equal(0.5f * MathF.Sqrt(0.5f), buffer[^1], 0.001f);
    }

    /// <summary>
    /// Each source gets an object of its own at the origin, and is returned so that the caller can
    /// play or move it.
    /// </summary>
    private static AudioSource Place(TestWorld test, AudioSource source) => test.Scene.Create("source").AddComponent(source);
}
