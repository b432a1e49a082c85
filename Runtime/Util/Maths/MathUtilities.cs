namespace Lattix.Util.Maths;

/// <summary>Series, averages, easing, random numbers and noise.</summary>
public static partial class MathUtilities
{
    private const float DegreesToRadians = 0.017453292f;

    private static readonly int[] factorials = [1, 1, 2, 6, 24, 120, 720, 5040, 40320, 362880, 3628800, 39916800, 479001600];

    /// <summary>A random number of the normal distribution around 0 with deviation 1.</summary>
    public static float randomNormal
    {
        get
        {
            var pair = World.State<NormalPair>();
            if (pair.Second is { } spare)
            {
                pair.Second = null;
                return spare;
            }

            float u,
                v,
                square;
            do
            {
                u = (2f * SeededRandom.Shared.NextSingle()) - 1f;
                v = (2f * SeededRandom.Shared.NextSingle()) - 1f;
                square = (u * u) + (v * v);
            } while (square is <= 0f or >= 1f);

            var factor = MathF.Sqrt(-2f * MathF.Log(square) / square);
            pair.Second = v * factor;
            return u * factor;
        }
    }

    /// <summary>Also true for 0.</summary>
    public static bool IsPowerOfTwo(int i) => (i & (i - 1)) == 0;

    /// <summary>Later numbers weigh more when the exponent is below 1.</summary>
    public static float ExponentiallyWeightedAverage(float exponent, IReadOnlyList<float> numbers)
    {
        if (numbers.Count == 0)
            return 0f;

        var (sum, weight) = (0f, 0f);
        foreach (var number in numbers)
        {
            sum = (sum * exponent) + number;
            weight = (weight * exponent) + 1f;
        }

        return sum / weight;
    }

    /// <summary>What is left of a value after time <paramref name="t"/> at speed <paramref name="s"/>.</summary>
    public static float Decay(float v, float t, float s) => v / MathF.Exp(t * s);

    public static float DecayToward(float value, float targetValue, float t, float s) =>
        targetValue - ((targetValue - value) / MathF.Exp(t * s));

    /// <summary>Whether the way from <paramref name="refV"/> to <paramref name="v"/> goes clockwise; a straight line counts as it.</summary>
    public static bool IsClockwise(Vector2 v, Vector2 refV) => !(v.Y * refV.X > v.X * refV.Y);

    /// <summary>Turns counter-clockwise.</summary>
    public static Vector2 RotateVector2(Vector2 v, float degreeRotation)
    {
        var (sin, cos) = MathF.SinCos(degreeRotation * DegreesToRadians);
        return new Vector2((v.X * cos) - (v.Y * sin), (v.X * sin) + (v.Y * cos));
    }

    /// <summary>The height of the bell curve at <paramref name="x"/>; 1 at its middle.</summary>
    public static float ValInGaussianDistribution(float mu, float sigma, float x) =>
        MathF.Exp(-((x - mu) * (x - mu)) / (2f * sigma * sigma));

    /// <summary>How many ways there are to choose <paramref name="k"/> of <paramref name="n"/> things.</summary>
    public static int Binomial(int n, int k)
    {
        var product = 1;
        for (var factor = Math.Max(k, n - k) + 1; factor <= n; factor++)
            product *= factor;
        return product / Factorial(Math.Min(k, n - k));
    }

    /// <param name="n">0 to 12.</param>
    public static int Factorial(int n) => factorials[n];

    public static int NaturalSum(int max) => (max + (max * max)) / 2;

    public static int NaturalSum(int min, int max) => ((max + (max * max)) / 2) - (min * (min - 1) / 2);

    /// <summary>Adds up <paramref name="min"/> and as many further numbers, each one step higher.</summary>
    public static int Sum(int min, int stepCount, int step) =>
        stepCount < 1 ? min : ((stepCount + 1) * ((2 * min) + (stepCount * step))) >> 1;

    /// <summary>The row that holds the <paramref name="n"/>th thing when each row holds one more than the last.</summary>
    public static int TriangleNumberIndex(int n) => (int)((Math.Sqrt((8.0 * n) + 1.0) - 1.0) * 0.5);

    public static double RoundMultiple(double m, double divisorAndMultiplicand) =>
        Math.Round(m / divisorAndMultiplicand) * divisorAndMultiplicand;

    /// <summary>Eases in and out between 0 and 1; the higher the power, the steeper the middle.</summary>
    public static float TweenTime(float currentTime, float tweeningPower)
    {
        var time = 2f * currentTime;
        return time < 1f ? 0.5f * MathF.Pow(time, tweeningPower) : 0.5f * (2f - MathF.Pow(2f - time, tweeningPower));
    }

    /// <returns>How many roots there are; without any both are NaN, a single one is given twice.</returns>
    public static int FindQuadraticRoots(float a, float b, float c, out float root1, out float root2)
    {
        var discriminant = (b * b) - (4f * a * c);
        if (IsApproximatelyZero(discriminant))
            discriminant = 0f;
        if (discriminant < 0f)
        {
            root1 = root2 = float.NaN;
            return 0;
        }

        var spread = MathF.Sqrt(discriminant);
        root1 = (-b - spread) / (2f * a);
        root2 = (spread - b) / (2f * a);
        if (root1 > root2)
            (root1, root2) = (root2, root1);
        return discriminant == 0f ? 1 : 2;
    }

    public static bool IsNaN(Vector3 v) => VectorUtilities.IsNaN(v);

    public static bool IsInfinity(Vector3 v) => VectorUtilities.IsInfinity(v);

    internal static bool IsApproximatelyZero(float value) => value.IsCloseTo(0f);

    /// <summary>The numbers of <see cref="randomNormal"/> are drawn in pairs.</summary>
    private sealed class NormalPair
    {
        public float? Second { get; set; }
    }
}
