using static PDLX.RaceEvents.RaceEventPoolSaveData;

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

    /// <summary>A run against the clock is decided by its time.</summary>
    /// <param name="raw">What the referee said.</param>
    /// <param name="duration">Seconds from green to the finish.</param>
    public RaceResult GetRaceResult(RaceResult raw, float duration)
    {
        if (raw == RaceResult.PlayerDisqualified || OpponentModifier.Type != RaceEventOpponentModifier.OpponentType.NoOpponent)
            return raw;

        return duration <= OpponentModifier.OpponentTime ? RaceResult.PlayerWon : RaceResult.PlayerLost;
    }
}
