namespace PDLX.RaceEvents;

/// <summary>One race of an event.</summary>
public sealed record RaceSetupData
{
    public RaceTrack? Track { get; set; }

    /// <summary>How high the sun stands, in degrees.</summary>
    public float Altitude { get; set; } = 90f;

    public float Azimuth { get; set; }

    public RaceTrackCondition WeatherCondition { get; set; }

    public RaceEventOpponentModifier OpponentModifier { get; set; } = new();
}
