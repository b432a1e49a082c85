using Engine.Drawing;
using Engine.Injection;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using Engine.UI.Layout;
using Lattix.DependencyInjection;
using Lattix.Util.UI;
using PDLX.Analytics;
using PDLX.Kit.Controls;
using PDLX.Menu;
using PDLX.Menu.Dialogs;
using PDLX.Menu.Widgets;

namespace PDLX.Ladder.Screens;

/// <summary>All ranks of the ladder with their rewards, the player's place among them, and the time until the monthly reset.</summary>
public sealed class LadderProgressDialog : FocusedPanel
{
    private const int TimeRemainingUnitsToDisplay = 2;

    /// <summary>The highest rank first, as they stand on the screen.</summary>
    private readonly List<LadderProgressDialogRow> rows = [];
    private readonly Countdown countdown = new(TimeRemainingUnitsToDisplay);
    private LadderService ladder = null!;
    private LadderConfiguration config = null!;
    private int claimSessionsInFlight;

    public required Popup Frame { get; init; }

    public required ScrollView MilestonesScroll { get; init; }

    public required LadderProgressDialogRow RowPrefab { get; init; }

    public required Label CurrentPointsLabel { get; init; }

    /// <summary>Its top anchor is the fill; the lane that it fills runs from the first row to the last.</summary>
    public required RectTransform CurrentPointsProgressBar { get; init; }

    public required Label TimeRemainingLabel { get; init; }

    public required LadderRankCard RankCard { get; init; }

    /// <summary>One for each rank group; later groups take the last.</summary>
    public RankGroupViewConfiguration[] RankGroupViewConfigurations { get; init; } = [];

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    /// <summary>Fills the dialog and opens it at the player's points.</summary>
    public void Initialize(LadderService service, LadderConfiguration configuration)
    {
        ladder = service;
        config = configuration;
        Frame.Open();
        DI.ShowCopies(RowPrefab, rows, LadderConfiguration.RankCount);
        foreach (var rank in LadderConfiguration.GetOrderedMilestoneRanks())
            RefreshRowForMilestoneRank(rank);

        var points = ladder.CurrentPoints;
        CurrentPointsLabel.Text = $"\ue02e {MathF.Floor(points):N0}";
        CurrentPointsProgressBar.AnchorMax = new Vector2(1f, config.GetLadderPointsProgressBarFill(points));
        RankCard.Show(config, points);
        AnalyticsMainMenuEvents.LadderScreenOpened(ladder.GetClaimableMilestoneCount());

        MilestonesScroll.Content!.RebuildLayout();
        MilestonesScroll.ScrollChildToCenterImmediate(CurrentPointsLabel.Transform);
    }

    /// <summary>The dialog stays open while a claimed reward is being presented.</summary>
    public override IFocusable.BackPressedResult BackPressed() =>
        claimSessionsInFlight > 0 ? IFocusable.BackPressedResult.Canceled : base.BackPressed();

    public void NotifyClaimClicked(int rank) => AsyncUtil.FireAndForget(ClaimAsync(rank));

    public void RefreshRowForMilestoneRank(int rank)
    {
        if (rank >= 1 && rank <= rows.Count)
            rows[^rank].Present(this, config, rank, StateOf(rank), ViewOf(config.GetRankGroupIndex(rank)));
    }

    protected override void Update()
    {
        if (countdown.TryUpdate(ladder.GetTimeUntilSeasonReset(), out var time))
            TimeRemainingLabel.Text = time;
    }

    private async Task ClaimAsync(int rank)
    {
        claimSessionsInFlight++;
        try
        {
            var claim = ladder.TryClaimMilestoneAsync(rank);
            RefreshRowForMilestoneRank(rank);
            await claim;
        }
        finally
        {
            claimSessionsInFlight--;
        }
    }

    private RankGroupViewConfiguration ViewOf(int group) =>
        RankGroupViewConfigurations is [_, ..] views ? views[Math.Clamp(group, 0, views.Length - 1)] : new(null, Color.White);

    private MilestoneState StateOf(int rank)
    {
        if (!ladder.HasMilestoneReward(rank))
            return MilestoneState.Incomplete;
        if (ladder.IsMilestoneSkipped(rank))
            return MilestoneState.Skipped;
        if (ladder.IsMilestoneClaimed(rank))
            return MilestoneState.Claimed;
        return rank <= ladder.GetEffectiveClaimableRank() ? MilestoneState.Claimable : MilestoneState.Incomplete;
    }

    /// <summary>The look of the rows of one rank group.</summary>
    /// <param name="Background">Null leaves a plain surface.</param>
    public sealed record RankGroupViewConfiguration(Sprite? Background, Color BackgroundColor);
}
