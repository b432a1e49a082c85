/*
 * Plays the menus around the home screen: settings, FAQ, support, the balance buttons and the
 * links to the website. Each test owns its game or network and releases it on leaving. The driver
 * clicks titles in the order a player would meet them, and the checks read the visible text, the
 * engine's state or the URLs that the device was asked to open.
 */
using Engine.Input;
using Lattix.Saving;
using PDLX.Kit.Controls;
using PDLX.Menu;
using PDLX.Menu.Balances;
using PDLX.StateMachine.MainMenu;

namespace Tests.Play.Accounts;

public sealed class HudTests
{
    [Fact]
    public void Settings_change_at_once_and_are_remembered()
    {
        using var game = HeadlessGame.StartLicensed();
        // Picks the next of three quality levels, wrapping from 2 to 0, so the expected level
        // differs from the current one whatever the default is.
        var tier = (game.Resolve<Settings>().GraphicsQuality + 1) % 3;

        game.Click("gear", "Settings", "Music", "Speedometer", "Graphics");
        AssertChanged();
        // The same checks run before and after the restart: first for the immediate effect, then
        // for what was stored.
        game.Restart();
        AssertChanged();

        // Looks up the world and the settings on each call, because the restart puts new ones in
        // place. The effects volume was not clicked and has to stay at 0.
        void AssertChanged()
        {
            Assert.Equal(-6f, World.Current.Audio.GetParameter("MusicVolume")!.Value, tolerance: 0.2f);
            Assert.Equal(0f, World.Current.Audio.GetParameter("SfxVolume"));
            Assert.Equal(tier, World.Current.Rendering.Quality.LevelIndex);
            Assert.False(game.Resolve<Settings>().SpeedometerUnitsImperial);
        }
    }

    [Fact]
    public void The_faq_shows_one_answer_at_a_time_and_back_closes_one_layer_at_a_time()
    {
        using var game = HeadlessGame.StartLicensed();

        game.Click("gear", "Support", "FAQ", "How do I launch?");
        Assert.True(game.Player.Shows("Pull the handle back"));
        // Opening the second answer has to close the first.
        game.Click("When should I shift?");
        Assert.False(game.Player.Shows("Pull the handle back"));

        game.Player.PressKey(Key.Escape);
        // The first Escape closes only the FAQ, so "Credits" in the support panel beneath it is
        // visible until the second.
        Assert.False(game.Player.Shows("How do I launch?"));
        Assert.True(game.Player.Shows("Credits"));
        game.Player.PressKey(Key.Escape);
        Assert.False(game.Player.Shows("Credits"));
    }

    [Fact]
    public void Help_without_an_account_suggests_signing_in_and_still_leads_to_the_form()
    {
        // Started without StartLicensed, so there is no account and Help has a reason to suggest
        // signing in.
        using var game = HeadlessGame.Start();
        game.SettleAtHome();

        game.Click("gear", "Support", "Help");
        Assert.True(game.Player.Shows("Please Sign In"));
        // Dismissing the suggestion must uncover the support form rather than close both.
        game.Click("❌");
        Assert.True(game.Player.Shows("Contact support"));

        game.Player.PressKey(Key.Escape);
        game.Click("Privacy options", "Decline", "Credits");
        Assert.True(game.Player.Shows("Thank you for racing."));
    }

    [Theory]
    [InlineData(CurrencyType.Cash)]
    [InlineData(CurrencyType.Gold)]
    public void The_plus_of_a_balance_leads_to_the_shop_also_from_the_race_choice(CurrencyType currency)
    {
        using var game = HeadlessGame.StartLicensed();
        game.OpenRaceChoice();
        // Matches by currency, because each balance has a display with a plus button of its own.
        var balance = game.Test.World.Scenes.FindAll<CurrencyBalanceDisplayer>().First(shown => shown.CurrencyType == currency);

        game.Player.Press(balance.GetComponent<Counter>()!.More!);
        game.Test.Advance(1);

        Assert.IsType<StorePageState>(game.Resolve<MainMenuStateMachine>().CurrentState);
        // The race choice has to give way, not stay open on top of the shop.
        Assert.False(game.Player.Shows("Choose a race"));
    }

    [Fact]
    public async Task Every_community_link_leads_to_a_page_of_the_website()
    {
        using var network = new Network.TestNetwork();
        var links = network
            .StartDevice()
            .Play(static game =>
            {
                game.Click(
                    "gear",
                    "Community",
                    "Fan club",
                    "Pit talk",
                    "Workshop notes",
                    "Great runs",
                    "Car gallery",
                    "Bulletin",
                    "Website"
                );
                // The device only records the URLs, so the pages can be fetched afterwards.
                return game.Device.OpenedUrls.ToArray();
            });

        using var browser = new HttpClient(network.Handler, disposeHandler: false);
        // Seven links are clicked, and a count of distinct URLs below seven would mean that two
        // lead to the same page.
        Assert.Equal(7, links.Distinct().Count());
        // Requests go through the network's handler to the test server. GetStringAsync throws on
        // an error status, so a missing page fails even before its heading is looked for.
        foreach (var link in links)
            Assert.Contains("<h1>", await browser.GetStringAsync(link, TestContext.Current.CancellationToken));
    }

    [Fact]
    public void A_link_says_so_when_there_is_no_browser()
    {
        using var game = HeadlessGame.StartLicensed();
        // Taken away before the click, so that opening the link fails and the player has to be
        // told.
        game.Device.HasBrowser = false;

        game.Click("gear", "Support", "License agreement");

        Assert.True(game.Player.Shows("The browser could not be opened."));
    }
}
