/*
 * Checks the random numbers, the noise and the angle smoothing by properties that must hold over
 * many samples or steps, with fixed inputs so that each run gives the same result.
 */
namespace Tests.Engine.Maths;

public class ChanceAndMotionTests
{
    [Fact]
    public void Chance_can_be_kept_and_repeated_in_every_form()
    {
        var random = new SeededRandom(7);
        var kept = random.State;
        var first = Draw();
        Assert.NotEqual(first, Draw());
        // Putting the state back must repeat the whole series, across the different kinds of draw.
        random.State = kept;
        Assert.Equal(first, Draw());

        var dice = Enumerable.Range(0, 60_000).Select(_ => random.Next(1, 7)).CountBy(side => side).ToDictionary();
        Assert.Equal(6, dice.Count);
        // 60,000 rolls give about 10,000 per side; chance alone strays by roughly 90, so 500 is a
        // wide margin.
        Assert.All(dice.Values, count => Assert.InRange(count, 9_500, 10_500));

        string Draw() =>
            $"{random.Next()} {random.Next(5, 900)} {random.NextInt64()} {random.NextDouble()} {random.NextSingle()} {random.Between(-3, 3)}";
    }

    [Fact]
    public void Noise_is_smooth_fills_its_range_and_stays_in_it()
    {
        var (lowest, highest, steepest) = (1f, 0f, 0f);
        for (var i = -50_000; i < 50_000; i++)
        {
            var here = PerlinNoise.At(i * 0.01f, i * 0.0137f);
            (lowest, highest) = (Math.Min(lowest, here), Math.Max(highest, here));
            // Two places 0.001 apart may differ by 0.005 at most, a slope of 5; a jump at a cell
            // border would exceed it.
            steepest = Math.Max(steepest, Math.Abs(here - PerlinNoise.At((i * 0.01f) + 0.001f, i * 0.0137f)));
        }

        Assert.InRange(lowest, 0f, 0.15f);
        Assert.InRange(highest, 0.85f, 1f);
        Assert.InRange(steepest, 0f, 0.005f);
    }

    [Theory]
    [InlineData(0.1f)]
    [InlineData(0.01f)]
    public void Smoothing_arrives_without_swinging_whatever_the_frame(float deltaTime)
    {
        // The short way from 350 to 10 degrees leads up to 370, so the angle is not wrapped. After
        // 0.2 seconds, in 2 or 20 steps, it should stand near 361.88.
        var (angle, velocity, last) = (350f, 0f, 350f);
        // The small margin keeps rounding in the summed time from adding one step too many.
        for (var time = 0f; time < 0.2f - 1e-4f; time += deltaTime)
        {
            angle = Smoothing.DampAngle(angle, 10f, ref velocity, 0.2f, deltaTime);
            Assert.InRange(angle, last, 370f);
            last = angle;
        }

        // A critically damped spring has (1 + 2) / e^2 of its way left after the smoothing time.
        Assert.Equal(370f - (20f * 3f / MathF.Exp(2f)), angle, 0.01f);
    }
}
