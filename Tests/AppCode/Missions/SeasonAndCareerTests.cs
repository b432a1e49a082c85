/*
 * Checks the seasonal missions, from the locked state through the intro season to the weekly
 * calendar season, and the chain of career milestones. Start sets the time zone and the pools, and
 * a test then has to earn the licence before any seasonal mission exists. Season reads the saved
 * missions and Timer the countdown text shown to the player. Time is moved by skipping, by
 * restarting later or by changing the zone or clock, since a season must turn exactly once in all
 * these ways.
 */
using Lattix.Badges;
using Lattix.Saving;
using PDLX.Ladder;
using PDLX.Missions;
using PDLX.Missions.Dealing;
using PDLX.Missions.Triggers;
using PDLX.Rewards.Entries;
using PDLX.SaveData;
using static PDLX.Missions.MissionType;

namespace Tests.AppCode.Missions;

public sealed class SeasonAndCareerTests
{
    private static readonly TimeSpan Week = TimeSpan.FromDays(7);

    /// <summary>
    /// The start belongs to the season and the end to the next one. January 3 is still in
    /// December's season, as the first Tuesday of January is the 5th: 33 days after the start make
    /// 4 full weeks, so it is week 5. December 18 is 17 days in, hence week 3.
    /// </summary>
    [Theory]
    [InlineData("2026-12-18", "2026-12-01", "2027-01-05", 5, 3)]
    [InlineData("2027-01-03", "2026-12-01", "2027-01-05", 5, 5)]
    [InlineData("2027-01-05", "2027-01-05", "2027-02-02", 4, 1)]
    public void A_season_runs_from_one_first_Tuesday_to_the_next(DateTime date, DateTime start, DateTime end, int weeks, int week)
    {
        var window = SeasonWindow.GetSeasonWindowForDate(date, DayOfWeek.Tuesday);

        Assert.Equal((start, end, weeks, week), (window.Start, window.End, window.Weeks, window.WeekOf(date)));
    }

    [Fact]
    public void The_licence_opens_the_intro_season_and_its_last_claim_the_calendar_season()
    {
        using var game = Start(introMissions: 2);
        var (model, cash) = (game.Get<MissionsModel>(), game.Balance(CurrencyType.Cash));
        Assert.Equal((0, "Complete license to unlock"), (Season(game).Count, Timer(game)));

        game.Get<LicenseManager>().EarnLicense();
        // Completes both intro missions at once, so the claims below differ only in their order.
        game.Get<HeatManager>().IncrementHeat(3);
        Assert.True(model.CompleteMission(Season(game)[0]));
        game.Restart();
        // Fetched again because the restart came in between; the claim made before it must still
        // be known and be refused now.
        model = game.Get<MissionsModel>();
        Assert.False(model.CompleteMission(Season(game)[0]));
        // A claimed intro mission stays listed until the other is claimed too.
        Assert.Equal((2, "Intro Season"), (Season(game).Count, Timer(game)));

        Assert.True(model.CompleteMission(Season(game)[1]));

        Assert.Equal(cash + (2 * TestMissions.RewardCash), game.Balance(CurrencyType.Cash));
        // Ten missions for each week begun, so a licence earned in week 3 gives 30 at once.
        Assert.Equal(model.CurrentWeekInSeason * 10, Season(game).Count(static instance => instance.Mission.MissionType == Seasonal));
        Assert.Contains(" in <b>", Timer(game));
    }

    [Theory]
    [InlineData(9)]
    [InlineData(-8)]
    public void Each_week_adds_missions_at_local_midnight_and_a_new_season_starts_afresh(int utcOffsetHours)
    {
        using var game = Start(introMissions: 0, utcOffsetHours);
        game.Get<LicenseManager>().EarnLicense();
        var old = Season(game)[0];
        // Completed but not claimed, so that the turn of the season has a mission, a badge and
        // season progress to clear away.
        game.Get<MissionsController>().AddMissionProgress(old, 3);
        game.Get<MissionsController>().AddSeasonProgress(40);

        // SeasonEnd is in local time and is therefore compared with LocalNow. This stops one
        // minute before it, and the next skip ends one minute after.
        game.Skip(game.Data.Missions.SeasonEnd.AddMinutes(-1) - game.LocalNow());
        Assert.StartsWith("Next season in", Timer(game));
        Assert.Contains(old, Season(game));
        game.Skip(TimeSpan.FromMinutes(2));

        Assert.DoesNotContain(old, Season(game));
        Assert.Equal((10, 0), (Season(game).Count, game.Data.Missions.SeasonProgress));
        Assert.Equal(0, game.Get<IBadgeService>().GetCount(game.Catalogue.BadgeLocations.SeasonMissionComplete));
        // One minute of the first week has gone, so the countdown to the next missions has just
        // dropped below 7 days.
        Assert.StartsWith("10 missions added in <b>6d 23h", Timer(game));

        game.Get<HeatManager>().IncrementHeat(1);
        game.Restart(Week);
        // The second week adds ten missions behind the first ten, whose progress of 1 is kept.
        Assert.Equal((20, 1), (Season(game).Count, Season(game)[0].Progress));

        // No notification this time: the scheduled action alone must do it.
        game.Test.Skip(Week);
        game.Test.AdvanceFrames(2);
        // Counts distinct missions, so the third week can't reach 30 by dealing some of them
        // twice.
        Assert.Equal(30, Season(game).Select(static instance => instance.Mission).Distinct().Count());
    }

    [Fact]
    public void A_clock_that_goes_back_over_the_turn_of_the_season_does_not_end_the_new_one()
    {
        using var game = Start(introMissions: 0);
        game.Get<LicenseManager>().EarnLicense();
        game.Skip(game.Data.Missions.SeasonEnd.AddMinutes(5) - game.LocalNow());
        game.Get<MissionsController>().AddSeasonProgress(40);
        var (first, end) = (Season(game)[0].Mission, game.Data.Missions.SeasonEnd);

        // Three hours less put the local time 2:55 before the start of the new season, which must
        // stay open all the same.
        game.UseTimeZone(-3);
        game.Restart();
        game.Skip(TimeSpan.FromHours(1));
        // After one more hour the start is still 1:55 ahead, so the second week is 7 days and 1:55
        // away and the text shows 7d.
        Assert.StartsWith("10 missions added in <b>7d", Timer(game));
        game.UseTimeZone(0);
        game.Restart();

        Assert.Equal(
            (first, 10, 40, end),
            (Season(game)[0].Mission, Season(game).Count, game.Data.Missions.SeasonProgress, game.Data.Missions.SeasonEnd)
        );
    }

    /// <summary>
    /// A clock set ahead starts a new season, which drops the first 2 points and keeps the 40
    /// earned after it. A clock set back doesn't, so 2 + 40 = 42 remain. Putting the clock right
    /// must change neither the progress nor the missions.
    /// </summary>
    [Theory]
    [InlineData(70, 40)]
    [InlineData(400, 40)]
    [InlineData(-70, 42)]
    public void The_correction_of_a_wrong_clock_is_no_new_season(int daysAhead, int progress)
    {
        using var game = Start(introMissions: 0);
        game.Get<LicenseManager>().EarnLicense();
        game.Get<MissionsController>().AddSeasonProgress(2);
        game.SetClock(TimeSpan.FromDays(daysAhead));
        game.Restart();
        game.Get<MissionsController>().AddSeasonProgress(40);
        var first = Season(game)[0].Mission;

        game.SetClock(TimeSpan.FromDays(-daysAhead));
        game.Restart();
        Assert.Equal((first, progress), (Season(game)[0].Mission, game.Data.Missions.SeasonProgress));
        Assert.StartsWith("10 missions added in <b>", Timer(game));

        // Goes exactly to the stored end, where the season that survived the correction must still
        // give way to a fresh one.
        game.Restart(game.Data.Missions.SeasonEnd - game.LocalNow());
        Assert.Equal((10, 0), (Season(game).Count, game.Data.Missions.SeasonProgress));
    }

    [Fact]
    public void Career_milestones_follow_each_other_and_a_level_they_give_counts_for_the_next()
    {
        using var game = new TestGame(static game =>
        {
            game.Catalogue.UseMissions((CareerMilestone, 2));
            var milestones = game.Catalogue.Missions.CareerMilestones;
            milestones[0].Rewards = [new RewardEntryLevel()];
            // The second milestone counts levels and the first one gives a level, so claiming the
            // first has to advance the second.
            milestones[1].TriggerDefinition = new MissionTriggerDefinitionLevelUp();
            milestones[1].RequiredProgress = 2;
        });
        game.Get<HeatManager>().IncrementHeat(3);

        Assert.True(game.Get<MissionsModel>().CompleteMission(game.Data.Missions.CurrentCareerMilestone!));
        game.Restart();
        var second = game.Data.Missions.CurrentCareerMilestone!;
        // The level from the reward raised the player from 1 to 2 and already counts as 1 of the 2
        // needed.
        Assert.Equal((2, 1), (game.Get<PlayerManager>().Level, second.Progress));

        game.Get<PlayerManager>().LevelUp();
        // IsClaimable is read first, so the claim is tried only on a completed mission. No third
        // milestone exists, hence the null after the restart.
        Assert.True(second.IsClaimable && game.Get<MissionsModel>().CompleteMission(second));
        game.Restart();
        Assert.Null(game.Data.Missions.CurrentCareerMilestone);
    }

    /// <summary>
    /// Fifty seasonal missions are enough for the longest season, 5 weeks of 10.
    /// </summary>
    private static TestGame Start(int introMissions, int utcOffsetHours = 0) =>
        new(game =>
        {
            game.UseTimeZone(utcOffsetHours);
            game.Catalogue.UseMissions((BeginnerSeasonal, introMissions), (Seasonal, 50));
        });

    private static List<MissionInstance> Season(TestGame game) => game.Data.Missions.ActiveSeasonalMissions;

    private static string Timer(TestGame game)
    {
        // No countdown equals MinValue, so the call has no earlier display to go by; the updated
        // value is dropped.
        var displayed = TimeSpan.MinValue;
        return game.Get<MissionsController>().GetFormattedTimeUntilSeasonalChange("", ref displayed);
    }
}
