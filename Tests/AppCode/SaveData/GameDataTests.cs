/*
 * Checks the root of the save and the GameDataManager that works on it: parts, cars and loadouts
 * must agree with the inventory and with each other. Some tests build a bare SaveRoot and call
 * Validate, which repairs it in place; the others drive a TestGame through restarts, purchases and
 * removals. ReflectionSerializer writes the records and ReflectionDeserializer reads them, with
 * items stored by their ID. Where whole records are compared, DiffersFrom does it and
 * ValidationLog serves as the message of a failure.
 */
using Lattix.Saving.Serialization;
using Lattix.Util.VKS;
using PDLX.GameData;
using PDLX.Menu.Garage.Model;
using PDLX.Missions;
using PDLX.RaceEvents;
using PDLX.SaveData;
using SaveRoot = PDLX.SaveData.GameData;

namespace Tests.AppCode.SaveData;

public sealed class GameDataTests : IDisposable
{
    private readonly TestGame game = new();

    private GameDataManager Manager => game.Get<GameDataManager>();

    private VehicleBody[] Bodies => game.Catalogue.Inventory.GetItems<VehicleBody>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void An_untouched_record_is_no_progress() => Assert.False(new SaveRoot().HasNontrivialData());

    [Fact]
    public void A_new_game_owns_the_starter_car_and_keeps_it_across_a_restart()
    {
        var starter = Manager.GetCurrentLoadout();
        // A level that a new game would not have shows that the parts are loaded and not just
        // granted afresh.
        game.Data.OwnedParts[^1].Level = 3;
        var before = game.Data;

        game.Restart();

        Assert.False(game.Data.DiffersFrom(before), ReflectionSerializable.ValidationLog);
        Assert.Equal(starter.VehicleBody.PartTypes.Length, Manager.GetAllOwnedParts().Count);
        Assert.Empty(Manager.GetUnseenParts());
        // The car refers to the very object in OwnedParts, so a level changed through one is seen
        // through the other. Loading has to restore that link.
        Assert.Same(game.Data.OwnedParts[0], Assert.Single(game.Data.OwnedVehicles).PartInstance);
        Assert.Equal(3, game.Data.OwnedParts[^1].Level);
    }

    /// <summary>
    /// The index starts at 2 of four loadouts. Removing one before it moves it down to 1, removing
    /// the current one sends it to 0, and removing a later one leaves it at 2.
    /// </summary>
    [Theory]
    [InlineData(0, 1)]
    [InlineData(2, 0)]
    [InlineData(3, 2)]
    public void The_current_loadout_follows_the_removal_of_an_invalid_one(int invalid, int expectedIndex)
    {
        var data = new SaveRoot { CurrentLoadoutIndex = 2 };
        // A loadout without a body is the invalid one that Validate has to remove.
        data.Loadouts.AddRange(Bodies.Take(4).Select((body, i) => i == invalid ? new VehicleLoadout() : new VehicleLoadout(body)));

        Assert.True(data.Validate());

        Assert.Equal((3, expectedIndex), (data.Loadouts.Count, data.CurrentLoadoutIndex));
    }

    [Fact]
    public void Validation_repairs_parts_cars_and_ladder_points()
    {
        var data = new SaveRoot { Ladder = { Points = -4f } };
        // An empty entry and the same body twice: the empty one goes, and of the pair the one at
        // level 5 remains.
        data.OwnedParts.AddRange([new(), new(Bodies[0], 2, true), new(Bodies[0], 5, true)]);
        // The empty car and the one whose body is not among the owned parts are dropped. The third
        // has an instance of its own, which must be replaced by the one in OwnedParts.
        data.OwnedVehicles.AddRange([new(), new(new(Bodies[1], 1, true)), new(new(Bodies[0], 1, true))]);

        data.Validate();

        Assert.Equal(5, Assert.Single(data.OwnedParts).Level);
        Assert.Same(data.OwnedParts[0], Assert.Single(data.OwnedVehicles).PartInstance);
        Assert.Equal(0f, data.Ladder.Points);
    }

    [Fact]
    public void Records_of_items_that_the_catalogue_lacks_are_hidden_and_kept()
    {
        var (car, engine) = (Bodies[^1], game.Catalogue.Inventory.GetItems<EngineVehiclePart>()[^1]);
        var member = game.Catalogue.Inventory.GetItems<CrewMember>()[^1];
        var raceEvent = game.Catalogue.RaceEvents.GetItems<RaceEvent>()[^1];
        // Two different missions, because the records are altered by ID in the text below and each
        // needs to be told apart.
        var (daily, seasonal) = (game.Catalogue.Missions.GetItems<Mission>()[^1], game.Catalogue.Missions.GetItems<Mission>()[^2]);
        game.Give(car);
        game.Give(engine);
        Manager.SelectPart(Manager.GetOwnedInstances(engine)[0]);
        // This level and the progress values 9 and 8 further down would be lost if the items were
        // simply created anew, so the final comparison notices it.
        Manager.GetOwnedInstances(engine)[0].Level = 5;
        Manager.CreateLoadoutForBody(car);
        game.Data.Crew.EnsureSlotCount(2);
        game.Data.Crew.ActiveCrew[1] = member;
        game.Data.RaceEventPool.CompletedEvents.Add(raceEvent);
        game.Data.Missions.ActiveDailyMissions[2] = new MissionInstance(daily) { Progress = 9 };
        game.Data.Missions.ActiveSeasonalMissions.Add(new MissionInstance(seasonal) { Progress = 8 });
        string[] hosted = [car.ID, engine.ID, member.ID, raceEvent.ID, daily.ID, seasonal.ID];

        // Putting a question mark before each ID makes it one the catalogue does not know. The
        // quotes are part of the search, so an ID contained in a longer one is not touched.
        var hidden = Load(
            hosted.Aggregate(Store(game.Data), static (text, id) => text.Replace($"\"{id}\"", $"\"?{id}\"", StringComparison.Ordinal))
        );
        // The car's loadout disappears with its body, leaving the one the game began with.
        Assert.Single(hidden.Loadouts);
        Assert.DoesNotContain(hidden.OwnedParts, owned => owned.Part == car || owned.Part == engine);
        // Crew and daily missions are lists with fixed places, so an unknown item shows as null
        // there and is not removed.
        Assert.Equal((null, null), (hidden.Crew.ActiveCrew[1], hidden.Missions.ActiveDailyMissions[2]));

        // Takes the question marks out again, as if the catalogue had regained the items. The
        // hidden records must have passed through loading, validation and saving without loss.
        var found = Load(Store(hidden).Replace("\"?", "\"", StringComparison.Ordinal));
        Assert.False(found.DiffersFrom(game.Data), ReflectionSerializable.ValidationLog);

        static string Store(SaveRoot data) => ReflectionSerializer.SerializeToJSON(data);
        static SaveRoot Load(string json)
        {
            var data = ReflectionDeserializer.DeserializeFromJSON<SaveRoot>(json)!;
            data.Validate();
            return data;
        }
    }

    [Fact]
    public void What_has_taken_the_place_of_an_unknown_item_stays()
    {
        var members = game.Catalogue.Inventory.GetItems<CrewMember>();
        // The question mark in the first place is an ID that no crew member has, so the slot reads
        // as empty while the record is kept.
        var crew = ReflectionDeserializer.DeserializeFromJSON<CrewSaveData>("""{"ActiveCrew":["?",null],"SlotCooldownTimes":[]}""")!;

        crew.ActiveCrew[0] = members[0];
        Assert.StartsWith($$"""{"ActiveCrew":["{{members[0].ID}}",null]""", ReflectionSerializer.SerializeToJSON(crew));
        // Emptying the slot again must not bring the unknown ID back, since the member put there
        // has replaced it for good.
        crew.ActiveCrew[0] = null;

        Assert.StartsWith("""{"ActiveCrew":[null,null]""", ReflectionSerializer.SerializeToJSON(crew));
    }

    [Fact]
    public void Owned_parts_follow_the_inventory()
    {
        // Default parts are excluded because the player has them already, and the spare must
        // arrive as the single unseen part.
        var spare = game.Catalogue.Inventory.GetItems<EngineVehiclePart>().Except(game.Catalogue.VehiclePartsConfig.DefaultParts).First();
        var car = Bodies.First(body => body != Manager.GetCurrentLoadout().VehicleBody);
        game.Give(spare);
        Manager.SelectPart(Assert.Single(Manager.GetUnseenParts()));
        Manager.SwitchToLoadout(Manager.CreateLoadoutForBody(car));

        // Spending from the inventory is all that happens here; the parts, the car and the
        // loadouts must follow by themselves.
        game.Save.Inventory.Spend(spare.ID, 1);
        game.Save.Inventory.Spend(car.ID, 1);

        Assert.Null(Manager.GetOwnedVehicle(car));
        // The loadout in use was built on the car that is gone, so the remaining one has to become
        // current.
        Assert.Same(Assert.Single(Manager.GetAllLoadouts()), Manager.GetCurrentLoadout());
        Assert.Null(Manager.GetSelectedPart(spare.PartType!));
    }

    [Fact]
    public void A_listener_that_reads_the_parts_while_they_are_granted_causes_no_duplicates()
    {
        // Loadouts, inventory and owned parts are emptied so that the next GetCurrentLoadout has
        // to grant the starter car again.
        game.Data.Loadouts.Clear();
        game.Save.Inventory.ResetAllInventory();
        Manager.UpdateOwnedParts();
        // This listener calls back into the manager in the middle of the grant. An inner call that
        // sees half the parts must not start a second grant.
        game.Save.Inventory.Earned += (_, _) => Manager.GetOwnedInstances(Manager.GetCurrentLoadout());

        var loadout = Manager.GetCurrentLoadout();

        Assert.Same(loadout, Assert.Single(game.Data.Loadouts));
        // Every owned part belongs to the one loadout; a surplus would mean that something was
        // granted twice.
        Assert.Equal(loadout.Count(), game.Data.OwnedParts.Count);
    }

    [Fact]
    public void Formulas_see_the_garage_of_the_current_save()
    {
        var body = Manager.GetCurrentLoadout().VehicleBody;
        // Leaves out the first entry of the loadout, so the rarity and brand counts expected below
        // cover only the rest.
        var fitted = Manager.GetCurrentLoadout().Skip(1).ToArray();
        var other = Bodies.First(car => car != body);
        body.Tags = other.Tags = ["Barn Find"];
        var tagged = new SerializableExpression("""@NumOwnedVehiclesWithTag("Barn Find")""");
        // Evaluated once before the restart on purpose: the same expression must afterwards count
        // the cars of the newly loaded save, not those of the earlier one.
        Assert.Equal(1, tagged.GetValue<int>(game.Save.AsContext()));

        game.Restart();
        game.Give(other);

        var stats = game.Get<GarageController>().StatsContext;
        Assert.Equal(2, tagged.GetValue<int>(stats));
        // The tag is found in any case. What is equipped is known to the garage's context alone;
        // the context of the save gives 0 for the same formula.
        Assert.Equal(1, Evaluate("""@EquippedVehicleHasTag("barn find")""", stats));
        Assert.Equal(0, Evaluate("""@EquippedVehicleHasTag("barn find")""", game.Save.AsContext()));
        // The rarity may be given in part and in any case: "comm" matches Common.
        Assert.Equal(
            fitted.Count(part => part.Rarity!.DisplayName == "Common"),
            Evaluate("""@NumEquippedPartsWithRarity("comm")""", stats)
        );
        Assert.Equal(fitted.DistinctBy(part => part.Brand).Count(), Evaluate("@NumUniqueEquippedBrands()", stats));
        Assert.Equal(
            game.Data.OwnedParts.Count(owned => owned.Part.Rarity!.DisplayName == "Common"),
            Evaluate("NumPartsOwned_Common", stats)
        );
        Assert.Equal(1, Evaluate("PlayerLevel + CurrentHeat", stats));

        // The parameter type lets the calls above pass plain strings, which are converted to a
        // SerializableExpression.
        static int Evaluate(SerializableExpression formula, EvaluatorVariables? context) => formula.GetValue<int>(context);
    }
}
