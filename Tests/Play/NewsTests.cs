using Engine.Input;
using Lattix.Badges;
using Lattix.Saving;
using PDLX.GameData;
using PDLX.Menu.Hud;
using PDLX.Menu.News.Inbox;
using Tests.Play.Engagement;

namespace Tests.Play;

/// <summary>The news that the local service starts with.</summary>
public sealed class NewsTests : IDisposable
{
    private readonly HeadlessGame game = HeadlessGame.StartLicensed();

    private int Gold => game.Resolve<CurrencyManager>().GetCurrency(CurrencyType.Gold).Balance;

    private int Unread => game.Resolve<IBadgeService>().GetCount(game.Resolve<AppConfiguration>().BadgeLocations.UnreadInboxMessages);

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_popup_shows_once_pays_once_and_stays_in_the_inbox()
    {
        var news = game.Resolve<AppConfiguration>().NewsPopups.Single(static news => news is { TriggersPopup: true });
        var (paid, unread) = (Gold + news.DismissReward!.GetCurrency(CurrencyType.Gold)!.Amount, Unread);
        game.Data.Player.Level = 8;

        game.Restart();
        game.Player.WaitUntil(() => game.Player.Shows("Will do"), "the popup");
        game.Test.Advance(0.5);
        game.Player.Press("Will do");
        game.SettleAtHome();
        Assert.Equal((paid, unread), (Gold, Unread));

        game.Restart();
        game.SettleAtHome();
        Assert.Single(game.ReadAnalytics().Events("News_Popup_Shown"));
        Read(news.Id);
        Assert.True(game.Player.Shows("Will do"));
        game.Player.PressKey(Key.Escape);
        game.Test.Advance(1);
        Assert.True(game.Player.Shows("Tap to Read Again!"));
        Assert.Equal(paid, Gold);
        Assert.Equal(
            ["Yes", "Escape"],
            game.ReadAnalytics().Events("News_Popup_Dismissed").Select(static closed => closed["dismissReason"])
        );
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
