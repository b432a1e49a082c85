/*
 * Holds the loading of a car open to see the clouds race meanwhile, then ends the wait in one of
 * two ways and expects the sky as it was and the effect removed.
 */
using Engine.Assets;
using Engine.Rendering;
using Engine.Rendering.Materials;
using PDLX.Gameplay.Effects;
using PDLX.RaceEvents;
using Tests.Play;
using Tools.Trials;
using static PDLX.RaceEvents.RaceEventOpponentModifier;

namespace Tests.AppCode.Gameplay.Effects;

public class RacingLoadingEffectsManagerTests
{
    [Theory]
    [InlineData("the cars are there", true)]
    [InlineData("the player leaves meanwhile", false)]
    public void Clouds_hurry_until(string end, bool isReady)
    {
        using var test = new TestWorld();
        var look = test.World.Rendering.Look;
        var race = new HeadlessRace(test.World, () => test.AdvanceFrames(1));
        test.World.Rendering.Quality.SetLevel(QualityLevels.High);
        var sky = look.Sky = new Material(new Shader("Sky", "uniform float _CloudSpeed; // 2"));

        var cars = new TaskCompletionSource<ObjectTemplate>();
        // The car's content stays pending until the test completes this task, so the setup cannot
        // run past it.
        test.World.Content.Register("Cars/Bare", () => cars.Task);

        race.StartSetup(new RaceEventOpponentModifier { Type = OpponentType.NoOpponent });
        Assert.Equal(40f, look.Sky!.GetFloat("_CloudSpeed"));

        if (isReady)
            cars.SetResult(new ObjectTemplate("car", static () => TrialStrip.BuildCar().SceneObject));
        else
            race.Race.SceneObject.Destroy();
        // If the player leaves, the task is never completed. The clean-up must then come from the
        // destroyed race and not from the end of the loading.
        test.AdvanceFrames(5);
        // Compares the material itself, not its speed: the very sky set above must be back in
        // place.
        Assert.True(
            look.Sky == sky && race.Race.GetComponent<RacingLoadingEffectsManager>() is null,
            $"The sky must calm down when {end}."
        );
    }
}
