namespace PDLX.Ladder;

/// <summary>The monthly reset of the ladder.</summary>
public static class LadderMonthRollover
{
    /// <param name="currentYearMonth">Such as 202612.</param>
    /// <returns>True when a new month has begun and the ladder was reset. The first check of a save only records the month.</returns>
    public static bool TryApply(LadderSaveData save, LadderConfiguration? config, int currentYearMonth)
    {
        if (config is null)
            return false;

        var (lastYearMonth, setBackFrom) = (save.LastResetYearMonth, save.YearMonthBeforeSetBack);
        if (lastYearMonth == currentYearMonth)
            return false;

        // A clock that is set back, and one that returns from there, begins no new month.
        save.LastResetYearMonth = currentYearMonth;
        save.YearMonthBeforeSetBack = currentYearMonth < lastYearMonth ? Math.Max(lastYearMonth, setBackFrom) : 0;
        if (lastYearMonth == 0 || currentYearMonth < lastYearMonth || currentYearMonth == setBackFrom)
            return false;

        if (config.GetRankForPoints(save.Points) is var rank && rank > config.MonthlyFloorRank)
        {
            save.Points = config.GetMinPointsForRank(Math.Max(rank - config.MonthlyRankDrop, config.MonthlyFloorRank));
            Log.D($"Monthly rollover setting ladder points to {save.Points}");
        }

        save.ClaimedRewardMilestoneRanks.Clear();
        save.MonthStartRank = config.GetRankForPoints(save.Points);
        save.HighestRankReachedSinceReset = save.MonthStartRank;
        return true;
    }

    public static TimeSpan GetTimeUntilNextReset(DateTime now) =>
        new DateTime(now.Year, now.Month, 1, 0, 0, 0, now.Kind).AddMonths(1) - now;
}
