namespace PDLX.Shared.TrackConditions;

/// <summary>An effect of the weather.</summary>
public interface IWeightedTrackCondition
{
    /// <param name="weight">0 to 1.</param>
    void SetWeight(float weight);
}
