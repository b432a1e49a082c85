using Engine.Rendering.PostProcessing;

namespace PDLX.Shared.TrackConditions;

/// <summary>Applies the post-processing of a weather condition, and can blur the distance with it.</summary>
public sealed class TrackConditionVolumeWeightSetter : Component, IWeightedTrackCondition
{
    private DepthOfField? focus;

    public Volume? Volume { get; set; }

    public bool ControlDepthOfField { get; set; }

    // Metres at which the blur begins and is full, in the strongest and in the faintest weather.

    public float MaxStartDepthOfFieldWeight { get; set; }

    public float MaxEndDepthOfFieldWeight { get; set; }

    public float MinStartDepthOfFieldWeight { get; set; }

    public float MinEndDepthOfFieldWeight { get; set; }

    /// <summary>Below 1, faint weather blurs more than its share.</summary>
    public float DepthOfFieldWeightExponent { get; set; } = 0.5f;

    public float Weight { get; private set; }

    public void SetWeight(float weight)
    {
        Weight = weight;
        Volume?.Weight = weight;
        if (!ControlDepthOfField || weight <= 0f)
            return;

        focus ??= Volume?.Profile?.Get<DepthOfField>();
        if (focus is null)
            return;

        // The volume is blended by its weight, so the distances are divided by it.
        var strength = Math.Clamp(MathF.Pow(weight, DepthOfFieldWeightExponent), 0f, 1f);
        focus.GaussianStart.Override(float.Lerp(MinStartDepthOfFieldWeight, MaxStartDepthOfFieldWeight, strength) / weight);
        focus.GaussianEnd.Override(float.Lerp(MinEndDepthOfFieldWeight, MaxEndDepthOfFieldWeight, strength) / weight);
    }
}
