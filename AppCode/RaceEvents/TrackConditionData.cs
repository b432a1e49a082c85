using Engine.Assets;

namespace PDLX.RaceEvents;

/// <summary>What a track looks like in some weather.</summary>
public sealed record TrackConditionData
{
    public RaceTrackCondition Condition { get; set; }

    /// <summary>Fog, rain and dust.</summary>
    public AssetReference<SceneObject>? Prefab { get; set; }

    /// <summary>How strong the weather is, 0 to 1.</summary>
    public float Weight { get; set; }
}
