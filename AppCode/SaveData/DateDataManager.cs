using Lattix.Util.Time;
using PDLX.Ladder;

namespace PDLX.SaveData;

/// <summary>Counts launch days and long sessions, and notes when the player was first seen with a licence.</summary>
public sealed class DateDataManager(GameData gameData, PDLXSaveManager saveManager, ITimeSource timeSource, LicenseManager licenseManager)
{
    private static readonly TimeSpan LongSession = TimeSpan.FromMinutes(5);

    public DateSaveData Data => gameData.DateData;

    public int ConsecutiveLaunchDays => Data.ConsecutiveLaunchDays;

    public int TotalUniqueLaunchDays => Data.TotalUniqueLaunchDays;

    public DateTime FirstLaunchDate => Data.FirstLaunch;

    public TimeSpan TimeSinceFirstLaunch => timeSource.Now - Data.FirstLaunch;

    public void BecomeCurrentGame()
    {
        saveManager.GameWillSaveForPause += OnGameWillSaveForPause;
        CountLaunchDay(timeSource.Now.Date);
    }

    public void ResignCurrentGame() => saveManager.GameWillSaveForPause -= OnGameWillSaveForPause;

    public void SetFirstLaunch(DateTime time)
    {
        if (
            time.Year >= TimeManager.FirstYear
            && licenseManager.IsLicenseComplete
            && (Data.FirstLaunch == default || time < Data.FirstLaunch)
        )
            Data.FirstLaunch = time;
    }

    private void CountLaunchDay(DateTime today)
    {
        var daysSinceLastLaunch = (today - Data.LastLaunch.Date).Days;
        if (daysSinceLastLaunch == 0)
            return;

        Data.LastLaunch = today;
        Data.TotalUniqueLaunchDays++;
        if (daysSinceLastLaunch < 0)
            return;

        Data.ConsecutiveLaunchDays = daysSinceLastLaunch == 1 ? Data.ConsecutiveLaunchDays + 1 : 1;
        Data.LongSessionsToday = 0;
    }

    private void OnGameWillSaveForPause(object? sender, EventArgs e)
    {
        if (timeSource.AppCurrentSessionTime >= LongSession)
            Data.LongSessionsToday++;
        SetFirstLaunch(timeSource.Now);
    }
}
