namespace Lattix.Util.Maths;

/// <summary>Numbers in double precision.</summary>
public static class Mathd
{
    /// <summary>Passes NaN on, and takes limits in the wrong order without complaint.</summary>
    public static double Clamp(double value, double min, double max) =>
        value < min ? min
        : value > max ? max
        : value;

    /// <summary>Halves go to the even number.</summary>
    public static int RoundToInt(double value) => (int)Math.Round(value);

    /// <summary>The blend of both numbers; the share of the second is limited to 0..1.</summary>
    public static double Lerp(double a, double b, double t) => a + ((b - a) * Clamp(t, 0.0, 1.0));

    /// <summary>Where the value lies between both numbers, 0 to 1.</summary>
    public static double InverseLerp(double a, double b, double value) => Clamp((value - a) / (b - a), 0.0, 1.0);

    /// <summary>Moves up and down between 0 and the length as t grows.</summary>
    public static double PingPong(double t, double length)
    {
        var position = Repeat(t, 2.0 * length);
        return position <= length ? position : (2.0 * length) - position;
    }

    /// <summary>Starts again at 0 whenever t has grown by the length.</summary>
    public static double Repeat(double t, double length) => t - (Math.Floor(t / length) * length);
}
