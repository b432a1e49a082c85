using Engine.Assets;

namespace PDLX.Gameplay.Sounds;

/// <summary>How the cars of a class sound.</summary>
public sealed class VehicleSoundGroupConfiguration : DataAsset
{
    /// <summary>Idle loops, of which each car plays one.</summary>
    public List<ContentAudioClipWithVolume> EngineIdleSounds { get; set; } = [];

    /// <summary>While the player pulls back.</summary>
    public ContentAudioClipWithVolume? RevSound { get; set; }

    /// <summary>Maps how far the player revs up to the pitch, both from 0 to 1.</summary>
    public AnimationCurve RevPitchCurve { get; set; } = AnimationCurve.Linear((0f, 0f), (1f, 1f));

    /// <summary>While the car drives.</summary>
    public ContentAudioClipWithVolume EngineSustainSound { get; set; } = new();

    /// <summary>Maps the engine speed to the pitch, both from 0 to 1.</summary>
    public AnimationCurve EnginePitchCurve { get; set; } = AnimationCurve.Linear((0f, 0f), (1f, 1f));

    /// <summary>The greatest change of pitch per second; 0 or less lets it jump.</summary>
    public float EnginePitchChangeRatePerSecond { get; set; } = 4f;

    /// <summary>Added to the pitch with every upshift.</summary>
    public float EngineShiftPitchAdjustment { get; set; }

    public float SustainFadeInSeconds { get; set; } = 0.5f;

    public ContentAudioClipWithVolume? BurnoutSound { get; set; }

    /// <summary>Maps the time since the start of the burnout to the engine speed, both from 0 to 1.</summary>
    public AnimationCurve BurnoutRpmCurve { get; set; } = AnimationCurve.EaseInOut(0f, 0f, 1f, 1f);

    public float BurnoutDuration { get; set; } = 2f;

    public float BurnoutPostDurationPitch { get; set; } = 1f;

    public float BurnoutFadeInSeconds { get; set; } = 1f;

    public float FinishLineSustainDampAfterCrossSeconds { get; set; } = 2f;

    public float FinishLineSustainTargetVolume { get; set; } = 0.25f;

    public float FinishLineSustainTargetPitch { get; set; } = 0.85f;

    public float FinishLineEngineFadeSeconds { get; set; } = 1f;

    /// <summary>0 sounds the same everywhere, 1 comes from where the car is.</summary>
    public float LiveRaceSustainSpatialBlend { get; set; } = 0.5f;

    public float DopplerLevel { get; set; } = 0.5f;
}
