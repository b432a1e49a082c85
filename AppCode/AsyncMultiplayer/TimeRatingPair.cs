using PDLX.Gameplay.Timing;

namespace PDLX.AsyncMultiplayer;

/// <param name="Time">Seconds since the recording began.</param>
public readonly record struct TimeRatingPair(float Time, QTEResult Rating);
