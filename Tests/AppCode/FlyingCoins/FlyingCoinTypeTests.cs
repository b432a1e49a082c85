/*
 * Checks the coin types themselves, without the service that schedules flights. For a currency,
 * the prepare, collect and cancel calls must shift the displayed balance while the real one stays
 * as it is. For items, InstantiateDispenserPrefabAsync must pick the dispenser that suits the item
 * and hand it the picture or the part to show.
 */
using Engine.Drawing;
using Engine.Injection;
using Lattix.DependencyInjection;
using Lattix.Saving;
using PDLX.FlyingCoins;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.Parts;
using Tests.Runtime.Saving;

namespace Tests.AppCode.FlyingCoins;

public class FlyingCoinTypeTests
{
    [Fact]
    public void The_counter_rises_with_the_coins()
    {
        using var economy = new TestEconomy();
        var cash = economy.Game.Currency.GetCurrency(CurrencyType.Cash);
        IFlyingCoinType coins = new CurrencyFlyingCoinType { CurrencyType = CurrencyType.Cash };
        cash.AwardInGame(150, "race");

        coins.PrepareToDispenseCoins(economy.Rewards, 100);
        coins.CoinCollected(economy.Rewards, 10);
        // 150 awarded less 100 prepared shows 50, and the 10 that landed bring it to 60.
        Assert.Equal((150, 60), (cash.Balance, cash.DisplayBalance));

        // 90 are still held back, so cancelling 50 shows 110. Unlike in the service, the amount
        // need not match a flight here. Cancelling 0 releases the remaining 40.
        coins.CancelDispenseCoins(economy.Rewards, 50);
        Assert.Equal(110, cash.DisplayBalance);
        coins.CancelDispenseCoins(economy.Rewards, 0);
        Assert.Equal(150, cash.DisplayBalance);

        economy.World.ExpectError("only be negative");
        coins.PrepareToDispenseCoins(economy.Rewards, 10);
        // More lands than the 10 held back. The offset must not rise above zero, so an error is
        // logged and the display stops at the real balance.
        coins.CoinCollected(economy.Rewards, 20);
        Assert.Equal(150, cash.DisplayBalance);
    }

    [Fact]
    public void Items_fly_as_what_they_are()
    {
        using var test = new TestWorld();
        var icon = new Portrait();
        test.World.Content.Register("Crew/Gale", () => icon);
        // The template carries both kinds of dispenser, so the item's type alone decides which one
        // is returned: particles for a crew member, objects for a part.
        test.World.Content.RegisterTemplate(
            "Flight",
            static () =>
            {
                var flight = new SceneObject("Flight");
                var distance = AnimationCurve.Constant(50f);
                var coin = new SceneObject("Coin", flight).AddComponent<PartCoin>().SceneObject;
                flight.AddComponent(new ParticleSystemFlyingCoinDispenser { FlyoutDistanceByCoinsDispensed = distance });
                flight.AddComponent(new GameObjectFlyingCoinDispenser { FlyoutDistanceByCoinsDispensed = distance, CoinPrefab = coin });
                return flight;
            }
        );
        using var container = new Container();
        var services = new InstantiationInjector(container);
        container.AddInstance<IInstantiator>(services);
        var gale = new CrewMember { DispenserPrefab = "Flight", Icon = "Crew/Gale" };
        var stranger = new CrewMember { DispenserPrefab = "Flight" };
        var part = new VehiclePart { DispenserPrefab = "Flight", StartingLevel = 4 };

        Assert.Same(icon, Fly<ParticleSystemFlyingCoinDispenser>(gale).CoinSprite);
        // Without an icon the dispenser is still returned, only with no sprite.
        Assert.Null(Fly<ParticleSystemFlyingCoinDispenser>(stranger).CoinSprite);
        var objects = Fly<GameObjectFlyingCoinDispenser>(part);
        // One coin is enough to see that the part reaches the view on the coin, at its starting
        // level of 4 and marked as not seen.
        objects.Init(1, static _ => Vector3.Zero);
        test.Advance(0.05);
        var coin = objects.SceneObject.GetComponentInChildren<PartCoin>()!;
        Assert.Equal((part, 4, false), (coin.Part?.Part, coin.Part?.Level, coin.Part?.HasSeen));
        // An item without a prefab name yields null instead of a dispenser.
        Assert.Null(test.Await(new VehiclePart().InstantiateDispenserPrefabAsync(services)));

        // Loads the item's dispenser and requires the exact type T, enabled, so that the other
        // kind on the same template cannot pass.
        T Fly<T>(IFlyingCoinType item)
            where T : FlyingCoinDispenser
        {
            var dispenser = Assert.IsType<T>(test.Await(item.InstantiateDispenserPrefabAsync(services)));
            Assert.True(dispenser.IsEnabled);
            return dispenser;
        }
    }

    private sealed class Portrait() : Sprite("Gale", Vector2.One);

    /// <summary>
    /// Keeps the part it is initialized with, so the test can read what the dispenser handed to the
    /// coin.
    /// </summary>
    private sealed class PartCoin : Component, IVehiclePartView
    {
        public VehiclePartInstanceData? Part { get; private set; }

        public void Initialize(VehiclePartInstanceData part) => Part = part;
    }
}
