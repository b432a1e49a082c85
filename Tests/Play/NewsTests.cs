using Engine.Input;
using Lattix.Badges;
using Lattix.Saving;
using PDLX.GameData;
using PDLX.Menu.Hud;
using PDLX.Menu.News;
using PDLX.Menu.News.Inbox;

namespace Tests.Play;

/// <summary>The news that the local service starts with.</summary>
public sealed class NewsTests : IDisposable
{
    private readonly HeadlessGame game = HeadlessGame.StartLicensed();

    private int Cash => game.Resolve<CurrencyManager>().GetCurrency(CurrencyType.Cash).Balance;

    private int Unread => game.Resolve<IBadgeService>().GetCount(game.Resolve<AppConfiguration>().BadgeLocations.UnreadInboxMessages);

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_popup_shows_once_pays_once_and_stays_in_the_inbox()
    {
        var gift = game.Resolve<AppConfiguration>().NewsPopups.Single(static news => news.Id == "welcome");
        var (paid, unread) = (Cash + gift.DismissReward!.GetCurrency(CurrencyType.Cash)!.Amount, Unread);
        gift.TriggersPopup = true;
        var shown = game.Resolve<NewsPopupHandler>().ShowUnseenAsync();
        game.Test.Advance(1);
        game.Player.Press("Thanks");
        game.Test.AdvanceUntil(() => shown.IsCompleted, "the reward");
        Assert.Equal((paid, unread - 1), (Cash, Unread));
        Assert.True(game.Resolve<NewsPopupHandler>().ShowUnseenAsync().IsCompleted);

        game.Restart();
        game.SettleAtHome();
        Read("welcome");
        Assert.True(game.Player.Shows("Welcome to Ember Flats"));
        game.Player.PressKey(Key.Escape);
        game.Test.Advance(1);
        Assert.True(game.Player.Shows("Tap to Read Again!"));
        Assert.Equal(paid, Cash);
    }

    [Fact]
    public void News_of_several_pages_are_leafed_through()
    {
        Read("shop");
        Assert.True(game.Player.Shows("1 / 2"));
        game.Player.Press("next");
        Assert.True(game.Player.Shows("2 / 2"));
        game.Player.Press("Got it");
        game.Test.Advance(1);
        Assert.Equal(["shop"], game.Data.NewsSeenPopups.SeenPopupIds);
    }

    private void Read(string id)
    {
        game.Player.Press(game.Test.World.Scenes.FindAll<HudController>().Single().InboxButton);
        game.Test.Advance(2);
        game.Player.Press(game.Test.World.Scenes.FindAll<HUDInboxEntryView>().Single(row => row.Content?.Id == id));
        game.Test.Advance(1);
    }
}
