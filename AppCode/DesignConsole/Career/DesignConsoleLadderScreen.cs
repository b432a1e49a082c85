/*
 * Displays the ladder state and changes points, claimed milestones and the month. Point changes
 * meet in SetPoints, which sends a real gain through the flying coin presentation and writes
 * anything else at once. Milestone changes mostly edit the save data directly and then refresh the
 * reward badge, since the save data does not do that itself. Code that changes points here must
 * also bring the ladder bars up to date, as they keep showing what they last drew.
 */
using Engine.Injection;
using PDLX.FlyingCoins;
using PDLX.Ladder;
using PDLX.Ladder.Screens;

namespace PDLX.DesignConsole.Career;

/// <summary>Shows and edits the player's place on the monthly ladder. Nothing here grants a reward.</summary>
public sealed class DesignConsoleLadderScreen() : SaveGameCheatScreen("Ladder")
{
    private const int DefaultPointsStep = 50;
    private const int SnapRankInterval = 10;
    private const float SmallestGain = 0.0001f;

    /// <summary>
    /// A field, not a local like the points step, so the chosen rank is kept when the controls are
    /// built again.
    /// </summary>
    private int milestoneRankForCheat = 5;

    private LadderSaveData Save => Ladder.Save;

    [InjectedProperty]
    private LadderService Ladder { get; set; } = null!;

    [InjectedProperty]
    private FlyingCoinService FlyingCoins { get; set; } = null!;

    protected override void Build()
    {
        AddState();
        AddSection("=== SESSION / ROLLOVER ===");
        AddAction("Perform rollover", PerformRollover);
        AddPoints();
        AddMilestones();
    }

    private static string RankOrNone(int rank) => rank == 0 ? "(none)" : $"{rank}";

    private static void RefreshAllLadderBarsStatic()
    {
        // Inactive bars are included, so that a bar on a hidden menu does not come back with old
        // values.
        foreach (var bar in World.Current.Scenes.FindAll<LadderBar>(includeInactive: true))
            bar.RefreshStaticDisplay();
    }

    private void AddState()
    {
        AddText("=== STATE ===");
        AddText("Config: ", "OK");
        AddText("Points: ", () => $"{Save.Points:0.##}");
        AddText("Rank: ", () => $"{Ladder.GetCurrentRank()}");
        AddText("Highest rank since reset: ", () => $"{Ladder.GetHighestRankReachedSinceReset()}");
        AddText("Claimable count: ", () => $"{Ladder.GetClaimableMilestoneCount()}");
        AddText("Lowest claimable rank: ", () => RankOrNone(Ladder.GetLowestClaimableMilestoneRank()));
        AddText("Claimed milestones: ", () => Ladder.GetClaimedMilestones() is { Count: > 0 } ranks ? string.Join(", ", ranks) : "(none)");
        AddText("Skipped through rank: ", () => RankOrNone(Save.MonthStartRank));
        AddText("Last reset YM: ", () => $"{Save.LastResetYearMonth}");
        AddText("Pending garage bar: ", () => $"{Ladder.HasPendingGarageBarPresentation()}");
        AddText("Pending trophy visuals: ", () => $"{Ladder.PendingPositiveTrophyVisualCount}");
    }

    private void AddPoints()
    {
        // The text field, both labels and both click handlers share this one local, so a typed
        // value takes effect in all of them. Each run of AddPoints starts again at the default.
        var step = DefaultPointsStep;
        AddSection("=== POINTS ===");
        AddIntTextField("Points To Adjust", () => step, value => step = value);
        AddButton(() => $"+{step} points", _ => AdjustPoints(step));
        // The cast comes before the minus sign, so the negation is done in float and cannot
        // overflow, as it would for the lowest int.
        AddButton(() => $"-{step} points", _ => AdjustPoints(-(float)step));
        AddButton("Set points to 0", () => SetPoints(0f));
        // Keeps the milestone ranks that divide evenly by 10: rank 20 gets a button, rank 25 would
        // not.
        foreach (var rank in LadderConfiguration.GetOrderedMilestoneRanks().Where(static rank => rank % SnapRankInterval == 0))
            AddButton($"Snap to rank {rank} (min points)", () => SetPoints(Ladder.Config.GetMinPointsForRank(rank)));
        // Zero stands for no override: null is shown as 0, and 0 is stored as null, while 25 or
        // -25 is kept as typed.
        AddIntTextField(
            "Override race complete points delta",
            () => Ladder.OverrideDeltaOnRaceComplete ?? 0,
            delta => Ladder.OverrideDeltaOnRaceComplete = delta == 0 ? null : delta
        );
    }

    private void AddMilestones()
    {
        AddSection("=== MILESTONES ===");
        AddMilestoneAction("Unclaim all milestones", Save.ClaimedRewardMilestoneRanks.Clear);
        AddMilestoneAction("Clear skipped-through rank", () => Save.MonthStartRank = 0);
        AddMilestoneAction("Reset highest-rank-reached to current rank", () => Save.HighestRankReachedSinceReset = Ladder.GetCurrentRank());
        AddMilestoneAction("Mark all milestone ranks claimed (no rewards)", MarkAllClaimed);
        AddIntTextField(
            "Milestone rank for cheats",
            () => milestoneRankForCheat,
            rank => milestoneRankForCheat = rank,
            1,
            LadderConfiguration.RankCount
        );
        AddAction("Mark that rank claimed (no reward)", () => Ladder.MarkMilestoneClaimed(milestoneRankForCheat));
        AddMilestoneAction("Unmark that rank claimed", () => Save.ClaimedRewardMilestoneRanks.Remove(milestoneRankForCheat));
    }

    /// <summary>
    /// The combined delegate runs in order, so the badge is worked out after the change has reached
    /// the save data.
    /// </summary>
    private void AddMilestoneAction(string title, Action change) => AddAction(title, change + Ladder.SyncRewardBadge);

    private void PerformRollover()
    {
        Ladder.ForceMonthRollover();
        RefreshAllLadderBarsStatic();
    }

    private void MarkAllClaimed()
    {
        // Clearing first keeps a rank that was already claimed from being listed twice.
        Save.ClaimedRewardMilestoneRanks.Clear();
        Save.ClaimedRewardMilestoneRanks.AddRange(LadderConfiguration.GetOrderedMilestoneRanks());
    }

    private void AdjustPoints(float delta) => SetPoints(Save.Points + delta);

    private void SetPoints(float points)
    {
        // Points never go below zero: taking 50 from 30 gives -20, which becomes 0. The small
        // margin keeps a request for the present value, or a rounding difference, from counting as
        // a gain.
        points = Math.Max(0f, points);
        if (points > Save.Points + SmallestGain)
            ApplyPointsGainWithFlyingCoins(points);
        else
            SetPointsInstant(points);
        Rebuild();
    }

    private void SetPointsInstant(float points)
    {
        Log.D($"Dev console setting ladder points to {points}");
        // All three values are set alike, so that the pair from before and after describes no
        // change that a bar could still animate.
        Save.Points = points;
        Save.PointsBeforePendingUi = points;
        Save.PointsAfterPendingUi = points;
        Ladder.SyncRewardBadge();
        RefreshAllLadderBarsStatic();
    }

    private void ApplyPointsGainWithFlyingCoins(float points)
    {
        // Has to come first, because both ways of presenting the gain work from what this call
        // leaves pending. A bar that is found plays it; otherwise the coins fly without one.
        Ladder.ApplyPointGainWithPendingGaragePresentation(points);
        if (World.Current.Scenes.Find<LadderBar>() is { } visibleBar)
            visibleBar.TryStartPostRacePresentationIfPending();
        else
            AsyncUtil.FireAndForget(RunFallbackLadderFlyingCoinPresentationAsync());
    }

    private async Task RunFallbackLadderFlyingCoinPresentationAsync()
    {
        // Without a coin type or a positive count there is nothing to fly, but the pending state
        // is still cleared below, so the gain is not presented a second time.
        if (Ladder.Config.LadderFlyingCoinType is { } trophies && Ladder.PendingPositiveTrophyVisualCount is > 0 and var count)
        {
            FlyingCoins.PrepareToDispenseCoins(trophies, count);
            await FlyingCoins.DispenseCoinsOfTypeAsync(trophies);
        }

        Ladder.ClearPendingGaragePresentation();
        RefreshAllLadderBarsStatic();
    }
}
