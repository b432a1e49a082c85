/*
 * Drives races in a headless world and checks which mission triggers they advance. The constructor
 * builds the race and watches one mission for each trigger under a short name; tests add more with
 * Watch where they depend on the car or on an earlier run. Begin sets up a race whose event
 * carries the shared colour and rarity, a driver or a quit ends it, and Advanced then names the
 * missions with progress. Missions count across races in one test, while each test case starts
 * with fresh ones.
 */
using PDLX.Gameplay.Race;
using PDLX.Missions;
using PDLX.Missions.Triggers;
using PDLX.RaceEvents;
using PDLX.SaveData;
using PDLX.Tips;
using Tests.AppCode.Missions;
using static PDLX.Missions.Triggers.MissionTriggerDefinitionBeginnerStep;
using static PDLX.RaceEvents.RaceEventOpponentModifier;

namespace Tests.Play;

/// <summary>The mission triggers of the race, advanced by driving.</summary>
public sealed class MissionRaceTests : IDisposable
{
    /// <summary>
    /// The default driver beats a bot with a time of 14 and crosses the line after one with a time
    /// of 7.
    /// </summary>
    private static readonly RaceEventOpponentModifier Slow = new() { Type = OpponentType.Bot, OpponentTime = 14f };
    private static readonly RaceEventOpponentModifier Fast = new() { Type = OpponentType.Bot, OpponentTime = 7f };

    private readonly TestWorld test = new();
    private readonly HeadlessRace race;
    private readonly Dictionary<string, MissionInstance> missions = [];
    /// <summary>
    /// Begin gives this colour and the rarity below to each event. The mission "other colour" has
    /// an instance of its own and so must stay at zero.
    /// </summary>
    private readonly RaceEventColor color = new();
    private readonly RaceEventRarity rarity = new();

    public MissionRaceTests()
    {
        race = new HeadlessRace(test.World, () => test.AdvanceFrames(1));
        race.Services.Resolve<TipsService>().MarkAllSeen();
        Watch("win", new MissionTriggerDefinitionFinishRace());
        // With Win set to false a loss advances it too, but a win still counts.
        Watch("finish", new MissionTriggerDefinitionFinishRace { Win = false });
        Watch("all perfect", new MissionTriggerDefinitionFinishRaceWithAllPerfectInputs());
        Watch("launch", new MissionTriggerDefinitionPerfectLaunch { AcceptGreat = true });
        Watch("shift", new MissionTriggerDefinitionPerfectShift());
        Watch("clear win", new MissionTriggerDefinitionWinRaceBySeconds { Seconds = 0.5f });
        // The same limit from the other side: a margin of 0.01 advances this one and not "clear
        // win".
        Watch("close win", new MissionTriggerDefinitionWinRaceBySeconds { Seconds = 0.5f, AtMost = true });
        Watch("colour", new MissionTriggerDefinitionWinRaceEventByColor { Color = color });
        Watch("other colour", new MissionTriggerDefinitionWinRaceEventByColor { Color = new RaceEventColor() });
        Watch("rarity", new MissionTriggerDefinitionWinRaceEventOfRarity { Rarity = rarity });
        Watch("series", new MissionTriggerDefinitionCompleteMultiRaceEvent());
        Watch("other tag", new MissionTriggerDefinitionRaceWithVehicleTag { Tag = "Tractor" });
    }

    /// <summary>
    /// Read anew on each use. The names come in the order of the Watch calls, since none is
    /// removed, and the expected lists are written in that order.
    /// </summary>
    private IEnumerable<string> Advanced => missions.Where(static entry => entry.Value.Progress > 0).Select(static entry => entry.Key);

    public void Dispose() => test.Dispose();

    [Fact]
    public void A_clean_win_advances_what_it_should_and_nothing_else()
    {
        Begin(Slow);
        // Begin selects the car, so the loadout can only be read after it; its missions are still
        // added before the first frame of driving.
        var loadout = race.Services.Resolve<GameDataManager>().GetCurrentLoadout();
        var part = loadout.Last();
        Watch("tag", new MissionTriggerDefinitionRaceWithVehicleTag { Tag = loadout.VehicleBody.Tags[0] });
        Watch("brand", new MissionTriggerDefinitionRaceWithPartBrand { Brand = part.Brand });
        Watch("part rarity", new MissionTriggerDefinitionRaceWithPartRarity { Rarity = part.Rarity });

        race.Drive(new HeadlessDriver());

        Assert.Equal(
            ["win", "finish", "all perfect", "launch", "shift", "clear win", "colour", "rarity", "tag", "brand", "part rarity"],
            Advanced
        );
        // Each part of the rarity counts by itself: with three such parts in the loadout, one race
        // gives a progress of 3.
        Assert.Equal(loadout.Count(other => other.Rarity == part.Rarity), missions["part rarity"].Progress);
    }

    [Fact]
    public void A_run_against_the_clock_has_no_margin()
    {
        // The time of 14 is only a mark to beat. The run can be won, but without an opponent there
        // is no lead to measure.
        Begin(new RaceEventOpponentModifier { Type = OpponentType.NoOpponent, OpponentTime = 14f });

        race.Drive(new HeadlessDriver());

        Assert.Contains("win", Advanced);
        Assert.Empty(Advanced.Intersect(["clear win", "close win"]));
    }

    [Fact]
    public void A_forced_win_has_its_margin_when_the_opponent_crosses_first()
    {
        // The override turns the race into a win by 0.01 seconds, within the limit of 0.5,
        // although the bot is ahead on the track.
        RacingGameManager.CheatOverrideRaceSecondsDifference = 0.01f;
        Begin(Fast);

        race.Drive(new HeadlessDriver());

        Assert.Contains("close win", Advanced);
    }

    [Fact]
    public void Whoever_never_shifts_has_not_shifted_perfectly()
    {
        Begin(Slow);

        race.Drive(new HeadlessDriver { Shifts = static _ => false });

        // The launch is still good, but in one gear the car loses even to the slow bot, so no win
        // is listed.
        Assert.Equal(["finish", "launch"], Advanced);
    }

    [Theory]
    [InlineData(0.05f, 1)]
    [InlineData(0.4f, 0)]
    public void A_sloppy_loss_still_counts_as_a_finish_and_keeps_a_quick_reaction(float reaction, int quickLaunches)
    {
        // The car needs a moment to roll to the beam; a first run measures it.
        var measured = 0f;
        race.Hub.PlayerReactionTimeRecorded += seconds => measured = seconds;
        var driver = new HeadlessDriver { Shifts = static _ => true };
        Begin(Fast);
        race.Drive(driver);
        // Shifts the driver by the error of the first run: if 0.25 was measured and 0.05 is
        // wanted, it reacts 0.2 earlier.
        driver.Reaction += reaction - measured;
        // Watched only now, so that the measuring run cannot advance it.
        Watch("reaction", new MissionTriggerDefinitionBeginnerStep { Step = BeginnerStep.LaunchWithGoodReactionTime });

        Begin(Fast);
        // The setting belongs to the car of the present race, so it has to follow Begin.
        race.Race.PlayerHumanCar!.VehicleConfig.AllowRedLighting = true;
        race.Drive(driver);

        // Both runs count as finishes, but only the second can count for the reaction: 0.05 is
        // quick enough, 0.4 is not.
        Assert.Equal((quickLaunches, 2), (missions["reaction"].Progress, missions["finish"].Progress));
        Assert.Empty(Advanced.Intersect(["win", "all perfect", "clear win", "close win", "colour"]));
    }

    [Theory]
    [InlineData(RacingGameManager.RaceState.LaunchReady)]
    [InlineData(RacingGameManager.RaceState.Racing)]
    public void Quitting_is_neither_a_finish_nor_a_perfect_race(RacingGameManager.RaceState quitAt)
    {
        Begin(Slow);
        race.Run(() => race.Race.CurrentRaceState == quitAt, new HeadlessDriver());

        race.Hub.QuitRace();

        // By the time the car is racing, the launch may already have counted, so it is allowed
        // here but not required.
        Assert.Empty(Advanced.Except(["launch"]));
    }

    private void Begin(RaceEventOpponentModifier opponent) =>
        race.Begin(opponent, change: raceEvent => (raceEvent.Color, raceEvent.Rarity) = (color, rarity));

    /// <summary>
    /// The instance is kept, so its progress can be read after later races. A name used twice would
    /// replace the earlier entry.
    /// </summary>
    private void Watch(string name, MissionTriggerDefinition trigger) =>
        missions[name] = race.Services.Resolve<MissionsModel>().Watch(race.Services.Resolve<PDLX.SaveData.GameData>().Missions, trigger);
}
