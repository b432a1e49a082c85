using Engine.UI;
using Engine.UI.Graphics;
using Lattix.Actions;
using PDLX.Gameplay.Timing;

namespace PDLX.Gameplay.Hud;

/// <summary>
/// The gauge for the engine speed: a needle over a coloured band. A frame marks the perfect part of the current window, and lights up as
/// the needle comes near it.
/// </summary>
public sealed class HUDGauge : UiComponent
{
    /// <summary>The scale ends this much above the perfect window.</summary>
    private const float RoomAbovePerfect = 1.025f;

    private const float FarthestGlow = 0.1f;
    private const float NearestGlow = 0.8f;
    private const float PerfectFlashSeconds = 0.5f;
    private const int PerfectFlashes = 2;

    private float currentRotation;
    private float targetRotation;
    private float currentValue;
    private float restingBrightness = 1f;
    private bool isFlashing;
    private QTEWindowRange? window;

    /// <summary>The least and the greatest value on the scale. The greatest follows from the window.</summary>
    public Vector2 ValueRange { get; set; }

    public required RectTransform Needle { get; set; }

    /// <summary>Turns <see cref="PerfectSize"/> round the gauge.</summary>
    public required RectTransform PerfectSizeAngle { get; set; }

    /// <summary>Frames the perfect part of the band.</summary>
    public required Image PerfectSize { get; set; }

    /// <summary>Flashes over the band when the gauge appears.</summary>
    public required Image PerfectFlash { get; set; }

    /// <summary>The needle's angles at the least and at the greatest value, in degrees.</summary>
    public Vector2 NeedleAngleRange { get; set; }

    /// <summary>Degrees per second; 0 lets the needle jump.</summary>
    public float NeedleRotationSpeed { get; set; } = 360f;

    public required VerticalGaugeColorizer VerticalGaugeColorizer { get; set; }

    public float GaugeFlashBrightMultiplier { get; set; } = 4f;

    public float GaugeFlashMediumMultiplier { get; set; } = 2f;

    public float GaugeFlashAnimationDuration { get; set; } = 0.1f;

    public Color PerfectAreaNormalColor { get; set; } = Color.White.WithAlpha(0.5f);

    public Color PerfectAreaHighlightColor { get; set; } = new(0f, 1f, 0f, 0.8f);

    /// <summary>Where the last value stands on the scale, from 0 to 1.</summary>
    public float Percent { get; private set; }

    private bool IsPerfect => currentValue >= window?.PerfectWindowStart && currentValue <= window.PerfectWindowEnd;

    public void SetValue(float value)
    {
        currentValue = value;
        Percent = ValueToPercent(value);
        targetRotation = AngleOf(value);
    }

    public float ValueToPercent(float value) => GaugeScale.ToShare(value, ValueRange.X, ValueRange.Y);

    /// <summary>Shows another window and fits the scale to it.</summary>
    public void SetRadialGaugeRange(QTEWindowRange windowRange)
    {
        window = windowRange;
        ValueRange = ValueRange with { Y = windowRange.PerfectWindowEnd * RoomAbovePerfect };
        VerticalGaugeColorizer.SetQTESections(ValueRange.X, ValueRange.Y, windowRange);

        var (start, end) = (windowRange.PerfectWindowStart, windowRange.PerfectWindowEnd);
        PerfectSize.Rect.SetSize(PerfectSize.Rect.Size with { Y = HeightAt(end) - HeightAt(start) });
        TurnPerfectSize(AngleOf((start + end) / 2f));
    }

    /// <summary>The colour of the band under the needle.</summary>
    public Color GetNeedleColor()
    {
        if (IsPerfect)
            return PerfectAreaHighlightColor;

        var sweep = NeedleAngleRange.Y - NeedleAngleRange.X;
        return VerticalGaugeColorizer.EvaluateColor(sweep == 0f ? 0f : Math.Clamp((currentRotation - NeedleAngleRange.X) / sweep, 0f, 1f));
    }

    /// <summary>Makes the band shine until <see cref="EndFlashGauge"/>.</summary>
    public void FlashGauge()
    {
        if (isFlashing)
            return;

        isFlashing = true;
        RampBrightness(GaugeFlashBrightMultiplier, GaugeFlashMediumMultiplier);
    }

    public void EndFlashGauge()
    {
        if (!isFlashing)
            return;

        isFlashing = false;
        RampBrightness(GaugeFlashMediumMultiplier, 1f);
    }

    public void FlashPerfectArea()
    {
        var flash = PerfectFlash.SceneObject;
        flash.GetActionRunner().RemoveAllActions();
        flash.IsActive = true;
        var fades = new FadeAction(PerfectFlash, PerfectFlashSeconds, 0f, 1f) + new FadeAction(PerfectFlash, PerfectFlashSeconds, 1f, 0f);
        flash.AddAction(fades * PerfectFlashes);
        flash.AddAction(() => flash.IsActive = false);
    }

    protected override void Start()
    {
        restingBrightness = VerticalGaugeColorizer.ColorMultiplier;
        Turn(Needle, currentRotation = AngleOf(ValueRange.X));
        PerfectFlash.Color = PerfectFlash.Color.WithAlpha(0f);
    }

    protected override void Update()
    {
        var way = targetRotation - currentRotation;
        var step = NeedleRotationSpeed > 0f ? NeedleRotationSpeed * Clock.DeltaTime : float.PositiveInfinity;
        currentRotation = MathF.Abs(way) <= step ? targetRotation : currentRotation + MathF.CopySign(step, way);
        Turn(Needle, currentRotation);
        if (window is not null)
            PerfectSize.Color = IsPerfect ? PerfectAreaHighlightColor : PerfectAreaNormalColor.WithAlpha(GlowAt(window));
    }

    private static void Turn(RectTransform part, float degrees) => part.LocalEulerAngles = new Vector3(0f, 0f, degrees);

    private float AngleOf(float value) => float.Lerp(NeedleAngleRange.X, NeedleAngleRange.Y, ValueToPercent(value));

    private void TurnPerfectSize(float degrees) => Turn(PerfectSizeAngle, degrees);

    /// <summary>How high the frame stands when it is turned to a value, in units of the canvas.</summary>
    private float HeightAt(float value)
    {
        TurnPerfectSize(AngleOf(value));
        return Rect.InverseTransformPoint(PerfectSize.Rect.Position).Y;
    }

    private float GlowAt(QTEWindowRange range)
    {
        var distance = Math.Min(MathF.Abs(currentValue - range.PerfectWindowStart), MathF.Abs(currentValue - range.PerfectWindowEnd));
        var reach = 2f * (range.PerfectWindowStart - range.WindowStart);
        return FarthestGlow + ((NearestGlow - FarthestGlow) * (1f - (reach > 0f ? Math.Clamp(distance / reach, 0f, 1f) : 1f)));
    }

    private void RampBrightness(float from, float to)
    {
        var runner = VerticalGaugeColorizer.GetActionRunner();
        runner.RemoveAllActions();
        runner.AddAction(
            new RunnableBezierAction(
                GaugeFlashAnimationDuration,
                values => VerticalGaugeColorizer.ColorMultiplier = values[0],
                [restingBrightness * from, restingBrightness * to]
            )
        );
    }
}
