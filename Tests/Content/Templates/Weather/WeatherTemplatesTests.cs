/*
 * Instantiates the rain, sets its weight to 0.3 and expects its sound to play at that same volume.
 */
using Engine.Audio;
using PDLX.Content.Templates.Weather;
using PDLX.Shared.TrackConditions;

namespace Tests.Content.Templates.Weather;

public class WeatherTemplatesTests
{
    [Fact]
    public void Rain_is_heard_as_strong_as_it_falls()
    {
        using var test = new TestWorld();
        // The silent clip stands under the address of the rain's sound, so the test depends on no
        // real recording.
        new HeardSounds(test).AddSilent("Weather/Rain");
        WeatherTemplates.Register(test.World.Content);

        var made = test.World.Content.InstantiateAsync(WeatherTemplates.Rain);
        test.AdvanceUntil(() => made.IsDone, "the rain");
        made.Result!.GetComponent<TrackConditionContainer>()!.SetWeight(0.3f);
        test.AdvanceFrames(2);

        var sound = made.Result.GetComponent<AudioSource>()!;
        Assert.Equal((true, 0.3f), (sound.IsPlaying, sound.Volume));
    }
}
