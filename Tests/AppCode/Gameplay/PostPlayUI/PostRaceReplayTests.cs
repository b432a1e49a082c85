/*
 * Races to the end and then watches the replay behind the results: which cameras are used, how
 * long a run takes and which times are reported. Drive completes a race against a bot with a given
 * time, and Watch then records one run of the repeating replay, so a second Watch sees the
 * following run. Other tests look at the cameras or the leader's aim without a replay.
 */
using PDLX.Gameplay.PostPlayUI;
using PDLX.Gameplay.PostPlayUI.Replay;
using PDLX.RaceEvents;
using PDLX.Shared;
using PDLX.Tips;
using Tests.Play;
using static PDLX.RaceEvents.RaceEventOpponentModifier;
using static PDLX.Shared.ReplayCameraComponents;

namespace Tests.AppCode.Gameplay.PostPlayUI;

public sealed class PostRaceReplayTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly HeadlessRace race;

    public PostRaceReplayTests()
    {
        race = new HeadlessRace(test.World, () => test.AdvanceFrames(1));
        // Tips count as seen, so none of them comes between the finish and the replay.
        race.Services.Resolve<TipsService>().MarkAllSeen();
    }

    private ReplayCameraComponents Cameras => race.Race.RacingComponents.ReplayCameraComponents!;

    private bool IsReplaying => race.Services.Resolve<PostPlayReplayController>().State == PostPlayReplayController.ReplayState.Replaying;

    public void Dispose() => test.Dispose();

    [Fact]
    public void The_first_run_follows_the_leader_and_later_ones_cut_through_five_shots()
    {
        Drive(opponentSeconds: 14f);
        var laterFinish = race.Race.PlayerAIFinishTime;

        var first = Watch();
        // One index for each of the five shots, set between the runs so that only the second is
        // affected. 0, 1 and 2 pick a fixed camera, while 9 and -1 leave the choice open within
        // the shot's set.
        race.Constants.ForcedPostPlayReplayCameraIndexes = [0, 1, 9, -1, 2];
        var second = Watch();

        Assert.Equal([Cameras.Universal.Launch, Cameras.Universal.Race, Cameras.Universal.Finish], first.Shots);
        // A run lasts 4 s longer than the later finish, so about 18 s for an opponent who takes 14
        // s.
        Assert.Equal(3.0 + laterFinish + 1.0, first.Seconds, 0.3);
        Assert.True(first.StartZ < 0f && first.EndZ > 305f, $"The car went from {first.StartZ} to {first.EndZ}.");
        Assert.Collection(
            second.Shots,
            shot => Assert.Equal(Cameras.Establishing.FrontCenter, shot),
            shot => Assert.Equal(Cameras.PreLaunch.SideCarView, shot),
            shot => Assert.Contains(shot, Cameras.Launch.All),
            shot => Assert.Contains(shot, Cameras.Race.All.Except(Cameras.Race.OpponentAheadOnly)),
            shot => Assert.Equal(Cameras.Finish.PlayerHood, shot)
        );
    }

    [Theory]
    [InlineData(0.25f)]
    [InlineData(-0.25f)]
    public void A_close_finish_is_shown_slowly_from_the_side_of_the_loser(float playerLead)
    {
        Drive(opponentSeconds: 14f);
        // The first race only serves to measure the player's time; the second puts the opponent
        // 0.25 s behind or ahead of it. This works because the driver repeats his performance.
        Drive(race.Race.PlayerHumanFinishTime + playerLead);
        var laterFinish = race.Race.SecondCarFinishTime;

        var run = Watch();

        Assert.Equal(playerLead > 0f ? Cameras.Universal.PhotoFinishOpponentSide : Cameras.Universal.PhotoFinishPlayerSide, run.Shots[^1]);
        // A run at normal speed would take 4 s plus the later finish; the extra 0.2 s can only
        // come from slow motion.
        Assert.True(run.Seconds > 3.0 + laterFinish + 1.0 + 0.2, $"The run took {run.Seconds} s.");
    }

    [Fact]
    public void A_player_who_never_launches_sees_the_opponent_leave_at_green()
    {
        // Without a second attempt and with a reaction of 60 s, the player is still standing when
        // the opponent finishes after 9 s.
        race.Constants.MaxMulligans = 0;
        // Moves the world clock well away from zero, so that a world time mistaken for a race time
        // would show in the length of the run.
        test.Advance(30.0);
        Drive(opponentSeconds: 9f, new HeadlessDriver { Reaction = 60.0 });

        var run = Watch();

        Assert.Equal(3.0 + 9.0 + 1.0, run.Seconds, 1.2);
        // Zero stands for a player without a finish time.
        Assert.Equal(0f, race.Services.Resolve<PostPlayUIModel>().Stats.LeftPlayer.ElapsedTime);
    }

    [Fact]
    public void No_camera_of_a_solo_race_watches_the_empty_lane()
    {
        race.Begin(new RaceEventOpponentModifier { Type = OpponentType.NoOpponent, OpponentTime = 13f });

        Assert.DoesNotContain(
            race.Race.RacingComponents.AIPlayerCameraTarget,
            Cameras.All.Select(static set => set!.Camera!.TrackingTarget)
        );
    }

    [Fact]
    public void The_results_come_although_the_opponent_never_finishes()
    {
        // The race has to end long before these 500 s are over, with 0 reported as the second
        // time.
        Drive(opponentSeconds: 500f);

        Assert.Equal([0f], race.SecondPlaces);
        Assert.Equal(0f, race.Services.Resolve<PostPlayUIModel>().Stats.RightPlayer!.ElapsedTime);
    }

    [Fact]
    public void The_aim_glides_to_a_new_leader()
    {
        var (left, right) = (new SceneObject("Left").Transform, new SceneObject("Right").Transform);
        right.Position = new Vector3(5f, 0f, 0f);
        var aim = new LeaderAim(new SceneObject("Aim").Transform, smoothSeconds: 0.8f);
        // The first call gives the aim its starting place at the left car.
        aim.Follow(left, 0.02f);

        // One step of 0.02 s is short against 0.8 s of smoothing, so the aim hardly moves. After 4
        // s more, five times the smoothing, it has practically covered the distance of 5.
        aim.Follow(right, 0.02f);
        Assert.InRange(aim.Proxy.Position.X, 0f, 0.1f);
        aim.Follow(right, 4f);
        Assert.Equal(5f, aim.Proxy.Position.X, 0.1f);
    }

    private void Drive(float opponentSeconds, HeadlessDriver? driver = null)
    {
        race.Begin(new RaceEventOpponentModifier { Type = OpponentType.Bot, OpponentTime = opponentSeconds });
        race.Drive(driver ?? new HeadlessDriver());
    }

    /// <summary>Watches the next run from its start to its end.</summary>
    private (List<CameraSet?> Shots, double Seconds, float StartZ, float EndZ) Watch()
    {
        // Waits for a run to begin. The previous Watch ended when its run did, so this cannot
        // catch the same run again.
        race.Run(() => IsReplaying);
        test.AdvanceFrames(1);
        var (start, startZ) = (test.World.Clock.Time, race.Race.PlayerHumanCar!.Transform.Position.Z);
        var shots = new List<CameraSet?>();
        // The condition also does the recording, as Run evaluates it while the replay moves on.
        race.Run(() =>
        {
            // Single throws unless exactly one camera set is active, so overlapping or missing
            // cameras fail the test too.
            var live = Cameras.All.Single(static set => set!.SceneObject!.IsActive);
            // Only a change of camera is added, so a shot counts once however many frames it
            // lasts.
            if (shots.LastOrDefault() != live)
                shots.Add(live);
            return !IsReplaying;
        });
        return (shots, test.World.Clock.Time - start, startZ, race.Race.PlayerHumanCar.Transform.Position.Z);
    }
}
