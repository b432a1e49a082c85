using Engine.Assets;
using Engine.Audio;

namespace PDLX.Gameplay.Sounds;

/// <summary>The sounds of a race except for its engines.</summary>
public sealed class RacingGameplayAudioConfiguration : DataAsset
{
    /// <summary>Background loops, of which each race plays one.</summary>
    public List<ContentAudioClipWithVolume> CrowdAmbienceSounds { get; set; } = [];

    /// <summary>Green first, then the amber lights from the last to the first.</summary>
    public List<AssetReference<AudioClip>> CountdownSounds { get; set; } = [];

    public List<ContentAudioClipWithVolume> WinAudienceSounds { get; set; } = [];

    public List<ContentAudioClipWithVolume> LoseAudienceSounds { get; set; } = [];

    public ContentAudioClipWithVolume? LaunchPerfectChime { get; set; }

    public ContentAudioClipWithVolume? LaunchGreatChime { get; set; }

    public ContentAudioClipWithVolume? LaunchGoodChime { get; set; }

    public ContentAudioClipWithVolume? LaunchBadChime { get; set; }

    public ContentAudioClipWithVolume? FalseStartSound { get; set; }

    public ContentAudioClipWithVolume? ShiftGreatChime { get; set; }

    public ContentAudioClipWithVolume? ShiftGoodChime { get; set; }

    public ContentAudioClipWithVolume? ShiftBadChime { get; set; }
}
