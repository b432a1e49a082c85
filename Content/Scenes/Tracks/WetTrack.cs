/*
 * Passes a track condition's weight, limited to 0 to 1, on to every TrackDaylight in the world's
 * scenes, and sets it back to 0 when disabled.
 */
using PDLX.Shared.TrackConditions;

namespace PDLX.Content.Scenes.Tracks;

/// <summary>Makes the strip of its scene wet, and greys its light.</summary>
public sealed class WetTrack : Component, IWeightedTrackCondition
{
    public void SetWeight(float weight)
    {
        foreach (var daylight in World.Scenes.FindAll<TrackDaylight>())
            daylight.Wetness = Math.Clamp(weight, 0f, 1f);
    }

    protected override void Start()
    {
        // Takes over a weight set before this component started; without a container nothing
        // changes.
        if (SceneObject.GetComponentInParent<TrackConditionContainer>() is { } weather)
            SetWeight(weather.Weight);
    }

    protected override void OnDisabled() => SetWeight(0f);
}
