using Engine.Assets;
using Engine.Audio;

namespace PDLX.Gameplay.Sounds;

public sealed record AudioClipWithVolume
{
    public AudioClip? Clip { get; set; }

    public float Volume { get; set; } = 1f;
}

/// <summary>A sound that is loaded when it is needed.</summary>
public sealed record ContentAudioClipWithVolume
{
    public AssetReference<AudioClip>? Clip { get; set; }

    public float Volume { get; set; } = 1f;
}
