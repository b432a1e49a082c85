namespace PDLX.Gameplay.Timing;

/// <summary>How wide the windows around the ideal value are, from edge to edge.</summary>
public sealed record QTEDifficulty
{
    public float Window { get; set; }

    public float GoodWindow { get; set; }

    public float PerfectWindow { get; set; }

    /// <summary>Its share of the scale from the hardest to the easiest.</summary>
    public float Weight { get; set; }
}
