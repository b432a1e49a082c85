namespace PDLX.Analytics;

/// <summary>How well the player has driven one race so far.</summary>
public sealed class DrivingRecord
{
    public bool PerfectLaunchTiming { get; set; }

    public bool PerfectLaunchRevs { get; set; }

    public int Shifts { get; set; }

    public int PerfectShifts { get; set; }
}
