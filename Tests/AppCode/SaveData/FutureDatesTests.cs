/*
 * Checks that dates written while the clock was far ahead do not lock the player out once the
 * clock is set back. The long test starts cooldowns, expirations and refills under the wrong
 * clock, corrects it, and looks at each of them after a restart. The short one guards the other
 * side: an expiration that is rightly far off must not be shortened.
 */
using Lattix.Saving;
using PDLX.Crates.Slots;
using PDLX.Currencies;
using PDLX.GameData;
using PDLX.Menu.Garage.Crew;
using PDLX.Menu.Garage.Sponsorships;
using PDLX.Missions;
using PDLX.RaceEvents;
using PDLX.SaveData;
using Tests.AppCode.RaceEvents;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace Tests.AppCode.SaveData;

public sealed class FutureDatesTests : IDisposable
{
    private static readonly TimeSpan Day = TimeSpan.FromDays(1);

    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void What_was_done_by_a_clock_that_was_ahead_blocks_nothing_once_it_is_right()
    {
        var crew = game.Catalogue.Inventory.GetItems<CrewMember>()[0];
        var sponsor = game.Catalogue.Expirables.GetItems<Sponsorship>()[0];
        var raceEvent = game.PlainEvent();
        // Gives the event a cooldown, as without one the race below would leave no date that could
        // block it.
        raceEvent.AttemptCooldownSeconds = 900;
        game.Give(crew);
        game.SetBalance(CurrencyType.Zaps, 1);

        // The restart lets the game run by the wrong clock before anything is recorded.
        game.SetClock(ahead: 400 * Day);
        game.Restart();
        Assert.True(game.Get<CrewModel>().TryFinalizeAdjustments([crew], out _));
        game.Get<HeatManager>().RefreshHeatExpiration();
        game.Get<HeatManager>().IncrementHeat(5);
        game.Race(raceEvent, RaceResult.PlayerWon);
        game.Save.Currency.GetSpendable(CurrencyType.Zaps, 1, "test").Spend();
        game.Save.Expirables.PurchaseInGame(sponsor);
        game.Save.Expirables.PurchaseInGame(CrateSlotModel.SkipCooldownID);
        game.Get<MissionsModel>().ClearActiveDailyMissions();
        // With no daily missions and a refill time far ahead, the next refill would wait for over
        // a year unless the date is corrected.
        game.Data.Missions.LastDailyMissionRefillTime = game.Now;

        game.SetClock(ahead: -400 * Day);
        game.Restart();
        // The first restart meets the future dates with the corrected clock. Two more days let
        // waits of ordinary length run out, so whatever still blocks does so because of a future
        // date.
        game.Restart(closedFor: 2 * Day);

        Assert.True(game.Get<CrewModel>().CanAdjustSlot(0), "The crew slot is locked.");
        Assert.Equal(0, game.Get<HeatManager>().CurrentHeat);
        Assert.False(game.Get<RaceEventPoolSaveDataManager>().IsOnCooldown(raceEvent, game.Now), "The event is not offered.");
        // The window of one day is shorter than the two days the game was closed, so the zap may
        // no longer count.
        Assert.Equal(0, game.Get<ZapManager>().GetZapsSpentInTimeWindow(Day));
        Assert.Empty(game.Get<SponsorshipModel>().GetActiveSponsorships());
        Assert.Equal(TimeSpan.Zero, game.Save.Expirables.GetCurrentTimeRemaining(CrateSlotModel.SkipCooldownID));
        // An empty mission slot is null, so this shows that the daily missions were refilled.
        Assert.DoesNotContain(null, game.Data.Missions.ActiveDailyMissions);
    }

    [Fact]
    public void A_sponsor_who_was_signed_several_times_stays_as_long()
    {
        var sponsor = game.Catalogue.Expirables.GetItems<Sponsorship>()[0];
        for (var offer = 0; offer < 4; offer++)
            game.Save.Expirables.PurchaseInGame(sponsor);
        // Taken after four purchases. If loading cut the date back to the length of a single one,
        // the comparison after the restart would fail.
        var end = game.Save.Expirables.GetExpirationDate(sponsor);

        game.Restart();

        Assert.Equal(end, game.Save.Expirables.GetExpirationDate(sponsor));
    }
}
