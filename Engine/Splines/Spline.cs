namespace Engine.Splines;

/// <param name="TangentIn">From the knot to the handle that bends the way to it.</param>
/// <param name="TangentOut">From the knot to the handle that bends the way on.</param>
public readonly record struct SplineKnot(Vector3 Position, Vector3 TangentIn, Vector3 TangentOut)
{
    /// <summary>The up direction at this knot.</summary>
    public Vector3 Up { get; init; } = Vector3.UnitY;

    /// <summary>A knot without tangents; segments between such knots are straight.</summary>
    public static SplineKnot Corner(Vector3 position) => new(position, default, default);
}

/// <summary>A path through knots, made of cubic Bézier segments.</summary>
public sealed class Spline
{
    private const int StepsPerStretch = 64;

    private readonly List<SplineKnot> knots;

    /// <summary>The cumulative length at each sample; null after a change.</summary>
    private float[]? lengths;

    public Spline(params IEnumerable<SplineKnot> knots) => this.knots = [.. knots];

    /// <summary>Raised when a knot of any spline changes, with the knot's index.</summary>
    public static event Action<Spline, int>? Changed;

    public IReadOnlyList<SplineKnot> Knots => knots;

    public float Length => Lengths is [.., var whole] ? whole : 0f;

    private float[] Lengths => lengths ??= Measure();

    public void SetKnot(int index, SplineKnot knot)
    {
        knots[index] = knot;
        Announce(index);
    }

    public void Add(SplineKnot knot)
    {
        knots.Add(knot);
        Announce(knots.Count - 1);
    }

    public void RemoveAt(int index)
    {
        knots.RemoveAt(index);
        Announce(index);
    }

    /// <param name="at">0 at the start, 1 at the end, even steps in between as the way is long.</param>
    /// <param name="tangent">Points ahead; its length is that of the curve's own speed and may be 0 at a corner.</param>
    /// <returns>False when there are fewer than two knots.</returns>
    public bool TryEvaluate(float at, out Vector3 position, out Vector3 tangent, out Vector3 up)
    {
        (position, tangent, up) = (default, default, Vector3.UnitY);
        if (knots.Count < 2)
            return false;

        var place = FindPlace(Math.Clamp(at, 0f, 1f) * Length);
        var stretch = Math.Min((int)place, knots.Count - 2);
        var t = place - stretch;
        (position, tangent) = (PointOf(stretch, t), TangentOf(stretch, t));
        up = Vector3.Normalize(Vector3.Lerp(knots[stretch].Up, knots[stretch + 1].Up, t));
        return true;
    }

    private void Announce(int index)
    {
        lengths = null;
        Changed?.Invoke(this, index);
    }

    /// <summary>The segment and the fraction of it at a distance from the start.</summary>
    private float FindPlace(float distance)
    {
        var step = Array.BinarySearch(Lengths, distance);
        if (step >= 0)
            return (float)step / StepsPerStretch;

        step = Math.Min(~step, Lengths.Length - 1);
        var (from, to) = (Lengths[step - 1], Lengths[step]);
        return (step - 1 + ((distance - from) / (to - from))) / StepsPerStretch;
    }

    private float[] Measure()
    {
        if (knots.Count < 2)
            return [];

        var measured = new float[((knots.Count - 1) * StepsPerStretch) + 1];
        var last = knots[0].Position;
        for (var step = 1; step < measured.Length; step++)
        {
            var point = PointOf((step - 1) / StepsPerStretch, (((step - 1) % StepsPerStretch) + 1f) / StepsPerStretch);
            measured[step] = measured[step - 1] + Vector3.Distance(last, point);
            last = point;
        }

        return measured;
    }

    private Vector3 PointOf(int stretch, float t)
    {
        var (a, b, c, d) = HandlesOf(stretch);
        var s = 1f - t;
        return (a * (s * s * s)) + (b * (3f * s * s * t)) + (c * (3f * s * t * t)) + (d * (t * t * t));
    }

    private Vector3 TangentOf(int stretch, float t)
    {
        var (a, b, c, d) = HandlesOf(stretch);
        var s = 1f - t;
        return ((b - a) * (3f * s * s)) + ((c - b) * (6f * s * t)) + ((d - c) * (3f * t * t));
    }

    private (Vector3 A, Vector3 B, Vector3 C, Vector3 D) HandlesOf(int stretch)
    {
        var (from, to) = (knots[stretch], knots[stretch + 1]);
        return (from.Position, from.Position + from.TangentOut, to.Position + to.TangentIn, to.Position);
    }
}
