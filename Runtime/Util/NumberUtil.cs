namespace Lattix.Util;

public static class NumberUtil
{
    /// <summary>The truth of a number in the script language: neither 0 nor not-a-number.</summary>
    public static bool IsNonZero(double value) => value != 0.0 && !double.IsNaN(value);
}
