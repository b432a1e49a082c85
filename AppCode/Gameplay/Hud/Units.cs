/*
 * Multiplies metres per second by a fixed factor and names the matching unit, so 10 becomes 36 KPH
 * or about 22.4 MPH.
 */
namespace PDLX.Gameplay.Hud;

/// <summary>Speeds as players read them.</summary>
public static class Units
{
    private const float ToMilesPerHour = 2.23694f;
    private const float ToKilometresPerHour = 3.6f;

    public static float GetDisplaySpeed(float metersPerSecond, bool isImperial) =>
        metersPerSecond * (isImperial ? ToMilesPerHour : ToKilometresPerHour);

    public static string GetDisplaySpeedUnits(bool isImperial) => isImperial ? "MPH" : "KPH";
}
