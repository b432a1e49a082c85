/*
 * Holds the plain functions that OperatorSelection puts into operator nodes; bitwise operators and
 * shifts pass their operands through ToInt and so work on 32 bits, dropping fractions.
 */
namespace Lattix.Util.VKS.Parser;

/// <summary>What the operators compute from numbers. Truth values are 1 and 0.</summary>
internal static class NumberOperations
{
    private const double ApproximatelyZero = 1e-15;

    public static double Add(double a, double b) => a + b;

    public static double Subtract(double a, double b) => a - b;

    public static double Multiply(double a, double b) => a * b;

    public static double Divide(double a, double b) => a / b;

    public static double Remainder(double a, double b) => a % b;

    /// <summary>
    /// For 6.9 and 3.2 this is 6 &amp; 3, which gives 2.
    /// </summary>
    public static double And(double a, double b) => ToInt(a) & ToInt(b);

    public static double Or(double a, double b) => ToInt(a) | ToInt(b);

    public static double ExclusiveOr(double a, double b) => ToInt(a) ^ ToInt(b);

    /// <summary>
    /// Only the low five bits of the count matter, so 1 shifted by 33 gives 2.
    /// </summary>
    public static double ShiftLeft(double a, double b) => ToInt(a) << ToInt(b);

    public static double ShiftRight(double a, double b) => ToInt(a) >> ToInt(b);

    public static double Less(double a, double b) => a < b ? 1.0 : 0.0;

    public static double Greater(double a, double b) => a > b ? 1.0 : 0.0;

    public static double LessOrEqual(double a, double b) => a <= b ? 1.0 : 0.0;

    public static double GreaterOrEqual(double a, double b) => a >= b ? 1.0 : 0.0;

    public static double Equal(double a, double b) => a == b ? 1.0 : 0.0;

    /// <summary>
    /// Not-a-number equals nothing, itself included, so this gives 1 for it where Equal gives 0.
    /// </summary>
    public static double NotEqual(double a, double b) => a == b ? 0.0 : 1.0;

    /// <summary>
    /// The tolerance is absolute: 0.1 + 0.2 passes for 0.3, but around 1000 neighbouring doubles
    /// already lie further apart. Two equal infinities give 0, since their difference is not a
    /// number.
    /// </summary>
    public static double Approximately(double a, double b) => Math.Abs(a - b) < ApproximatelyZero ? 1.0 : 0.0;

    public static double Not(double a) => a == 0.0 ? 1.0 : 0.0;

    public static double Complement(double a) => ~ToInt(a);

    /// <summary>The whole part; positive infinity gives the smallest number, and whatever else is out of range the nearest one.</summary>
    public static int ToInt(double number) => double.IsPositiveInfinity(number) ? int.MinValue : (int)number;
}
