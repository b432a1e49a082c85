using Engine.Injection;
using Engine.UI.Controls;
using Lattix.DependencyInjection;
using PDLX.Content.Templates.Speakers;
using PDLX.FlyingCoins;
using PDLX.GameData;
using PDLX.Gameplay.Sounds;
using PDLX.Kit.Sounds;
using PDLX.Menu;

namespace Tests.AppCode.Gameplay.Sounds;

public sealed class MenuSoundTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly Container services = new();
    private readonly Announcer announcer = new();
    private readonly HeardSounds heard;

    public MenuSoundTests()
    {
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
        services.AddShared<GeneralAudioManager>();
        services.AddInstance(new FlyingCoinService(new InstantiationInjector(services), null!, TimeProvider.System));
        test.World.Content.RegisterTemplate(
            "Flight",
            static () =>
                new SceneObject("Flight")
                    .AddComponent(new ParticleSystemFlyingCoinDispenser { FlyoutDistanceByCoinsDispensed = AnimationCurve.Constant(0f) })
                    .SceneObject
        );
        services.AddInstance<IRewardPresentations>(announcer);
        services.AddShared<SceneLoadInjector>();
        services.Resolve<SceneLoadInjector>().Enabled = true;
        test.World.Scenes.Register(
            "Menu",
            static scene =>
            {
                var menu = scene.Create("Menu");
                MenuSpeakers.AddGeneral(menu, scene.World);
                MenuSpeakers.AddMenu(menu);
            }
        );
        test.World.Scenes.Load("Menu");
        heard.RunFrames(2);
    }

    public void Dispose()
    {
        services.Dispose();
        test.Dispose();
    }

    [Fact]
    public void Clicks_outlive_the_scene_that_brought_them_and_are_never_doubled()
    {
        test.World.Scenes.Load("Menu");
        test.World.Scenes.Load("Test");
        heard.RunFrames(2);

        services.Resolve<GeneralAudioManager>().PlaySpendButtonClick();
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
            DispenserPrefab = "Flight",
        };
        services.Resolve<FlyingCoinService>().PrepareToDispenseCoins(bronze, 6);
        heard.RunFrames(2);

        for (var coin = 0; coin < 6; coin++)
        {
            Collect(bronze);
            heard.RunFrames(10);
        }

        Assert.Equal(3, heard.Log.Count(static name => name == "Bronze1"));
        Assert.DoesNotContain(heard.Log.Zip(heard.Log.Skip(1)), static pair => pair.First == pair.Second);

        heard.Log.Clear();
        for (var coin = 0; coin < 6; coin++)
        {
            Collect(new CrewMember { DispenserPrefab = "Flight" });
            heard.RunFrames(10);
        }

        Assert.Equal(["Menu/Coin1", "Menu/Coin1"], heard.Log);
    }

    [Fact]
    public void A_menu_that_is_gone_plays_no_fanfares()
    {
        announcer.ShowReward();
        heard.RunFrames(10);
        test.World.Scenes.Load("Test");
        announcer.ShowReward();
        services.Resolve<GeneralAudioManager>().PlayRewardBundleClaimSound();
        heard.RunFrames(10);

        Assert.Equal(["Menu/Reward"], heard.Log);
    }

    private void Collect(IFlyingCoinType type) =>
        _ = services.Resolve<FlyingCoinService>().DispenseCoinsAsync(1, type, default, static _ => null, null, false);

    private Toggle AddToggle(ToggleGroup? group)
    {
        var place = test.World.Scenes.Active.CreateUi("toggle");
        var toggle = place.AddComponent(new Toggle { Group = group });
        place.AddComponent<ButtonClickSound>();
        return toggle;
    }

    /// <summary>Says that rewards are shown.</summary>
    private sealed class Announcer : IRewardPresentations
    {
        public event Action? NewCarUnlockShown;

        public event Action? CarRestorationCompletedShown;

        public event Action? DefaultRewardShown;

        public void ShowReward()
        {
            NewCarUnlockShown?.Invoke();
            CarRestorationCompletedShown?.Invoke();
            DefaultRewardShown?.Invoke();
        }
    }
}
