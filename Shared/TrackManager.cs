using Engine.Splines;

namespace PDLX.Shared;

/// <summary>Gives the strip its length.</summary>
public sealed class TrackManager : Component
{
    /// <summary>Smaller changes of the length are ignored, in metres.</summary>
    private const float SmallestChange = 10f;

    private const int FarKnot = 1;

    private float lastLength;

    /// <summary>The object with the spline, which begins at the near end.</summary>
    public SceneObject? Track { get; set; }

    public Transform? FinishLine { get; set; }

    /// <summary>How far the strip continues behind the finish.</summary>
    public float ExtraLength { get; set; } = 100f;

    /// <param name="newLength">From the start to the finish.</param>
    public void UpdateTrackLength(float newLength)
    {
        if (MathF.Abs(newLength - lastLength) < SmallestChange)
            return;

        lastLength = newLength;
        if (Track?.GetComponent<SplineContainer>()?.Spline is { } spline)
        {
            var knot = spline.Knots[FarKnot];
            spline.SetKnot(FarKnot, knot with { Position = knot.Position with { Z = newLength + ExtraLength } });
        }

        if (FinishLine is { } line)
            line.Position = line.Position with { Z = newLength };
    }
}
