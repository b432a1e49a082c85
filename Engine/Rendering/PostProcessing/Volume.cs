namespace Engine.Rendering.PostProcessing;

/// <summary>Lays the effects of a profile over the whole picture.</summary>
public sealed class Volume : Component
{
    private VolumeProfile? ownProfile;

    /// <summary>How much the volume counts, 0 to 1.</summary>
    public float Weight { get; set; } = 1f;

    /// <summary>Volumes with a higher priority are applied last.</summary>
    public float Priority { get; set; }

    /// <summary>The profile that is shared with other volumes.</summary>
    public VolumeProfile? SharedProfile { get; set; }

    /// <summary>The profile to change for this volume alone: a copy of the shared one, made when first asked for.</summary>
    public VolumeProfile? Profile => ownProfile ??= SharedProfile?.Copy();

    internal VolumeProfile? ProfileInForce => ownProfile ?? SharedProfile;

    protected internal override void OnEnabled() => World.Rendering.VolumeList.Add(this);

    protected internal override void OnDisabled() => World.Rendering.VolumeList.Remove(this);
}
