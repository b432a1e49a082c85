using Engine.Drawing;
using Engine.Injection;
using Lattix.DependencyInjection;
using Lattix.Saving;
using PDLX.FlyingCoins;
using PDLX.GameData;
using PDLX.Menu.Garage;
using PDLX.Menu.Garage.Model;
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
        Assert.Equal((150, 60), (cash.Balance, cash.DisplayBalance));

        coins.CancelDispenseCoins(economy.Rewards, 50);
        Assert.Equal(110, cash.DisplayBalance);
        coins.CancelDispenseCoins(economy.Rewards, 0);
        Assert.Equal(150, cash.DisplayBalance);

        economy.World.ExpectError("only be negative");
        coins.PrepareToDispenseCoins(economy.Rewards, 10);
        coins.CoinCollected(economy.Rewards, 20);
        Assert.Equal(150, cash.DisplayBalance);
    }

    [Fact]
    public void Items_fly_as_what_they_are()
    {
        using var test = new TestWorld();
        var icon = new Portrait();
        test.World.Content.Register("Crew/Gale", () => icon);
        test.World.Content.RegisterTemplate(
            "Flight",
            static () =>
            {
                var flight = new SceneObject("Flight");
                flight.AddComponent<Particles>();
                flight.AddComponent<Objects>();
                return flight;
            }
        );
        var services = new InstantiationInjector(new Container());
        var gale = new CrewMember { DispenserPrefab = "Flight", Icon = "Crew/Gale" };
        var stranger = new CrewMember { DispenserPrefab = "Flight" };
        var part = new VehiclePart { DispenserPrefab = "Flight", StartingLevel = 4 };

        Assert.Same(icon, Fly<Particles>(gale).Picture);
        Assert.Null(Fly<Particles>(stranger).Picture);
        var coin = Fly<Objects>(part).Coin;
        Assert.Equal((part, 4, false), (coin.Part?.Part, coin.Part?.Level, coin.Part?.HasSeen));
        Assert.Null(test.Await(new VehiclePart().InstantiateDispenserPrefabAsync(services)));

        T Fly<T>(IFlyingCoinType item)
            where T : FlyingCoinDispenser
        {
            var dispenser = Assert.IsType<T>(test.Await(item.InstantiateDispenserPrefabAsync(services)));
            Assert.True(dispenser.IsEnabled);
            return dispenser;
        }
    }

    private sealed class Portrait() : Sprite("Gale", Vector2.One);

    private sealed class Particles : ParticleSystemFlyingCoinDispenser
    {
        public Sprite? Picture { get; private set; }

        public override void SetCoinSprite(Sprite sprite) => Picture = sprite;
    }

    private sealed class Objects : GameObjectFlyingCoinDispenser
    {
        public PartCoin Coin { get; private set; } = null!;

        public override void Initialize(Action<SceneObject> callback)
        {
            Coin = SceneObject.AddComponent<PartCoin>();
            callback(SceneObject);
        }
    }

    private sealed class PartCoin : Component, IVehiclePartView
    {
        public VehiclePartInstanceData? Part { get; private set; }

        public void Initialize(VehiclePartInstanceData part) => Part = part;
    }
}
