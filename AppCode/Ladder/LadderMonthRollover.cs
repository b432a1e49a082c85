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

        // A clock that is set back over the turn of the month must not reset the ladder again, now and at the next turn.
        var lastYearMonth = save.LastResetYearMonth;
        if (lastYearMonth == NextYearMonth(currentYearMonth))
            return false;

        save.LastResetYearMonth = currentYearMonth;
        if (lastYearMonth == 0 || lastYearMonth == currentYearMonth)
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

    private static int NextYearMonth(int yearMonth) => yearMonth % 100 == 12 ? yearMonth + 89 : yearMonth + 1;
}
