using Engine.Bodies;
using Engine.Rendering.Cameras;
using Engine.Rendering.Materials;
using Engine.Rendering.Meshes;
using Engine.Rendering.PostProcessing;
using PDLX.Content.Art;
using PDLX.Content.Art.Shaders;
using PDLX.Content.Data;
using PDLX.Content.Scenes.Development;
using PDLX.Content.Templates;
using PDLX.Gameplay.Sounds;
using PDLX.Shared;

namespace PDLX.Content.Scenes.Tracks;

/// <summary>A strip with everything that a race takes hold of.</summary>
internal static class TrackScene
{
    private const float LaneMeters = 2.75f;

    /// <summary>Where the rear axles stand when the cars are staged.</summary>
    private const float StagedZ = -3.6f;

    public static void Build(Scene scene)
    {
        var camera = StartLine.BuildTrack(scene, LightPresets.Dusk);
        var race = scene.Create("Race");
        var receiver = race.AddComponent<CutsceneSignalReceiver>();
        var rig = new RaceRig(race);
        var lamps = AddTree(race);
        race.AddComponent(new RacingGameComponents
        {
            HumanPlayerVehicleContainer = AddLane("Player's lane", LaneMeters),
            AIPlayerVehicleContainer = AddLane("Opponent's lane", -LaneMeters),
            HumanPlayerCameraTarget = rig.PlayerTarget,
            AIPlayerCameraTarget = rig.OpponentTarget,
            FollowCameraTarget = rig.FollowTarget,
            LookBehindCameraTarget = rig.LookBehindTarget,
            CameraStateAnimator = rig.Selector,
            InGameVirtualCamera = rig.Dynamic.SceneObject,
            PostProcessingVolume = AddVolume("Look of the race", new VolumeProfile("race")
                .With<MotionBlur>(static blur => blur.Intensity.Override(0.6f)).With<SmoothMotionBlur>(static blur => blur.Intensity.Override(0.6f))),
            BulletTimeVolume = AddVolume("Look of slow motion", new VolumeProfile("slow motion").With<ColorAdjustments>(static colors => colors.Saturation.Override(-60f))),
            WorldRoot = new SceneObject("World", race).Transform,
            CutsceneSignalReceiver = receiver,
            IntroSequenceSelector = RaceIntros.Add(race, receiver),
            FinishLine = AddFinishLine(race),
            StagingLights = lamps[0],
            FalseStartLights = lamps[5],
            ChristmasTreeLights = [lamps[4], lamps[3], lamps[2], lamps[1]],
            CinematicBrain = camera.SceneObject.AddComponent(new CameraBrain { DefaultBlend = new CameraBlend(CameraBlendStyle.EaseInOut, 0.8f) }),
            DynamicFollowCamera = rig.Dynamic.GetComponent<PositionComposer>(),
            RaceStartCamera = rig.Start.GetComponent<CameraFollow>(),
            RaceStartRotationComposer = rig.Start.GetComponent<RotationComposer>(),
            Sun = scene.FindAll<SceneLighting>(includeInactive: true).First().Sun?.Transform,
        });
        new SceneObject("Sounds", race).AddComponent<RacingAudioManager>();
        DialogLayer.AddTo(scene);

        Transform AddLane(string name, float x)
        {
            var lane = new SceneObject(name, race).Transform;
            lane.LocalPosition = new Vector3(x, 0f, StagedZ);
            return lane;
        }

        Volume AddVolume(string name, VolumeProfile profile) => new SceneObject(name, race).AddComponent(new Volume { SharedProfile = profile, Weight = 0f });
    }

    private static Transform AddFinishLine(SceneObject race)
    {
        var line = new SceneObject("Finish", race) { Tag = "FinishLine" };
        line.Transform.LocalPosition = new Vector3(0f, 1f, TrialStrip.LengthMeters + 0.5f);
        line.AddComponent(new BoxCollider { Size = new Vector3(12f, 2f, 1f), IsTrigger = true });
        return line.Transform;
    }

    /// <summary>The lamps from top to bottom: staged, three amber ones, green, red.</summary>
    private static RacingGameComponents.ChristmasTreeLight[] AddTree(SceneObject race)
    {
        var tree = new SceneObject("Starting tree", race);
        tree.Transform.LocalPosition = new Vector3(0f, 0f, 5f);
        var post = new MeshBuilder { Color = Gloss.Paint(Color.FromHex(0x17171C), 0.5f) };
        post.Box(new Vector3(0f, 1.7f, 0f), new Vector3(0.12f, 3.4f, 0.12f));
        post.Box(new Vector3(0f, 2.2f, 0f), new Vector3(0.5f, 2f, 0.1f));
        tree.AddComponent(new MeshRenderer { Mesh = post.Build("tree"), Materials = [new Material(ShaderFiles.Surface("Solid"))] });

        Color[] glows = [new(3f, 2.8f, 2.2f), new(4f, 0.6f, 0.01f), new(4f, 0.6f, 0.01f), new(4f, 0.6f, 0.01f), new(0.02f, 4f, 0.2f), new(4f, 0.02f, 0.02f)];
        var bulb = new MeshBuilder();
        bulb.Box(Vector3.Zero, new Vector3(0.2f));
        var mesh = bulb.Build("bulb");
        return [.. glows.Select((glow, index) =>
        {
            var lamp = new SceneObject("Lamp", tree).AddComponent(new MeshRenderer { Mesh = mesh });
            lamp.Transform.LocalPosition = new Vector3(0f, 3f - (index * 0.3f), -0.1f);
            return new RacingGameComponents.ChristmasTreeLight
            {
                Renderer = lamp,
                OnMaterial = new Material(ShaderFiles.Surface("Bulb")).Set("_BaseColor", Color.FromHex(0x806020)).Set("_EmissionColor", glow),
            };
        })];
    }
}
