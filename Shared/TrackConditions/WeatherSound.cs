using Engine.Assets;
using Engine.Audio;
using Lattix.Util.Content;

namespace PDLX.Shared.TrackConditions;

/// <summary>A loop that is as loud as its weather is strong.</summary>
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
