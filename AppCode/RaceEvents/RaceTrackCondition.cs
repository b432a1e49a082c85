namespace PDLX.RaceEvents;

/// <summary>The weather of a race. The numbers are stored.</summary>
public enum RaceTrackCondition
{
    Clear = 0,
    Rainy = 1,
}
