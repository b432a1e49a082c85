namespace Lattix.Util;

/// <summary>Numbers in double precision.</summary>
public static class Mathd
{
    /// <summary>Passes NaN on, and takes limits in the wrong order without complaint.</summary>
    public static double Clamp(double value, double min, double max) => value < min ? min : value > max ? max : value;

    /// <summary>Halves go to the even number.</summary>
    public static int RoundToInt(double value) => (int)Math.Round(value);
}
