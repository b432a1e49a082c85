/*
 * Tests what a team learns about a player and what the save keeps for the team. The first test
 * sends a summary through JSON text and reads it as another player would, and the second feeds it
 * unusable summaries. The others restart the game to see that gifts are not repeated and wins not
 * lost.
 */
using Engine.Json;
using PDLX.Gameplay.Timing;
using PDLX.SaveData;
using PDLX.Teams;
using Tests.AppCode.RaceEvents;
using static PDLX.RaceEvents.RaceEventPoolSaveData;

namespace Tests.AppCode.Teams;

public class TeamServiceTests
{
    [Fact]
    public void The_summary_counts_races_driving_and_eras_and_survives_the_way_to_another_player()
    {
        using var game = new TestGame();
        var car = game.Data.OwnedVehicles[0];
        car.Vehicle.Tags = ["modern", "70s"];
        car.History.BestElapsedTime = 7.5f;
        car.History.Shifts[QTEResult.Perfect] = 4;
        car.History.ReactionTimes[0] = 2;
        // The limit is exclusive: the two reactions at 0 count as under 50 ms, the nine at 50 do
        // not.
        car.History.ReactionTimes[50] = 9;
        game.Data.RaceResults.RacesPerVehicle[car.Vehicle.ID] = new() { Started = 5, Won = 3 };
        // This car is not owned, so its tags are unknown. Its races count in the totals, 5 + 2 = 7
        // and 3 + 1 = 4, but not in the wins by era, which stay at 3.
        game.Data.RaceResults.RacesPerVehicle["Gone"] = new() { Started = 2, Won = 1 };

        // Written to text and parsed again, because values may change their type on that way.
        var sent = JsonText.Write(game.Get<TeamService>().UpdateAndSerializeSummaryPlayerData());
        var seen = TeamMemberData.FromSummaryPlayerData(JsonText.TryParseMap(sent));

        Assert.Equal(
            (7, 4, 3, 3, 0),
            (seen.TotalRaces, seen.RacesWon, seen.WinsWithModernCars, seen.WinsWith70sCars, seen.WinsWith50sCars)
        );
        Assert.Equal((7.5f, 4, 2, 1), (seen.BestElapsedTime, seen.PerfectShifts, seen.ReactionTimesUnder50ms, seen.CarsOwned));
        Assert.Equal(game.Get<PlayerManager>().AvatarSelection.AvatarId, seen.AvatarSelection.AvatarId);
    }

    /// <summary>
    /// Both a missing value and one of the wrong type leave the level at 0 without an exception.
    /// </summary>
    [Theory]
    [InlineData("{}")]
    [InlineData("""{"PlayerLevel":"high","FirstPlayedTime":[1]}""")]
    public void A_summary_that_cannot_be_read_is_empty(string summary)
    {
        using var test = new TestWorld();

        Assert.Equal(0, TeamMemberData.FromSummaryPlayerData(JsonText.TryParseMap(summary)).PlayerLevel);
    }

    [Fact]
    public void Default_cosmetics_are_granted_once()
    {
        using var game = new TestGame();

        // The second start finds the avatars already owned; granting them again would make the
        // amount 2.
        game.Restart();

        Assert.All(game.Catalogue.TeamsConfig.DefaultOwnedAvatars, avatar => Assert.Equal(1, game.Save.Inventory[avatar.ID]));
    }

    [Fact]
    public void Wins_wait_in_the_save_while_it_is_unknown_whether_the_player_has_a_team()
    {
        using var game = new TestGame();

        game.Race(game.PlainEvent(), RaceResult.PlayerWon);
        // The win point has to come from the save, since the restart ends the running game.
        game.Restart();

        Assert.Equal(1, Assert.Single(game.Data.TeamData.WinPointsToSubmit).Value);
    }
}
