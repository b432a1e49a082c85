namespace PDLX.Gameplay.Timing;

/// <summary>How well a launch or a shift was timed. Replays store the names.</summary>
public enum QTEResult
{
    None = 0,
    Perfect = 1,
    Good = 2,
    Early = 3,
    Late = 4,
    Missed = 5,

    /// <summary>The car left before green and may do so.</summary>
    Redlight = 6,
}
