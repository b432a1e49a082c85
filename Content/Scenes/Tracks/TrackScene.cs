/*
 * Assembles a race scene from a finished piece of land. Build hangs cameras, lanes, lights,
 * volumes, intros, replay and finish line under one "Race" object and hands the parts to
 * RacingGameComponents, through which they are held together. The camera rig and the signal
 * receiver are made first because several later parts share them. The land supplies the road for
 * the finish line and the sun, and only at the end do race, land and dialogs enter the scene.
 */
using Engine.Audio;
using Engine.Bodies;
using Engine.Rendering.Cameras;
using Engine.Rendering.PostProcessing;
using PDLX.Content.Art.Places;
using PDLX.Content.Templates;
using PDLX.Content.Templates.Speakers;
using PDLX.Menu.Dialogs;
using PDLX.Shared;

namespace PDLX.Content.Scenes.Tracks;

/// <summary>A strip with all the components that a race needs.</summary>
internal static class TrackScene
{
    /// <summary>
    /// For camera changes that RaceRig.Blends has no entry for.
    /// </summary>
    private static readonly CameraBlend UsualBlend = new(CameraBlendStyle.EaseInOut, 0.8f);

    public static void Build(Scene scene, TrackLand land)
    {
        var race = new SceneObject("Race");
        // The intros and RacingGameComponents must get this same receiver, so it is made before
        // both.
        var receiver = race.AddComponent<CutsceneSignalReceiver>();
        var (rig, lights) = (new RaceRig(race), new StartingLights(race));
        race.AddComponent(
            new RacingGameComponents
            {
                HumanPlayerVehicleContainer = AddLane("Player's lane", TrackLayout.LaneX),
                AIPlayerVehicleContainer = AddLane("Opponent's lane", -TrackLayout.LaneX),
                HumanPlayerCameraTarget = rig.PlayerTarget,
                AIPlayerCameraTarget = rig.OpponentTarget,
                FollowCameraTarget = rig.FollowTarget,
                LookBehindCameraTarget = rig.LookBehindTarget,
                CameraStateAnimator = rig.Selector,
                InGameVirtualCamera = rig.Dynamic.SceneObject,
                PostProcessingVolume = AddVolume(
                    "Look of the race",
                    new VolumeProfile("race")
                        .With<MotionBlur>(static blur => blur.Intensity.Override(0.6f))
                        .With<SmoothMotionBlur>(static blur => blur.Intensity.Override(0.6f))
                ),
                BulletTimeVolume = AddVolume(
                    "Look of slow motion",
                    new VolumeProfile("slow motion").With<ColorAdjustments>(static colors => colors.Saturation.Override(-60f))
                ),
                WorldRoot = new SceneObject("World", race).Transform,
                CutsceneSignalReceiver = receiver,
                IntroSequenceSelector = new RaceIntros(race, receiver, rig).Selector,
                FinishLine = AddFinishLine(race, land.Strip),
                StagingLights = lights.Staged,
                FalseStartLights = lights.FalseStart,
                ChristmasTreeLights = lights.Countdown,
                ReplayCameraComponents = new ReplayRig(race, rig.PlayerTarget, rig.OpponentTarget).Build(),
                CinematicBrain = AddCamera(race),
                DynamicFollowCamera = rig.Dynamic.GetComponent<PositionComposer>(),
                RaceStartCamera = rig.Start.GetComponent<CameraFollow>(),
                RaceStartRotationComposer = rig.Start.GetComponent<RotationComposer>(),
                Sun = land.Sun,
            }
        );
        RaceSpeakers.AddTo(race);

        GradingTemplate.AddTo(scene, "track");

        // The light follows the camera, so the camera comes first.
        scene.Add(race);
        scene.Add(land.Root);
        DialogLayer.AddTo(scene);

        Transform AddLane(string name, float x)
        {
            // The player's lane is at +LaneX and the opponent's at -LaneX, the same sides as the
            // staged cars in TrackPlaces and the scoreboards.
            var lane = new SceneObject(name, race).Transform;
            lane.LocalPosition = new Vector3(x, 0f, 0f);
            return lane;
        }

        // Starts at weight 0, so that neither the motion blur nor the faded colours show until the
        // weight is raised.
        Volume AddVolume(string name, VolumeProfile profile) =>
            new SceneObject(name, race).AddComponent(new Volume { SharedProfile = profile, Weight = 0f });
    }

    /// <summary>
    /// The brain sits on the same object as the camera and the listener, so what it does to the
    /// view also moves the ears.
    /// </summary>
    private static CameraBrain AddCamera(SceneObject race)
    {
        var camera = new SceneObject("Camera", race);
        camera.AddComponent<Camera>();
        camera.AddComponent<AudioListener>();
        return camera.AddComponent(new CameraBrain { DefaultBlend = UsualBlend, CustomBlends = RaceRig.Blends });
    }

    /// <summary>
    /// Makes the trigger that cars drive into, and the manager that is told how long the track is.
    /// </summary>
    private static Transform AddFinishLine(SceneObject race, SceneObject strip)
    {
        const float depth = 1f;
        var line = new SceneObject("Finish", race) { Tag = "FinishLine" };
        // Spans the strip from wall to wall, from the road to a height of 2. With its middle at
        // half the depth it reaches from z = 0 to 1, so it begins at the line and not before it.
        line.AddComponent(
            new BoxCollider
            {
                Center = new Vector3(0f, 1f, depth / 2f),
                Size = new Vector3(2f * TrackLayout.WallX, 2f, depth),
                IsTrigger = true,
            }
        );
        // The line was given no position above: the track's length goes to the manager, once it
        // knows road and line. The gantry takes the same FinishZ, which keeps the visible finish
        // and the measured one together.
        race.AddComponent(
                new TrackManager
                {
                    Track = strip,
                    FinishLine = line.Transform,
                    ExtraLength = TrackLayout.ExtraLength,
                }
            )
            .UpdateTrackLength(TrackLayout.FinishZ);
        return line.Transform;
    }
}
