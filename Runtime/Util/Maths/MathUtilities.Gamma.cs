/*
 * Computes the gamma function and its logarithm for positive numbers. Below 12, Gamma shifts its
 * argument into the range from 1 to 2 and leaves the rest to GammaBetween1And2, except close to 0;
 * from 12 on it takes the exponential of LogGamma. LogGamma in turn uses Gamma below 12 and
 * Stirling's series above. Both must therefore switch at the same number, or they would call each
 * other without end.
 */
namespace Lattix.Util.Maths;

public static partial class MathUtilities
{
    private const double EulerMascheroni = 0.5772156649015329;
    private const double HalfLogTwoPi = 0.9189385332046728;
    private const double LargestGammaArgument = 171.624;

    // A rational approximation of the function between 1 and 2.
    private static readonly double[] GammaNumerator =
    [
        -1.716185138865495,
        24.76565080557592,
        -379.80425647094563,
        629.3311553128184,
        866.9662027904133,
        -31451.272968848367,
        -36144.413418691176,
        66456.14382024054,
    ];

    /// <summary>
    /// The leading coefficient, 1, is left out and comes from the denominator's starting value. The
    /// loop needs as many entries here as in the numerator.
    /// </summary>
    private static readonly double[] GammaDenominator =
    [
        -30.840230011973897,
        315.35062697960416,
        -1015.1563674902192,
        -3107.771671572311,
        22538.11842098015,
        4755.846277527881,
        -134659.9598649693,
        -115132.25967555349,
    ];

    /// <summary>
    /// Factors of 1/x, 1/x^3, 1/x^5 and so on; the order matters.
    /// </summary>
    private static readonly double[] StirlingSeries =
    [
        1.0 / 12,
        -1.0 / 360,
        1.0 / 1260,
        -1.0 / 1680,
        1.0 / 1188,
        -691.0 / 360360,
        1.0 / 156,
        -3617.0 / 122400,
    ];

    /// <summary>The factorial of <c>x - 1</c>, for any number above 0; NaN for others.</summary>
    public static double Gamma(double x)
    {
        if (x <= 0.0)
            return double.NaN;
        if (x < 0.001)
            return 1.0 / (x * (1.0 + (EulerMascheroni * x)));
        if (x >= 12.0)
            return x > LargestGammaArgument ? double.PositiveInfinity : Math.Exp(LogGamma(x));
        // Follows from Gamma(x + 1) = x * Gamma(x).
        if (x < 1.0)
            return GammaBetween1And2(x + 1.0) / x;

        // For 4.5, steps is 3 and start 1.5, so the result is Gamma(1.5) * 1.5 * 2.5 * 3.5.
        var steps = (int)Math.Floor(x) - 1;
        var start = x - steps;
        var result = GammaBetween1And2(start);
        for (var i = 0; i < steps; i++)
            result *= start + i;
        return result;
    }

    public static double LogGamma(double x)
    {
        if (x <= 0.0)
            return double.NaN;
        if (x < 12.0)
            return Math.Log(Math.Abs(Gamma(x)));

        // The series has only odd powers of 1/x, so it is summed in 1/x^2 from the last factor
        // down, and divided by x once at the end.
        var z = 1.0 / (x * x);
        var sum = StirlingSeries[^1];
        for (var i = StirlingSeries.Length - 2; i >= 0; i--)
            sum = (sum * z) + StirlingSeries[i];
        return ((x - 0.5) * Math.Log(x)) - x + HalfLogTwoPi + (sum / x);
    }

    private static double GammaBetween1And2(double y)
    {
        var z = y - 1.0;
        var (numerator, denominator) = (0.0, 1.0);
        for (var i = 0; i < GammaNumerator.Length; i++)
        {
            // Adding before multiplying leaves no constant term, so y = 1 gives exactly 1.
            numerator = (numerator + GammaNumerator[i]) * z;
            denominator = (denominator * z) + GammaDenominator[i];
        }

        return (numerator / denominator) + 1.0;
    }
}
