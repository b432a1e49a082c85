/*
 * Checks the rules for seating crew members in slots: the limit, ownership, the cooldown of each
 * slot, and the abilities that change the car's stats. Every test gets its own game with two
 * slots, a cooldown of four hours and the first three members owned. Changes reach CrewModel
 * directly through Seat or TryFinalizeAdjustments, or through a session of
 * CrewManagementController that holds them back until they are confirmed.
 */
using PDLX.GameData;
using PDLX.Menu.Garage.Crew;

namespace Tests.AppCode.Menu.Garage.Crew;

public sealed class CrewTests : IDisposable
{
    private readonly TestGame game = new(static game =>
    {
        game.Catalogue.MaxCrew = "2";
        game.Catalogue.CrewAdjustmentCooldownHours = 4f;
    });

    private readonly CrewMember[] members;

    public CrewTests()
    {
        members = game.Catalogue.Inventory.GetItems<CrewMember>();
        foreach (var member in members[..3])
            game.Give(member);
    }

    /// <summary>
    /// Looked up on each use, so that a test asks the game again after Restart instead of keeping
    /// an earlier model.
    /// </summary>
    private CrewModel Crew => game.Get<CrewModel>();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Slot 0 is on cooldown from the first seating. "- 0" would empty it and is refused, whereas
    /// "0 1" leaves it as it is and fills the fresh slot 1. Member 3 is the first one not owned.
    /// </summary>
    [Theory]
    [InlineData("0 1 2", "You can only have 2 active crew member(s).")]
    [InlineData("0 3", "Cannot activate crew you don't own.")]
    [InlineData("- 0", "One or more crew slots are on cooldown.")]
    [InlineData("0 -", null)]
    [InlineData("0 1", null)]
    public void A_change_is_checked_for_limit_ownership_and_cooldown(string slots, string? expectedError)
    {
        Seat(members[0]);

        Crew.TryFinalizeAdjustments([.. slots.Split(' ').Select(slot => slot == "-" ? null : members[slot[0] - '0'])], out var error);

        Assert.Equal(expectedError, error);
        Assert.Same(members[0], Crew.GetActiveCrewSlot(0));
    }

    /// <summary>
    /// Three of the four hours pass while the game is closed, which leaves one. After 4.01 hours
    /// the member moves from slot 1 to slot 0: the filled slot starts a cooldown, the emptied one
    /// does not.
    /// </summary>
    [Fact]
    public void The_cooldown_runs_while_the_game_is_closed_and_an_emptied_slot_is_free()
    {
        Seat(null, members[0]);
        game.Restart(TimeSpan.FromHours(3));
        Assert.Equal(1.0, Crew.TimeUntilSlotAdjustment(1).TotalHours, 0.01);

        game.Skip(TimeSpan.FromHours(1.01));
        Seat(members[0], null);

        Assert.Equal((false, true), (Crew.CanAdjustSlot(0), Crew.CanAdjustSlot(1)));
    }

    /// <summary>
    /// The first program cannot be parsed. Its error is announced beforehand as expected, and the
    /// second member's 40 points must still arrive.
    /// </summary>
    [Fact]
    public void A_faulty_ability_does_not_stop_the_others()
    {
        game.Test.ExpectError("Error applying crew ability for");
        members[0].AbilityProgram = "power = @noSuchFunction(;";
        members[1].AbilityProgram = "power = power + 40;";
        var power = game.Stat("power");

        Seat(members[0], members[1]);

        Assert.Equal(power + 40, game.Stat("power"));
    }

    [Fact]
    public void A_session_changes_nothing_until_it_is_confirmed()
    {
        var session = game.Get<CrewManagementController>();
        session.BeginSession();
        // The third toggle returns false because the first two members already fill both pending
        // slots.
        Assert.Equal([true, true, false], members[..3].Select(session.ToggleCrew));

        // Member 0 moves from pending slot 0 and replaces member 1. Slot 0 is then as empty as
        // before the session, so only slot 1 will get a cooldown.
        session.SetPendingSlot(1, members[0]);
        Assert.Equal((0, false, true), (session.FirstEmptySlotIndex, session.SlotWillGetCooldown(0), session.SlotWillGetCooldown(1)));
        Assert.Empty(Crew.ActiveCrew);

        Assert.True(session.MakeChanges(out _));
        Assert.Equal([members[0]], Crew.ActiveCrew);
        Assert.Equal((false, 0), (session.HasPendingChanges, session.LastUnlockedSlotIndex));
    }

    private void Seat(params CrewMember?[] slots) => Assert.True(Crew.TryFinalizeAdjustments(slots, out var error), error);
}
