namespace Engine.Rendering.Cameras;

/// <summary>Shakes a virtual camera like a hand or a rough road.</summary>
public sealed class CameraNoise : CameraBehavior
{
    private float time;

    public override CameraStage Stage => CameraStage.Noise;

    /// <summary>Scales the shake; 0 keeps the camera still.</summary>
    public float AmplitudeGain { get; set; } = 1f;

    public float FrequencyGain { get; set; } = 1f;

    /// <summary>Metres of sway at an amplitude of 1.</summary>
    public Vector3 PositionAmplitude { get; set; } = new(0.04f, 0.05f, 0.02f);

    /// <summary>Degrees of turn about x, y and z at an amplitude of 1.</summary>
    public Vector3 RotationAmplitude { get; set; } = new(0.9f, 0.7f, 0.8f);

    /// <summary>Shakes a second at a frequency of 1.</summary>
    public float Frequency { get; set; } = 5f;

    protected internal override void Apply(VirtualCamera camera, ref CameraState state, float deltaTime)
    {
        time += Math.Max(deltaTime, 0f) * Frequency * FrequencyGain;
        if (AmplitudeGain == 0f)
            return;

        state.Shake += PositionAmplitude * new Vector3(Wave(0f), Wave(1f), Wave(2f)) * AmplitudeGain;
        state.ShakeTurn *= Rotations.FromEulerDegrees(RotationAmplitude * new Vector3(Wave(3f), Wave(4f), Wave(5f)) * AmplitudeGain);
    }

    /// <summary>Sums waves of incommensurate frequencies, so that the shake never repeats.</summary>
    private float Wave(float channel)
    {
        var t = (time + (channel * 17.3f)) * MathF.Tau;
        return (MathF.Sin(t) * 0.5f) + (MathF.Sin(t * 0.437f) * 0.35f) + (MathF.Sin(t * 1.93f) * 0.15f);
    }
}
