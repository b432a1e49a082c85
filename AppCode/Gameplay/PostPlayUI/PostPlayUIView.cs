/*
 * Turns the model's events into what the player sees, and the player's presses into calls on the
 * model. On the WinLoss step it fills in the headline, figures and rewards at once, though only
 * the headline shows. A requested wipe then runs the model's change under cover, and its end sets
 * Visible, which lets the animator bring in the rest. Going on calls ReplayNext, whose change to
 * None gives up the focus again.
 */
using Engine.Injection;
using Engine.UI.Animation;
using Engine.UI.Graphics;
using Lattix.DependencyInjection;
using PDLX.Analytics;
using PDLX.Menu;
using PDLX.Menu.Balances;
using PDLX.RaceEvents;
using PDLX.Tips;
using static PDLX.Gameplay.PostPlayUI.PostPlayUIModel;

namespace PDLX.Gameplay.PostPlayUI;

/// <summary>Shows the steps of <see cref="PostPlayUIModel"/> in the race scene.</summary>
public sealed class PostPlayUIView : Component, IInjectOnLoad, IFocusable
{
    /// <summary>Animator parameter: the first wipe has uncovered the replay.</summary>
    public const string Visible = "Visible";

    /// <summary>Animator parameter: the player wants the figures in front of the replay.</summary>
    public const string StatsVisible = "StatsVisible";

    private const string TipSource = "postPlay";

    public required SceneObject WinLossStep { get; init; }

    public required Label Headline { get; init; }

    public required Label TimeText { get; init; }

    public required PostPlayPlayerUI LeftPlayer { get; init; }

    public required PostPlayPlayerUI RightPlayer { get; init; }

    public required PostPlayTwoPlayerStatsUI TwoPlayerStats { get; init; }

    public required DisplayedRewardContainer Rewards { get; init; }

    public required ReplayTransitionWipe Wipe { get; init; }

    public required Animator StatsAnimator { get; init; }

    public int FocusPriority => FocusPriorities.Panel;

    [InjectedProperty]
    private PostPlayUIModel Model { get; set; } = null!;

    [InjectedProperty]
    private RaceResultsManager RaceResults { get; set; } = null!;

    [InjectedProperty]
    private TipsService Tips { get; set; } = null!;

    [InjectedProperty]
    private FocusManager Focus { get; set; } = null!;

    /// <summary>
    /// The order of the tests matters: a red light is named before an ordinary defeat. Winning race
    /// 2 of 3 gives "2 of 3 Complete!", while race 3 of 3 or a single race gives "You Win!".
    /// </summary>
    public static string DescribeOutcome(WinLossInfo race) =>
        race.RedLight ? "Red Light"
        : !race.LocalPlayerWon ? "Defeat"
        : race.IsMultiRace && race.CurrentRaceNumber != race.TotalRaces ? $"{race.CurrentRaceNumber} of {race.TotalRaces} Complete!"
        : "You Win!";

    public void SkipReplay() => Model.ReplayNext();

    /// <summary>
    /// Only flips the parameter; the animator then moves between its Stats and Replay states.
    /// </summary>
    public void ToggleStats() => StatsAnimator.SetBool(StatsVisible, !StatsAnimator.GetBool(StatsVisible));

    public IFocusable.BackPressedResult BackPressed()
    {
        // Before the reveal there is nothing to leave yet, and the model ignores ReplayNext while
        // the headline shows.
        if (!StatsAnimator.GetBool(Visible))
            return IFocusable.BackPressedResult.Canceled;

        SkipReplay();
        return IFocusable.BackPressedResult.Handled;
    }

    /// <summary>Fills in both drivers and their figures.</summary>
    internal void ShowStats(StatsInfo stats)
    {
        LeftPlayer.Set(stats.LeftPlayer);
        // A solo race uses the slip on the player's own plate, a race with an opponent the shared
        // table.
        LeftPlayer.ToggleStats(stats.RightPlayer is null);
        RightPlayer.SceneObject.IsActive = stats.RightPlayer is not null;
        TwoPlayerStats.SceneObject.IsActive = stats.RightPlayer is not null;
        if (stats.RightPlayer is not { } opponent)
            return;

        RightPlayer.Set(opponent);
        TwoPlayerStats.Set(stats.LeftPlayer, opponent);
    }

    /// <summary>
    /// Subscribes first and then reads the current step once, to catch up with a step set before
    /// this view was listening. The figures are wanted by default.
    /// </summary>
    protected override void Start()
    {
        Model.StepChanged += OnStepChanged;
        Model.WipeRequested += OnWipeRequested;
        StatsAnimator.SetBool(StatsVisible, true);
        OnStepChanged();
    }

    protected override void OnDestroyed()
    {
        // The template that this view is copied from has no services.
        if (Model is null)
            return;

        // The model would otherwise go on calling a destroyed view.
        Model.StepChanged -= OnStepChanged;
        Model.WipeRequested -= OnWipeRequested;
        Focus.PopFocus(this);
    }

    /// <summary>
    /// StatsReplay needs no case: the headline goes off here, and OnRevealed shows the rest. The
    /// step is assigned again on each replay loop, so this must bear being repeated.
    /// </summary>
    private void OnStepChanged()
    {
        WinLossStep.IsActive = Model.CurrentStep == Step.WinLoss;
        switch (Model.CurrentStep)
        {
            case Step.WinLoss:
                // The model sets its results before it changes the step, so they belong to this
                // race.
                SetWinLoss(Model.WinLoss);
                break;
            case Step.None:
                Focus.PopFocus(this);
                break;
        }
    }

    private void SetWinLoss(WinLossInfo race)
    {
        Focus.PushFocus(this);
        Headline.Text = DescribeOutcome(race);
        // Counted from green, so it includes the reaction time that the slip's elapsed time leaves
        // out: 5.368 here is 5.281 there after a reaction of 0.087.
        TimeText.Text = $"Time: {race.LocalPlayerTime:N3}s";

        // A car that was disqualified on the line has no time.
        TimeText.SceneObject.IsActive = Model.Stats.LeftPlayer.ElapsedTime > 0f;
        ShowStats(Model.Stats);
        Rewards.RefreshRewards(Model.Rewards is { Count: > 0 } ? Model.Rewards : null);
        AnalyticsGameplayEvents.RaceResultShown(RaceResults.LastRaceResult, Model.RaceEventId, RaceResults.LastRaceGUID, race.RedLight);
    }

    /// <summary>
    /// Runs when a wipe has uncovered the screen, after the first and after those between replay
    /// loops. At most one tip is asked for, and a red light comes first.
    /// </summary>
    private void OnRevealed()
    {
        StatsAnimator.SetBool(Visible, true);
        if (Model.WinLoss.RedLight)
            Tips.ShowTip(TipIds.FirstTimeRedlight, TipSource);
        else if (Model.WinLoss.LocalPlayerWon && Model.Rewards is { Count: > 0 })
            Tips.ShowTip(TipIds.RaceWinRewards, TipSource);
    }

    private void OnWipeRequested(Action onCoverComplete) => Wipe.ShowWipe(onCoverComplete, OnRevealed);
}
