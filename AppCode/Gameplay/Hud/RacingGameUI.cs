/*
 * Connects the race manager, the player's car and the parts of the HUD: events come in, and each
 * handler passes them on to the display concerned. Initialize must run before SetVehicle, which
 * needs the manager and supplies the car. Until then Update shows nothing. Race states decide
 * which parts are visible, while launches and shifts lead to graded messages. A launch is graded
 * in two steps, held in pendingLaunch between the start and the reaction time.
 */
using System.Globalization;
using Engine.Injection;
using Engine.UI.Controls;
using Engine.UI.Events;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using PDLX.Gameplay.Cameras;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Timing;
using PDLX.Kit;
using PDLX.Ladder;
using PDLX.Menu;
using PDLX.RaceEvents;
using PDLX.Services;
using PDLX.Tips;
using RaceState = PDLX.Gameplay.Race.RacingGameManager.RaceState;

namespace PDLX.Gameplay.Hud;

/// <summary>The race HUD. It displays state and forwards input, and holds no rules.</summary>
public sealed class RacingGameUI : Component, IInjectOnLoad
{
    /// <summary>Gives all digits the same width, so that changing figures stay in place.</summary>
    private const string MonospaceHeader = "<mspace=0.6em>";

    private const int LongestSpeed = 16;

    private const string TipSource = "racing";

    // How long messages stay, in seconds of game time.
    private const float GradeSeconds = 2f;
    private const float FalseStartSeconds = 1.5f;
    private const float DisqualifiedSeconds = 100f;

    /// <summary>
    /// Kept as a field so that each query reuses one list.
    /// </summary>
    private readonly List<UiHit> hits = [];
    private RacingGameManager raceManager = null!;

    /// <summary>The player's car; null while the race is being set up.</summary>
    private PlayerCarController? car;

    /// <summary>The player's launch, until its reaction time is known.</summary>
    private LaunchData? pendingLaunch;

    /// <summary>
    /// Differs from 0, so that the speed of a standing car is written on the first frame.
    /// </summary>
    private int shownSpeed = -1;

    public event Action? NextCameraStyleButtonPressed;

    /// <summary>The root of everything that is shown during the race.</summary>
    public required SceneObject HUD { get; set; }

    public required SlingshotUIController SlingshotController { get; set; }

    public required EngineSpeedDisplay EngineSpeed { get; set; }

    public required ChristmasTreeDisplay CountdownDisplay { get; set; }

    public required FeedbackPanel Feedback { get; set; }

    public required RaceClockDisplay RaceClock { get; set; }

    public required FigureText SpeedometerText { get; set; }

    public required Label SpeedometerUnitsText { get; set; }

    public required VehicleTimelineHUD PlayerTimeline { get; set; }

    public required VehicleTimelineHUD OpponentTimeline { get; set; }

    public required DurabilityWidget PreLaunchDurability { get; set; }

    /// <summary>Shown to players who wait for an opponent.</summary>
    public required OpponentSearchDisplay LoadingIndicator { get; set; }

    public required RacingTutorialsUI TutorialsUI { get; set; }

    public required Button CameraButton { get; set; }

    public required Label CameraIndexText { get; set; }

    /// <summary>The grid that covers the picture in slow motion.</summary>
    public required Image BulletTimeGridImage { get; set; }

    [InjectedProperty]
    private RaceUIService RaceUIService { get; set; } = null!;

    [InjectedProperty]
    private RaceControlService RaceControlService { get; set; } = null!;

    [InjectedProperty]
    private Settings Settings { get; set; } = null!;

    [InjectedProperty]
    private TipsService Tips { get; set; } = null!;

    [InjectedProperty]
    private LicenseManager License { get; set; } = null!;

    /// <summary>Formats seconds with three decimals and digits of equal width.</summary>
    public static string FormatRaceTime(float seconds)
    {
        var culture = CultureInfo.CurrentCulture;
        var text = seconds.ToString("N3", culture);
        // Splits at the decimal separator, which keeps its natural width while the digits get a
        // fixed one. With a decimal point, 12.3456 becomes "12.346" and is split into "12", "."
        // and "346s". A text without a separator, such as that for NaN, stays in one piece.
        var separator = text.IndexOf(culture.NumberFormat.NumberDecimalSeparator[0]);
        return separator < 0
            ? $"{MonospaceHeader}{text}s"
            : $"{MonospaceHeader}{text[..separator]}</mspace>{text[separator]}{MonospaceHeader}{text[(separator + 1)..]}s";
    }

    public void Initialize(RacingGameManager gameManager)
    {
        raceManager = gameManager;
        raceManager.PlayerFalseStart += OnPlayerFalseStart;
        raceManager.PlayerDisqualified += OnPlayerDisqualified;
        raceManager.PlayerStartedRace += OnStartedRace;
        raceManager.CountdownStarted += EngineSpeed.EndGlow;
        raceManager.CountdownCanceled += EngineSpeed.EndGlow;
        raceManager.CountdownTick += OnCountdownTick;
        raceManager.RaceStateChanged += OnRaceStateChanged;
        // LightsManager is read when Initialized is raised, not when this handler is added.
        raceManager.Initialized += () => CountdownDisplay.Follow(raceManager.LightsManager!);
        RaceClock.Initialize(raceManager);
        PreLaunchDurability.Initialize(raceManager);
        CameraButton.Clicked.Add(OnCameraButtonClicked);
        UpdateCameraIndexText();
    }

    /// <summary>Shows the loading indicator unless the cars are ready.</summary>
    public void ShowLoadingIndicator() => LoadingIndicator.SceneObject.IsActive = car is null;

    public void SetDownloadingAssetsLoadingMessage() => LoadingIndicator.ShowDownloading();

    public void SetVehicle(
        PlayerCarController vehicle,
        HumanInputController? humanInputController,
        AbstractCarController? opponent,
        RaceEventOpponentModifier? opponentModifier
    )
    {
        // A non-null car lets Update begin and keeps ShowLoadingIndicator from showing the
        // indicator again.
        car = vehicle;
        EngineSpeed.Initialize(raceManager, car, humanInputController, TutorialsUI);
        // The prompt stays until the grade of a shift replaces it or OnFinishedRace withdraws it.
        car.ShiftQTEStarted += gear => Feedback.ShowPrompt($"Shift to {gear}!", Palette.GradeGrey);
        car.Shifted += OnShifted;
        car.FinishedRace += (_, _) => OnFinishedRace();
        car.ReactionTimeRecorded += OnReactionTimeRecorded;
        if (humanInputController is not null)
            SlingshotController.Initialize(raceManager, humanInputController);

        PlayerTimeline.Initialize(car);
        OpponentTimeline.Initialize(opponent);
        TutorialsUI.Initialize(raceManager, this);
        RaceClock.ShowTarget(opponentModifier);
        LoadingIndicator.SceneObject.IsActive = false;
    }

    /// <summary>Always pauses: the toggle can only be pressed while the race runs, whatever state it shows.</summary>
    public void PauseToggled(bool isOn) => RaceControlService.SetPaused(true);

    /// <summary>Whether a press at this position hits an active control of the HUD, so that it must not shift.</summary>
    /// <param name="screenPosition">Pixels.</param>
    public bool IsScreenPositionInRacingInputDeadZone(Vector2 screenPosition)
    {
        if (!IsActiveAndEnabled || !World.Ui.Events.IsEnabled)
            return false;

        World.Ui.Events.FindHits(screenPosition, hits);
        foreach (var hit in hits)
        {
            // A click handler is preferred; one for pointer presses is sought only if there is
            // none.
            var handler =
                EventSystem.FindHandler<IPointerClickHandler>(hit.Object) ?? EventSystem.FindHandler<IPointerDownHandler>(hit.Object);
            // The handler must belong to this HUD. One without a Selectable counts as active, but
            // a disabled or non-interactive Selectable does not block the shift.
            if (
                handler is not null
                && IsInside(handler)
                && handler.GetComponent<Selectable>() is null or { IsActiveAndEnabled: true, CanInteract: true }
            )
                return true;
        }

        return false;
    }

    public void HideForPostGame() => HUD.IsActive = false;

    protected override void Start()
    {
        RaceUIService.SetGameUI(this);
        SpeedometerUnitsText.Text = Units.GetDisplaySpeedUnits(Settings.SpeedometerUnitsImperial);
        EngineSpeed.EndGlow();
        CountdownDisplay.TurnAllLightsOff();
        LoadingIndicator.ShowSearching();
    }

    protected override void Update()
    {
        if (car is null)
            return;

        // Rounding comes before the comparison in ShowSpeed, so the text is rewritten only when
        // the visible number changes: 99.6 and 100.4 both give 100.
        ShowSpeed((int)MathF.Round(Units.GetDisplaySpeed(car.SpeedMetersPerSecond, Settings.SpeedometerUnitsImperial)));
        EngineSpeed.Refresh();
        RaceClock.Refresh();
    }

    protected override void OnDestroyed() => RaceUIService.ClearGameUI();

    private void ShowSpeed(int speed)
    {
        if (speed == shownSpeed)
            return;

        shownSpeed = speed;
        Span<char> text = stackalloc char[LongestSpeed];
        if (text.TryWrite(CultureInfo.CurrentCulture, $"{speed:N0}", out var length))
            SpeedometerText.Show(text[..length]);
    }

    private bool IsInside(SceneObject? place)
    {
        // Climbs the parents until it meets this object or runs out of them; null at the end means
        // outside.
        while (place is not null && place != SceneObject)
            place = place.Parent;
        return place is not null;
    }

    private void OnCameraButtonClicked()
    {
        // The event comes first, so that a style stored by a subscriber is already in the
        // preferences when the label reads them.
        NextCameraStyleButtonPressed?.Invoke();
        UpdateCameraIndexText();
    }

    private void UpdateCameraIndexText()
    {
        // Falls back to Dynamic while no style has been stored.
        var style = World.Preferences.GetInt(RacingGameCameraManager.RacingGameCameraStyleKey, (int)RacingGameCameraStyleType.Dynamic);
        CameraIndexText.Text = RacingGameCameraManager
            .GetCameraStyleOrder((RacingGameCameraStyleType)style)
            .ToString(CultureInfo.InvariantCulture);
    }

    // The phases of the race

    private void OnRaceStateChanged(RaceState state)
    {
        // States without a case leave the display as it is.
        switch (state)
        {
            case RaceState.PreLaunchPullback:
                EngineSpeed.Hide();
                CountdownDisplay.SceneObject.IsActive = false;
                HUD.IsActive = true;
                PreLaunchDurability.Show();
                if (License.CurrentEventIndex > 0)
                    Tips.ShowTip(TipIds.ChangeRaceCamera, TipSource);
                break;
            case RaceState.LaunchStaging:
                HUD.IsActive = true;
                CountdownDisplay.Open();
                PreLaunchDurability.FadeOut();
                // Must run in a launch state: its routine ends as soon as the race is in neither
                // LaunchStaging nor LaunchReady.
                EngineSpeed.BeginLaunch();
                break;
            case RaceState.Racing:
                // Replaces the launch window on the gauge with that for the shift out of first
                // gear.
                EngineSpeed.RefreshForGear(1);
                CountdownDisplay.SceneObject.IsActive = false;
                PreLaunchDurability.Hide();
                break;
        }
    }

    private void OnCountdownTick(int tick)
    {
        // During the race the glow follows the needle.
        var isWaiting = raceManager.CurrentRaceState != RaceState.Racing;
        // A negative tick hides the lights, and so does any tick once the race is on.
        CountdownDisplay.SceneObject.IsActive = tick >= 0 && isWaiting;
        if (isWaiting)
            EngineSpeed.UpdateGlow(tick == 0 ? Palette.SignalGreen : Palette.GradeYellow);
        // Tick 0 is green. The band then shines until the start, a false start or a shift ends it.
        if (tick == 0)
            EngineSpeed.RPMGauge.FlashGauge();
    }

    // What the player has done

    private void OnPlayerFalseStart()
    {
        Feedback.ShowFeedback("False Start", Palette.SignalRed, FalseStartSeconds, FeedbackTone.Blame);
        EngineSpeed.UpdateGlow(Palette.SignalRed);
        EngineSpeed.RPMGauge.EndFlashGauge();
    }

    private void OnPlayerDisqualified()
    {
        Feedback.ShowFeedback("Disqualified!", Palette.SignalRed, DisqualifiedSeconds, FeedbackTone.Blame);
        EngineSpeed.Hide();
    }

    private void OnStartedRace(LaunchData? launchData)
    {
        EngineSpeed.RPMGauge.EndFlashGauge();
        // Only kept here, since the grade is shown together with the reaction time. Without launch
        // data there is nothing to grade, and a plain message appears at once.
        pendingLaunch = launchData;
        if (launchData is null)
            Feedback.ShowFeedback("Started Race", Palette.GradeYellow, GradeSeconds);
    }

    private void OnReactionTimeRecorded(float reactionTime)
    {
        // No launch is waiting if the start came without data or has already been graded.
        if (pendingLaunch is null)
            return;

        var grade = GradeTexts.OfLaunch(pendingLaunch);
        // The panel is white because the grade carries its own colour in a tag. A reaction time of
        // 0.1234 reads "RT: 0.123s" where the decimal separator is a point, with the grade below
        // it.
        Feedback.ShowFeedback($"RT: {reactionTime:N3}s\n{grade.RichText}", Color.White, GradeSeconds, grade.Tone);
        pendingLaunch = null;
    }

    private void OnFinishedRace()
    {
        EngineSpeed.Hide();
        // Removes only a prompt to shift; a grade still on show keeps the rest of its time.
        Feedback.WithdrawPrompt();
    }

    private void OnShifted(ShiftData shift)
    {
        // Has to come before RefreshForGear, which replaces the window that this shift was made
        // in.
        TutorialsUI.OverrideShiftData(shift, EngineSpeed.CurrentWindowRange);
        // Skips both an ungraded shift and a grade without a colour, but the gauge below is
        // updated in either case.
        if (GradeTexts.OfShift(shift) is { Color: { } color } grade)
        {
            Feedback.ShowFeedback(grade.Text, color, GradeSeconds, grade.Tone);
            EngineSpeed.FlashGlow(color);
        }

        // The gear just engaged sets the window for the next shift; in top gear that window is
        // only a placeholder at the ends of the scale.
        EngineSpeed.RefreshForGear(shift.Gear);
        EngineSpeed.RPMGauge.EndFlashGauge();
    }
}
