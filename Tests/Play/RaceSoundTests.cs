/*
 * Runs races with sound and checks what is heard, in two ways. HeardSounds logs the signals and
 * crowd calls by name in their order, while the engine tests read clip, pitch and volume from the
 * sources of VehicleAudioPlayer. The constructor ties the race's frames to HeardSounds, so the log
 * grows as the race advances. A test has to begin a race before it uses Engine, Layers or
 * PitchOfCar, because these read the player's car.
 */
using PDLX.Content.Sounds;
using PDLX.Gameplay.Sounds;
using PDLX.RaceEvents;
using static PDLX.Gameplay.Race.RacingGameManager;
using static PDLX.RaceEvents.RaceEventOpponentModifier;

namespace Tests.Play;

/// <summary>Listens to whole races.</summary>
public sealed class RaceSoundTests : IDisposable
{
    private readonly TestWorld test = new();
    private readonly HeardSounds heard;
    private readonly HeadlessRace race;

    public RaceSoundTests()
    {
        // The race and the listener are joined in two steps: the race starts out with plain
        // frames, and once the listener exists its RunFrames takes their place.
        race = new HeadlessRace(test.World, () => test.AdvanceFrames(1));
        heard = new HeardSounds(
            test,
            ["Race/CountdownAmber"],
            ["Race/CountdownGreen"],
            ["Race/FalseStart"],
            ["Race/LaunchPerfect"],
            ["Race/LaunchGreat"],
            ["Race/LaunchGood"],
            ["Race/LaunchBad"],
            ["Race/ShiftGreat"],
            ["Race/ShiftGood"],
            ["Race/ShiftBad"],
            ["Crowd/Win1", "Crowd/Win2"],
            ["Crowd/Lose1", "Crowd/Lose2"]
        );
        heard.AddSilent("Crowd/Ambience1", "Crowd/Ambience2");
        heard.AddSilent(SoundLibrary.Names.Where(static name => name.StartsWith("Engines/", StringComparison.Ordinal)));
        race.Frame = () => heard.RunFrames();
    }

    /// <summary>
    /// The component is looked up on each access and not stored, so it belongs to the car now in
    /// the race. It needs a car, hence a race that has begun.
    /// </summary>
    private VehicleAudioPlayer Engine => race.Race.PlayerHumanCar!.SceneObject.GetComponentInChildren<VehicleAudioPlayer>()!;

    public void Dispose() => test.Dispose();

    [Fact]
    public void A_race_tells_its_story_by_sound()
    {
        // Nobody can beat a time of 1 s, so the crowd's verdict is sure to be a lost race.
        race.Begin(new RaceEventOpponentModifier { Type = OpponentType.NoOpponent, OpponentTime = 1f });
        var driver = new HeadlessDriver { Reaction = 5.0 };
        // A reaction of 5 s misses the first green and causes the false start. The handler then
        // makes the driver quick for the second countdown, so the lights are heard twice.
        race.Race.PlayerFalseStart += () => driver.Reaction = 0.15;

        race.Drive(driver);

        string[] countdown = ["Race/CountdownAmber", "Race/CountdownAmber", "Race/CountdownAmber", "Race/CountdownGreen"];
        var shifts = Enumerable.Repeat("Race/ShiftGreat", 4);
        Assert.Equal([.. countdown, "Race/FalseStart", .. countdown, "Race/LaunchPerfect", .. shifts, "Crowd/Lose1"], heard.Log);
    }

    [Fact]
    public void The_crowd_judges_the_race_that_was_and_not_the_next_one_of_its_event()
    {
        // The event gets a second race against a computer. The crowd must still answer the first
        // one, which is lost against the 1 s.
        race.Begin(
            new RaceEventOpponentModifier { Type = OpponentType.NoOpponent, OpponentTime = 1f },
            change: static series => series.RaceSetup.Add(new RaceSetupData { OpponentModifier = new() { Type = OpponentType.Bot } })
        );

        race.Drive(new HeadlessDriver());

        Assert.Equal("Crowd/Lose1", heard.Log[^1]);
    }

    [Fact]
    public void A_launch_that_disqualifies_is_not_graded()
    {
        // With one mulligan allowed, the first bad launch already disqualifies. The limit is set
        // before the race begins.
        race.Constants.MaxMulligans = 1;
        BeginAgainstComputer();
        var isDisqualified = false;
        race.Race.PlayerDisqualified += () => isDisqualified = true;

        race.Run(() => isDisqualified, new HeadlessDriver { Pull = 0.05f });
        // Five more frames give a late launch grade time to reach the log. The green light must
        // still be its last entry.
        heard.RunFrames(5);

        Assert.Equal("Race/CountdownGreen", heard.Log[^1]);
    }

    [Fact]
    public void An_engine_follows_the_car_from_the_burnout_to_the_end_of_the_race()
    {
        BeginAgainstComputer();
        Assert.Equal("Burnout", Layers());

        var revPitches = new List<float>();
        float? launchPitch = null;
        var strayed = 0f;
        // Run calls this to learn whether to stop, and each call also takes a sample: all rev
        // pitches, the first sustain pitch, and from second gear on the largest distance between
        // the heard pitch and the car's.
        bool HasFinished()
        {
            if (Engine.RevSource.IsPlaying)
                revPitches.Add(Engine.RevSource.Pitch);
            if (Engine.SustainSource.IsPlaying)
                launchPitch ??= Engine.SustainSource.Pitch;
            if (race.Race.PlayerHumanCar!.CurrentGear > 1)
                strayed = Math.Max(strayed, Math.Abs(Engine.SustainSource.Pitch - PitchOfCar()));
            return race.Race.PlayerHumanCar.HasFinishedRace;
        }

        race.Run(HasFinished, new HeadlessDriver());

        var config = race.Race.PlayerHumanCar!.VehicleConfig;
        Assert.Equal(config.RevMinPitch, revPitches[0], 0.01f);
        Assert.InRange(revPitches[^1], config.RevMinPitch + 0.3f, config.RevMaxPitch);
        Assert.Same(Engine.RevSource.Clip, Engine.SustainSource.Clip);
        // The step from the revving to the sustained sound is measured in semitones, 12 for a
        // doubling of pitch. From 1.0 to 1.1 it is about 1.65, which is within the allowed 2.
        Assert.InRange(12f * MathF.Log2(launchPitch!.Value / revPitches[^1]), -2f, 2f);
        // The lower bound fails if nothing was sampled, as strayed would then still be 0.
        Assert.InRange(strayed, 0.01f, 0.4f);
        Assert.Equal("Sustain", Layers());

        test.Advance(2.1);
        Assert.Equal((0.25f, 0.85f), (Engine.SustainSource.Volume, Engine.SustainSource.Pitch));

        // Loading another scene ends the race's sounds. The one voice left is the music.
        test.World.Scenes.Load("Test");
        heard.RunFrames(2);
        Assert.True(test.World.Audio.VoiceCount == 1, "Only the music outlasts the race.");
    }

    [Fact]
    public void The_players_own_engine_is_heard_in_front_of_the_rivals()
    {
        BeginAgainstComputer();
        race.Run(() => race.Race.PlayerHumanCar!.CurrentGear > 2, new HeadlessDriver());
        var rival = race.Race.PlayerAICar!.SceneObject.GetComponentInChildren<VehicleAudioPlayer>()!;

        Assert.True(rival.SustainSource.IsPlaying);
        // The rival must be audible, at 0.1 or more, yet at most 0.7 times as loud as the player's
        // engine.
        Assert.InRange(rival.SustainSource.Volume, 0.1f, Engine.SustainSource.Volume * 0.7f);
    }

    [Fact]
    public void A_pause_holds_the_engines_and_leaving_the_race_does_not_wake_them()
    {
        BeginAgainstComputer();
        race.Run(() => Engine.EngineSustainActive, new HeadlessDriver());

        race.Hub.RequestPause();
        Assert.Equal("", Layers());
        race.Hub.SetPaused(false);
        Assert.Equal("Sustain", Layers());

        // Quitting happens during a pause, when a careless clean-up could let the held engines
        // sound again.
        race.Hub.RequestPause();
        race.Hub.QuitRace();
        Assert.Equal("", Layers());
    }

    [Fact]
    public void Music_leaves_the_race_to_the_engines()
    {
        var music = MusicPlayer.Of(test.World);
        BeginAgainstComputer();
        Assert.NotNull(music.Tune);

        race.Run(() => race.Race.CurrentRaceState == RaceState.PreLaunchPullback, new HeadlessDriver());
        // One more frame after the change of state gives the music player its turn to stop.
        heard.RunFrames();
        Assert.Null(music.Tune);

        race.Drive(new HeadlessDriver());
        test.Advance(10);
        Assert.NotNull(music.Tune);
    }

    /// <summary>
    /// The two frames let the engine sounds start, since one test reads Layers right after this
    /// call.
    /// </summary>
    private void BeginAgainstComputer()
    {
        race.Begin(new RaceEventOpponentModifier { Type = OpponentType.Bot });
        test.AdvanceFrames(2);
    }

    /// <summary>
    /// Names the playing sources in a fixed order, joined by spaces. Silence gives an empty string,
    /// and two at once would give "Idle Rev".
    /// </summary>
    private string Layers() =>
        string.Join(
            ' ',
            new[]
            {
                ("Idle", Engine.IdleSource),
                ("Rev", Engine.RevSource),
                ("Sustain", Engine.SustainSource),
                ("Burnout", Engine.BurnoutSource),
            }
                .Where(static layer => layer.Item2.IsPlaying)
                .Select(static layer => layer.Item1)
        );

    /// <summary>
    /// The pitch the engine should have, taken on a straight line between start and end pitch by
    /// the normalised RPM. From 0.8 to 1.8, half the range gives 1.3.
    /// </summary>
    private float PitchOfCar()
    {
        var car = race.Race.PlayerHumanCar!;
        return float.Lerp(
            car.VehicleConfig.EngineStartPitch,
            car.VehicleConfig.EngineEndPitch,
            car.VehicleConfig.GetNormalizedRpm(car.CurrentRPM)
        );
    }
}
