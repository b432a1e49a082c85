using Lattix.Util.Maths;

namespace PDLX.Gameplay.Cars;

/// <summary>Lets a car swing from side to side before it launches, and more wildly while its tyres spin.</summary>
internal sealed class LaunchFishtail
{
    private float noiseTime;
    private float frequency;
    private float amplitude;
    private double endsAt;

    /// <summary>Keeps its last value when the swinging ends.</summary>
    public float Angle { get; private set; }

    public void Begin(float frequency, float amplitude)
    {
        this.frequency = frequency;
        this.amplitude = amplitude;
        noiseTime = SeededRandom.Shared.Between(0f, 1000f);
        endsAt = double.PositiveInfinity;
        Angle = 0f;
    }

    public void SpinUntil(double time, float amplitudeFactor)
    {
        amplitude *= amplitudeFactor;
        endsAt = time;
    }

    public void End() => amplitude = 0f;

    public void Reset()
    {
        End();
        Angle = 0f;
    }

    /// <param name="offset">What the driver steers against it.</param>
    public void Advance(double now, float deltaTime, float offset)
    {
        if (now >= endsAt)
            End();
        if (amplitude == 0f)
            return;

        noiseTime += frequency * deltaTime;
        Angle = (MathUtilities.SimplexNoise1D(noiseTime) * amplitude) + offset;
    }
}
