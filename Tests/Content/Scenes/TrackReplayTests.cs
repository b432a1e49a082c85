/*
 * Drives a race to its end without a window and inspects the replay that follows. Drive has to
 * come first; Watch then waits for the next replay and calls the test's check while it runs. The
 * checks only collect what they see, and the assertions follow when the replay is over. The world
 * and the race are built anew for each test.
 */
using Engine.Rendering;
using PDLX.Content.Art.Places;
using PDLX.Content.Scenes.Tracks;
using PDLX.Gameplay.PostPlayUI.Replay;
using PDLX.RaceEvents;
using PDLX.Shared;
using PDLX.Tips;
using Tests.Play;
using static PDLX.RaceEvents.RaceEventOpponentModifier;

namespace Tests.Content.Scenes;

/// <summary>What the scene of a strip shows during the replay behind the results.</summary>
public sealed class TrackReplayTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly HeadlessRace race;

    public TrackReplayTests()
    {
        // The race has no clock of its own here: it calls back for each frame, and the test world
        // moves on by one.
        race = new HeadlessRace(test.World, () => test.AdvanceFrames(1), hasRealCars: true);
        race.Services.Resolve<TipsService>().MarkAllSeen();
    }

    private RacingGameComponents Scene => race.Race.RacingComponents;

    private bool IsReplaying => race.Services.Resolve<PostPlayReplayController>().State == PostPlayReplayController.ReplayState.Replaying;

    public void Dispose() => test.Dispose();

    [Fact]
    public void No_camera_waits_at_an_empty_road()
    {
        Drive(opponentSeconds: 12f);
        // The added camera sits on the brain's own object, so its planes bound what the brain's
        // current shot sees.
        var (camera, planes, empty) = (Scene.CinematicBrain.SceneObject.AddComponent<Camera>(), new Plane[6], new HashSet<string>());

        for (var number = 0; number < Scene.ReplayCameraComponents!.Finish.All.Count; number++)
        {
            // One number is forced for all five entries, and the replay is watched once per
            // number, so each finish camera gets its turn.
            race.Constants.ForcedPostPlayReplayCameraIndexes = [number, number, number, number, number];
            Watch(() =>
            {
                camera.GetPlanes(planes);
                // A shot counts as empty only when both cars are out of view. The set keeps a
                // camera's name once, however many frames it fails.
                if (
                    !race.Race.PlayerHumanCar!.VehicleRb!.WorldBounds.IsInside(planes)
                    && !race.Race.PlayerAICar!.VehicleRb!.WorldBounds.IsInside(planes)
                )
                    empty.Add(Scene.CinematicBrain.ActiveCamera!.Name);
            });
        }

        Assert.Empty(empty);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_board_shows_the_time_once_the_car_crosses_the_line(bool isPlayerLane)
    {
        Drive(opponentSeconds: 12f);
        var board = new SceneObject("Board", Scene.SceneObject);
        var (digits, lamps) = (board.AddComponent<MeshRenderer>(), new SceneObject("Lamps", board).AddComponent<MeshRenderer>());
        board.AddComponent(
            new Scoreboard
            {
                Digits = digits,
                Lamps = lamps,
                IsPlayerLane = isPlayerLane,
            }
        );
        var car = isPlayerLane ? race.Race.PlayerHumanCar! : race.Race.PlayerAICar!;
        var (written, flashed) = (new List<float>(), new List<float>());

        Watch(() =>
        {
            // The last of the twelve characters is the blank.
            if (digits.Mesh!.Vertices.Any(static vertex => vertex.Uv.X < 11f / 12f))
                written.Add(car.GetFrontBumperWorldZ());
            if (lamps.Values.TryGet("_EmissionColor", out Vector4 light) && light.X > 0f)
                flashed.Add(car.GetFrontBumperWorldZ());
        });

        // Places are taken once a frame, so the first reading already lies a little past the line;
        // 3 units are allowed for that. If the board stayed blank, the index would throw.
        Assert.InRange(written[0], TrackLayout.FinishZ, TrackLayout.FinishZ + 3f);
        // In this race the lamps must flash on the player's lane and stay dark on the other.
        Assert.Equal(isPlayerLane, flashed.Count > 0);
        Assert.DoesNotContain(flashed, static place => place < TrackLayout.FinishZ);
    }

    private void Drive(float opponentSeconds)
    {
        race.Begin(new RaceEventOpponentModifier { Type = OpponentType.Bot, OpponentTime = opponentSeconds });
        race.Drive(new HeadlessDriver());
    }

    /// <summary>Looks at each frame of the next run.</summary>
    private void Watch(Action look)
    {
        race.Run(() => IsReplaying);
        // One more frame passes after the replay state is reached, before the first look.
        test.AdvanceFrames(1);
        // The look comes before the question, so it is also taken in the call that ends the watch.
        race.Run(() =>
        {
            look();
            return !IsReplaying;
        });
    }
}
