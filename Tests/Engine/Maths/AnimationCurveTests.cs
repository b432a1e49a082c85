/*
 * Checks that a smooth curve passes through its points, stays between the values of each
 * neighbouring pair and holds its end values outside its time range. The points include a drop of
 * 0.2 within 0.01 of time and a level stretch, where a plain spline would overshoot.
 */
namespace Tests.Engine.Maths;

public class AnimationCurveTests
{
    /// <summary>A car body bulges where its curves overshoot.</summary>
    [Fact]
    public void A_smooth_curve_meets_its_points_and_never_leaves_the_room_between_neighbours()
    {
        (float Time, float Value)[] points = [(-1.3f, 0.9f), (-0.4f, 1f), (-0.39f, 0.8f), (1f, 0.8f), (2.2f, 0.2f), (3.5f, 0.95f)];
        var curve = AnimationCurve.Smooth(points);

        foreach (var (from, to) in points.Zip(points.Skip(1)))
        {
            Assert.Equal(from.Value, curve.Evaluate(from.Time), 4);
            // Samples each stretch in twentieths; on the level one from 0.8 to 0.8 only the
            // tolerance of 1e-4 is left as room.
            for (var share = 0f; share <= 1f; share += 0.05f)
            {
                var value = curve.Evaluate(float.Lerp(from.Time, to.Time, share));
                Assert.InRange(value, Math.Min(from.Value, to.Value) - 1e-4f, Math.Max(from.Value, to.Value) + 1e-4f);
            }
        }

        Assert.Equal(0.9f, curve.Evaluate(-5f));
        Assert.Equal(0.95f, curve.Evaluate(5f));
    }
}
