namespace PDLX.Gameplay.Cars;

/// <summary>The sideways push that keeps a car in its lane: zero near the middle, growing towards the edges.</summary>
public static class LaneEdgeForcefield
{
    private const float ShortestRamp = 0.01f;

    /// <param name="offset">Metres from the middle, positive to the right.</param>
    /// <returns>Metres per second squared, positive to the right.</returns>
    public static float GetAcceleration(VehicleConfigurationData config, float offset)
    {
        var distance = MathF.Abs(offset);
        var (start, full) = (config.LaneEdgeForcefieldRampStartAbsLocalX, config.LaneEdgeForcefieldFullStrengthAbsLocalX);
        if (distance <= config.LaneEdgeForcefieldDeadzoneAbsLocalX || distance <= start)
            return 0f;

        var strength = Math.Clamp((distance - start) / (start < full ? full - start : ShortestRamp), 0f, 1f);
        return -MathF.Sign(offset) * strength * strength * Math.Max(0f, config.LaneEdgeForcefieldMaxAccelMps2);
    }
}
