/*
 * Runs whole races without a display and checks which virtual camera is live, how strongly it
 * shakes and when the post-processing comes in. The constructor registers the track scenes and
 * builds the race on one of them; a test then calls Begin with an opponent and uses Run to let the
 * driver play up to a given moment. The opponent's time decides who wins, and with it what the
 * cameras have to show at the end. Rig and Shake read the race's current components at each use.
 */
using Engine.Rendering.Cameras;
using Lattix.MessageQueue;
using PDLX.Content.Art.Places;
using PDLX.Content.Scenes.Tracks;
using PDLX.Gameplay.Cameras;
using PDLX.Gameplay.Hud;
using PDLX.Gameplay.Tuning;
using PDLX.RaceEvents;
using PDLX.Shared;
using Tests.Play;
using static PDLX.Gameplay.Race.RacingGameManager;

namespace Tests.AppCode.Gameplay.Cameras;

public sealed class RacingGameCameraManagerTests : IDisposable
{
    /// <summary>
    /// Slow enough at 14 seconds for the driver to win; Fast, at 7, beats him.
    /// </summary>
    private static readonly RaceEventOpponentModifier Slow = new()
    {
        Type = RaceEventOpponentModifier.OpponentType.Bot,
        OpponentTime = 14f,
    };
    private static readonly RaceEventOpponentModifier Fast = new() { Type = RaceEventOpponentModifier.OpponentType.Bot, OpponentTime = 7f };

    private readonly TestWorld test = new();
    private readonly HeadlessRace race;
    private readonly HeadlessDriver driver = new();

    public RacingGameCameraManagerTests()
    {
        TrackScenes.Register(test.World);
        // The scenes must be registered before this, as the race is given the address of one of
        // them. The callback is how the race moves the world on, one frame at a time.
        race = new HeadlessRace(test.World, () => test.AdvanceFrames(1), TrackScenes.AddressOf(PlaceLibrary.Ids[0]));
    }

    private RacingGameComponents Rig => race.Race.RacingComponents;

    private float Shake => Rig.InGameVirtualCamera.GetComponent<CameraNoise>()!.AmplitudeGain;

    public void Dispose() => test.Dispose();

    /// <summary>Drives until the condition holds. Tips are closed at once.</summary>
    private void Run(Func<bool> isMet) =>
        race.Run(
            () =>
            {
                race.Services.Resolve<MessageQueueManager>().WipeGameMessages();
                return isMet();
            },
            driver
        );

    [Fact]
    public void The_launch_and_every_later_shift_shake_the_picture_until_the_car_has_finished()
    {
        race.Begin(Slow);
        Run(() => race.Race.CurrentRaceState == RaceState.LaunchReady);
        Assert.Equal((0f, 0f), (Shake, Rig.PostProcessingVolume.Weight));

        // A motor at full speed can be felt, and the camera leans out with the car.
        test.Advance(0.1);
        Assert.True(Rig.RaceStartRotationComposer!.GetComponent<CameraNoise>()!.AmplitudeGain > 0.3f);
        Assert.NotEqual(0f, Rig.RaceStartRotationComposer.TargetOffset.X);

        // The shake of the launch is read in the first moment of racing, at about 0.7. A later
        // shift gives a weaker one, 0.4, read as fourth gear goes in.
        Run(() => race.Race.CurrentRaceState == RaceState.Racing);
        Assert.Equal((0.7f, 1f), (MathF.Round(Shake, 1), Rig.PostProcessingVolume.Weight));

        Run(() => race.Race.PlayerHumanCar!.CurrentGear == 3);
        Run(() => race.Race.PlayerHumanCar!.CurrentGear == 4);
        Assert.Equal(0.4f, Shake, 0.02f);

        Run(() => race.IsOver);
        // Both values need time to fade out after the end, so they are not checked at once.
        test.Advance(1.5);
        Assert.Equal((0f, 0f), (Shake, Rig.PostProcessingVolume.Weight));
    }

    [Fact]
    public void Who_comes_second_is_filmed_up_to_the_line()
    {
        race.Begin(Fast);
        // With the faster opponent the race is over while the player is still driving, so the
        // state alone must not bring in the finish camera. It waits for the player's own
        // HasFinishedRace.
        Run(() => race.Race.CurrentRaceState == RaceState.RaceOver);
        test.AdvanceFrames(1);
        Assert.Same(Rig.InGameVirtualCamera, Rig.CinematicBrain.ActiveCamera!.SceneObject);

        Run(() => race.Race.PlayerHumanCar!.HasFinishedRace);
        test.AdvanceFrames(2);
        Assert.Equal("Finish", Rig.CinematicBrain.ActiveCamera!.Name);
    }

    [Fact]
    public void A_new_point_of_view_shows_even_while_the_race_stands_still()
    {
        race.Begin(Slow);
        Run(() => race.Race.CurrentRaceState == RaceState.Racing);
        // The blend into the Dynamic view has to be finished first. With time stopped it could
        // stay half done, and the check for IsBlending below would then speak of the wrong blend.
        Run(() => !Rig.CinematicBrain.IsBlending && Rig.CinematicBrain.ActiveCamera!.Name == "Dynamic");
        RacingTimeScaleMultipliers.Set("test", 0f);
        test.AdvanceFrames(2);

        test.World.Preferences.Set(RacingGameCameraManager.RacingGameCameraStyleKey, (int)RacingGameCameraStyleType.Locked);
        race.Race.CameraManager!.UpdateCameraStyle();
        test.AdvanceFrames(2);

        Assert.Equal(("Locked", 0.0), (Rig.CinematicBrain.ActiveCamera!.Name, test.World.Clock.TimeScale));
        // A blend would need time that does not pass here, so the new view must be cut to
        // directly.
        Assert.False(Rig.CinematicBrain.IsBlending);
        RacingTimeScaleMultipliers.ClearAll();
    }

    [Fact]
    public void The_camera_button_goes_through_the_views_that_players_know()
    {
        race.Begin(Slow);
        Run(() => race.Race.CurrentRaceState == RaceState.PreLaunchPullback);
        // Hood is not among the views that the button offers. From there the first press leads to
        // Dynamic, and further presses switch between Follow and Dynamic.
        test.World.Preferences.Set(RacingGameCameraManager.RacingGameCameraStyleKey, (int)RacingGameCameraStyleType.Hood);

        var seen = new List<int>();
        for (var i = 0; i < 3; i++)
        {
            test.World.Scenes.Find<RacingGameUI>()!.CameraButton.Clicked.Invoke();
            seen.Add(Rig.CameraStateAnimator.GetInteger(RacingGameCameraManager.CameraStyleValue));
        }

        Assert.Equal(
            [(int)RacingGameCameraStyleType.Dynamic, (int)RacingGameCameraStyleType.Follow, (int)RacingGameCameraStyleType.Dynamic],
            seen
        );
    }
}
