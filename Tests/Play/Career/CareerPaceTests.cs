/*
 * Holds the career's balance to its targets. Two tests let simulated players live through whole
 * days and check ranges, since runs and results are drawn at random; the third compares the times
 * of scripted rivals with those of cars at level 1.
 */
using PDLX.Content.Data;
using PDLX.GameData;
using PDLX.Gameplay.Cars;
using PDLX.RaceEvents;
using Tools.Trials;

namespace Tests.Play.Career;

public class CareerPaceTests
{
    [Fact]
    public void A_novice_has_the_licence_a_crate_an_upgrade_a_new_part_and_a_level_after_half_an_hour()
    {
        using var player = new SimulatedPlayer(Skill.Novice);

        var day = player.PlayDay();

        Assert.InRange(player.LicenceRaces, 6, 10);
        Assert.True(day is { Crates: > 0, Upgrades: > 0, PartsOwned: > 4, Level: > 1 }, day.ToString());
    }

    [Fact]
    public void A_casual_player_has_a_second_car_within_three_days_and_a_Pro_car_within_ten_and_wins_matched_races_as_aimed()
    {
        using var player = new SimulatedPlayer(Skill.Casual);

        var days = Enumerable.Range(0, 10).Select(_ => player.PlayDay()).ToArray();

        // Index 2 is the end of the third day; the last report is that of the tenth.
        Assert.True(days[2].Cars > 1, days[2].ToString());
        Assert.Contains(PerformanceGroup.Pro, days[^1].Groups);
        var matched = days.SelectMany(static day => day.Races).Where(static race => race.Aim is not null);
        // Each race gives 1 or 0 minus its aimed rate, so 60 wins in 100 races aimed at 0.5
        // average 0.1, which passes.
        Assert.InRange(matched.Average(static race => (race.IsWon ? 1f : 0f) - race.Aim!.Value), -0.15f, 0.15f);
    }

    [Fact]
    public void From_the_third_level_on_no_rival_with_a_time_loses_to_a_skilled_player_without_upgrades()
    {
        const int runs = 5;
        using var test = new TestWorld();
        var (driver, catalogue) = (new SimulatedDriver(new TrialStrip(test.World), Skill.Skilled), CatalogueLoader.Load());
        // One car stands for each performance group, and the mean of five runs evens out the
        // driver's scatter.
        var stockSeconds = catalogue
            .Inventory.GetItems<VehicleBody>()
            .DistinctBy(static car => car.VehicleConfiguration!.PerformanceGroup)
            .ToDictionary(
                static car => car.VehicleConfiguration!.PerformanceGroup.ToString(),
                car => Enumerable.Range(0, runs).Average(_ => driver.Drive(car, BalanceTrial.StatsOf(catalogue, car, level: 1)).Seconds)
            );

        // A higher time means a slower rival. An event with a first event takes its unlock level
        // from there, and rivals without a time are left out.
        var pushovers =
            from raceEvent in catalogue.RaceEvents.GetItems<RaceEvent>()
            where (raceEvent.FirstEvent ?? raceEvent).UnlockLevel >= 3
            from race in raceEvent.RaceSetup
            where race.OpponentModifier!.OpponentTime > 0f
            where race.OpponentModifier!.OpponentTime > stockSeconds[raceEvent.VehicleRequirements[0].Value!]
            select raceEvent.ID;

        Assert.Empty(pushovers);
    }
}
