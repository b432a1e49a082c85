/*
 * Checks that a spline is walked at even speed and that moving a knot is announced. One spline of
 * three knots is measured in 40 steps, then its last knot is moved. The change event is static, so
 * the listener is taken off again in the finally block, or it would hear the splines of other
 * tests.
 */
using Engine.Splines;

namespace Tests.Engine.Splines;

public class SplineTests
{
    [Fact]
    public void Even_steps_are_evenly_long_and_a_moved_knot_is_announced()
    {
        var spline = new Spline(
            SplineKnot.Corner(Vector3.Zero),
            new SplineKnot(new Vector3(0, 0, 30), new Vector3(0, 0, -10), new Vector3(0, 0, 10)),
            new SplineKnot(new Vector3(30, 0, 60), new Vector3(-20, 0, 0), default)
        );
        var heard = new List<int>();
        Spline.Changed += Hear;
        try
        {
            // Equal steps of the parameter must cover equal distances, each a fortieth of the
            // length, although the knots are unevenly curved.
            Assert.All(Enumerable.Range(0, 40), step => Assert.Equal(spline.Length / 40, Distance(step / 40f, (step + 1) / 40f), 0.05f));
            Assert.True(spline.TryEvaluate(1, out var end, out var ahead, out var up));
            Assert.Equal((new Vector3(30, 0, 60), Vector3.UnitY), (end, up));

            // All knots and tangents now lie along Z, so the length is simply the distance of 400.
            spline.SetKnot(2, SplineKnot.Corner(new Vector3(0, 0, 400)));
            Assert.Equal(400f, spline.Length, 0.01f);
            Assert.Equal([2], heard);
            // A single knot makes no curve, and evaluating it reports failure.
            Assert.False(new Spline(SplineKnot.Corner(default)).TryEvaluate(0.5f, out _, out _, out _));
        }
        finally
        {
            Spline.Changed -= Hear;
        }

        void Hear(Spline changed, int knot) => heard.Add(knot);

        float Distance(float from, float to)
        {
            spline.TryEvaluate(from, out var start, out _, out _);
            spline.TryEvaluate(to, out var end, out _, out _);
            return Vector3.Distance(start, end);
        }
    }
}
