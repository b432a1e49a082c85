using PDLX.Gameplay.Cars;

namespace Tests.Play.Career;

public class CareerPaceTests
{
    [Fact]
    public void A_novice_has_the_licence_a_crate_an_upgrade_a_new_part_and_a_level_after_half_an_hour()
    {
        using var player = new SimulatedPlayer(Skill.Novice, new RunTable());

        var day = player.PlayDay();

        Assert.InRange(player.LicenceRaces, 6, 10);
        Assert.True(day is { Crates: > 0, Upgrades: > 0, Parts: > 4, Level: > 1 }, day.ToString());
    }

    [Fact]
    public void A_casual_player_has_a_second_car_within_three_days_and_a_Pro_car_within_ten()
    {
        using var player = new SimulatedPlayer(Skill.Casual, new RunTable());

        var days = Enumerable.Range(0, 10).Select(_ => player.PlayDay()).ToArray();

        Assert.True(days[2].Cars > 1, days[2].ToString());
        Assert.Contains(PerformanceGroup.Pro, days[^1].Groups);
    }
}
