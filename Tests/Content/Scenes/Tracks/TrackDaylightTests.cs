/*
 * Checks two things that the scene of a strip passes on to the renderer: the clouds that come with
 * wetness and the centre of the reflections. Both tests load the strip, change one input, let
 * frames pass and read the renderer's current look.
 */
using Engine.Assets;
using Engine.Rendering;
using Engine.Rendering.Cameras;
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
        // The task is never completed, so the car stays on its way for the whole test. It must be
        // registered before the set-up asks for it.
        test.World.Content.Register("Cars/Bare", static () => new TaskCompletionSource<ObjectTemplate>().Task);
        race.StartSetup(new RaceEventOpponentModifier { Type = RaceEventOpponentModifier.OpponentType.NoOpponent });

        test.World.Scenes.Find<TrackDaylight>()!.Wetness = 1f;
        test.AdvanceFrames(2);

        Assert.Equal(0.9f, test.World.Rendering.Look.Sky!.GetFloat("_CloudCover"), 0.001f);
    }

    [Fact]
    public void Behind_the_finish_nothing_mirrors_the_grandstands_of_the_start()
    {
        using var test = new TestWorld();
        TrackScenes.Register(test.World);
        var scene = test.World.Scenes.Load(TrackScenes.AddressOf(PlaceLibrary.Ids[0]));
        test.AdvanceFrames(1);
        Assert.InRange(test.World.Rendering.Look.ReflectionCenter.Z, 0f, 20f);

        // The higher priority lets this camera take over from those of the scene.
        var finish = scene.Create("Finish").AddComponent(new VirtualCamera { Priority = 10 });
        finish.Transform.Position = new Vector3(0f, 1f, TrackLayout.FinishZ + 5f);
        test.AdvanceFrames(1);

        // The reflections must be centred more than 50 units beyond the fourth stand position,
        // three spacings after the first.
        const float standsEnd = TrackLayout.FirstStandZ + (3f * TrackLayout.StandSpacing);
        Assert.True(test.World.Rendering.Look.ReflectionCenter.Z > standsEnd + 50f);
    }
}
