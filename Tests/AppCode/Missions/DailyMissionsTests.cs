/*
 * Drives the daily missions through a whole game: dealing, timed and paid refills, progress,
 * claims, banners and badges. Start builds a game with chosen mission pools and time zone, and
 * Slots reads the saved array in which null marks an empty slot. Tests act through the controller,
 * the model or the heat that missions count, then look at slots, balances and dialogs. Answer
 * closes the open dialog and returns its text, so dialogs have to be answered in the order in
 * which they appear.
 */
using Lattix.Badges;
using Lattix.MessageQueue;
using Lattix.Saving;
using PDLX.Crates.Slots;
using PDLX.Ladder;
using PDLX.Missions;
using PDLX.Missions.Dealing;
using PDLX.SaveData;
using static PDLX.Missions.MissionType;

namespace Tests.AppCode.Missions;

public sealed class DailyMissionsTests
{
    [Fact]
    public void A_new_player_gets_the_beginner_sequence_and_then_hard_and_easy_missions_in_turn()
    {
        using var game = Start(beginners: 3);

        Assert.Equal(
            ["BeginnerDaily 1", "BeginnerDaily 2", "BeginnerDaily 3"],
            Slots(game).Take(3).Select(static slot => slot!.Mission.ID)
        );
        // Six slots exist; the three beginners take the first half and the other pools alternate
        // in the rest, starting with hard.
        Assert.Equal([Hard, Easy, Hard], Slots(game).Skip(3).Select(static slot => slot!.Mission.MissionType));
        Assert.Distinct(Slots(game).Select(static slot => slot!.Mission));
    }

    [Theory]
    [InlineData(9)]
    [InlineData(-8)]
    public void Slots_refill_once_at_each_local_hour_whether_the_game_runs_or_restarts(int utcOffsetHours)
    {
        using var game = Start(utcOffsetHours: utcOffsetHours);
        // Moves to 13:00 local time on the next day, whatever the offset, so that the following
        // steps sit at known distances from the 14:00 refill.
        game.Skip(game.LocalNow().Date.AddDays(1).AddHours(13) - game.LocalNow());
        var model = game.Get<MissionsModel>();
        model.ClearActiveDailyMissions();
        // Refills that fell due during the skip must not count, so the slots are emptied and the
        // last refill is set to now.
        game.Data.Missions.LastDailyMissionRefillTime = game.Now;

        game.Skip(TimeSpan.FromMinutes(59));
        Assert.Equal(0, Filled(game));
        // 13:59 has passed without a refill; at 14:01 the 14:00 one has added two missions.
        game.Skip(TimeSpan.FromMinutes(2));
        Assert.Equal(2, Filled(game));

        // These restarts come at 15:01 and 21:01, between two refill hours, so they must not
        // repeat the refill of 14:00.
        game.Restart(TimeSpan.FromHours(1));
        game.Restart(TimeSpan.FromHours(6));
        Assert.Equal(2, Filled(game));
        // The clock reaches 22:01, which brings the next two missions; the extra restart shows
        // that the same hour isn't counted again.
        game.Restart(TimeSpan.FromHours(1));
        game.Restart();
        Assert.Equal(4, Filled(game));
    }

    /// <summary>
    /// Counts the refill hours after the last refill up to and including now. From 5 to 22 all of
    /// 6, 14 and 22 count, while 14 to 14 gives 0 because the starting hour is left out. Hours
    /// above 24 fall on the next day: 22.5 to 37.98 ends just before 14:00 and passes only 6:00. A
    /// clock that went backwards, 23 to 5, gives 0 rather than a negative number.
    /// </summary>
    [Theory]
    [InlineData(13, 23, 2)]
    [InlineData(22.5, 24 + 13.98, 1)]
    [InlineData(14, 14, 0)]
    [InlineData(5, 22, 3)]
    [InlineData(23, 24 + 23.5, 3)]
    [InlineData(23, 5, 0)]
    public void Missed_refills_are_counted(double lastHour, double nowHour, int expected)
    {
        var day = new DateTime(2026, 3, 10);

        Assert.Equal(
            expected,
            new RefillSchedule([6, 14, 22]).GetMissedDailyMissionRefillCount(day.AddHours(lastHour), day.AddHours(nowHour), limit: 3)
        );
    }

    [Fact]
    public void Progress_survives_a_restart_and_the_reward_is_paid_once()
    {
        using var game = Start();
        // Heat of 2 and 5 makes 7, more than a mission needs, so progress has to stop exactly at
        // the requirement. The restart between them shows that the first part was saved and that
        // missions listen again after loading.
        game.Get<HeatManager>().IncrementHeat(2);
        game.Restart();
        game.Get<HeatManager>().IncrementHeat(5);
        game.Restart();
        var (mission, cash) = (Slots(game)[0]!, game.Balance(CurrencyType.Cash));
        Assert.Equal(mission.Mission.RequiredProgress, mission.Progress);
        Assert.Equal(6, Badges(game));

        // The second claim must pay nothing, and the restart after it shows that the payment and
        // the emptied slot were saved.
        game.Get<MissionsController>().ClaimMissionReward(mission, null);
        game.Get<MissionsController>().ClaimMissionReward(mission, null);
        game.Restart();

        Assert.Equal(cash + TestMissions.RewardCash, game.Balance(CurrencyType.Cash));
        Assert.Null(Slots(game)[0]);
        Assert.Equal(5, Badges(game));
    }

    [Fact]
    public void A_reward_stays_claimable_while_a_part_of_it_would_be_refused()
    {
        using var game = Start();
        var mission = Slots(game)[0]!;
        // Cash could be paid but the wrenches are at their maximum, so one refused part has to
        // hold back the claim as a whole.
        mission.Mission.Rewards = new RewardData().AddCurrency(CurrencyType.Cash, 5).AddCurrency(CurrencyType.Wrenches, 1);
        game.SetBalance(CurrencyType.Wrenches, game.Get<CurrencyManager>().GetCurrency(CurrencyType.Wrenches).MaxBalance);
        game.Get<HeatManager>().IncrementHeat(3);

        game.Get<MissionsController>().ClaimMissionReward(mission, null);

        Assert.True(mission.IsClaimable);
        Assert.Contains(mission, Slots(game));
        Assert.Contains("You can't hold any more Wrench", game.Answer());
    }

    [Fact]
    public void A_crate_is_not_claimed_while_it_would_find_no_slot()
    {
        using var game = Start();
        var (mission, crates) = (Slots(game)[0]!, game.Get<CrateSlotModel>());
        mission.Mission.Rewards.AddInventory(game.Catalogue.CrateLoop.LoopToken!.ID, 1);
        // Fills the crate slots until none is free, so that the crate in the reward has nowhere to
        // go.
        while (crates.HasEmptySlots())
            crates.TrySlotCrate("BronzeCrate");
        game.Get<HeatManager>().IncrementHeat(3);

        game.Get<MissionsController>().ClaimMissionReward(mission, null);
        Assert.Contains("All crate slots are full!", game.Answer());
        Assert.True(mission.IsClaimable);

        // With one slot free the same mission can be claimed, and no empty slot afterwards proves
        // that the crate went into it.
        crates.GetSlot(0)!.Clear();
        game.Get<MissionsController>().ClaimMissionReward(mission, null);
        Assert.Equal((true, false), (mission.RewardClaimed, crates.HasEmptySlots()));
    }

    /// <summary>
    /// A refill costs 50 gold and adds two missions: 60 leaves 10, while 49 is one too few and
    /// stays untouched. Answering No spends nothing and expects no second dialog, hence the null
    /// alert.
    /// </summary>
    [Theory]
    [InlineData(DialogResult.Yes, 60, 10, 2, "Missions refilled!")]
    [InlineData(DialogResult.Yes, 49, 49, 0, "Not enough resources!")]
    [InlineData(DialogResult.No, 60, 60, 0, null)]
    public void A_paid_refill_asks_first(DialogResult answer, int gold, int goldLeft, int filled, string? alert)
    {
        using var game = Start();
        game.SetBalance(CurrencyType.Gold, gold);
        // Without empty slots the refill would stop before asking for the price.
        game.Get<MissionsModel>().ClearActiveDailyMissions();

        game.Get<MissionsController>().RefillDailyMissions();

        Assert.EndsWith("to refill missions?", game.Answer(answer));
        Assert.Equal((goldLeft, filled), (game.Balance(CurrencyType.Gold), Filled(game)));
        if (alert is not null)
            Assert.Equal(alert, game.Answer());
    }

    /// <summary>
    /// With ten missions per pool the six slots are full from the start. With one per pool, the
    /// single hard and the single easy mission are already dealt, so slots stay open but nothing
    /// new can fill them.
    /// </summary>
    [Theory]
    [InlineData(10, "No available mission slots!")]
    [InlineData(1, "No more missions available!")]
    public void A_refill_that_could_add_nothing_costs_nothing(int missionsPerPool, string alert)
    {
        using var game = Start(perPool: missionsPerPool);
        game.SetBalance(CurrencyType.Gold, 500);

        game.Get<MissionsController>().RefillDailyMissions();

        Assert.Equal(alert, game.Answer());
        // Calls the model directly as well, so the refusal doesn't depend on the controller's
        // checks and dialogs.
        Assert.False(game.Get<MissionsModel>().RefillDailyMissionsForCost());
        Assert.Equal(500, game.Balance(CurrencyType.Gold));
    }

    [Fact]
    public void Banners_merge_per_mission_and_put_completed_and_daily_missions_first()
    {
        using var game = new TestGame(static game =>
            game.Catalogue.UseMissions((BeginnerDaily, 2), (BeginnerSeasonal, 1), (CareerMilestone, 1))
        );
        // The seasonal mission used below is only dealt once the licence is earned.
        game.Get<LicenseManager>().EarnLicense();
        var controller = game.Get<MissionsController>();

        // Reported on purpose in an order unlike the expected one. Slot 1 gets 1 and later 2,
        // which completes it and must still give a single banner. Completed missions come first,
        // and daily ones lead within the completed and the open group.
        controller.AddMissionProgress(controller.GetCurrentCareerMilestone(), 1);
        controller.AddMissionProgress(Slots(game)[0], 1);
        controller.AddMissionProgress(Slots(game)[1], 1);
        controller.AddMissionProgress(game.Data.Missions.ActiveSeasonalMissions[0], 3);
        controller.AddMissionProgress(Slots(game)[1], 2);

        Assert.Equal(
            ["BeginnerDaily 2", "BeginnerSeasonal 1", "BeginnerDaily 1", "CareerMilestone 1"],
            controller.GetPendingBanners().Select(static banner => banner.Mission.Mission.ID)
        );
        // The merged banner starts from the progress before the first of its two reports, so 0 and
        // not 1.
        Assert.Equal(0, controller.GetPendingBanners()[0].PreviousProgress);
    }

    [Fact]
    public void Dropped_missions_stop_listening_and_take_their_banners_and_badges_along()
    {
        using var game = Start();
        // One mission is completed, to raise a badge and a banner, and the other is left open, to
        // show whether it still hears the heat after being dropped.
        var (done, open) = (Slots(game)[0]!, Slots(game)[1]!);
        game.Get<MissionsController>().AddMissionProgress(done, 3);

        game.Get<MissionsModel>().ClearActiveDailyMissions();
        game.Get<HeatManager>().IncrementHeat(1);

        Assert.Equal((0, 0), (open.Progress, Badges(game)));
        Assert.Empty(game.Get<MissionsController>().GetPendingBanners());
    }

    /// <summary>
    /// By default there are no beginner missions and more hard and easy ones than slots, so the
    /// slots begin full.
    /// </summary>
    private static TestGame Start(int beginners = 0, int perPool = 10, int utcOffsetHours = 0) =>
        new(game =>
        {
            game.UseTimeZone(utcOffsetHours);
            game.Catalogue.UseMissions((BeginnerDaily, beginners), (Hard, perPool), (Easy, perPool));
        });

    private static MissionInstance?[] Slots(TestGame game) => game.Data.Missions.ActiveDailyMissions;

    private static int Filled(TestGame game) => Slots(game).Count(static slot => slot is not null);

    private static int Badges(TestGame game) => game.Get<IBadgeService>().GetCount(game.Catalogue.BadgeLocations.DailyMissionComplete);
}
