/*
 * Loads the clip at start and plays it from the callback once it has arrived; the weight goes
 * straight to the source's volume, so it can be set before the clip is there.
 */
using Engine.Assets;
using Engine.Audio;
using Lattix.Util.Content;

namespace PDLX.Shared.TrackConditions;

/// <summary>A sound loop whose volume follows the strength of the weather.</summary>
public sealed class WeatherSound : Component, IWeightedTrackCondition
{
    public required AssetReference<AudioClip> Clip { get; set; }

    public required AudioSource Source { get; set; }

    public void SetWeight(float weight) => Source.Volume = weight;

    protected override void Start() =>
        ContentLoaderHelper.LoadAudioClip(
            Clip,
            this,
            clip =>
            {
                Source.Clip = clip;
                Source.Play();
            }
        );
}
