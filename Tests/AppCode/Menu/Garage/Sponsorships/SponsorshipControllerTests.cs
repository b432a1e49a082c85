/*
 * Plays the way of a sponsorship from token to offer to active effect, with a TestGame of its own
 * for each test. RollOffer gives one generic token, lets the controller roll an offer for it and
 * returns that offer from the save data, so a test can compare it with the dialog or change it
 * first. Controller, Active and Power look their service up at each use, so no test holds on to an
 * instance from before a Restart.
 */
using Lattix.MessageQueue;
using Lattix.Saving;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.Sponsorships;
using PDLX.RaceEvents;
using Tests.AppCode.Missions;
using Tests.AppCode.RaceEvents;

namespace Tests.AppCode.Menu.Garage.Sponsorships;

public sealed class SponsorshipControllerTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly Sponsorship[] offered;

    /// <summary>Only two sponsorships are on offer. Each adds 100 power for an hour, and the second is the rarer.</summary>
    public SponsorshipControllerTests()
    {
        var all = game.Catalogue.Expirables.GetItems<Sponsorship>();
        // Locks the whole catalogue first, so that only the two reopened below can be rolled.
        Array.ForEach(all, static sponsorship => sponsorship.UnlockLevel = int.MaxValue);
        offered = all[..2];
        foreach (var (index, sponsorship) in offered.Index())
        {
            sponsorship.UnlockLevel = 0;
            sponsorship.Duration = 3600f;
            sponsorship.AbilityProgram = "power = power + 100;";
            // The weights come to 1 / 1 = 1 and 1 / 2 = 0.5. Each sponsorship gets a rarity object
            // of its own, as a shared one would give both the same weight.
            sponsorship.Rarity = new SponsorshipRarity { Weight = 1f / (index + 1) };
        }
    }

    private SponsorshipController Controller => game.Get<SponsorshipController>();

    private IEnumerable<Sponsorship> Active => Controller.GetActiveSponsorshipDisplayInfo().Select(static shown => shown.Sponsorship);

    private double Power => game.Get<GarageController>().StatsContext!["power"];

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData(DialogResult.Yes, 0)]
    [InlineData(DialogResult.No, 1)]
    [InlineData(DialogResult.Escape, 1)]
    public void The_answer_picks_one_of_two_options(DialogResult answer, int option)
    {
        var choice = RollOffer();
        // Not awaited, because the step can only finish once the dialog is answered below.
        var step = Controller.ProcessSponsorshipOffersAsync();

        Assert.StartsWith($"Choose a sponsorship:\n1) {choice[0]!.Name}: ", game.Answer(answer));

        Assert.True(step.IsCompletedSuccessfully);
        // Escape counts like No and takes the second option, so closing the dialog still grants
        // something.
        Assert.Equal(choice[option], Assert.Single(Active));
    }

    [Fact]
    public void A_choice_without_an_answer_waits_for_the_next_start()
    {
        RollOffer();
        _ = Controller.ProcessSponsorshipOffersAsync();

        // Destroyed is no answer, unlike Escape: nothing is granted and the offer stays pending in
        // the save.
        game.Answer(DialogResult.Destroyed);
        game.Restart();

        Assert.Empty(Active);
        Assert.Equal(1, game.Get<SponsorshipModel>().PendingSponsorshipOfferCount);
    }

    [Fact]
    public void The_second_option_is_granted_when_the_first_has_left_the_catalogue()
    {
        var choice = RollOffer();
        // This is the array in the save data, so emptying its slot changes the pending offer
        // itself.
        choice[0] = null;
        _ = Controller.ProcessSponsorshipOffersAsync();

        Assert.Equal($"You have been granted a sponsorship: {choice[1]!.Name}", game.Answer());
        Assert.Equal(choice[1], Assert.Single(Active));
    }

    [Fact]
    public void Many_rolls_put_the_rarer_sponsorship_first() =>
        Assert.All(Enumerable.Range(0, 10), _ => Assert.Equal([offered[1], offered[0]], RollOffer(rolls: 200)));

    [Fact]
    public void A_sponsorship_changes_the_stats_until_it_runs_out_also_after_a_restart()
    {
        var before = Power;
        game.Get<SponsorshipModel>().AddSponsorship(offered[0]);
        Assert.True(Power > before);

        // 59 of the 60 minutes pass during the restart, and the 2 minutes skipped later bring the
        // total to 61.
        game.Restart(TimeSpan.FromMinutes(59));
        Assert.True(Power > before);
        Assert.Single(Active);
        game.Skip(TimeSpan.FromMinutes(2));

        Assert.Equal(before, Power);
        Assert.Empty(Active);
    }

    [Fact]
    public void A_sponsor_adds_to_the_payout_of_a_win_which_also_turns_tokens_into_offers()
    {
        // Measured before the sponsor and the token exist, so that it is a payout without bonus.
        var plain = Win();
        offered[0].AbilityProgram = "PlayModeBonusPayout.Currency.Cash = 50;";
        game.Get<SponsorshipModel>().AddSponsorship(offered[0]);
        game.Give(game.Catalogue.GenericSponsorshipToken!);

        Assert.Equal(plain + 50, Win());
        // The first sponsorship is already active and not offered again, which leaves the second
        // slot empty.
        Assert.Equal([offered[1], null], game.Get<SponsorshipModel>().FirstPendingSponsorshipOffer!);

        int Win()
        {
            var before = game.Balance(CurrencyType.Cash);
            game.Race(game.PlainEvent(), RaceEventPoolSaveData.RaceResult.PlayerWon);
            return game.Balance(CurrencyType.Cash) - before;
        }
    }

    private Sponsorship?[] RollOffer(int rolls = 1)
    {
        game.Give(game.Catalogue.GenericSponsorshipToken!);
        Controller.PopulateGenericSponsorshipOffers(rolls);
        return game.Data.Sponsorships.PendingSponsorshipChoices[^1];
    }
}
