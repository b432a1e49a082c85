/*
 * Makes a skipped intro jump straight to the race camera. The constructor saves the brain's blends
 * and the start camera's damping before it overwrites them, and TakeBack writes the saved values
 * back. RacingGameManager.SkipIntro creates it just before it skips the sequence and takes it back
 * two frames later.
 */
using Engine.Rendering.Cameras;
using PDLX.Shared;

namespace PDLX.Gameplay.Race;

/// <summary>Turns off camera blends and damping until <see cref="TakeBack"/> restores them.</summary>
internal sealed class IntroCut
{
    private readonly CameraBrain brain;
    private readonly CameraBlend defaultBlend;
    private readonly IReadOnlyList<CustomCameraBlend>? customBlends;
    private readonly CameraFollow? follow;
    private readonly Vector3 positionDamping;
    private readonly float rotationDamping;

    public IntroCut(RacingGameComponents components)
    {
        brain = components.CinematicBrain;
        follow = components.RaceStartCamera;
        (defaultBlend, customBlends) = (brain.DefaultBlend, brain.CustomBlends);
        (brain.DefaultBlend, brain.CustomBlends) = (CameraBlend.Cut, null);
        if (follow is null)
            return;

        (positionDamping, rotationDamping) = (follow.PositionDamping, follow.RotationDamping);
        (follow.PositionDamping, follow.RotationDamping) = (Vector3.Zero, 0f);
    }

    public void TakeBack()
    {
        (brain.DefaultBlend, brain.CustomBlends) = (defaultBlend, customBlends);
        // The start camera may be missing, or destroyed since the constructor ran; the blends are
        // restored either way.
        if (follow.IsAlive())
            (follow.PositionDamping, follow.RotationDamping) = (positionDamping, rotationDamping);
    }
}
