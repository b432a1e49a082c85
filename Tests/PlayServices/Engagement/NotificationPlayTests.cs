/*
 * Checks which local notifications are scheduled, withdrawn or shown on the desktop as crates are
 * slotted, unlocked and opened. Tests find entries by the prefix of their ID, and move time either
 * with frames or by advancing the clock alone, which imitates a sleeping machine. StartUnlocking
 * prepares slot 0, and Run then lets seconds pass with the game running or minimised. Focus and
 * pause are set separately, because a window behind others still runs ordinary frames.
 */
using Lattix.Kelvra.TimedUnlockables;
using Lattix.MessageQueue;
using Lattix.Util.LocalNotifications;
using PDLX.Crates.Slots;
using PDLX.Menu;
using PDLX.Menu.Shop;
using Tests.Play.Shopping;

namespace Tests.Play.Engagement;

public sealed class NotificationPlayTests : IDisposable
{
    private readonly HeadlessGame game = HeadlessGame.StartLicensed();

    private CrateSlotModel Slots => game.Resolve<CrateSlotModel>();

    /// <summary>
    /// Looked up at each use, so that no service from before a Restart is kept across it.
    /// </summary>
    private IReadOnlyList<LocalNotification> Scheduled => game.Resolve<LocalNotificationService>().ScheduledLocalNotifications;

    public void Dispose() => game.Dispose();

    [Fact]
    public void Crate_notifications_follow_the_slots()
    {
        Assert.NotEmpty(WithPrefix("d1_"));
        Assert.Equal(
            ["return_two_days", "return_weekly_1", "return_weekly_2", "return_weekly_3", "return_weekly_4"],
            WithPrefix("return_").Select(static entry => entry.ID)
        );

        Slots.TrySlotCrate("SilverCrate");
        // A crate that waits in a slot brings one reminder to start it, and no notification about
        // its being ready.
        Assert.Equal((1, 0), (WithPrefix("no_crate").Count, WithPrefix("crate_").Count));

        game.Resolve<CrateSlotController>().TryStartUnlocking(0);
        Assert.Empty(WithPrefix("no_crate"));
        // The time due is the present plus the remaining unlock time; two seconds of tolerance
        // cover the time between scheduling and this check.
        Assert.Equal(
            game.Test.Clock.GetUtcNow().UtcDateTime + Slots.GetTimeRemaining(0),
            Assert.Single(WithPrefix("crate_ready")).FireDate,
            TimeSpan.FromSeconds(2)
        );
        Assert.Contains(WithPrefix("crate_forgotten"), static entry => entry.Body!.Contains("Silver Crate", StringComparison.Ordinal));

        Slots.AdvanceUnlockTime(TimeSpan.FromDays(9), TimedUnlockSkipTimeSource.Cheat);
        Slots.OpenItemInSlot(0);
        // The prefix covers both crate_ready and crate_forgotten, so opening the crate must
        // withdraw the two kinds together, while the five return reminders stay.
        Assert.Empty(WithPrefix("crate_"));
        Assert.Equal(5, WithPrefix("return_").Count);
    }

    [Fact]
    public void Claiming_the_free_crate_announces_the_next_one()
    {
        var offer = game.FindOffer(static item => item.Offer is ShopFreeCrateOffer);
        game.Player.Press(game.ScrollTo(offer).Price.BuyButton);
        // Turning down the ad still claims the crate, and the claim is what schedules the next
        // announcement.
        game.AnswerWith("No");
        game.Test.Advance(1);

        Assert.Single(WithPrefix("free_crate"));
    }

    [Fact]
    public void A_notification_is_withdrawn_when_the_game_is_open_at_its_time()
    {
        StartUnlocking("SilverCrate");
        // Leaves 15 seconds on the timer. After 3 seconds, with 12 left, the entry is still
        // scheduled; after 4 more, with 8 left, it must be gone, so the withdrawal comes before
        // the time due.
        Slots.AdvanceUnlockTime(Slots.GetTimeRemaining(0) - TimeSpan.FromSeconds(15), TimedUnlockSkipTimeSource.Cheat);
        game.Test.Advance(3);
        Assert.Single(WithPrefix("crate_ready"));

        game.Test.Advance(4);
        Assert.Empty(WithPrefix("crate_ready"));
    }

    [Theory]
    [InlineData("minimised")]
    [InlineData("behind other windows")]
    public void The_desktop_shows_what_falls_due_while_the_game_is(string state)
    {
        StartUnlocking("SilverCrate");
        var ready = WithPrefix("crate_ready").Single();

        game.Test.World.SetFocus(false);
        game.Test.World.SetPaused(state == "minimised");
        // Only the clock moves here, to one minute before the time due. Ten seconds later nothing
        // may show; eighty more pass the due time by half a minute.
        game.Test.Clock.Advance(Slots.GetTimeRemaining(0) - TimeSpan.FromMinutes(1));
        Run(10, state == "minimised");
        Assert.Empty(game.Device.ShownNotifications);

        Run(80, state == "minimised");
        Assert.Equal([(ready.Title, ready.Body)], game.Device.ShownNotifications);
    }

    [Theory]
    [InlineData("in front", false)]
    [InlineData("in front once the player has signed in", false)]
    [InlineData("behind other windows", true)]
    [InlineData("minimised", true)]
    public void After_a_sleep_the_desktop_shows_only_what_still_holds_and_nothing_to_a_player_at_the_game(string state, bool isShown)
    {
        StartUnlocking("SilverCrate");
        // Kept now, because the entry may have left the schedule when its title and body are
        // compared.
        var ready = WithPrefix("crate_ready").Single();

        game.Test.World.SetFocus(state == "in front");
        game.Test.World.SetPaused(state == "minimised");
        game.Test.Clock.Advance(TimeSpan.FromDays(8));
        Run(1, state == "minimised");
        // The signed-in case has no focus during the first second after the sleep and gains it
        // here, so a notification must not slip out in that second.
        game.Test.World.SetFocus(state.StartsWith("in front", StringComparison.Ordinal));
        Run(20, state == "minimised");

        // Eight days have gone by, yet the crate's notification is the only one allowed; any other
        // that fell due in the meantime fails the test.
        Assert.Equal(isShown ? [(ready.Title, ready.Body)] : [], game.Device.ShownNotifications);
    }

    [Fact]
    public void What_falls_due_soon_after_a_sleep_is_not_shown_to_a_player_at_the_game()
    {
        StartUnlocking("SilverCrate");
        game.Test.Clock.Advance(Slots.GetTimeRemaining(0) - TimeSpan.FromMinutes(1));

        // The due time passes after 60 of these 80 seconds, with the game in front throughout.
        Run(80, isMinimised: false);

        Assert.Empty(game.Device.ShownNotifications);
    }

    [Fact]
    public void Notifications_that_fall_due_while_the_game_is_closed_are_delivered_and_can_open_the_crate()
    {
        StartUnlocking("SilverCrate");
        var ready = WithPrefix("crate_ready").Single();

        // Imitates a click on the desktop notification: the open argument is followed by the ID.
        // It must be set before the restart that reads it.
        game.Device.LaunchArguments = [FileNotificationPlugin.OpenArgument, ready.ID];
        game.Restart(closedFor: Slots.GetTimeRemaining(0) + TimeSpan.FromMinutes(1));
        game.Test.AdvanceUntil(() => Slots.GetSlot(0)!.IsEmpty, "the crate to open");
        // Pausing and resuming gives the game another chance to report the same notification; both
        // events must still occur once.
        game.Test.World.SetPaused(true);
        game.Test.Clock.Advance(TimeSpan.FromMinutes(1));
        game.Test.World.SetPaused(false);

        var records = game.ReadAnalytics();
        Assert.Equal(ready.Title, Assert.Single(records.Events("Local_Notification_Received"))["title"]);
        Assert.Equal(ready.Title, Assert.Single(records.Events("Local_Notification_Opened"))["title"]);
    }

    [Fact]
    public void A_player_without_notifications_is_offered_them_once_for_each_rare_crate()
    {
        game.Resolve<Settings>().NotificationsEnabled = false;
        game.Restart();
        game.SettleAtHome();
        Assert.Empty(Scheduled);

        (string Crate, string? Title)[] unlocks =
        [
            ("BronzeCrate", null),
            ("EmeraldCrate", "Crate Unlocking"),
            ("SilverCrate", null),
            ("EmeraldCrate", "Emerald Crate!"),
            ("EmeraldCrate", null),
        ];
        // A null title means that no dialog may appear. The first two emerald crates bring
        // differently titled offers and the third none; bronze and silver bring none at all.
        foreach (var (crate, title) in unlocks)
        {
            StartUnlocking(crate);
            Assert.Equal(title, (game.Resolve<MessageQueueManager>().CurrentMessage?.Message as DialogMessage)?.Title);
            game.SettleDialogs();
            // Frees slot 0, in which StartUnlocking expects the next crate to land.
            Slots.GetSlot(0)!.Clear();
        }

        StartUnlocking("BlackDiamondCrate");
        game.Test.Advance(1);
        Assert.Empty(Scheduled);
        // Accepting fills the schedule at once, with the crate under way as well as the return
        // reminders.
        game.Player.Press("Sure!");

        Assert.Single(WithPrefix("crate_ready"));
        Assert.Equal(5, WithPrefix("return_").Count);
    }

    private List<LocalNotification> WithPrefix(string prefix) =>
        [.. Scheduled.Where(entry => entry.ID.StartsWith(prefix, StringComparison.Ordinal))];

    /// <summary>
    /// Goes second by second, so that the game gets a frame at each. A minimised game runs paused
    /// frames, for which the clock is advanced by hand.
    /// </summary>
    private void Run(int seconds, bool isMinimised)
    {
        for (; seconds > 0; seconds--)
        {
            if (!isMinimised)
            {
                game.Test.RunFrame(1.0);
                continue;
            }

            game.Test.Clock.Advance(TimeSpan.FromSeconds(1));
            game.Test.World.RunPausedFrame();
        }
    }

    /// <summary>
    /// Needs slot 0 to be empty, since the crate must land in the slot that is unlocked next.
    /// </summary>
    private void StartUnlocking(string crate)
    {
        Slots.TrySlotCrate(crate);
        Assert.Equal(TimedUnlockSlotError.None, game.Resolve<CrateSlotController>().TryStartUnlocking(0));
    }
}
