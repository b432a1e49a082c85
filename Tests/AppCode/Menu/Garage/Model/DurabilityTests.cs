/*
 * Checks how a car's durability wears down, recovers with time and is restored by a wrench, and
 * how it affects the power of the car. The starter body is set to a maximum of 100 points and a
 * repair rate of half a point per minute before the game starts, and the expected values are
 * worked out from that. Tests set a durability, let game time pass or call a controller, and read
 * the value back through Current.
 */
using Lattix.Saving;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;

namespace Tests.AppCode.Menu.Garage.Model;

public sealed class DurabilityTests : IDisposable
{
    private readonly TestGame game = new(static game =>
    {
        var starter = game.Catalogue.VehiclePartsConfig.DefaultParts.OfType<VehicleBody>().First();
        starter.BaseMaxDurability = 100;
        starter.Rarity!.BaseRepairRate = 0.5f;
    });

    private DurabilityController Durability => game.Get<DurabilityController>();

    private VehicleInstanceData Car => game.Get<GarageController>().GetSelectedVehicleData();

    /// <summary>
    /// Includes the fraction of a point gained so far, hence the small tolerances in the
    /// assertions.
    /// </summary>
    private float Current => Durability.GetCurrentPartialDurabilityForVehicle(Car);

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_worn_car_is_weaker_and_recovers_point_by_point()
    {
        var power = game.Stat("power");
        Durability.SetDurability(Car, 40f);
        var worn = game.Stat("power");
        Assert.True(worn < power);

        // Thirty minutes at half a point each add 15 to the 40. Three more hours would add 90, but
        // recovery stops at 100, where the power is back to its exact old value.
        game.Skip(TimeSpan.FromMinutes(30));
        Assert.Equal(55f, Current, 0.01f);
        Assert.InRange(game.Stat("power"), worn + 1, power - 1);

        game.Skip(TimeSpan.FromHours(3));
        Assert.Equal((100f, power), (Current, game.Stat("power")));
    }

    [Fact]
    public void A_sponsor_speeds_up_the_repair_only_while_it_is_active()
    {
        var sponsor = game.Catalogue.Expirables.GetItems<Sponsorship>()[0];
        sponsor.Duration = 20 * 60;
        // The multiplier is added to the normal rate, so a value of 1 doubles it to one point per
        // minute.
        sponsor.AbilityProgram = "RepairRateMultiplier = 1;";
        Durability.SetDurability(Car, 0f);
        game.Skip(TimeSpan.FromMinutes(10));
        game.Save.Expirables.PurchaseInGame(sponsor);

        game.Restart(closedFor: TimeSpan.FromMinutes(100));

        // 10 minutes at 0.5 before the purchase, the sponsor's 20 minutes at 1.0, then the other
        // 80 closed minutes at 0.5. The sponsorship runs out while the game is closed, so that
        // time has to be split.
        Assert.Equal(5f + 20f + 40f, Current, 0.05f);
    }

    /// <summary>
    /// The formula gives the new durability, not the loss, and its result is held between 0 and the
    /// maximum. The last row reads a variable passed by the caller, 7, and a license flag that is 0
    /// here.
    /// </summary>
    [Theory]
    [InlineData("durability - 12.5", 37f)]
    [InlineData("durability - 500", 0f)]
    [InlineData("maxDurability + 5", 100f)]
    [InlineData("LateLaunch + hasLicense", 7f)]
    public void Wear_keeps_the_durability_within_its_bounds(string formula, float expected)
    {
        game.Catalogue.VehiclePartsConfig.DegradeDurabilityFunction = formula;
        Durability.SetDurability(Car, 49.5f);

        Durability.DegradeDurability(Car, new() { ["LateLaunch"] = 7.0 });

        Assert.Equal(expected, Current, 0.01f);
    }

    /// <summary>
    /// One wrench adds 37 points in the first row; from 96.2 the repair stops at 100. With a full
    /// car or no wrench the call returns false and the balance stays.
    /// </summary>
    [Theory]
    [InlineData(50f, 1, true, 87f)]
    [InlineData(96.2f, 1, true, 100f)]
    [InlineData(100f, 1, false, 100f)]
    [InlineData(50f, 0, false, 50f)]
    public void A_wrench_is_spent_only_when_it_repairs(float before, int wrenches, bool repairs, float after)
    {
        Car.Vehicle.Rarity!.BaseRepairRate = 2.5f;
        game.SetBalance(CurrencyType.Wrenches, wrenches);
        Durability.SetDurability(Car, before);

        Assert.Equal(repairs, game.Get<QuickRepairController>().TryQuickRepair(Car, "Test"));

        Assert.Equal(after, Current, 0.01f);
        Assert.Equal(repairs ? 0 : wrenches, game.Balance(CurrencyType.Wrenches));
    }
}
