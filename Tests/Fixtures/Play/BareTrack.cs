/*
 * Assembles the smallest scene in which a race can run, and separately a rain object for track
 * conditions. Build hangs its objects under one root and hands them to RacingGameComponents,
 * through which the race finds its lanes, cameras, lights and finish. The intro is a timeline that
 * shows nothing and only sends signals, which reach the race through the receiver shared with
 * those components.
 */
using Engine.Audio;
using Engine.Bodies;
using Engine.Rendering;
using Engine.Rendering.Cameras;
using Engine.Rendering.Materials;
using Engine.Rendering.Particles;
using Engine.Rendering.PostProcessing;
using Engine.Rendering.Timelines;
using PDLX.Content.Art.Shaders;
using PDLX.Content.Scenes.Tracks;
using PDLX.Content.Templates.Speakers;
using PDLX.Gameplay.Sounds;
using PDLX.Shared;
using PDLX.Shared.TrackConditions;
using Tools.Trials;

namespace Tests.Play;

/// <summary>A race scene with all that the rules need and nothing to look at. It is heard if its world has sounds.</summary>
public static class BareTrack
{
    /// <summary>
    /// The moment at which the intro reports its end; the final camera is signalled at half of it,
    /// after 1.5 seconds.
    /// </summary>
    public const float IntroSeconds = 3f;

    /// <summary>
    /// Distance of each lane from the middle: the player is at x = -2.75 and the opponent at 2.75,
    /// so they are 5.5 metres apart.
    /// </summary>
    private const float LaneMeters = 2.75f;

    public static void Build(Scene scene)
    {
        var root = scene.Create("Track");
        var receiver = root.AddComponent<CutsceneSignalReceiver>();
        // Made ahead of the components because the replay rig must follow the same two transforms.
        var (player, opponent) = (Add("Player's target").Transform, Add("Opponent's target").Transform);
        root.AddComponent(
            new RacingGameComponents
            {
                HumanPlayerVehicleContainer = Add("Player's lane", -LaneMeters).Transform,
                AIPlayerVehicleContainer = Add("Opponent's lane", LaneMeters).Transform,
                HumanPlayerCameraTarget = player,
                AIPlayerCameraTarget = opponent,
                FollowCameraTarget = Add("Follow target").Transform,
                LookBehindCameraTarget = Add("Look-behind target").Transform,
                CameraStateAnimator = Add("Shots").AddComponent<CameraSelector>(),
                InGameVirtualCamera = AddCamera(),
                PostProcessingVolume = Add("Look").AddComponent<Volume>(),
                BulletTimeVolume = Add("Slow motion").AddComponent<Volume>(),
                WorldRoot = Add("World").Transform,
                CutsceneSignalReceiver = receiver,
                IntroSequenceSelector = AddIntro(receiver),
                FinishLine = AddFinishLine(),
                StagingLights = AddLamp(),
                FalseStartLights = AddLamp(),
                ChristmasTreeLights = [AddLamp(), AddLamp(), AddLamp(), AddLamp()],
                ReplayCameraComponents = new ReplayRig(root, player, opponent).Build(),
                CinematicBrain = Add("Camera").AddComponent<CameraBrain>(),
            }
        );
        // One clip decides for all sounds. Without it the scene still gets an audio manager, with
        // an empty configuration, so code that looks for one finds it.
        if (scene.World.Content.Exists<AudioClip>("Sounds/Race/FalseStart"))
            RaceSpeakers.AddTo(root);
        else
            Add("Silence").AddComponent(new RacingAudioManager { GameplayAudioConfig = new() });

        // Each call makes a new child of the root, even for a name already in use, as with the six
        // lamps.
        SceneObject Add(string name, float x = 0f)
        {
            var added = new SceneObject(name, root);
            added.Transform.LocalPosition = new Vector3(x, 0f, 0f);
            return added;
        }

        // Each lamp has a material of its own, so changing one does not change the others.
        RacingGameComponents.ChristmasTreeLight AddLamp() =>
            new() { Renderer = Add("Lamp").AddComponent<MeshRenderer>(), OnMaterial = new Material(ShaderFiles.Surface("Bulb")) };

        SceneObject AddCamera()
        {
            var camera = Add("In-game camera");
            camera.AddComponent<VirtualCamera>();
            return camera;
        }

        IntroSequenceSelector AddIntro(CutsceneSignalReceiver listener)
        {
            var selector = Add("Intros").AddComponent<IntroSequenceSelector>();
            var timeline = new SceneObject("Intro", selector.SceneObject).AddComponent(
                new TimelinePlayer { Signals = [new("FinalCameraStarted", IntroSeconds / 2f), new("IntroFinished", IntroSeconds)] }
            );
            // Connects the timeline to the receiver that the components hold; without it these
            // signals would not arrive there.
            timeline.SignalEmitted += listener.ReceiveSignal;
            return selector;
        }

        Transform AddFinishLine()
        {
            var line = Add("Finish");
            line.Tag = "FinishLine";
            // The box is 1 metre deep and its centre lies half a metre past the strip, so its near
            // face is exactly at the strip's length. It reaches from the ground to a height of 2
            // metres, and 6 metres to each side covers both lanes.
            line.Transform.LocalPosition = new Vector3(0f, 1f, TrialStrip.LengthMeters + 0.5f);
            line.AddComponent(new BoxCollider { Size = new Vector3(12f, 2f, 1f), IsTrigger = true });
            return line.Transform;
        }
    }

    public static SceneObject BuildRain()
    {
        var rain = new SceneObject("Rain");
        rain.AddComponent(new TrackConditionContainer { Dust = new SceneObject("Dust", rain).AddComponent<ParticleSystem>() });
        return rain;
    }
}
