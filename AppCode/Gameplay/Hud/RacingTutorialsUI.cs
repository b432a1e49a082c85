using Engine.Injection;
using Engine.UI;
using Engine.UI.Animation;
using Lattix.Actions;
using Lattix.DependencyInjection;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Timing;
using PDLX.Ladder;
using PDLX.Tips;
using RaceState = PDLX.Gameplay.Race.RacingGameManager.RaceState;

namespace PDLX.Gameplay.Hud;

/// <summary>
/// Teaches the launch and the first shift. A finger shows in every race how to pull; whoever has not won the first event of the
/// licence also reads when to let go, and shifts for the first time in slow motion.
/// </summary>
public sealed class RacingTutorialsUI : UiComponent, IInjectOnLoad
{
    /// <summary>The animator parameter by which the pauses of the finger are divided.</summary>
    public const string WaitTimeDivisor = "WaitTimeDivisor";

    private const float FullFadeSeconds = 0.25f;

    /// <summary>How long the lesson can be read before touches count.</summary>
    private const float ReadingSeconds = 0.5f;

    private RacingGameManager raceManager = null!;
    private BulletTimeController bulletTime = null!;

    public required Animator DragToRevFinger { get; set; }

    public required TutorialText DragToRevTextReminder { get; set; }

    public required TutorialText ReleaseToGo { get; set; }

    public required TutorialText FalseStartReminder { get; set; }

    public required TutorialText TapToShiftExplanation { get; set; }

    /// <summary>Seconds that a player may hesitate to pull before the reminder appears.</summary>
    public float ReminderToDragToRevDelay { get; set; } = 3f;

    public float WaitTimeDivisorFTUE { get; set; } = 1f;

    public float WaitTimeDivisorNormal { get; set; } = 0.1f;

    /// <summary>While true, the needle is held in the perfect window and the shift is graded perfect.</summary>
    public bool IsShiftExplanationShowing { get; private set; }

    [InjectedProperty]
    private LicenseManager License { get; set; } = null!;

    [InjectedProperty]
    private TipsService Tips { get; set; } = null!;

    private bool IsFirstLicenseRace => License is { CurrentEventIndex: < 1, IsLicenseComplete: false };

    public void Initialize(RacingGameManager gameManager, RacingGameUI gameUI)
    {
        raceManager = gameManager;
        WriteTexts();
        Follow(ShowFinger);
        Follow(RemindToDrag);
        if (IsFirstLicenseRace && raceManager.HumanInputController is not null)
            raceManager.RaceStateChanged += TellWhenToRelease;
        raceManager.PlayerFalseStart += ExplainFalseStart;
        Follow(RemindOfFalseStart);
        if (IsFirstLicenseRace)
            PrepareShiftLesson(gameUI);
    }

    /// <summary>Changes the lesson's shift to perfect in place, so that later listeners see that grade.</summary>
    public void OverrideShiftData(ShiftData shiftData, QTEWindowRange? currentWindowRange)
    {
        if (!IsShiftExplanationShowing || currentWindowRange is null)
            return;

        shiftData.Accuracy = 1f;
        shiftData.Quality = QTEResult.Perfect;
        shiftData.RPMBefore = MiddleOf(currentWindowRange);
    }

    /// <returns>The engine speed to show.</returns>
    public float OverrideDisplayRPM(float realRPM, QTEWindowRange? currentWindowRange) =>
        IsShiftExplanationShowing && currentWindowRange is not null ? Math.Min(realRPM, MiddleOf(currentWindowRange)) : realRPM;

    private static float MiddleOf(QTEWindowRange window) => (window.PerfectWindowStart + window.PerfectWindowEnd) / 2f;

    /// <summary>A fade that begins half way takes half the time.</summary>
    private static FadeAction FadeTo(TutorialText text, float alpha) =>
        new(text.Group, MathF.Abs(alpha - text.Group.Alpha) * FullFadeSeconds, alpha);

    private static void Fade(TutorialText text, float alpha) => text.AddAction(FadeTo(text, alpha));

    private static void Open(TutorialText text)
    {
        text.GetActionRunner().RemoveAllActions();
        text.Group.Alpha = 0f;
        text.SceneObject.IsActive = true;
    }

    private void WriteTexts()
    {
        foreach (var text in (TutorialText[])[DragToRevTextReminder, ReleaseToGo, FalseStartReminder, TapToShiftExplanation])
            text.Label.Text = Tips.GetTipText(text.TipId) ?? "";
    }

    private void Follow(Action<RaceState> react)
    {
        raceManager.RaceStateChanged += react;
        react(raceManager.CurrentRaceState);
    }

    private void ShowFinger(RaceState state)
    {
        DragToRevFinger.SceneObject.IsActive = state == RaceState.PreLaunchPullback;
        if (state == RaceState.PreLaunchPullback)
            DragToRevFinger.SetFloat(WaitTimeDivisor, License.IsLicenseComplete ? WaitTimeDivisorNormal : WaitTimeDivisorFTUE);
    }

    /// <summary>Shown at most once in a race, and only to players who hesitate.</summary>
    private void RemindToDrag(RaceState state)
    {
        var reminder = DragToRevTextReminder;
        switch (state)
        {
            case RaceState.BeforeStart:
                Open(reminder);
                break;
            case RaceState.PreLaunchPullback when reminder.SceneObject.IsActive:
                reminder.AddAction(ReminderToDragToRevDelay + FadeTo(reminder, 1f));
                break;
            case RaceState.LaunchStaging:
                reminder.GetActionRunner().RemoveAllActions();
                reminder.SceneObject.IsActive = false;
                break;
        }
    }

    private void TellWhenToRelease(RaceState state)
    {
        if (state is not (RaceState.LaunchStaging or RaceState.LaunchReady))
        {
            ReleaseToGo.GetActionRunner().RemoveAllActions();
            ReleaseToGo.AddAction(FadeTo(ReleaseToGo, 0f) + (() => ReleaseToGo.SceneObject.IsActive = false));
        }
        else if (!ReleaseToGo.SceneObject.IsActive)
        {
            Open(ReleaseToGo);
            Fade(ReleaseToGo, 1f);
        }
    }

    /// <summary>Shows the reminder even if the start of the race has hidden it, as after a missed launch.</summary>
    private void ExplainFalseStart()
    {
        FalseStartReminder.SceneObject.IsActive = true;
        Fade(FalseStartReminder, 1f);
    }

    private void RemindOfFalseStart(RaceState state)
    {
        var reminder = FalseStartReminder;
        switch (state)
        {
            case RaceState.BeforeStart:
                Open(reminder);
                break;
            case RaceState.LaunchStaging:
                reminder.GetActionRunner().RemoveAllActions();
                Fade(reminder, 0f);
                break;
            case RaceState.Racing:
                reminder.SceneObject.IsActive = false;
                break;
        }
    }

    // The first shift

    private void PrepareShiftLesson(RacingGameUI gameUI)
    {
        bulletTime = raceManager.SceneObject.AddComponent<BulletTimeController>();
        bulletTime.SetupUI(gameUI, raceManager.RacingComponents);
        if (raceManager.HumanInputController is not { } input)
            return;

        input.Paused = true;
        raceManager.PlayerHumanCar!.ShiftQTEStarted += BeginShiftLesson;
    }

    private void BeginShiftLesson(int gear)
    {
        raceManager.PlayerHumanCar!.ShiftQTEStarted -= BeginShiftLesson;
        bulletTime.StartBulletTime();
        Open(TapToShiftExplanation);
        IsShiftExplanationShowing = true;

        // Game time is about to stop.
        TapToShiftExplanation.GetActionRunner().UnscaledTime = true;
        TapToShiftExplanation.AddAction(FadeTo(TapToShiftExplanation, 1f) + ReadingSeconds + AwaitShift);
    }

    private void AwaitShift()
    {
        raceManager.PlayerHumanCar!.Shifted += EndShiftLesson;
        raceManager.HumanInputController!.Paused = false;
    }

    private void EndShiftLesson(ShiftData shift)
    {
        raceManager.PlayerHumanCar!.Shifted -= EndShiftLesson;
        bulletTime.StopBulletTime();
        TapToShiftExplanation.GetActionRunner().UnscaledTime = true;
        Fade(TapToShiftExplanation, 0f);
        IsShiftExplanationShowing = false;
    }
}
