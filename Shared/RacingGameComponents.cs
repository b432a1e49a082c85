using Engine.Rendering.Cameras;
using Engine.Rendering.Materials;
using Engine.Rendering.PostProcessing;

namespace PDLX.Shared;

/// <summary>Gives access to the parts of a race scene. There is one in each.</summary>
public sealed class RacingGameComponents : Component
{
    /// <summary>The player's lane.</summary>
    public Transform HumanPlayerVehicleContainer { get; set; } = null!;

    /// <summary>The opponent's lane.</summary>
    public Transform AIPlayerVehicleContainer { get; set; } = null!;

    // The targets of the cameras, which are attached to the cars once these are built.

    public Transform HumanPlayerCameraTarget { get; set; } = null!;

    public Transform AIPlayerCameraTarget { get; set; } = null!;

    public Transform FollowCameraTarget { get; set; } = null!;

    public Transform LookBehindCameraTarget { get; set; } = null!;

    /// <summary>Chooses the shot by the race phase and the player's camera style.</summary>
    public CameraSelector CameraStateAnimator { get; set; } = null!;

    public SceneObject InGameVirtualCamera { get; set; } = null!;

    /// <summary>The post-processing of the race.</summary>
    public Volume PostProcessingVolume { get; set; } = null!;

    /// <summary>The post-processing of slow motion.</summary>
    public Volume BulletTimeVolume { get; set; } = null!;

    /// <summary>The parent of everything that is created for the race.</summary>
    public Transform WorldRoot { get; set; } = null!;

    public CutsceneSignalReceiver CutsceneSignalReceiver { get; set; } = null!;

    public IntroSequenceSelector IntroSequenceSelector { get; set; } = null!;

    /// <summary>Carries the trigger box that ends the race.</summary>
    public Transform FinishLine { get; set; } = null!;

    public ChristmasTreeLight StagingLights { get; set; } = new();

    public ChristmasTreeLight FalseStartLights { get; set; } = new();

    /// <summary>Green first, then the amber lights from the last to the first.</summary>
    public ChristmasTreeLight[] ChristmasTreeLights { get; set; } = [];

    public RotationComposer? RaceStartRotationComposer { get; set; }

    public ReplayCameraComponents? ReplayCameraComponents { get; set; }

    public CameraBrain CinematicBrain { get; set; } = null!;

    public PositionComposer? DynamicFollowCamera { get; set; }

    public CameraFollow? RaceStartCamera { get; set; }

    public Transform? Sun { get; set; }

    /// <summary>One lamp of the starting tree.</summary>
    public sealed record ChristmasTreeLight
    {
        public MeshRenderer? Renderer { get; init; }

        public Material? OnMaterial { get; init; }
    }
}
