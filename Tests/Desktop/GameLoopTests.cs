/*
 * Runs the real GameLoop on a test world and checks how it ends, when it saves a picture and which
 * command lines LaunchOptions refuses. Run blocks until the loop is over, so whatever ends it, a
 * component or a picture option, has to be set up beforehand. The results are read afterwards.
 */
using System.Collections;
using PDLX.Desktop;

namespace Tests.Desktop;

[Collection(WindowFixture.Collection)]
public sealed class GameLoopTests(WindowFixture fixture)
{
    [Fact]
    public void The_game_runs_until_it_asks_to_end_and_is_paused_before_it_ends() =>
        fixture.Run(window =>
        {
            using var test = new TestWorld();
            var player = test.Scene.Create("Player").AddComponent<ThreeFrames>();

            using var loop = new GameLoop(window, test.World, new LaunchOptions());
            loop.Run();

            // The quit is asked for during the third update, so no fourth may follow, and the
            // pause must be the last thing heard.
            Assert.Equal(["update", "update", "update", "paused"], player.Heard);
        });

    [Fact]
    public void A_picture_is_saved_once_everything_in_it_has_loaded() =>
        fixture.Run(window =>
        {
            using var test = new TestWorld();
            var picture = Path.Combine(test.World.Platform.TemporaryCachePath, "picture.png");

            var car = new TaskCompletionSource<SceneObject>();
            // The content system gets a task that stays open until the routine completes it, which
            // keeps one load pending.
            test.World.Content.Register("Car", () => car.Task);
            _ = test.World.Content.LoadAsync<SceneObject>("Car");
            test.World.Routines.Start(null, BringCar());

            // The picture is due after 0.1 seconds but the car comes only after 0.5, so a loop
            // that ignored pending loads would end with the car's task still open.
            using var loop = new GameLoop(window, test.World, LaunchOptions.Parse(["--picture", picture, "--after", "0.1"]));
            loop.Run();

            Assert.True(car.Task.IsCompleted);
            Assert.True(File.Exists(picture));

            IEnumerator BringCar()
            {
                yield return new WaitRealSeconds(0.5);
                car.SetResult(new SceneObject("Car"));
            }
        });

    /// <summary>
    /// Covers a missing value, an unknown scene, a number out of range and text that is no number.
    /// NaN parses as a number and so needs a refusal of its own.
    /// </summary>
    [Theory]
    [InlineData("--scene")]
    [InlineData("--scene", "Controls")]
    [InlineData("--speed", "9")]
    [InlineData("--size", "wide")]
    [InlineData("--after", "soon")]
    [InlineData("--after", "NaN")]
    public void A_command_line_without_sense_is_refused(params string[] arguments) =>
        Assert.Throws<FormatException>(() => LaunchOptions.Parse(arguments));

    private sealed class ThreeFrames : Component
    {
        public List<string> Heard { get; } = [];

        protected override void Update()
        {
            Heard.Add("update");
            // The count includes the entry just added, so this is true in the third update.
            if (Heard.Count == 3)
                World.RequestQuit();
        }

        protected override void OnPaused(bool isPaused) => Heard.Add(isPaused ? "paused" : "resumed");
    }
}
