using Engine.Assets;
using Engine.Rendering;
using PDLX.Content.Art.Places;
using PDLX.Content.Scenes.Tracks;
using PDLX.RaceEvents;
using Tests.Play;

namespace Tests.Content.Scenes.Tracks;

public class TrackDaylightTests
{
    [Fact]
    public void Rain_brings_its_clouds_while_the_cars_are_still_on_their_way()
    {
        using var test = new TestWorld();
        test.World.Rendering.Quality.SetLevel(QualityLevels.High);
        TrackScenes.Register(test.World);
        var race = new HeadlessRace(test.World, () => test.AdvanceFrames(1), TrackScenes.AddressOf(PlaceLibrary.Ids[0]));
        test.World.Content.Register("Cars/Bare", static () => new TaskCompletionSource<ObjectTemplate>().Task);
        race.StartSetup(new RaceEventOpponentModifier { Type = RaceEventOpponentModifier.OpponentType.NoOpponent });

        test.World.Scenes.Find<TrackDaylight>()!.Wetness = 1f;
        test.AdvanceFrames(2);

        Assert.Equal(0.9f, test.World.Rendering.Look.Sky!.GetFloat("_CloudCover"), 0.001f);
    }
}
