using System.Collections;
using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Timing;
using RaceState = PDLX.Gameplay.Race.RacingGameManager.RaceState;

namespace PDLX.Gameplay.Hud;

/// <summary>
/// Feeds the gauge: before the launch with the engine speed that the pull asks for, afterwards with that of the car. The edges
/// of the screen glow in the colour that the needle points to.
/// </summary>
public sealed class EngineSpeedDisplay : UiComponent
{
    private const int EngineTremble = 24;
    private const int LimiterTrembles = 3;
    private const int IdleTremble = 100;
    private const double GradeFlashSeconds = 0.1;

    private RacingGameManager raceManager = null!;
    private PlayerCarController car = null!;
    private HumanInputController? humanInput;
    private RacingTutorialsUI tutorials = null!;
    private Color gradeColor;
    private double gradeFlashEndsAt;

    public required HUDGauge RPMGauge { get; set; }

    /// <summary>The images that glow at the edges of the screen.</summary>
    public Image[] Glow { get; set; } = [];

    public Image? HashMarks { get; set; }

    /// <summary>The marks of the scale: the first sprite has one, the second two, and so on.</summary>
    public Engine.Drawing.Sprite[] HashMarkSprites { get; set; } = [];

    /// <summary>The window by which the next shift will be graded.</summary>
    public QTEWindowRange? CurrentWindowRange { get; private set; }

    private VehicleConfigurationData Config => car.VehicleConfig;

    private bool IsTopGear => car.CurrentGear >= Config.MaxGears;

    public void Initialize(
        RacingGameManager gameManager,
        PlayerCarController vehicle,
        HumanInputController? humanInputController,
        RacingTutorialsUI tutorialsUI
    )
    {
        raceManager = gameManager;
        car = vehicle;
        humanInput = humanInputController;
        tutorials = tutorialsUI;
        if (HashMarks is not null && HashMarkSprites.Length > 0)
            HashMarks.Sprite = HashMarkSprites[Math.Clamp(Config.HashMarkCount - 1, 0, HashMarkSprites.Length - 1)];
        if (humanInput is null)
            Hide();
    }

    public void Hide() => RPMGauge.SceneObject.IsActive = false;

    public void EndGlow() => UpdateGlow(Color.Black);

    public void UpdateGlow(Color color)
    {
        foreach (var glow in Glow)
            glow.Color = color;
    }

    /// <summary>Lights the edges of the screen for a moment in the colour of the player's grade.</summary>
    public void FlashGlow(Color color) => (gradeColor, gradeFlashEndsAt) = (color, Clock.Time + GradeFlashSeconds);

    /// <summary>Shows the engine speed that the launch handle asks for, until the race begins.</summary>
    public void BeginLaunch()
    {
        if (humanInput is { LaunchRPMWindowRange: { } window } input)
            StartRoutine(ShowLaunch(input, window));
        else
            Hide();
    }

    /// <summary>Shows the window for the shift out of a gear.</summary>
    public void RefreshForGear(int gear)
    {
        CurrentWindowRange =
            gear < Config.MaxGears
                ? new QTEWindowRange(Config.GetGearBehavior(gear).ShiftPromptRPM, Config.GetQTEDifficulty(car.RaceStats))
                : new QTEWindowRange(
                    Config.MinIdleRPM,
                    Config.MinIdleRPM,
                    Config.MaxEngineRPM,
                    Config.MaxEngineRPM,
                    Config.MaxEngineRPM,
                    Config.MaxEngineRPM
                );
        RPMGauge.SetRadialGaugeRange(CurrentWindowRange);
    }

    /// <summary>Called once a frame; does nothing before the race has begun.</summary>
    public void Refresh()
    {
        var state = raceManager.CurrentRaceState;
        if (state < RaceState.Racing)
            return;

        var rpm = tutorials.OverrideDisplayRPM(car.CurrentRPM, CurrentWindowRange);
        RPMGauge.SetValue(
            (state, car.CanMove) switch
            {
                (_, true) => rpm + GetTremble(rpm),
                (RaceState.Racing, _) => Config.MinIdleRPM + SeededRandom.Shared.Next(-IdleTremble, IdleTremble),
                _ => 0f,
            }
        );
        if (state == RaceState.Racing)
            ShowWhenToShift(rpm);
        else
            EndGlow();
    }

    private IEnumerator ShowLaunch(HumanInputController input, QTEWindowRange window)
    {
        RPMGauge.SetRadialGaugeRange(window);
        RPMGauge.SceneObject.IsActive = true;
        RPMGauge.FlashPerfectArea();
        while (raceManager.CurrentRaceState is RaceState.LaunchStaging or RaceState.LaunchReady)
        {
            RPMGauge.SetValue(input.RPMValue);
            yield return null;
        }
    }

    /// <summary>An engine is never quite steady, least of all at its limit. In slow motion it trembles less.</summary>
    private float GetTremble(float rpm) =>
        (float)Clock.TimeScale
        * (rpm >= Config.MaxEngineRPM ? LimiterTrembles : 1)
        * SeededRandom.Shared.Next(-EngineTremble, EngineTremble);

    private void ShowWhenToShift(float rpm)
    {
        if (IsTopGear)
        {
            EndGlow();
            RPMGauge.EndFlashGauge();
            return;
        }

        UpdateGlow(Clock.Time < gradeFlashEndsAt ? gradeColor : RPMGauge.GetNeedleColor());
        if (CurrentWindowRange?.GetResult(rpm).Result == QTEResult.Perfect)
            RPMGauge.FlashGauge();
    }
}
