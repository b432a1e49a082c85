/*
 * Loads the scenes of the strips and checks what a race needs from them: the objects it takes hold
 * of, the intros, the cameras and the light. Open registers the scenes, loads one and returns its
 * RacingGameComponents, from which the tests reach everything else. The tests then set a state by
 * hand, such as a race phase or the sun's angle, let some frames pass and read what the brain or
 * the renderer made of it.
 */
using Engine.Rendering.Cameras;
using Engine.Rendering.Timelines;
using PDLX.Content.Art;
using PDLX.Content.Art.Cars;
using PDLX.Content.Art.Places;
using PDLX.Content.Scenes.Tracks;
using PDLX.Content.Templates.Cars;
using PDLX.Gameplay.Cameras;
using PDLX.Shared;
using static PDLX.Shared.ReplayCameraComponents;

namespace Tests.Content.Scenes;

public class TrackSceneTests
{
    public static TheoryData<string> Places => [.. PlaceLibrary.Ids];

    [Theory]
    [MemberData(nameof(Places))]
    public void Every_strip_has_all_that_a_race_takes_hold_of(string place)
    {
        using var test = new TestWorld();
        var race = Open(test, place);

        // Goes through the properties by reflection, so one that is added later is demanded of
        // each strip without a change here. The name in the message tells which is missing.
        Assert.All(
            typeof(RacingGameComponents).GetProperties(),
            property => Assert.True(property.GetValue(race) is not null, property.Name)
        );
        Assert.All(
            (RacingGameComponents.ChristmasTreeLight[])[race.StagingLights, race.FalseStartLights, .. race.ChristmasTreeLights],
            static light =>
                Assert.True(
                    light is { Renderer: not null, OnMaterial: not null }
                        && light.OnMaterial.Has("_BaseColor")
                        && light.OnMaterial.Has("_EmissionColor")
                )
        );
        Assert.Equal(4, race.ChristmasTreeLights.Length);
        Assert.NotNull(race.InGameVirtualCamera.GetComponent<CameraNoise>());
        Assert.NotNull(race.RaceStartRotationComposer!.GetComponent<CameraNoise>());

        var replay = race.ReplayCameraComponents!;
        var sets =
            (List<CameraSet?>)
                [
                    .. replay.Establishing.All,
                    .. replay.PreLaunch.All,
                    .. replay.Launch.All,
                    .. replay.Race.All,
                    .. replay.Finish.All,
                    .. replay.Universal.All,
                ];
        // A missing set fails too, since the pattern needs an object. The sets must be switched
        // off when the scene opens, so that none of their cameras competes with those of the race.
        Assert.All(sets, static set => Assert.True(set is { Director: not null, Camera: not null, SceneObject.IsActive: false }));
    }

    [Theory]
    [MemberData(nameof(Places))]
    public void Every_intro_lasts_some_seconds_and_ends_with_its_signals_with_a_camera_at_each_moment(string place)
    {
        using var test = new TestWorld();
        var race = Open(test, place);
        // The intros are played one after another by hand, without leaving the choice to the
        // selector.
        foreach (var intro in race.IntroSequenceSelector.SceneObject.Children)
        {
            // The intro is still switched off at this point, so its cameras are found only with
            // includeInactive.
            var (signals, film, cameras) = (
                new List<string>(),
                intro.GetComponent<TimelinePlayer>()!,
                intro.GetComponentsInChildren<VirtualCamera>(includeInactive: true).ToArray()
            );
            race.CutsceneSignalReceiver.SignalReceived += signals.Add;
            Assert.InRange(film.Duration, 4.0, 8.0);

            intro.IsActive = true;
            film.Play();
            // The first frame passes before IsPlaying is asked. From then on exactly one of the
            // intro's cameras must be active in each frame, and it must be the one the brain
            // shows.
            for (test.AdvanceFrames(1); film.IsPlaying; test.AdvanceFrames(1))
                Assert.Same(Assert.Single(cameras, static camera => camera.IsActiveAndEnabled), race.CinematicBrain.ActiveCamera);

            // Both signals must come once and in this order.
            Assert.Equal(["FinalCameraStarted", "IntroFinished"], signals);
            Assert.DoesNotContain(cameras, static camera => camera.IsActiveAndEnabled);
            // The receiver outlives the intro, so the list is taken off before the next one brings
            // its own.
            race.CutsceneSignalReceiver.SignalReceived -= signals.Add;
        }
    }

    [Fact]
    public void Each_phase_and_each_taste_has_a_camera_of_its_own()
    {
        using var test = new TestWorld();
        var race = Open(test, PlaceLibrary.Ids[0]);
        var shots = race.CameraStateAnimator;

        // Phases 0 to 4 are shown in one style and must give five different cameras. Below, phase
        // 3 is shown in each style, and again no two may share one.
        Assert.Equal(5, Enumerable.Range(0, 5).Select(phase => Show(phase, RacingGameCameraStyleType.Dynamic)).Distinct().Count());
        var styles = Enum.GetValues<RacingGameCameraStyleType>();
        Assert.Equal(styles.Length, styles.Select(style => Show(phase: 3, style)).Distinct().Count());
        Assert.Same(race.InGameVirtualCamera.GetComponent<VirtualCamera>(), Show(phase: 3, RacingGameCameraStyleType.Dynamic));
        // In phase 2 the start camera is shown even though the style is Follow.
        Assert.Same(race.RaceStartCamera!.GetComponent<VirtualCamera>(), Show(phase: 2, RacingGameCameraStyleType.Follow));

        VirtualCamera Show(int phase, RacingGameCameraStyleType style)
        {
            shots.SetInteger(RacingGameCameraManager.RaceStateValue, phase);
            shots.SetInteger(RacingGameCameraManager.CameraStyleValue, (int)style);
            // The animator's new values take effect on the brain only as frames pass.
            test.AdvanceFrames(1);
            return race.CinematicBrain.ActiveCamera!;
        }
    }

    [Fact]
    public void Every_racing_camera_goes_with_the_car()
    {
        using var test = new TestWorld();
        var race = Open(test, PlaceLibrary.Ids[0]);
        var car = CarTemplate.Build(CarModel.Build(CarLibrary.Find("Emberjack")));
        race.WorldRoot.SceneObject.Scene!.Add(car);
        // The car stands about 126 units from the origin, so a camera left behind there would fail
        // the limit of 12.
        car.Transform.Position = new Vector3(40f, 0f, 120f);
        var points = car.GetComponent<AbstractVehicleComponents>()!.CommonVehicleComponents!;
        Ride(race.HumanPlayerCameraTarget, points.CameraTarget);
        Ride(race.FollowCameraTarget, points.FollowCameraTarget);
        Ride(race.LookBehindCameraTarget, points.LookBehindCameraTarget);

        race.CameraStateAnimator.SetInteger(RacingGameCameraManager.RaceStateValue, 3);
        foreach (var style in Enum.GetValues<RacingGameCameraStyleType>())
        {
            race.CameraStateAnimator.SetInteger(RacingGameCameraManager.CameraStyleValue, (int)style);
            // Two seconds give the brain time to reach the new camera before the distance is
            // measured.
            test.Advance(2.0);
            Assert.True(
                Vector3.Distance(race.CinematicBrain.Transform.Position, car.Transform.Position) < 12f,
                $"{style} has lost the car."
            );
        }

        static void Ride(Transform target, Transform? point)
        {
            // The target gives up its place in the world and lies exactly on the car's point, from
            // where it moves with the car.
            target.SceneObject.SetParent(point!.SceneObject, keepWorldPlacement: false);
            target.LocalPosition = Vector3.Zero;
        }
    }

    [Theory]
    [InlineData("noon", 60f, "day", 0f)]
    [InlineData("late afternoon", 9f, "evening", 0f)]
    [InlineData("the sun has set", -4f, "dusk", 1f)]
    [InlineData("midnight", -60f, "night", 1f)]
    public void The_height_of_the_sun_tells_the_time_of_day(string rule, float altitude, string light, float floodlights)
    {
        using var test = new TestWorld();
        var race = Open(test, PlaceLibrary.Ids[0]);
        // The pitch of the sun serves as its height in degrees: 60 is day, 9 evening, and below
        // the horizon -4 is dusk and -60 night.
        race.Sun!.EulerAngles = new Vector3(altitude, 30f, 0f);
        test.AdvanceFrames(3);

        var look = test.World.Rendering.Look;
        Assert.True(look.Light.Name == light && MathF.Abs(look.Light.Floodlights - floodlights) < 0.01f, $"{rule}: {look.Light}");

        // Whatever the rule for the light from all sides says, the picture is as bright as its preset.
        var preset = new[] { LightPresets.Day, LightPresets.Evening, LightPresets.Dusk, LightPresets.Night }.First(preset =>
            preset.Name == light
        );
        // Only the product counts: for a preset of 0.6, a sky light of 0.4 is right if the ambient
        // intensity is 1.5.
        Assert.Equal(preset.SkyLight.Y, look.Light.SkyLight.Y * look.AmbientIntensity, 2);
        Assert.True(Vector3.Distance(preset.KeyLight, look.Sun!.Radiance) < 0.3f, $"{rule}: {look.Sun.Radiance}");
    }

    private static RacingGameComponents Open(TestWorld test, string place)
    {
        TrackScenes.Register(test.World);
        test.World.Scenes.Load(TrackScenes.AddressOf(place));
        // A frame must pass after loading before the components are looked up and used.
        test.AdvanceFrames(1);
        return test.World.Scenes.Find<RacingGameComponents>()!;
    }
}
