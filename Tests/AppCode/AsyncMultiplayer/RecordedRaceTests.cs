using PDLX.AsyncMultiplayer;
using PDLX.Gameplay.Cars;
using PDLX.RaceEvents;
using Tests.Play;
using static PDLX.RaceEvents.RaceEventOpponentModifier;

namespace Tests.AppCode.AsyncMultiplayer;

public class RecordedRaceTests
{
    [Fact]
    public void A_race_can_be_raced_against_afterwards()
    {
        using var test = new TestWorld();
        var race = new HeadlessRace(test.World, () => test.AdvanceFrames(1));
        race.Begin(new RaceEventOpponentModifier { Type = OpponentType.Bot });
        race.Drive(new HeadlessDriver());
        var (reaction, finish) = (race.Race.PlayerHumanCar!.ReactionTime, race.Race.PlayerHumanFinishTime);
        var recorded = (AsyncReplayV3)
            test.Await(race.Services.Resolve<IAsyncMultiplayerAPIService>().GetGameAsync(3, "game 1", fromCheat: false))!;

        race.Constants.OverrideRemoteAsyncReplayId = "game 1";
        race.Begin(new RaceEventOpponentModifier { Type = OpponentType.Replay });
        race.Drive(new HeadlessDriver { Reaction = 0.6 });

        Assert.IsType<ReplayCarController>(race.Race.PlayerAICar);
        Assert.Empty(recorded.MetaData.NotInsertIntoPoolReasons);
        Assert.Equal(reaction, race.Race.PlayerAICar.ReactionTime, 0.05f);
        Assert.Equal(finish, race.Race.PlayerAIFinishTime, 0.05f);
    }

    [Fact]
    public void Players_meet_themselves_now_and_then()
    {
        using var test = new TestWorld();
        var race = new HeadlessRace(test.World, () => test.AdvanceFrames(1));
        var opponents = new List<bool>();
        for (var i = 0; i < 4; i++)
        {
            race.Begin(new RaceEventOpponentModifier { Type = OpponentType.Replay });
            opponents.Add(race.Race.PlayerAICar is ReplayCarController);
            race.Drive(new HeadlessDriver());
        }

        Assert.Equal([false, false, true, false], opponents);
    }
}
