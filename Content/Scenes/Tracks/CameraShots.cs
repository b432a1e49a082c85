using Engine.Rendering.Cameras;

namespace PDLX.Content.Scenes.Tracks;

/// <summary>A fluent builder for shots: where a camera stands or rides, and what it looks at.</summary>
internal static class CameraShots
{
    public static VirtualCamera AddShot(this SceneObject parent, string name, float fieldOfView, Transform? target = null) =>
        new SceneObject(name, parent).AddComponent(new VirtualCamera { FieldOfView = fieldOfView, TrackingTarget = target });

    /// <summary>Stands still, or goes where a timeline moves it.</summary>
    public static VirtualCamera At(this VirtualCamera shot, float x, float y, float z)
    {
        shot.Transform.LocalPosition = new Vector3(x, y, z);
        return shot;
    }

    /// <summary>Goes with its target at an offset that turns with it.</summary>
    /// <param name="seconds">How long it takes to catch up to the side, in height and ahead.</param>
    public static VirtualCamera Following(this VirtualCamera shot, Vector3 offset, Vector3 seconds = default)
    {
        shot.SceneObject.AddComponent(
            new CameraFollow
            {
                FollowOffset = offset,
                PositionDamping = seconds,
                RotationDamping = 0.4f,
            }
        );
        return shot;
    }

    /// <summary>Keeps its target in the middle, or another point as seen from the target.</summary>
    /// <param name="place">Where it shows: 0 is the middle, 0.5 the right or upper edge.</param>
    public static VirtualCamera Watching(this VirtualCamera shot, Vector3 offset = default, float seconds = 0f, Vector2 place = default)
    {
        shot.SceneObject.AddComponent(
            new RotationComposer
            {
                TargetOffset = offset,
                Damping = seconds,
                ScreenPosition = place,
            }
        );
        return shot;
    }

    /// <summary>Shakes like a camera in somebody's hands.</summary>
    public static VirtualCamera Handheld(this VirtualCamera shot, float amplitude = 0.25f)
    {
        shot.SceneObject.AddComponent(new CameraNoise { AmplitudeGain = amplitude, Frequency = 0.5f });
        return shot;
    }
}
