/*
 * Checks what a player can do with owned parts: upgrade, preview and equip them, and read their
 * stats. Each test has its own game. Changes go in through the part controller, the garage
 * controller or the part model, and are read back from the save, the fitted parts or a part's view
 * model. Tests that upgrade call Price first, which fixes the cost and removes the starting
 * material so that the amounts are exact. The last tests call the text formatting directly with
 * plain numbers.
 */
using Lattix.Saving;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;

namespace Tests.AppCode.Menu.Garage.Model;

public sealed class PartManagementTests : IDisposable
{
    private readonly TestGame game = new();

    private VehiclePartManagementController Parts => game.Get<VehiclePartManagementController>();

    private GarageController Garage => game.Get<GarageController>();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The three rows have enough of both, one material too few, and one cash too little. A refused
    /// upgrade must leave both balances untouched.
    /// </summary>
    [Theory]
    [InlineData(4, 100, 2)]
    [InlineData(3, 100, 1)]
    [InlineData(4, 99, 1)]
    public void An_upgrade_is_paid_whole_or_not_at_all(int material, int cash, int level)
    {
        var engine = game.FittedEngine();
        Price(engine, material: 4, cash: 100);
        game.Give(engine.Part.UpgradeMaterial!, material);
        game.SetBalance(CurrencyType.Cash, cash);
        // This looks at the material alone: with 4 materials and 99 cash it is true although the
        // upgrade will be refused.
        Assert.Equal(material >= 4, Parts.HasPartsToUpgrade(engine));

        game.Get<VehiclePartManagementModel>().UpgradePart(engine);

        Assert.Equal(level, engine.Level);
        Assert.Equal(
            level == 2 ? (0, 0) : (material, cash),
            (game.Save.Inventory[engine.Part.UpgradeMaterial!.ID], game.Balance(CurrencyType.Cash))
        );
    }

    /// <summary>
    /// Price sets a single cost, so level 2 is the last. The second call must do nothing, and the
    /// view model offers no upgrade although material is left over.
    /// </summary>
    [Fact]
    public void The_last_level_has_no_cost_and_an_upgraded_car_is_repaired()
    {
        var car = Garage.GetSelectedVehicleData();
        Price(car.PartInstance, material: 1, cash: 0);
        game.Give(car.Vehicle.UpgradeMaterial!, 5);
        game.Get<DurabilityController>().SetDurability(car, 3f);

        Parts.UpgradePart(car.PartInstance);
        Parts.UpgradePart(car.PartInstance);

        var shown = Parts.GetPartViewModel(car.PartInstance);
        Assert.Equal(("2", null, false), (shown.Level, shown.UpgradeCost, shown.HasPartsToUpgrade));
        Assert.DoesNotContain("Upgrade", shown.GetStat(PartStat.Handling).Text, StringComparison.Ordinal);
        // The body is itself a part, and upgrading it lifts the durability from 3 to the maximum.
        Assert.Equal(car.MaxDurability, Garage.GetSelectedVehicleSnapshot().Durability);
    }

    [Fact]
    public void A_part_shows_what_it_adds_to_the_car_with_its_ability()
    {
        var part = game.Catalogue.Spare<EngineVehiclePart>()[0];
        (part.BasePower, part.PerLevelPowerEarly, part.BaseHandling, part.BaseAbilityAmount) = (200, 10f, 0, 25f);
        part.AbilityProgram = "power = power + abilityAmount;";
        part.AbilityDescription = """ "Adds " + abilityAmount """;
        part.PartType!.DefaultMaxStatForDisplay = 900;

        var shown = Parts.GetPartViewModel(game.Own(part));

        // 200 of its own and 25 from the ability make 225. The next level adds 10, so the bars
        // stand at 225 and 235 of the 900 set as the displayed maximum. Handling of 0 gives no
        // text at all.
        var power = shown.GetStat(PartStat.Power);
        Assert.StartsWith(
            "<nobr><#28a3f1>225</color> (200 + <#28a3f1>25</color>)</nobr>\n<size=.8e>Upgrade: <#29D24F> +10<",
            power.Text,
            StringComparison.Ordinal
        );
        Assert.Equal((225 / 900.0, 235 / 900.0), (power.FillAmount, power.UpgradeFillAmount));
        Assert.Null(shown.GetStat(PartStat.Handling).Text);
        Assert.Equal("Adds 25", shown.AbilityDescription);
    }

    [Fact]
    public void A_view_model_changes_with_its_own_material_only()
    {
        var engine = game.FittedEngine();
        Price(engine, material: 4, cash: 0);
        var shown = Parts.GetPartViewModel(engine);
        var progress = new List<float>();
        shown.Changed += () => progress.Add(shown.UpgradeProgressAmount);

        game.Give(game.Catalogue.Spare<EngineVehiclePart>()[0].UpgradeMaterial!, 9);
        game.Give(engine.Part.UpgradeMaterial!, 3);

        // Only the second gift concerns this engine, so there is one change, to 3 of 4. The first
        // gift would otherwise show up as an extra entry.
        Assert.Equal([0.75f], progress);
        Assert.Equal("<b>3</b>/4", shown.UpgradeCostTruncated);
    }

    /// <summary>
    /// The previewed power lives in a context of its own and leaves the gameplay stat alone.
    /// Equipping the same part must then give exactly the power that was promised.
    /// </summary>
    [Fact]
    public void A_preview_never_reaches_the_race()
    {
        var better = game.Catalogue.Spare<EngineVehiclePart>().MaxBy(static part => part.BasePower)!;
        var power = Garage.VehicleSelection.GameplayPowerStat;

        Garage.PreviewPart(game.Own(better));
        var previewed = Garage.PreviewStatsContext!["power"];
        Assert.True(previewed > power);
        Assert.Equal(power, Garage.VehicleSelection.GameplayPowerStat);

        Parts.EquipPart(game.Own(better));
        Assert.Equal(previewed, Garage.VehicleSelection.GameplayPowerStat);
    }

    [Fact]
    public void Each_car_keeps_its_own_parts()
    {
        var starter = Garage.GetSelectedVehicleData().PartInstance;
        var (stock, tuned) = (game.FittedEngine(), game.Own(game.Catalogue.Spare<EngineVehiclePart>()[0]));
        var other = game.Own(game.Catalogue.Spare<VehicleBody>()[0]);
        // Done before the handlers are attached, so that this change does not appear among the
        // events.
        Parts.EquipPart(tuned);
        var events = new List<string>();
        Garage.LoadoutChanged += _ => events.Add("loadout");
        Garage.VehicleBodyChanged += _ => events.Add("body");
        Garage.StatsUpdated += () => events.Add("stats");

        Parts.EquipPart(starter);
        Parts.EquipPart(other);
        // Two calls leave one event of each kind: choosing the car that is already selected raises
        // none, and a change of car reports the loadout, then the body, then the stats.
        Assert.Equal(["loadout", "body", "stats"], events);
        // The other car starts with the stock engine, not with the one fitted to the starter.
        // Going back brings the tuned engine again.
        Assert.Same(stock, game.FittedEngine());

        Parts.EquipPart(starter);
        Assert.Same(tuned, game.FittedEngine());
    }

    /// <summary>
    /// -0.4 is shown as 0 without a minus sign, and 12.5 rounds up to 13 instead of to the even 12.
    /// At the last level the upgrade suffix is left out even though it is asked for.
    /// </summary>
    [Theory]
    [InlineData(-0.4, 0.0, "<nobr>0</nobr>")]
    [InlineData(12.5, 12.0, "<nobr>13</nobr>")]
    [InlineData(-5.0, 10.0, "<nobr>-5 (10 - <color=red>15</color>)</nobr>")]
    public void Stat_lines_are_whole_numbers(double value, double baseValue, string expected) =>
        Assert.Equal(expected, StatLineText.FormatStatDisplayFromValues(value, baseValue, atMaxLevel: true, showUpgradeSuffix: true, 3));

    /// <summary>
    /// In phase 1 the value climbs from 100 towards 110 while the old delta of 10 shrinks: at 0.8
    /// that is 108 and +2. In phase 2 the value rests at 110 and the new delta of 20 grows: at 0.25
    /// it is +5.
    /// </summary>
    [Fact]
    public void The_upgrade_delta_counts_down_and_then_up_again()
    {
        var before = new StatLinePresentationSnapshot(false, 100, 100, 10, false);
        var after = new StatLinePresentationSnapshot(false, 110, 110, 20, false);

        Assert.Matches("^<nobr>108<.*\n.* \\+2<", StatLineText.FormatStatLinePhase1(before, after, 0.8f));
        Assert.Matches("^<nobr>110<.*\n.* \\+5<", StatLineText.FormatStatLinePhase2(after, 0.25f));
    }

    /// <summary>Gives the part's rarity a single upgrade, and takes away the material that a new player starts with.</summary>
    private void Price(VehiclePartInstanceData part, int material, int cash)
    {
        var materialId = part.Part.UpgradeMaterial!.ID;
        game.Save.Inventory.Spend(materialId, game.Save.Inventory[materialId]);
        // One cost means one upgrade, from level 1 to 2. The rarity holds these costs, so other
        // parts that use the same rarity object get them as well.
        part.Part.Rarity!.PartsUpgradeCost = new([material]);
        part.Part.Rarity.CashUpgradeCost = new([cash]);
    }
}
