/*
 * Drives whole races without a display and checks what the replay recorder makes of them. Each
 * race is set up by Begin with a kind of opponent and run by Drive, after which GenerateReplay
 * turns it into a recording. One test submits that recording and races against it, the other
 * drives two races with the same recorder to look for leftovers.
 */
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
        // Read before the second race begins, since these are the times that the replayed car must
        // reproduce.
        var (reaction, finish) = (race.Race.PlayerHumanCar!.ReactionTime, race.Race.PlayerHumanFinishTime);
        var multiplayer = race.Services.Resolve<AsyncMultiplayerAPIService>();
        var recorded = race.Services.Resolve<AsyncReplayRecorder>().GenerateReplay();

        // The id has to be set before Begin, so that the replay opponent is the race just
        // submitted.
        race.Constants.OverrideRemoteAsyncReplayId = test.Await(multiplayer.SubmitGameAsync(recorded))!.GameId;
        race.Begin(new RaceEventOpponentModifier { Type = OpponentType.Replay });
        race.Drive(new HeadlessDriver { Reaction = 0.6 });

        Assert.IsType<ReplayCarController>(race.Race.PlayerAICar);
        Assert.Empty(recorded.MetaData.NotInsertIntoPoolReasons);
        Assert.Equal(finish, recorded.Game.TotalTime, 0.001f);

        // Both measurements see the beam cleared up to a physics step and a frame late.
        Assert.Equal(reaction, race.Race.PlayerAICar.ReactionTime, 0.08f);
        Assert.Equal(finish, race.Race.PlayerAIFinishTime, 0.05f);
    }

    [Fact]
    public void A_recording_holds_nothing_of_the_race_before()
    {
        using var test = new TestWorld();
        var race = new HeadlessRace(test.World, () => test.AdvanceFrames(1));
        var recorder = race.Services.Resolve<AsyncReplayRecorder>();
        race.Begin(new RaceEventOpponentModifier { Type = OpponentType.Replay });
        race.Drive(new HeadlessDriver());
        // Unless the first recording has an opponent, its absence from the second would prove
        // nothing.
        Assert.NotNull(recorder.GenerateReplay().Opponent);

        race.Begin(new RaceEventOpponentModifier { Type = OpponentType.NoOpponent });
        race.Drive(new HeadlessDriver { Reaction = 1.5 });

        var alone = recorder.GenerateReplay();
        Assert.Null(alone.Opponent);
        // Times left over from the first race would show up here as something other than 0.
        Assert.Equal((0f, 0f), (alone.Game.TotalTime, alone.Game.ReactionTime));
    }
}
