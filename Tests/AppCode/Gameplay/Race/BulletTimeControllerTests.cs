/*
 * Starts and stops bullet time in a race that has begun and follows the clock's time scale, the
 * grid picture and the time handed to the shaders. SetupUI has to come before StartBulletTime, as
 * it gives the controller the display that holds the grid.
 */
using Engine.Rendering.Materials;
using PDLX.Gameplay.Hud;
using PDLX.Gameplay.Race;
using PDLX.RaceEvents;
using Tests.Play;

namespace Tests.AppCode.Gameplay.Race;

public class BulletTimeControllerTests
{
    [Fact]
    public void The_game_stands_still_and_comes_back_while_its_grid_lives_on()
    {
        using var test = new TestWorld();
        var race = new HeadlessRace(test.World, () => test.AdvanceFrames(1));
        race.Begin(new RaceEventOpponentModifier { Type = RaceEventOpponentModifier.OpponentType.NoOpponent, OpponentTime = 10f });
        var display = test.World.Scenes.Find<RacingGameUI>()!;
        var slowMotion = race.Race.SceneObject.AddComponent<BulletTimeController>();
        slowMotion.SetupUI(display, race.Race.RacingComponents);
        var grid = display.BulletTimeGridImage;

        slowMotion.StartBulletTime();
        // The scale is caught on its way down, at about 0.6, which proves that time fades out and
        // does not stop at once.
        test.Advance(0.2);
        Assert.Equal(0.6, test.World.Clock.TimeScale, 0.04);

        test.Advance(1.0);
        Assert.Equal((0.0, true, 1f), (test.World.Clock.TimeScale, grid.SceneObject.IsActive, grid.Rect.LocalScale.X));
        Assert.True(Shader.GlobalValues.TryGet(BulletTimeController.UnscaledTimeProperty, out Vector4 time));
        // Scaled time stands still at a scale of 0, so the grid's shader can go on moving only if
        // it is fed the unscaled time.
        Assert.Equal(test.World.Clock.UnscaledTime, time.X, 1e-3);

        slowMotion.StopBulletTime();
        test.Advance(0.2);
        Assert.Equal((1.0, false), (test.World.Clock.TimeScale, grid.SceneObject.IsActive));
    }
}
