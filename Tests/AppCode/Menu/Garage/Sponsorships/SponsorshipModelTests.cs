/*
 * Tests SponsorshipModel below the level of dialogs: its events, its effect on the stats, the
 * levels of a sponsorship and the tokens that pay for offers. The constructor makes all
 * sponsorships alike, and each test then changes just the property it is about. Model is looked up
 * at each use, which matters after a Restart.
 */
using PDLX.GameData;
using PDLX.Menu.Garage.Sponsorships;

namespace Tests.AppCode.Menu.Garage.Sponsorships;

public sealed class SponsorshipModelTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly Sponsorship[] sponsors;

    public SponsorshipModelTests()
    {
        sponsors = game.Catalogue.Expirables.GetItems<Sponsorship>();
        // With no next level by default, adding a sponsorship cannot turn it into another one
        // unless a test links the two.
        foreach (var sponsor in sponsors)
            (sponsor.Duration, sponsor.NextLevel, sponsor.UnlockLevel) = (3600f, null, 1);
    }

    private SponsorshipModel Model => game.Get<SponsorshipModel>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Granting_extending_and_ending_raise_their_own_events()
    {
        var events = new List<string>();
        Model.SponsorshipWillActivate += _ => events.Add("will start");
        Model.SponsorshipActivated += _ => events.Add("started");
        Model.SponsorshipWillDeactivatePrematurely += _ => events.Add("will end");
        Model.SponsorshipDeactivatedPrematurely += _ => events.Add("ended");
        Model.SponsorshipExpirationTimeChanged += _ => events.Add("time");

        // The first purchase raises "will start", "started" and "time", the second merely extends
        // and raises "time", and the removal raises the last three.
        game.Save.Expirables.PurchaseInGame(sponsors[0]);
        game.Save.Expirables.PurchaseInGame(sponsors[0]);
        game.Save.Expirables.RemoveInGame(sponsors[0]);

        Assert.Equal(["will start", "started", "time", "time", "will end", "ended", "time"], events);
    }

    [Fact]
    public void Abilities_change_the_stats_until_they_expire_and_a_faulty_one_is_skipped()
    {
        // The faulty program is reported as an error, which has to be announced before it happens.
        game.Test.ExpectError("Error applying sponsorship ability for");
        sponsors[0].AbilityProgram = "power = @noSuchFunction(;";
        sponsors[1].AbilityProgram = "power = power + 10 * sponsorshipsActive;";
        var power = game.Stat("power");

        Model.AddSponsorship(sponsors[0]);
        Model.AddSponsorship(sponsors[1]);
        // The faulty sponsorship adds nothing itself but still counts as active: 10 * 2 = 20.
        Assert.Equal(power + 20, game.Stat("power"));

        // 1.01 hours are 3636 seconds, just past the duration of 3600.
        game.Skip(TimeSpan.FromHours(1.01));
        Assert.Equal(power, game.Stat("power"));
    }

    [Fact]
    public void Adding_an_active_sponsorship_moves_it_up_its_levels()
    {
        sponsors[0].NextLevel = sponsors[1];

        // The first add grants level 0 and the second moves on to its next level. The third finds
        // that level active, which has no next one, and stays there.
        foreach (var expected in (int[])[0, 1, 1])
        {
            Model.AddSponsorship(sponsors[0]);
            Assert.Equal([sponsors[expected]], Model.GetActiveSponsorships());
        }
    }

    [Fact]
    public void Only_a_rarity_token_offers_a_sponsorship_above_the_level()
    {
        sponsors[0].UnlockLevel = 9;
        game.Give(game.Catalogue.GenericSponsorshipToken!);
        game.Give(sponsors[0].Rarity!);

        Assert.True(Model.HasGenericSponsorshipToken(out var generic));
        Assert.True(Model.HasRaritySponsorshipToken(out _, out var ofRarity));

        // Unlock level 9 keeps the sponsorship out of the generic choice, while the token of its
        // own rarity ignores the level.
        Assert.Equal((false, true), (generic.Contains(sponsors[0]), ofRarity.Contains(sponsors[0])));
    }

    [Fact]
    public void An_offer_costs_its_token_and_waits_across_a_restart()
    {
        game.Give(game.Catalogue.GenericSponsorshipToken!);
        Assert.True(Model.AddPendingGenericSponsorshipOffer(sponsors[..2]));
        // The only token went into the first offer, so the same call now fails.
        Assert.False(Model.AddPendingGenericSponsorshipOffer(sponsors[..2]));

        game.Restart();
        // Read again from the restarted game, since accepting needs the pending offer as well as
        // the option chosen from it.
        var offer = Model.FirstPendingSponsorshipOffer!;
        Model.AcceptSponsorshipOffer(offer[1], offer);

        Assert.Equal(0, Model.PendingSponsorshipOfferCount);
        Assert.Equal([sponsors[1]], Model.GetActiveSponsorships());
    }
}
