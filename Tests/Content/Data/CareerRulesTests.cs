/*
 * Spoils a loaded catalogue in one way per case and checks that CareerRules complains about it.
 * The table of faults holds both halves of a case: the key is the text the complaint must contain,
 * the value is the change that provokes it.
 */
using PDLX.Content.Data;
using PDLX.GameData;
using PDLX.Rewards.Entries;
using Tools.Trials.Career;

namespace Tests.Content.Data;

public class CareerRulesTests
{
    /// <summary>
    /// The complaint may name another item than the one changed: with FinalExam1 unlocked only at
    /// level 21, it is FinalExam3 that no player can reach.
    /// </summary>
    private static readonly Dictionary<string, Action<AppConfiguration>> Faults = new()
    {
        ["The career ends at level 2"] = static catalogue => catalogue.RaceEvents.Get("MilkRound2")!.Rarity = null,
        ["'Vehicle_Mintwhistle': No player can reach it"] = static catalogue => catalogue.Missions.Get("Career_SecondCar")!.Rewards = [],
        ["'FinalExam3': No player can reach it"] = static catalogue => catalogue.RaceEvents.Get("FinalExam1")!.UnlockLevel = 21,
        ["'Daily_ProCars': It is dealt at level 2"] = static catalogue => catalogue.Missions.Get("Daily_ProCars")!.OfferConditions = "1",
        ["'Blink': It is no harder than 'HighTide'"] = static catalogue =>
            catalogue.RaceEvents.Get("Blink")!.RaceSetup[0].OpponentModifier!.OpponentTime = 6f,
        ["'Blink': Its description does not name the time"] = static catalogue =>
            catalogue.RaceEvents.Get("Blink")!.RaceSetup[0].OpponentModifier!.OpponentTime = 4.81f,
        ["'LastPost2': Only the last step"] = static catalogue =>
            catalogue.RaceEvents.Get("LastPost2")!.EventsToRemoveUponVictory = [catalogue.RaceEvents.Get("LastPost2")!],
        ["'TestAndTune': It can be won again"] = static catalogue =>
            catalogue.RaceEvents.Get("TestAndTune")!.Rewards.Add(new RewardEntryLevel()),
    };

    public static TheoryData<string> Complaints => [.. Faults.Keys];

    [Theory]
    [MemberData(nameof(Complaints))]
    public void A_fault_in_the_career_is_named(string complaint)
    {
        using var test = new TestWorld();
        var catalogue = CatalogueLoader.Load();
        // The change goes straight into the catalogue's objects, so it must come before
        // FindMistakes.
        Faults[complaint](catalogue);

        // One change may cause several complaints; it is enough that one of them contains the
        // text.
        Assert.Contains(CareerRules.FindMistakes(catalogue), mistake => mistake.Contains(complaint, StringComparison.Ordinal));
    }
}
