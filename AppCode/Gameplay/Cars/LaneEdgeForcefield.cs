namespace PDLX.Gameplay.Cars;

/// <summary>The sideways push that keeps a car in its lane: zero near the middle, growing towards the edges.</summary>
public static class LaneEdgeForcefield
{
    private const float ShortestRamp = 0.01f;

    /// <summary>
    /// The share of its sideways speed that a car loses per second at full strength. Without it, cars swing wider each time, and in the
    /// end through the walls.
    /// </summary>
    private const float Braking = 10f;

    /// <param name="offset">Metres from the middle, positive to the right.</param>
    /// <param name="speed">Metres per second sideways, positive to the right.</param>
    /// <returns>Metres per second squared, positive to the right.</returns>
    public static float GetAcceleration(VehicleConfigurationData config, float offset, float speed)
    {
        var distance = MathF.Abs(offset);
        var (start, full) = (config.LaneEdgeForcefieldRampStartAbsLocalX, config.LaneEdgeForcefieldFullStrengthAbsLocalX);
        if (distance <= config.LaneEdgeForcefieldDeadzoneAbsLocalX || distance <= start)
            return 0f;

        var strength = Math.Clamp((distance - start) / (start < full ? full - start : ShortestRamp), 0f, 1f);
        return -strength * strength * ((MathF.Sign(offset) * Math.Max(0f, config.LaneEdgeForcefieldMaxAccelMps2)) + (speed * Braking));
    }
}
