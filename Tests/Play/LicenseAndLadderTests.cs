/*
 * Plays the licence dialog and the ladder of a whole headless game by presses and waits, then
 * compares what the screens show with the state behind them. Every test starts a game of its own
 * and disposes it at the end. The licence tests read the cards through Cards and States, which
 * search the scene anew on each call, so no test holds on to cards from a dialog that has closed.
 * The ladder tests hand points to LadderService and follow their presentation on the bar.
 */
using Engine.Input;
using Engine.UI.Controls;
using Lattix.Saving;
using PDLX.Ladder;
using PDLX.Ladder.Screens;
using PDLX.Menu.License;

namespace Tests.Play;

public sealed class LicenseAndLadderTests
{
    [Fact]
    public void Winning_the_first_licence_race_stamps_its_card_and_lights_the_next()
    {
        using var game = HeadlessGame.Start();
        game.SettleAtHome();
        game.Player.Press("Race");
        game.Test.Advance(0.5);
        Assert.Equal([LicenseEventState.Active, LicenseEventState.Locked], States(game));

        game.Player.Press(Cards(game)[0]);
        game.Drive();
        game.LeaveResults();
        game.SettleAtHome();
        game.Player.Press("Race");
        game.Test.Advance(0.5);
        // The first card is stamped while the second is still locked; the next one lights only in
        // the second that follows, so the two checks pin the order.
        Assert.Equal([LicenseEventState.Completed, LicenseEventState.Locked], States(game));
        game.Test.Advance(1);

        Assert.Equal([LicenseEventState.Completed, LicenseEventState.Active], States(game));
        Assert.False(game.Player.Shows("Rank 1"));
    }

    [Fact]
    public void Closing_the_dialog_during_the_stamp_plays_it_again_and_two_wins_leave_one_active_card()
    {
        using var game = HeadlessGame.Start();
        game.SettleAtHome();
        // Two wins go straight into the save before the dialog opens, so two cards have to change
        // in one showing.
        game.Data.License.CompletedEventCount = 2;
        game.Player.Press("Race");
        game.Test.Advance(0.3);
        game.Player.PressKey(Key.Escape);
        Assert.False(game.Player.Shows("Earn your license"));

        game.Player.Press("Race");
        game.Test.Advance(1.5);

        Assert.Equal([LicenseEventState.Completed, LicenseEventState.Completed, LicenseEventState.Active], States(game, 3));
    }

    [Fact]
    public void Trophies_fill_the_ladder_bar_and_a_rank_reward_is_claimed_once()
    {
        // The callback resolves services, so it needs a running game. By the time StartLicensed
        // returns, the bar has already shown these points, as the check for a pending presentation
        // confirms.
        using var game = HeadlessGame.StartLicensed(static game =>
        {
            var ladder = game.Resolve<LadderService>();
            ladder.ApplyPointGainWithPendingGaragePresentation(ladder.Config.GetMinPointsForRank(3));
            // The extra coin makes sure that the reward holds cash, so the balance has something
            // to rise by.
            ladder.Config.GetRewardForMilestone(3)!.AddCurrency(CurrencyType.Cash, 1);
        });
        var ladder = game.Resolve<LadderService>();
        var reward = ladder.Config.GetRewardForMilestone(3)!.GetCurrency(CurrencyType.Cash)!.Amount;
        var cash = game.Resolve<CurrencyManager>().GetCurrency(CurrencyType.Cash);
        var before = cash.Balance;
        Assert.False(ladder.HasPendingGarageBarPresentation());

        game.Player.Press("Rank 3");
        game.Test.Advance(0.5);
        var row = game.Player.Find<LadderProgressDialogRow>("Row_3");
        game.Player.Press(row.ClaimableState.GetComponent<Button>()!);
        game.Player.PressKey(Key.Escape);
        Assert.True(row.ClaimedState.IsActiveInHierarchy, "Back waits for the reward's coins.");
        Assert.False(row.ClaimableState.IsActive);

        game.Test.Advance(6);
        game.Player.PressKey(Key.Escape);
        Assert.False(game.Player.Shows("Resets in"));
        Assert.Equal(before + reward, cash.DisplayBalance);
    }

    [Fact]
    public void A_presentation_cut_short_by_a_page_change_is_finished_on_the_way_back()
    {
        using var game = HeadlessGame.StartLicensed();
        var ladder = game.Resolve<LadderService>();
        ladder.ApplyPointGainWithPendingGaragePresentation(ladder.Config.GetMinPointsForRank(3));
        // Starts the presentation by hand, so that the change of page right after it cuts it
        // short.
        game.Test.World.Scenes.Find<LadderBar>()!.TryStartPostRacePresentationIfPending();

        game.Player.Press("Garage");
        game.Test.Advance(1);
        game.Player.Press("Home");
        game.Test.Advance(8);

        Assert.False(ladder.HasPendingGarageBarPresentation());
        Assert.True(game.Player.Shows("Rank 3"));
    }

    /// <summary>
    /// Inactive and disabled cards are left out. The order is that of FindAll, and the index 0
    /// above relies on it for the first card.
    /// </summary>
    private static LicenseEventCard[] Cards(HeadlessGame game) =>
        [.. game.Test.World.Scenes.FindAll<LicenseEventCard>().Where(static card => card.IsActiveAndEnabled)];

    /// <summary>
    /// The query is lazy: the states are read when the assertion runs through it, not when it is
    /// built.
    /// </summary>
    private static IEnumerable<LicenseEventState> States(HeadlessGame game, int count = 2) =>
        Cards(game).Take(count).Select(static card => card.State);
}
