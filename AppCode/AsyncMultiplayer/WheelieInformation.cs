namespace PDLX.AsyncMultiplayer;

/// <summary>A recorded wheelie; all zero when the car made none.</summary>
/// <param name="Time">Seconds since the recording began.</param>
public sealed record WheelieInformation(float Time = 0f, float MaxAngle = 0f, float RiseDuration = 0f, float SettleDuration = 0f);
