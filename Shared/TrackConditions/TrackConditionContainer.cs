namespace PDLX.Shared.TrackConditions;

/// <summary>The root of all effects of one weather condition.</summary>
public sealed class TrackConditionContainer : Component
{
    public float Weight { get; set; } = 1f;

    /// <summary>Shown while the cars race.</summary>
    public ParticleSystem? Dust { get; set; }

    public void SetWeight(float weight)
    {
        Weight = weight;
        foreach (var effect in SceneObject.GetComponentsInChildren<IWeightedTrackCondition>())
            effect.SetWeight(weight);
    }
}
