using Lattix.Util.Maths;

namespace Tests.Runtime.Util.Maths;

public class MathUtilitiesTests
{
    [Fact]
    public void Counting()
    {
        Assert.Equal((10, 1), (MathUtilities.Binomial(5, 2), MathUtilities.Binomial(4, 0)));
        Assert.Equal((24, 3, -1), (MathUtilities.Sum(3, 2, 5), MathUtilities.Sum(3, 0, 5), MathUtilities.Sum(0, 1, -1)));
        Assert.Equal((15, 12), (MathUtilities.NaturalSum(5), MathUtilities.NaturalSum(3, 5)));
        Assert.Equal(
            (1, 1, 2),
            (MathUtilities.TriangleNumberIndex(1), MathUtilities.TriangleNumberIndex(2), MathUtilities.TriangleNumberIndex(3))
        );
        Assert.Equal((20.0, 40.0), (MathUtilities.RoundMultiple(25, 10), MathUtilities.RoundMultiple(35, 10)));
    }

    [Theory]
    [InlineData(1, -3, 2, 1, 2, 2)]
    [InlineData(-1, 3, -2, 1, 2, 2)]
    [InlineData(1, 2, 1, -1, -1, 1)]
    [InlineData(1, 0, 1, float.NaN, float.NaN, 0)]
    public void Quadratic_roots_come_in_order(float a, float b, float c, float first, float second, int count)
    {
        Assert.Equal(count, MathUtilities.FindQuadraticRoots(a, b, c, out var root1, out var root2));
        Assert.Equal((first, second), (root1, root2));
    }

    [Theory]
    [InlineData(0.5, 1.7724538509055161)]
    [InlineData(1, 1)]
    [InlineData(5, 24)]
    [InlineData(11.5, 11899423.083962249)]
    [InlineData(13, 479001600)]
    [InlineData(1e-4, 9999.422883231624)]
    [InlineData(0, double.NaN)]
    [InlineData(200, double.PositiveInfinity)]
    public void Gamma_continues_the_factorials(double x, double expected) =>
        Assert.True(expected.Equals(MathUtilities.Gamma(x)) || Math.Abs((MathUtilities.Gamma(x) / expected) - 1) < 1e-8);

    [Fact]
    public void Noise_is_smooth_and_uses_its_range()
    {
        var highest = new float[3];
        for (var i = 0; i < 20_000; i++)
        {
            var (x, y, z) = (i * 0.0173f - 150f, i * 0.0071f, i * -0.0113f);
            Check(0, MathUtilities.SimplexNoise1D(x), MathUtilities.SimplexNoise1D(x + 1e-3f));
            Check(1, MathUtilities.SimplexNoise2D(x, y), MathUtilities.SimplexNoise2D(x + 1e-3f, y));
            Check(2, MathUtilities.SimplexNoise3D(x, y, z), MathUtilities.SimplexNoise3D(x, y, z + 1e-3f));
        }

        Assert.InRange(highest[0], 0.1f, 0.13f);
        Assert.InRange(highest[1], 0.7f, 1f);
        Assert.InRange(highest[2], 0.7f, 1f);
        Assert.Equal(0f, MathUtilities.SimplexNoise1D(17f));

        void Check(int dimension, float here, float near)
        {
            Assert.InRange(near - here, -0.02f, 0.02f);
            highest[dimension] = Math.Max(highest[dimension], Math.Abs(here));
        }
    }

    [Fact]
    public void Easing_is_slow_at_both_ends()
    {
        Assert.Equal((0.125f, 0.875f), (MathUtilities.TweenTime(0.25f, 2f), MathUtilities.TweenTime(0.75f, 2f)));
    }

    [Fact]
    public void Turning_a_vector_goes_counter_clockwise()
    {
        Assert.True(
            VectorUtilities.CompareEquality(new Vector3(MathUtilities.RotateVector2(Vector2.UnitX, 90f), 0f), Vector3.UnitY, 1e-9f)
        );
        Assert.True(MathUtilities.IsClockwise(Vector2.UnitX, Vector2.UnitY));
        Assert.False(MathUtilities.IsClockwise(Vector2.UnitY, Vector2.UnitX));
    }

    [Theory]
    [InlineData(5, 3, 3)]
    [InlineData(-3, 4, 5)]
    [InlineData(13, 4, 5)]
    public void The_way_to_a_segment_ends_at_its_nearest_point(float x, float y, float distance) =>
        Assert.Equal(
            distance,
            VectorUtilities.DistanceFromPointToSegment(Vector3.Zero, new Vector3(10f, 0f, 0f), new Vector3(x, y, 0f)),
            1e-5f
        );

    [Fact]
    public void Lines_cross_once_unless_they_are_parallel()
    {
        var (a, b) = (new Vector2(0f, 0f), new Vector2(2f, 2f));
        Assert.Equal(new Vector2(3f, 3f), VectorUtilities.FindIntersection(a, b, new Vector2(3f, 0f), new Vector2(3f, 1f)));
        Assert.Null(VectorUtilities.FindIntersection(a, b, new Vector2(1f, 0f), new Vector2(2f, 1f)));
    }

    [Theory]
    [InlineData("1, 2 ,3", true)]
    [InlineData("1 2 3 4", true)]
    [InlineData("1,2", false)]
    [InlineData("1,2,x", false)]
    public void Vectors_are_read_from_text(string text, bool isVector)
    {
        Assert.Equal(isVector, VectorUtilities.TryParse(text, out Vector3 vector));
        Assert.Equal(isVector ? new Vector3(1f, 2f, 3f) : Vector3.Zero, vector);
    }

    [Theory]
    [InlineData(0, 0, 5, true)]
    [InlineData(0, 0, 0.5, false)]
    [InlineData(0, 0, 11, false)]
    [InlineData(0, 0, -5, false)]
    [InlineData(9, 0, 5, true)]
    [InlineData(11, 0, 5, false)]
    [InlineData(0, 6, 5, false)]
    public void A_frustum_holds_what_its_camera_sees(float right, float up, float ahead, bool isInside)
    {
        // Looks along +x, so its right is -z.
        var position = new Vector3(100f, 10f, 0f);
        var point = position + new Vector3(ahead, up, -right);

        Assert.Equal(
            isInside,
            VectorUtilities.IsInFrustum(point, position, Rotations.FromEulerDegrees(0f, 90f, 0f), Vector3.One, 90f, 2f, 1f, 10f)
        );
    }
}
