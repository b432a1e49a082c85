namespace Engine.Audio;

/// <summary>The position from which spatial sounds are heard. The listener enabled last is used.</summary>
public sealed class AudioListener : Component
{
    private readonly Motion motion = new();

    public Vector3 Velocity => motion.Velocity;

    protected internal override void OnEnabled() => World.Audio.Listener = this;

    protected internal override void LateUpdate() => motion.Follow(Transform.Position, World.Clock.DeltaTime);

    protected internal override void OnDisabled()
    {
        if (World.Audio.Listener == this)
            World.Audio.Listener = null;
    }
}
