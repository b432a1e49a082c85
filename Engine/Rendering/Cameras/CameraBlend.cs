namespace Engine.Rendering.Cameras;

public enum CameraBlendStyle
{
    Cut,
    EaseInOut,
    EaseIn,
    EaseOut,
    Linear,
    Custom,
}

/// <summary>How the view blends from one virtual camera to another.</summary>
/// <param name="Curve">From 0 to 1 over a time from 0 to 1, for <see cref="CameraBlendStyle.Custom"/>.</param>
public readonly record struct CameraBlend(CameraBlendStyle Style, float Seconds, AnimationCurve? Curve = null)
{
    public static CameraBlend Cut => new(CameraBlendStyle.Cut, 0f);

    public bool IsCut => Style == CameraBlendStyle.Cut || Seconds <= 0f;

    /// <summary>How much of the new camera shows after a share of the time.</summary>
    public float Evaluate(float t)
    {
        t = Math.Clamp(t, 0f, 1f);
        return Style switch
        {
            CameraBlendStyle.Cut => 1f,
            CameraBlendStyle.EaseInOut => t * t * (3f - (2f * t)),
            CameraBlendStyle.EaseIn => t * t * t,
            CameraBlendStyle.EaseOut => 1f - ((1f - t) * (1f - t) * (1f - t)),
            CameraBlendStyle.Custom when Curve is not null => Curve.Evaluate(t),
            _ => t,
        };
    }
}

/// <summary>A blend for certain cameras; an empty name stands for any.</summary>
public sealed record CustomCameraBlend(string From, string To, CameraBlend Blend);
