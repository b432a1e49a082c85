using Lattix.Badges;
using Lattix.Saving;
using Lattix.Util.Maths;
using Lattix.Util.Time;
using PDLX.GameData;
using PDLX.RaceEvents;
using PDLX.Rewards;
using PDLX.SaveData;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace PDLX.Ladder;

/// <summary>The player's place on the monthly ladder. This file holds the points; the other holds the rewards of the ranks.</summary>
public sealed partial class LadderService(
    SaveData.GameData gameData,
    Lazy<HeatManager> heat,
    AppConfiguration configuration,
    IBadgeService badges,
    RewardDataContext rewardContext,
    RewardProcessingService rewardProcessing,
    RandomNumberGenerator random,
    ITimeSource time
)
{
    private const float SmallestGain = 0.0001f;

    /// <summary>Raised after the monthly reset.</summary>
    public event Action? MonthTurned;

    /// <summary>Set by the developer console to replace the points of every race.</summary>
    public int? OverrideDeltaOnRaceComplete { get; set; }

    public LadderConfiguration Config => configuration.Ladder;

    public LadderSaveData Save => gameData.Ladder;

    public float CurrentPoints => Save.Points;

    // The last change, which the ladder bar animates.
    public float PointsBeforeLastLadderCommit => Save.PointsBeforePendingUi;

    public float PointsAfterLastLadderCommit => Save.PointsAfterPendingUi;

    public float BarNormalizedBeforeLastLadderCommit => Save.BarNormalizedBeforePendingUi;

    /// <summary>Trophies that have yet to fly into the bar.</summary>
    public int PendingPositiveTrophyVisualCount => Save.PendingPositiveTrophyVisualCount;

    public void BecomeCurrentGame()
    {
        ProcessMonthRolloverIfNeeded();
        SyncRewardBadge();
    }

    public void ProcessMonthRolloverIfNeeded()
    {
        if (!LadderMonthRollover.TryApply(Save, Config, ToYearMonth(time.Now)))
            return;

        SyncRewardBadge();
        MonthTurned?.Invoke();
    }

    /// <summary>Resets the ladder as if a new month had begun. For the developer console.</summary>
    public void ForceMonthRollover()
    {
        Save.LastResetYearMonth = ToYearMonth(time.Now.AddMonths(-1));
        ProcessMonthRolloverIfNeeded();
    }

    public TimeSpan GetTimeUntilSeasonReset() => LadderMonthRollover.GetTimeUntilNextReset(time.Now);

    public int GetCurrentRank() => Config.GetRankForPoints(Save.Points);

    /// <summary>The rank that the bar shows while trophies are still on their way.</summary>
    public int GetDisplayedRank() => Config.GetRankForPoints(Save.Points - Save.PendingPositiveTrophyVisualCount);

    public int GetHighestRankReachedSinceReset() =>
        Save.HighestRankReachedSinceReset = Math.Max(Save.HighestRankReachedSinceReset, GetCurrentRank());

    public void ClearAccumulatedPlayModeLadderDelta() => Save.PointsOfCurrentEvent = 0f;

    /// <summary>Adds the points of one race to those that wait for the commit. Races against the clock do not count.</summary>
    public void RecordPlayModeRaceSegment(AbstractRaceEvent raceEvent, RaceEventProgress? progress, RaceResult result)
    {
        if (
            raceEvent is not RaceEvent
            || result is not (RaceResult.PlayerWon or RaceResult.PlayerLost or RaceResult.PlayerQuit or RaceResult.PlayerDisqualified)
            || raceEvent.GetCurrentRaceSetup(progress)?.OpponentModifier
                is not { Type: not RaceEventOpponentModifier.OpponentType.NoOpponent } opponent
        )
            return;

        var delta =
            result == RaceResult.PlayerWon
                ? LadderPoints.ComputeWinPoints(Config, opponent, heat.Value.CurrentHeat, random.Random)
                : -LadderPoints.ComputeLossPoints(Config, random.Random);
        if (OverrideDeltaOnRaceComplete is { } forced)
        {
            Log.D($"Would adjust accumulated ladder points by {delta}. Overwriting with {forced}");
            delta = forced;
        }

        Save.PointsOfCurrentEvent += delta;
        Log.D($"Adjusting accumulated ladder points by {delta} to {Save.PointsOfCurrentEvent}");
    }

    public void CommitAccumulatedPlayModeLadderDelta()
    {
        var delta = Save.PointsOfCurrentEvent;
        Save.PointsOfCurrentEvent = 0f;
        var points = Math.Max(0f, Save.Points + delta);
        if (points.IsCloseTo(Save.Points))
            return;

        Log.D($"Accumulated race delta adjusting ladder points by {delta} to {points}");
        SetPoints(points, delta);
    }

    /// <summary>Raises the points as a won race would. For the developer console.</summary>
    public void ApplyPointGainWithPendingGaragePresentation(float newPoints)
    {
        var gain = newPoints - Save.Points;
        if (!(gain > SmallestGain))
            return;

        Log.D($"Dev console animating setting ladder points to {newPoints}");
        SetPoints(newPoints, gain);
    }

    public bool HasPendingGarageBarPresentation() => Save.BarNormalizedBeforePendingUi >= 0f;

    public void ClearPendingGaragePresentation()
    {
        Save.PendingPositiveTrophyVisualCount = 0;
        Save.BarNormalizedBeforePendingUi = LadderSaveData.NothingPending;
    }

    /// <param name="offset">Negative for trophies that have landed.</param>
    public void OffsetPendingTrophyCount(int offset)
    {
        Save.PendingPositiveTrophyVisualCount = Math.Max(0, Save.PendingPositiveTrophyVisualCount + offset);
        SyncRewardBadge();
    }

    private static int ToYearMonth(DateTime date) => (date.Year * 100) + date.Month;

    private void SetPoints(float points, float delta)
    {
        Save.PointsBeforePendingUi = Save.Points;
        Save.PointsAfterPendingUi = points;
        Save.BarNormalizedBeforePendingUi = Config.GetNormalizedProgressInCurrentRank(Save.Points);
        Save.PendingPositiveTrophyVisualCount = Math.Max(0, (int)MathF.Round(delta));
        Save.Points = points;
        SyncRewardBadge();
    }
}
