namespace PDLX.Shared;

/// <summary>Where a recorded car was at a moment.</summary>
/// <param name="Time">Seconds since the launch.</param>
/// <param name="Position">Metres from where it was launched.</param>
/// <param name="Rotation">Its heading, in degrees.</param>
/// <param name="Velocity">Metres per second.</param>
public readonly record struct CarPositionKey(float Time, float Position, float Rotation, float Velocity);
