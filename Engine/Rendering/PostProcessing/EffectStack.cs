/*
 * Combines the profiles of many volumes into one set of effects. Blend resets the effects, sorts
 * the volumes by rising priority and lets each profile pull the matching effects towards its own
 * values by the volume's weight. The order matters, because a later volume acts on what earlier
 * ones left behind.
 */
namespace Engine.Rendering.PostProcessing;

/// <summary>The effects as they act on a picture: one of each kind, blended from all volumes.</summary>
public sealed class EffectStack
{
    private readonly List<Volume> inOrder = [];
    /// <summary>
    /// Holds the same objects as the properties, whose initializers run before the constructor
    /// body. An effect missing from this list is neither reset nor blended.
    /// </summary>
    private readonly VolumeEffect[] effects;

    public EffectStack() =>
        effects = [
            Tonemapping,
            Bloom,
            DepthOfField,
            FilmGrain,
            ColorAdjustments,
            ShadowsMidtonesHighlights,
            Vignette,
            WhiteBalance,
            SplitToning,
            ChromaticAberration,
            LensDistortion,
            MotionBlur,
            SmoothMotionBlur,
        ];

    public Tonemapping Tonemapping { get; } = new();

    public Bloom Bloom { get; } = new();

    public DepthOfField DepthOfField { get; } = new();

    public FilmGrain FilmGrain { get; } = new();

    public ColorAdjustments ColorAdjustments { get; } = new();

    public ShadowsMidtonesHighlights ShadowsMidtonesHighlights { get; } = new();

    public Vignette Vignette { get; } = new();

    public WhiteBalance WhiteBalance { get; } = new();

    public SplitToning SplitToning { get; } = new();

    public ChromaticAberration ChromaticAberration { get; } = new();

    public LensDistortion LensDistortion { get; } = new();

    public MotionBlur MotionBlur { get; } = new();

    public SmoothMotionBlur SmoothMotionBlur { get; } = new();

    public void Blend(ReadOnlySpan<Volume> volumes)
    {
        // The effects live on between calls, so without a reset the previous result would leak
        // into this one.
        foreach (var effect in effects)
            effect.Reset();

        Sort(volumes);
        foreach (var volume in inOrder)
        {
            var weight = Math.Clamp(volume.Weight, 0f, 1f);
            if (weight > 0f && volume.ProfileInForce is { } profile)
                Blend(profile, weight);
        }
    }

    private void Blend(VolumeProfile profile, float weight)
    {
        for (var i = 0; i < profile.Effects.Count; i++)
        {
            var change = profile.Effects[i];
            if (!change.IsActive)
                continue;

            foreach (var effect in effects)
            {
                // Matches the exact type, so a change whose type is not in the list has no effect.
                if (effect.GetType() == change.GetType())
                    effect.Approach(change, weight);
            }
        }
    }

    /// <summary>Sorts by priority and keeps the order of equals.</summary>
    private void Sort(ReadOnlySpan<Volume> volumes)
    {
        inOrder.Clear();
        foreach (var volume in volumes)
        {
            var place = inOrder.Count;
            // Moves past strictly higher priorities only, which keeps equals in order: priorities
            // 1, 0, 1 become 0, first 1, second 1.
            while (place > 0 && inOrder[place - 1].Priority > volume.Priority)
                place--;
            inOrder.Insert(place, volume);
        }
    }
}
