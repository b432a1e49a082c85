/*
 * Listens to the sounds that menus play: clicks, coins and rewards. The constructor sets up the
 * recorder, then registers and loads a Menu scene with speakers and a dialog layer, so each test
 * starts with that menu open. Tests cause a sound, run frames and compare the log, which holds
 * names in the order they were heard.
 */
using Engine.UI.Controls;
using PDLX.Content.Templates.Speakers;
using PDLX.FlyingCoins;
using PDLX.GameData;
using PDLX.Gameplay.Sounds;
using PDLX.Kit.Sounds;
using PDLX.Menu.Dialogs;
using PDLX.Rewards;

namespace Tests.AppCode.Gameplay.Sounds;

public sealed class MenuSoundTests : IDisposable
{
    private readonly TestGame game = new();
    private readonly TestWorld test;
    private readonly HeardSounds heard;

    public MenuSoundTests()
    {
        test = game.Test;
        // The two bronze clips are listed apart, so that the log can tell them from each other.
        heard = new HeardSounds(
            test,
            ["Menu/Click"],
            ["Menu/Spend"],
            ["Menu/Cancel"],
            ["Menu/Error"],
            ["Menu/Repair"],
            ["Menu/Coin1"],
            ["Bronze1"],
            ["Bronze2"],
            ["Menu/Reward"]
        );
        heard.AddSilent("Menu/NewCar", "Menu/Restoration", "Menu/Bundle", "Menu/PartsSwapped", "Menu/Upgraded", "Menu/CardFlip1");
        test.World.Scenes.Register(
            "Menu",
            static scene =>
            {
                var menu = scene.Create("Menu");
                MenuSpeakers.AddGeneral(menu, scene.World);
                MenuSpeakers.AddMenu(menu);
                DialogLayer.AddTo(scene);
            }
        );
        test.World.Scenes.Load("Menu");
        heard.RunFrames(2);
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Clicks_outlive_the_scene_that_brought_them_and_are_never_doubled()
    {
        // The constructor has loaded the menu once already. This second load is what could bring a
        // second GeneralAudioController, and the load of Test then takes the menu away.
        test.World.Scenes.Load("Menu");
        test.World.Scenes.Load("Test");
        heard.RunFrames(2);

        game.Get<GeneralAudioManager>().PlaySpendButtonClick();
        heard.RunFrames(2);

        Assert.Equal(["Menu/Spend"], heard.Log);
        Assert.Single(test.World.Scenes.FindAll<GeneralAudioController>());
    }

    [Fact]
    public void Switching_within_a_group_clicks_once()
    {
        var group = test.World.Scenes.Active.CreateUi("group").AddComponent<ToggleGroup>();
        var (first, second, single) = (AddToggle(group), AddToggle(group), AddToggle(null));
        heard.RunFrames();

        // Pressing the second toggle also affects the first through their group, and that change
        // must stay silent. The single toggle is pressed twice, on and off, so four presses make
        // four clicks.
        foreach (var press in new[] { first, second, single, single })
        {
            press.OnSubmit();
            heard.RunFrames(10);
        }

        Assert.Equal(Enumerable.Repeat("Menu/Click", 4), heard.Log);
    }

    [Fact]
    public void Coins_never_repeat_their_sound_and_plain_ones_are_not_heard_too_often()
    {
        var bronze = new ScriptableFlyingCoinType
        {
            CollectionSounds = [new() { Clip = "Sounds/Bronze1" }, new() { Clip = "Sounds/Bronze2" }],
            DispenserPrefab = "Coins/Crew",
        };
        game.Get<FlyingCoinService>().PrepareToDispenseCoins(bronze, 6);
        heard.RunFrames(2);

        for (var coin = 0; coin < 6; coin++)
        {
            Collect(bronze);
            heard.RunFrames(10);
        }

        // Six coins that never repeat one of two clips have to alternate, which makes exactly
        // three of each.
        Assert.Equal(3, heard.Log.Count(static name => name == "Bronze1"));
        Assert.DoesNotContain(heard.Log.Zip(heard.Log.Skip(1)), static pair => pair.First == pair.Second);

        heard.Log.Clear();
        // These coins bring no sounds of their own and fall back to Menu/Coin1. They come 10
        // frames apart, which is too fast for all to be heard: six coins make two sounds.
        for (var coin = 0; coin < 6; coin++)
        {
            Collect(new CrewMember { DispenserPrefab = "Coins/Crew" });
            heard.RunFrames(10);
        }

        Assert.Equal(["Menu/Coin1", "Menu/Coin1"], heard.Log);
    }

    [Fact]
    public void A_menu_that_is_gone_plays_no_fanfares()
    {
        game.Give(game.Catalogue.Inventory.Get("TripleHat")!);
        // The task is not awaited; the frames that follow carry it to the fanfare while the menu
        // is still open.
        _ = game.Get<RewardProcessingService>().ProcessAllRewardsAsync();
        heard.RunFrames(10);
        test.World.Scenes.Load("Test");
        // Asked for after the menu has gone, so it must add nothing to the one Menu/Reward in the
        // log.
        game.Get<GeneralAudioManager>().PlayRewardBundleClaimSound();
        heard.RunFrames(10);

        Assert.Equal(["Menu/Reward"], heard.Log);
    }

    /// <summary>
    /// Sends off one coin and does not wait for it. The caller has to run frames before looking at
    /// the log.
    /// </summary>
    private void Collect(IFlyingCoinType type) =>
        _ = game.Get<FlyingCoinService>().DispenseCoinsAsync(1, type, default, static _ => null, null, false);

    /// <summary>
    /// A null group makes a toggle that stands alone. The ButtonClickSound sits on the same object
    /// as the toggle whose click it plays.
    /// </summary>
    private Toggle AddToggle(ToggleGroup? group)
    {
        var place = test.World.Scenes.Active.CreateUi("toggle");
        var toggle = place.AddComponent(new Toggle { Group = group });
        place.AddComponent<ButtonClickSound>();
        return toggle;
    }
}
