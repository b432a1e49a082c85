namespace Engine.Rendering.Timelines;

/// <summary>Something that a timeline moves as its time goes on.</summary>
public abstract class TimelineTrack
{
    /// <summary>When the last thing of this track happens, in seconds.</summary>
    public abstract float Duration { get; }

    public abstract void Apply(float time);
}

/// <summary>Moves any number along a curve.</summary>
public sealed class CurveTrack(AnimationCurve curve, Action<float> apply) : TimelineTrack
{
    public override float Duration => curve.Duration;

    public override void Apply(float time) => apply(curve.Evaluate(time));
}

public readonly record struct PoseKey(float Time, Vector3 Position, Vector3 EulerAngles);

/// <summary>Moves an object from pose to pose, softly through each of them, relative to its parent.</summary>
public sealed class PoseTrack(Transform target, params PoseKey[] keys) : TimelineTrack
{
    private readonly AnimationCurve[] position = Curves(keys, key => key.Position);
    private readonly AnimationCurve[] angles = Curves(keys, key => key.EulerAngles);

    public override float Duration => keys.Length > 0 ? keys[^1].Time : 0f;

    public override void Apply(float time)
    {
        target.LocalPosition = Evaluate(position, time);
        target.LocalRotation = Rotations.FromEulerDegrees(Evaluate(angles, time));
    }

    private static Vector3 Evaluate(AnimationCurve[] curves, float time) =>
        new(curves[0].Evaluate(time), curves[1].Evaluate(time), curves[2].Evaluate(time));

    private static AnimationCurve[] Curves(PoseKey[] keys, Func<PoseKey, Vector3> read) =>
        [.. Enumerable.Range(0, 3).Select(axis => AnimationCurve.Smooth([.. keys.Select(key => (key.Time, read(key)[axis]))]))];
}

/// <summary>A named moment of a timeline.</summary>
public sealed record TimelineSignal(string Name, float Time);
