namespace PDLX.Gameplay.PostPlayUI.Replay;

/// <summary>A point that stays on the leading car and glides to the other one when the lead changes.</summary>
/// <param name="smoothSeconds">About how long the glide takes; 0 or less jumps.</param>
public sealed class LeaderAim(Transform proxy, float smoothSeconds)
{
    private Transform? leader;
    private Vector3 offset;
    private Vector3 velocity;

    public Transform Proxy => proxy;

    /// <summary>The next <see cref="Follow"/> starts right on its leader.</summary>
    public void Reset()
    {
        leader = null;
        offset = default;
        velocity = default;
    }

    /// <summary>Call once a frame.</summary>
    public void Follow(Transform newLeader, float deltaTime)
    {
        if (leader is not null && leader != newLeader)
            offset = proxy.Position - newLeader.Position;
        leader = newLeader;
        offset = smoothSeconds > 0f ? Smoothing.Damp(offset, Vector3.Zero, ref velocity, smoothSeconds, deltaTime) : Vector3.Zero;
        proxy.Position = newLeader.Position + offset;
    }
}
