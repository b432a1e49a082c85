namespace Engine.UI.Animation;

/// <param name="Path">Names of the objects on the way down from the animator's, with "/" between them; empty for its own.</param>
/// <param name="Curve">The property's value over the seconds of the clip.</param>
public sealed record AnimationTrack(string Path, AnimatedProperty Property, AnimationCurve Curve)
{
    /// <summary>A track between two values that slows down towards its end.</summary>
    public static AnimationTrack EaseOut(
        string path,
        AnimatedProperty property,
        float from,
        float to,
        float endSeconds,
        float startSeconds = 0f
    ) =>
        new(
            path,
            property,
            new AnimationCurve(
                new CurveKey(startSeconds, from, 0f, 3f * (to - from) / (endSeconds - startSeconds)),
                new CurveKey(endSeconds, to)
            )
        );

    /// <summary>A track between two values that speeds up towards its end.</summary>
    public static AnimationTrack EaseIn(
        string path,
        AnimatedProperty property,
        float from,
        float to,
        float endSeconds,
        float startSeconds = 0f
    ) =>
        new(
            path,
            property,
            new AnimationCurve(
                new CurveKey(startSeconds, from),
                new CurveKey(endSeconds, to, 3f * (to - from) / (endSeconds - startSeconds))
            )
        );

    /// <summary>Holds one value while the clip plays.</summary>
    public static AnimationTrack Hold(string path, AnimatedProperty property, float value) =>
        new(path, property, AnimationCurve.Constant(value));
}
