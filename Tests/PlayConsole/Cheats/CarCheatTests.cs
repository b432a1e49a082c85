/*
 * Presses the design console's cheats for cars, parts, crew, restorations and sponsorships, then
 * checks what they did to the game's own models. Buttons, fields and sliders are found by their
 * titles, so a test reads like a path through the screens. Where the game itself has to react, as
 * when a lost car is replaced, the console is closed and time is moved on before anything is
 * checked.
 */
using Lattix.Saving;
using PDLX.DesignConsole.Cars;
using PDLX.GameData;
using PDLX.Menu.Garage.Crew;
using PDLX.Menu.Garage.Model;
using PDLX.Menu.Garage.Sponsorships;
using PDLX.Menu.Garage.Stage;
using PDLX.StateMachine.Game;
using PDLX.StateMachine.Race;

namespace Tests.Play.DesignConsole.Cheats;

public sealed class CarCheatTests : IDisposable
{
    private readonly HeadlessGame game = HeadlessGame.StartLicensed();

    private AppConfiguration Catalogue => game.Resolve<AppConfiguration>();

    private GarageController Garage => game.Resolve<GarageController>();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_part_can_be_added_levelled_and_removed_again_and_again()
    {
        var inventory = game.Resolve<InventoryManager>();
        // The part must start at level 1 and not be owned yet, so that adding and upgrading it
        // gives level 2 and a count of 1. Positive power is needed for the line that is looked for
        // next.
        var part = Catalogue
            .Inventory.GetItems<VehiclePart>()
            .First(part => part is { StartingLevel: 1, BasePower: > 0 } and not VehicleBody && !inventory.OwnAny(part.ID));
        // The name is typed in capitals to show that the filter ignores case.
        var console = game.OpenConsole("Parts").Type("Filter", part.Name!.ToUpperInvariant());
        Assert.True(console.Shows("power: "));

        // Each round must end at level 0 with none owned. Anything left behind by a removal would
        // upset the numbers of the next round.
        for (var round = 0; round < 3; round++)
        {
            console.Press("Add", "Upgrade");
            Assert.Equal(("2", 1), (console.Read("Level: "), inventory[part.ID]));
            console.Press("Downgrade", "Remove");
            Assert.Equal(("0", 0), (console.Read("Level: "), inventory[part.ID]));
        }

        console.Press("Add", "Max Out All Parts");
        Assert.DoesNotContain("Upgrade", console.Buttons);
    }

    /// <summary>
    /// The red colour tag marks an ability text that failed. No filter is typed, so the whole list
    /// is searched.
    /// </summary>
    [Fact]
    public void Every_part_of_the_catalogue_has_an_ability_text_that_can_be_worked_out() =>
        Assert.False(game.OpenConsole("Parts").Shows("<color=red>"));

    [Fact]
    public void A_broken_car_stays_at_zero_when_it_is_downgraded()
    {
        var car = Garage.GetSelectedVehicleData();
        // The upgrade comes first so that there is a level to take away once the car is broken.
        var console = game.OpenConsole("Parts").Type("Filter", car.Vehicle.Name!).Press("Upgrade");
        // Passive repair is frozen before the break, or the durability could climb above zero
        // again before it is read.
        console.Push(new DesignConsoleBrowseDurabilityScreen()).Press("Freeze Passive Repair", "Break All Vehicles", "Back", "Downgrade");

        Assert.Equal(0f, car.DurabilityAtSnapshot);
    }

    [Fact]
    public void The_player_keeps_a_car_to_race_when_the_selected_one_and_its_parts_are_removed()
    {
        var console = game.OpenConsole("Parts");
        // AsEnumerable selects LINQ's Reverse, which buffers all the parts before the first
        // removal, so the loop is not disturbed by what it removes.
        foreach (var fitted in Garage.GetSelectedParts().AsEnumerable().Reverse())
            console.Type("Filter", fitted.Part.Name!).Press("Remove");
        console.Close();
        game.Test.Advance(3);

        Assert.Contains(Garage.GetSelectedVehicleData(), game.Data.OwnedVehicles);
        Assert.Empty(game.Resolve<GarageModel>().CheckForMissingParts());
    }

    /// <summary>
    /// The cars are lost in two ways: by setting the owned number of all bodies to zero, or by
    /// clearing the inventory and confirming it.
    /// </summary>
    [Theory]
    [InlineData("VehicleBody", "Own 0 of all")]
    [InlineData("Clear Inventory", "Yes")]
    public void A_player_who_loses_every_car_can_race_the_starter_car(string first, string second)
    {
        game.OpenConsole("Inventory", first, second).Close();
        game.Test.Advance(3);

        // Exactly one car may be owned, and it must be the selected one.
        Assert.Equal([Garage.GetSelectedVehicleData()], game.Data.OwnedVehicles);
        Assert.Empty(game.Resolve<GarageModel>().CheckForMissingParts());
    }

    [Fact]
    public void A_marked_car_is_broken_when_its_race_is_quit()
    {
        var car = Garage.GetSelectedVehicleData();
        var console = game.OpenConsole("Durability", "Freeze Passive Repair", "Set to 0 after next race", "Back", "Scene Picker");
        console.Press(console.Buttons.First(title => Catalogue.RaceTracks.Any(track => track.DisplayName == title))).Close();
        game.WaitFor<RaceState>();
        // Loading the race is not enough; the race is quit only after its own state machine has
        // reached the countdown.
        game.Test.AdvanceUntil(() => game.Resolve<RaceStateMachine>().CurrentState is RacingCountdownState, "the start line");

        game.Resolve<RacingRaceState>().QuitRace();
        game.SettleAtHome();

        Assert.Equal(0f, game.Resolve<DurabilityController>().GetCurrentPartialDurabilityForVehicle(car));
    }

    [Fact]
    public void A_crew_change_waits_for_the_cooldown_until_that_is_reset()
    {
        var members = Catalogue
            .Inventory.GetItems<CrewMember>()
            .Where(member => !game.Resolve<CrewModel>().OwnedCrew.Contains(member))
            .ToArray();
        var (first, second) = (members[0].ID, members[1].ID);
        // These presses are used twice, so they start with a new session that drops whatever the
        // refused attempt left pending.
        string[] swap = ["Begin Session (Reset Pending)", $"Disable {first}", $"Enable {second}", "Make Changes"];
        var console = game.OpenConsole("Crew", $"Add: {first}", $"Add: {second}", swap[0], $"Enable {first}", "Make Changes");

        // Enabling the first member has just started the slot's cooldown, so this swap is refused.
        // After the reset the same presses go through.
        console.Press(swap);
        Assert.True(console.Shows("ERROR: One or more crew slots are on cooldown."));
        console.Press("Reset All Cooldowns").Press(swap).Press($"Remove: {first}");

        Assert.Equal([members[1]], game.Resolve<CrewModel>().ActiveCrew);
        // Removing a member also takes back the count of members ever earned, not only the one in
        // stock.
        Assert.Equal(0, game.Resolve<InventoryManager>().GetTotalEarned(first));
    }

    [Fact]
    public void A_started_restoration_counts_as_new_again()
    {
        var restoration = game.Resolve<CarRestorationModel>();
        var project = restoration.GetAllParts()[0];
        game.Resolve<InventoryManager>().AwardInGame(project.ID, 1);
        // Without this mark the project would count as new anyway, and the cheat would have
        // nothing to undo.
        restoration.MarkAllProjectsAsKnownStarted();

        game.OpenConsole("Car Restoration", "Clear Known Started Projects");

        Assert.Equal([project], restoration.GetNewlyStartedProjects());
    }

    [Fact]
    public void Pending_sponsorship_offers_are_counted_and_dropped()
    {
        var sponsorships = game.Resolve<SponsorshipModel>();
        game.Resolve<InventoryManager>().AwardInGame(Catalogue.GenericSponsorshipToken!.ID, 1);
        sponsorships.AddPendingGenericSponsorshipOffer([.. sponsorships.GetAvailableSponsorships().Take(1)]);
        var console = game.OpenConsole("Sponsorships/Expirables");
        Assert.True(console.Shows("Pending sponsorship offers: 1"));

        Assert.True(console.Press("Clear all pending sponsorship offers").Shows("Pending sponsorship offers: 0"));
    }

    [Fact]
    public void The_car_wears_one_hat_at_a_time_and_keeps_its_pose_until_that_is_reset()
    {
        var displayer = game.Test.World.Scenes.Find<GarageVehicleDisplayer>(includeInactive: true)!;
        game.Test.AdvanceUntil(() => displayer.ShownCar is not null, "the car");
        // The car gets three more seconds to come to rest, since the position read next is what
        // the reset is measured against.
        game.Test.Advance(3);
        var parked = displayer.ShownCar!.Transform.LocalPosition;
        var console = game.OpenConsole("Orlan And Mireth Asked For This", "Hats", "Top Hat", "Party Hat");
        // Two hats were pressed in turn, so a single child with this prefix means that the second
        // replaced the first.
        var hat = Assert.Single(displayer.ShownCar!.Children, static child => child.Name.StartsWith("Hat_", StringComparison.Ordinal));
        Assert.InRange(hat.Transform.Position.Y - displayer.Transform.Position.Y, 0.8f, 2.5f);

        // Several sets of angles can describe one rotation, so all three are read back to make
        // sure that the numbers set on the sliders are kept.
        console.Press("Back", "Garage Vehicle Transform").Slide("Rotation Y", -30f).Slide("Rotation X", 120f);

        Assert.Equal((120f, -30f, 0f), (console.ValueOf("Rotation X"), console.ValueOf("Rotation Y"), console.ValueOf("Rotation Z")));

        console.Slide("Position Z", 4f).Press("Reset Transform");
        Assert.Equal(0f, console.ValueOf("Rotation X"));
        Assert.Equal(parked.Z, console.ValueOf("Position Z"), 0.001f);
    }
}
