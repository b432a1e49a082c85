/*
 * Takes the race's time scale from 1 down to 0 and back, and fades a grid and a post-processing
 * volume in and out along the way. SetupUI has to run first, since the later steps draw on its
 * grid. StartBulletTime enables the component, Update then drives RampIn up to Holding, and
 * StopBulletTime begins RampOut, which finishes in End. The phase decides which of these calls
 * take effect.
 */
using Engine.Rendering.Materials;
using Engine.Rendering.PostProcessing;
using PDLX.Gameplay.Haptics;
using PDLX.Gameplay.Hud;
using PDLX.Gameplay.Tuning;
using PDLX.Shared;

namespace PDLX.Gameplay.Race;

/// <summary>Slows the race down to a standstill, and speeds it up again. A grid closes in on the picture meanwhile.</summary>
public sealed class BulletTimeController : Component
{
    /// <summary>For surfaces that go on moving while the game stands still, in seconds.</summary>
    public static readonly PropertyId UnscaledTimeProperty = "_UnscaledTime";

    private const string BulletTimeScale = "BulletTimeScale";
    private const float BulletTimeVibrationMultiplier = 0.5f;
    private const float RampDownDuration = 0.5f;
    private const float RampUpDuration = 0.125f;

    /// <summary>How much larger the grid is before it closes in.</summary>
    private const float GridScaleOut = 3f;

    private RacingGameUI gameUI = null!;
    private Volume? volume;
    private Color gridColor;
    private Vector3 gridScale;
    private Phase phase;
    private float rampTimer;
    private float rampOutFrom = 1f;
    private float timeFactor = 1f;

    private enum Phase
    {
        Inactive,
        RampingIn,
        Holding,
        RampingOut,
    }

    public void SetupUI(RacingGameUI gameUI, RacingGameComponents components)
    {
        this.gameUI = gameUI;
        var grid = gameUI.BulletTimeGridImage;
        // Colour and scale are read before End writes a transparent colour and triple size to the
        // same grid; ShowEffect derives its values from them.
        gridColor = grid.Color;
        gridScale = grid.Rect.LocalScale;
        volume = components.BulletTimeVolume;
        End();
    }

    public void StartBulletTime()
    {
        // A start during the ramp out is ignored too; the next one counts only after End.
        if (phase != Phase.Inactive)
            return;

        phase = Phase.RampingIn;
        rampTimer = 0f;
        IsEnabled = true;
        gameUI.BulletTimeGridImage.SceneObject.IsActive = true;
        RacingVibrationMultipliers.Set(BulletTimeScale, BulletTimeVibrationMultiplier);
    }

    public void StopBulletTime()
    {
        if (phase != Phase.Inactive)
        {
            phase = Phase.RampingOut;
            rampTimer = 0f;
            // The way back begins at the speed reached so far: stopped 0.25 s into the ramp down,
            // time runs at about 0.5 and climbs from there to 1.
            rampOutFrom = timeFactor;
        }
    }

    protected override void Update()
    {
        Shader.GlobalValues.Set(UnscaledTimeProperty, (float)Clock.UnscaledTime);
        // Unscaled time is needed because scaled time stands still at factor 0, and the ramp out
        // would never progress.
        rampTimer += Clock.UnscaledDeltaTime;
        if (phase == Phase.RampingIn)
            RampIn(Math.Min(1f, rampTimer / RampDownDuration));
        else if (phase == Phase.RampingOut)
            RampOut(Math.Min(1f, rampTimer / RampUpDuration));
    }

    /// <summary>
    /// The multipliers are kept in static classes, so without this they would go on slowing the
    /// race after the component is gone.
    /// </summary>
    protected override void OnDestroyed() => RemoveMultipliers();

    private static void RemoveMultipliers()
    {
        RacingTimeScaleMultipliers.Remove(BulletTimeScale);
        RacingVibrationMultipliers.Remove(BulletTimeScale);
    }

    private void RampIn(float share)
    {
        Show(1f - share, share);
        if (share >= 1f)
            phase = Phase.Holding;
    }

    private void RampOut(float share)
    {
        Show(float.Lerp(rampOutFrom, 1f, share), 1f - share);
        if (share >= 1f)
            End();
    }

    private void End()
    {
        phase = Phase.Inactive;
        timeFactor = 1f;
        IsEnabled = false;
        RemoveMultipliers();
        ShowEffect(0f);
        gameUI.BulletTimeGridImage.SceneObject.IsActive = false;
    }

    private void Show(float factor, float strength)
    {
        timeFactor = factor;
        RacingTimeScaleMultipliers.Set(BulletTimeScale, factor);
        ShowEffect(strength);
    }

    private void ShowEffect(float strength)
    {
        var grid = gameUI.BulletTimeGridImage;
        grid.Color = gridColor.WithAlpha(gridColor.A * strength);
        // Strength 0 gives three times the original size, 0.5 twice and 1 the size itself.
        grid.Rect.LocalScale = gridScale * float.Lerp(GridScaleOut, 1f, strength);
        volume?.Weight = strength;
    }
}
