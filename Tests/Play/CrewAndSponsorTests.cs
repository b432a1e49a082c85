/*
 * Plays the crew page and the sponsors' offer through a headless game, acting only as a player
 * could and then checking the garage stats, the pending crew and the texts on screen. Both crew
 * tests start from OpenCrewPage, which hands out two members with a known effect on power and
 * leaves the page open. The sponsor test starts its own game and puts an offer into the save data.
 * Time moves only when a test advances or skips it, so each wait covers an animation or a
 * cooldown.
 */
using Engine.Input;
using Lattix.Saving;
using PDLX.GameData;
using PDLX.Kit.Controls;
using PDLX.Menu.Garage.Crew;
using PDLX.Menu.Garage.Model;

namespace Tests.Play;

public sealed class CrewAndSponsorTests
{
    [Fact]
    public void A_member_is_dragged_onto_a_slot_helps_the_car_and_locks_the_slot_for_a_while()
    {
        using var game = OpenCrewPage(out var members);
        var garage = game.Resolve<GarageController>();
        var power = garage.StatsContext!["power"];

        // A drop only makes the member pending, so power stays as it was until "Make changes"
        // applies it.
        game.Player.Drag(members[0].ID, "Crew slot 1");
        Assert.Equal(power, garage.StatsContext!["power"]);
        game.Player.Press("Make changes");
        Assert.True(garage.StatsContext!["power"] > power);

        var slot = game.Player.Find<ActiveCrewSlot>("Crew slot 1");
        // Slot 1 is locked by the change just made, and neither drop may alter the pending crew,
        // which still holds the first member alone.
        game.Player.Drag(members[1].ID, "Crew slot 1");
        game.Player.Drag(members[1].ID, "Crew slot 3");
        Assert.Equal([members[0]], game.Resolve<CrewManagementController>().PendingActiveCrew);
        Assert.False(slot.RemoveButton.IsActive);

        // The first press only brings the member up and the second one tries to place her, so the
        // refusal can come no earlier than that.
        game.Player.Press(members[1].ID);
        game.Test.Advance(0.2);
        game.Player.Press(members[1].ID);
        game.Test.AdvanceUntil(() => game.Player.Shows("Every crew slot is locked for now."), "the refusal");

        // Skipping exactly the cooldown unlocks the slot, and the two frames let the page take
        // note before "Remove" is pressed.
        game.Test.Skip(game.Resolve<CrewModel>().CooldownTime);
        game.Test.AdvanceFrames(2);
        game.Player.Press("Remove");
        game.Player.Press("Make changes");
        Assert.Equal(power, garage.StatsContext!["power"]);
    }

    [Fact]
    public void Leaving_with_pending_changes_asks_first()
    {
        using var game = OpenCrewPage(out var members);
        // One press shows the member and changes nothing; it takes the second to make a pending
        // change, without which leaving would not ask.
        game.Player.PressSlipping(members[1].ID);
        Assert.True(game.Player.Shows(members[1].Name!));
        Assert.False(game.Resolve<CrewManagementController>().HasPendingChanges);
        game.Player.PressSlipping(members[1].ID);

        AskToLeave(() => game.Player.PressKey(Key.Escape), "No");
        // "No" has to keep both the page and the change, or the questions that follow would never
        // come up.
        AskToLeave(() => game.Player.Press(game.Player.Find<Counter>("gold").More!), "No");
        Assert.True(game.Resolve<CrewManagementController>().HasPendingChanges);
        AskToLeave(() => game.Player.PressKey(Key.Escape), "Yes");

        Assert.False(game.Player.Shows("Make changes"));
        Assert.Empty(game.Resolve<CrewModel>().ActiveCrew);

        void AskToLeave(Action leave, string answer)
        {
            leave();
            game.Test.Advance(0.5);
            game.Player.Press(answer);
            game.Test.Advance(1);
        }
    }

    [Fact]
    public void A_sponsor_is_chosen_at_home_explains_itself_and_runs_out()
    {
        using var game = HeadlessGame.Create(static game => game.Open());
        game.WaitForSaveGame();
        var options = game.Resolve<AppConfiguration>().Expirables.GetItems<Sponsorship>()[..2];
        game.Data.Sponsorships.PendingSponsorshipChoices.Add(options);
        game.Test.AdvanceUntil(() => game.Player.Shows("Choose Sponsorship"), "the sponsors' offer");
        game.Test.Advance(2);

        game.Player.Press(options[1].Name!);
        game.Test.Advance(1);
        game.Player.Press(options[1].Name!);
        game.Test.Advance(0.5);
        game.Player.Press("Got it");
        game.Test.Advance(0.5);
        Assert.True(game.Player.Shows(options[1].Name!));

        // The clock has already run on since the choice, so skipping the full duration surely
        // passes the sponsorship's end.
        game.Test.Skip(TimeSpan.FromSeconds(options[1].Duration));
        game.Test.Advance(0.5);
        Assert.False(game.Player.Shows(options[1].Name!));
    }

    private static HeadlessGame OpenCrewPage(out CrewMember[] members)
    {
        var game = HeadlessGame.StartLicensed();
        members = game.Resolve<AppConfiguration>().Inventory.GetItems<CrewMember>()[..2];
        foreach (var member in members)
        {
            // Replacing the ability makes the effect predictable: whichever member is active adds
            // 100 to power.
            member.AbilityProgram = "power = power + 100;";
            game.Resolve<InventoryManager>().AwardInGame(member.ID, 1);
        }

        game.Player.Press("Garage");
        game.Test.Advance(1);
        game.Player.Press("Manage");
        game.Test.Advance(1);
        return game;
    }
}
