/*
 * Checks how news reach the player, as a popup at the start and as entries of the inbox. Most
 * tests open an entry through Read, press a button of the dialog and then look at the texts, the
 * saved list of seen news, the gold or the analytics. Some alter the loaded configuration, the
 * clock or the device's screen first, and the news have to be opened after that for the change to
 * count.
 */
using Engine.Input;
using Engine.UI;
using Engine.UI.Layout;
using Lattix.Badges;
using Lattix.Saving;
using PDLX.GameData;
using PDLX.Menu.Hud;
using PDLX.Menu.News.Dialog;
using PDLX.Menu.News.Inbox;
using Tests.Play.Engagement;

namespace Tests.Play;

/// <summary>The news that the local service starts with.</summary>
public sealed class NewsTests : IDisposable
{
    private readonly HeadlessGame game = HeadlessGame.StartLicensed();

    /// <summary>
    /// Resolved at each read, so that after a restart it asks the running game and not the closed
    /// one.
    /// </summary>
    private int Gold => game.Resolve<CurrencyManager>().GetCurrency(CurrencyType.Gold).Balance;

    private int Unread => game.Resolve<IBadgeService>().GetCount(game.Resolve<AppConfiguration>().BadgeLocations.UnreadInboxMessages);

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_popup_shows_once_pays_once_and_stays_in_the_inbox()
    {
        var news = game.Resolve<AppConfiguration>().NewsPopups.Single(static news => news is { TriggersPopup: true });
        // Both expectations are taken before the popup: the gold with the reward added once, and
        // the unread count, which must be the same afterwards.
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
        // The analytics still hold the first showing, so exactly one event proves that the second
        // start showed no popup.
        Assert.Single(game.ReadAnalytics().Events("News_Popup_Shown"));
        Read(news.Id);
        Assert.True(game.Player.Shows("Will do"));
        game.Player.PressKey(Key.Escape);
        game.Test.Advance(1);
        Assert.True(game.Player.Shows("Tap to Read Again!"));
        // Closing the news from the inbox must not pay again. The reasons below tell the two
        // closings apart: the button gives "Yes", the key "Escape".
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
        // The news count as seen once the button on the last page has closed them.
        Assert.Equal(["shop"], game.Data.NewsSeenPopups.SeenPopupIds);
    }

    [Fact]
    public void Full_screen_news_keep_clear_of_a_cut_out()
    {
        Read("shop");
        var screen = game.Device.Screen;

        // The cut-out takes 90 pixels from the left edge. The padding is in canvas units, so a
        // scale factor of 2 would make it 45, and the other sides stay 0.
        game.Device.Screen = screen with { SafeArea = new Rect(90f, 0f, screen.Width - 90f, screen.Height) };
        game.Test.AdvanceFrames(2);

        var dialog = game.Test.World.Scenes.Find<NewsPopupDialog>()!;
        var scale = dialog.SceneObject.GetComponentInParent<Canvas>()!.Root.ScaleFactor;
        Assert.Equal(new Padding((int)MathF.Round(90f / scale), 0, 0, 0), dialog.ContentRoot.GetComponent<LayoutGroup>()!.Padding);
    }

    [Fact]
    public void A_clock_that_was_ahead_at_the_first_start_hides_no_news()
    {
        game.Close();
        // Seen from the new time, the first start lay 60 days in the future. AdjustTime is needed
        // because Advance of the fake clock refuses to go back.
        game.OwnNetwork!.Clock.AdjustTime(game.OwnNetwork.Clock.GetUtcNow().AddDays(-60));
        game.Launch();
        game.SettleAtHome();

        Read("welcome");
        game.Player.Press("Thanks");
        game.Test.Advance(1);
        Assert.Equal(["welcome"], game.Data.NewsSeenPopups.SeenPopupIds);
    }

    [Fact]
    public void A_button_of_the_news_can_open_the_support_form()
    {
        var page = game.Resolve<AppConfiguration>().NewsPopups.Single(static news => news.Id == "welcome").Pages[0];
        // The first child of the page's last element is the "Thanks" button. Its action is
        // replaced before the news are opened.
        page.Children[^1].Children[0].Action = "StartSupportRequest";

        Read("welcome");
        game.Player.Press("Thanks");
        game.Test.Advance(1);

        game.Player.Type("What happened?", "Nothing yet.");
        Assert.True(game.Player.Shows("Nothing yet."));
    }

    [Fact]
    public void News_with_a_missing_entry_are_left_out_of_the_inbox()
    {
        // One null among the children is enough to drop the whole entry, while the other news must
        // still open.
        game.Resolve<AppConfiguration>().NewsPopups.Single(static news => news.Id == "shop").Pages[0].Children.Add(null!);

        Read("welcome");

        Assert.Single(game.Test.World.Scenes.FindAll<HUDInboxEntryView>());
    }

    /// <summary>
    /// Opens the inbox from the HUD and then the entry with this id. The HUD must be reachable, and
    /// Single fails the test if the entry is missing or listed twice.
    /// </summary>
    private void Read(string id)
    {
        game.Player.Press(game.Test.World.Scenes.FindAll<HudController>().Single().InboxButton);
        game.Test.Advance(2);
        game.Player.Press(game.Test.World.Scenes.FindAll<HUDInboxEntryView>().Single(row => row.Content?.Id == id));
        game.Test.Advance(1);
    }
}
