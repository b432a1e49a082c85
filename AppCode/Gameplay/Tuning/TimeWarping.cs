namespace PDLX.Gameplay.Tuning;

/// <summary>How a car that runs to a set time spreads its pace over the strip.</summary>
public enum TimeWarping
{
    Normal = 0,
    FastStartSlowEnd = 1,
    SlowStartFastEnd = 2,
    FastStartFastEnd = 3,
    SlowStartSlowEnd = 4,
    RandomFromList = 5,
}
