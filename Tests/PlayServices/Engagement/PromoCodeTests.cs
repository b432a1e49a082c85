/*
 * Sends promo code links into the game by launch argument, attribution SDK and operating system,
 * and checks the gold and tickets that result. Each test starts its own licensed game and compares
 * the balance with the one before the link; a code that pays adds 25 gold.
 */
using Lattix.Analytics.Attribution;
using Lattix.Saving;
using Lattix.Util.Time;
using PDLX.GameData;
using PDLX.UserData;

namespace Tests.Play.Engagement;

public class PromoCodeTests
{
    [Fact]
    public void A_link_that_launches_the_game_pays_once()
    {
        using var game = HeadlessGame.StartLicensed();
        var before = Gold(game);

        // The capitals differ from the "pitpass" of the other tests and must not matter.
        game.Device.LaunchArguments = ["--link", "vkpdlx://codes?PitPass"];
        game.Restart();
        game.SettleAtHome();
        Assert.Equal(before + 25, Gold(game));

        // The launch arguments are still set, so this start follows the same link again and must
        // be refused.
        game.Restart();
        game.Test.AdvanceUntil(() => game.Player.Shows("You already redeemed this code."), "the refusal");
        game.SettleAtHome();
        Assert.Equal(before + 25, Gold(game));
    }

    [Fact]
    public void A_campaign_link_pays_at_once_on_the_home_page()
    {
        using var game = HeadlessGame.StartLicensed();
        var before = Gold(game);

        game.Resolve<LocalAttributionSdk>()
            .ResolveDeepLink(new ResolvedDeepLink(DeepLinkStatus.Found, "vkpdlx://codes?pitpass", IsDeferred: false));
        game.Test.Advance(5);

        Assert.Equal(before + 25, Gold(game));
    }

    [Fact]
    public void A_reward_waits_until_the_player_can_hold_all_of_it()
    {
        using var game = HeadlessGame.StartLicensed();
        var (gold, inventory) = (Gold(game), game.Resolve<InventoryManager>());
        // With 100 tickets there is no room for more, and the gold is held back along with them.
        inventory.ResetToValue(nameof(CurrencyType.Tickets), 100);

        game.Device.ActivateLink("vkpdlx://codes?pitpass");
        game.Test.Advance(1);
        Assert.True(game.Player.Shows("Spend some Tickets"));
        Assert.Equal(gold, Gold(game));

        inventory.ResetToValue(nameof(CurrencyType.Tickets), 7);
        game.Restart();
        game.SettleAtHome();
        // The link is not sent again: the restart pays the waiting reward, 25 gold and 3 tickets,
        // which makes 7 into 10.
        Assert.Equal((gold + 25, 10), (Gold(game), game.Resolve<InventoryManager>()[nameof(CurrencyType.Tickets)]));
    }

    /// <summary>
    /// The game's clock stands between 05:30 and 06:30 Central time. A start at 06:30 is therefore
    /// still ahead, while 06:30 with a zero offset is hours past. An expiration that is not a date
    /// does not block the code.
    /// </summary>
    [Theory]
    [InlineData("", "2025-01-31 23:59", "Expired Code")]
    [InlineData("2027-03-10 06:30", "", "Inactive Code")]
    [InlineData("2027-03-10 05:30", "not a date", null)]
    [InlineData("2027-03-10 06:30 +00:00", "", null)]
    public void Dates_are_Central_time_unless_they_name_an_offset(string activation, string expiration, string? refusal)
    {
        using var game = HeadlessGame.StartLicensed();
        game.Test.AdvanceUntil(() => TimeUtil.HasServerTime, "the server's time");
        var code = (PDLXPromoCode)game.Resolve<AppConfiguration>().UniversalCodes.Get("pitpass")!;
        code.Activation = activation;
        code.Expiration = expiration;
        var before = Gold(game);

        game.Device.ActivateLink("vkpdlx://codes?pitpass");
        game.Test.Advance(1);

        Assert.Equal(refusal is null ? before + 25 : before, Gold(game));
        Assert.True(refusal is null || game.Player.Shows(refusal));
    }

    private static int Gold(HeadlessGame game) => game.Resolve<CurrencyManager>().GetCurrency(CurrencyType.Gold).Balance;
}
