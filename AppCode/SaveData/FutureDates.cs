using Lattix.Util.Time;
using PDLX.GameData;

namespace PDLX.SaveData;

/// <summary>
/// Pulls back the dates that a clock which was ahead has left in a save game. What waits for them would otherwise be blocked for as long as
/// that clock was ahead.
/// </summary>
public sealed class FutureDates(GameData save, AppConfiguration configuration, ITimeSource time)
{
    /// <summary>Several offers can wait at once, and each that names the same sponsor extends the time. More than this do not gather.</summary>
    private const int MostOffersAtOnce = 10;

    public void PullBack()
    {
        var now = time.Now;
        save.Missions.LastDailyMissionRefillTime = Earlier(save.Missions.LastDailyMissionRefillTime, now);
        save.TeamData.TeamMemberData.FirstPlayedTime = Earlier(save.TeamData.TeamMemberData.FirstPlayedTime, now);
        foreach (var history in save.RaceResults.EventHistory.Values)
        {
            history.LastCompleted = Earlier(history.LastCompleted, now);
            history.LastVictory = Earlier(history.LastVictory, now);
        }

        foreach (var zap in save.Player.ZapsSpentHistory.Entries)
            zap.Timestamp = Earlier(zap.Timestamp, now);

        PullBackDeadlines(now);
    }

    /// <summary>Limits each deadline to the latest one that could be set now.</summary>
    private void PullBackDeadlines(DateTime now)
    {
        var heatDelay = Math.Max(configuration.HeatDecayStartDelay, configuration.HeatDecayInterval);
        save.Player.HeatDecayTime = Earlier(save.Player.HeatDecayTime, now.AddSeconds(heatDelay));

        var crewUnlock = now.AddHours(Math.Max(0f, configuration.CrewAdjustmentCooldownHours));
        var locks = save.Crew.SlotCooldownTimes;
        for (var i = 0; i < locks.Count; i++)
            locks[i] = Earlier(locks[i], crewUnlock);

        foreach (var item in configuration.Expirables)
        {
            var end = now;
            for (var left = item is Sponsorship ? MostOffersAtOnce : 1; left > 0; left--)
                end = item.CalculateExpirationDate(end);
            if (save.Expirables.GetExpirationDate(item.ID) > end)
                save.Expirables.SetExpirationDate(item, end);
        }
    }

    private static DateTime Earlier(DateTime date, DateTime limit) => date < limit ? date : limit;
}
