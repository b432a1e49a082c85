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
using PDLX.Menu.Widgets;

namespace PDLX.Ladder.Screens;

/// <summary>All ranks of the ladder with their rewards, the player's place among them, and the time until the monthly reset.</summary>
public sealed class LadderProgressDialog : Component, IFocusable, IInjectOnLoad
{
    private const int TimeRemainingUnitsToDisplay = 2;

    /// <summary>The highest rank first, as they stand on the screen.</summary>
    private readonly List<LadderProgressDialogRow> rows = [];
    private readonly Countdown countdown = new(TimeRemainingUnitsToDisplay);
    private int claimSessionsInFlight;

    public required Popup Frame { get; init; }

    public required ScrollView MilestonesScroll { get; init; }

    public required LadderProgressDialogRow RowPrefab { get; init; }

    public required Label CurrentPointsLabel { get; init; }

    /// <summary>Its top anchor is the fill; the lane that it fills runs from the first row to the last.</summary>
    public required RectTransform CurrentPointsProgressBar { get; init; }

    public required Label TimeRemainingLabel { get; init; }

    public required LadderRankCard RankCard { get; init; }

    public int FocusPriority => FocusPriorities.Panel;

    [InjectedProperty]
    private LadderService Ladder { get; set; } = null!;

    [InjectedProperty]
    private FocusManager FocusManager { get; set; } = null!;

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    public void Open()
    {
        Frame.Open();
        DI.ShowCopies(RowPrefab, rows, LadderConfiguration.RankCount);
        foreach (var rank in LadderConfiguration.GetOrderedMilestoneRanks())
            RefreshRowForMilestoneRank(rank);

        var points = Ladder.CurrentPoints;
        CurrentPointsLabel.Text = $"\ue02e {MathF.Floor(points):N0}";
        CurrentPointsProgressBar.AnchorMax = new Vector2(1f, Ladder.Config.GetLadderPointsProgressBarFill(points));
        RankCard.Show(Ladder.Config, points);
        AnalyticsMainMenuEvents.LadderScreenOpened(Ladder.GetClaimableMilestoneCount());

        MilestonesScroll.Content!.RebuildLayout();
        MilestonesScroll.ScrollChildToCenterImmediate(CurrentPointsLabel.Transform);
    }

    public void Close() => SceneObject.IsActive = false;

    /// <summary>The dialog stays open while a claimed reward is being presented.</summary>
    public IFocusable.BackPressedResult BackPressed()
    {
        if (claimSessionsInFlight > 0)
            return IFocusable.BackPressedResult.Canceled;

        Close();
        return IFocusable.BackPressedResult.Handled;
    }

    public void NotifyClaimClicked(LadderProgressDialogRow row) => AsyncUtil.FireAndForget(ClaimAsync(row.MilestoneRank));

    protected override void OnEnabled() => FocusManager.PushFocus(this);

    protected override void Update()
    {
        if (countdown.TryUpdate(Ladder.GetTimeUntilSeasonReset(), out var time))
            TimeRemainingLabel.Text = time;
    }

    protected override void OnDisabled() => FocusManager.PopFocus(this);

    private async Task ClaimAsync(int rank)
    {
        claimSessionsInFlight++;
        try
        {
            var claim = Ladder.TryClaimMilestoneAsync(rank);
            RefreshRowForMilestoneRank(rank);
            await claim;
        }
        finally
        {
            claimSessionsInFlight--;
        }
    }

    private void RefreshRowForMilestoneRank(int rank) => rows[^rank].Present(Ladder.Config, rank, StateOf(rank));

    private MilestoneState StateOf(int rank)
    {
        if (!Ladder.HasMilestoneReward(rank))
            return MilestoneState.Incomplete;
        if (Ladder.IsMilestoneSkipped(rank))
            return MilestoneState.Skipped;
        if (Ladder.IsMilestoneClaimed(rank))
            return MilestoneState.Claimed;
        return rank <= Ladder.GetEffectiveClaimableRank() ? MilestoneState.Claimable : MilestoneState.Incomplete;
    }
}
