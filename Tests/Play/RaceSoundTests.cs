using Engine.Audio;
using PDLX.Gameplay.Cars;
using PDLX.Gameplay.Sounds;
using PDLX.RaceEvents;
using static PDLX.RaceEvents.RaceEventOpponentModifier;

namespace Tests.Play;

/// <summary>
/// Listens to whole races. Every signal is a short steady sound of half the loudness of the one before, so that the sum tells which
/// of them sound together; engines and crowd are there but make no noise.
/// </summary>
public sealed class RaceSoundTests : IDisposable
{
    private const int FramesPerPicture = (int)(AudioClip.SampleRate * TestWorld.FrameSeconds);

    private static readonly string[] Signals =
    [
        "Race/CountdownAmber", "Race/CountdownGreen", "Race/FalseStart",
        "Race/LaunchPerfect", "Race/LaunchGreat", "Race/LaunchGood", "Race/LaunchBad",
        "Race/ShiftGreat", "Race/ShiftGood", "Race/ShiftBad",
        "Crowd/Win1", "Crowd/Lose1",
    ];

    private static readonly string[] Loops =
    [
        "Crowd/Ambience1", "Crowd/Ambience2",
        .. Enum.GetNames<PerformanceGroup>().SelectMany(static group => new[] { "Idle", "Rev", "Sustain", "Burnout" }, static (group, part) => $"Engines/{group}{part}"),
    ];

    private readonly TestWorld test = new();
    private readonly HeadlessRace race;
    private readonly float[] piece = new float[FramesPerPicture * 2];
    private readonly List<string> heard = [];
    private int sounding;

    public RaceSoundTests()
    {
        test.World.Audio.Output = new Ears();
        for (var i = 0; i < Signals.Length; i++)
            Register(Signals[i], MathF.ScaleB(1f, -i - 1), seconds: 0.1f);
        Register("Crowd/Win2", MathF.ScaleB(1f, -Array.IndexOf(Signals, "Crowd/Win1") - 1), seconds: 0.1f);
        Register("Crowd/Lose2", MathF.ScaleB(1f, -Array.IndexOf(Signals, "Crowd/Lose1") - 1), seconds: 0.1f);
        foreach (var loop in Loops)
            Register(loop, 0f, seconds: 1f);
        race = new HeadlessRace(test.World, RunFrame);
    }

    private VehicleAudioPlayer Engine => race.Race.PlayerHumanCar!.SceneObject.GetComponentInChildren<VehicleAudioPlayer>()!;

    public void Dispose() => test.Dispose();

    [Fact]
    public void A_race_tells_its_story_by_sound()
    {
        race.Begin(new RaceEventOpponentModifier { Type = OpponentType.NoOpponent, OpponentTime = 1f });
        var driver = new HeadlessDriver { Reaction = 5.0 };
        race.Race.PlayerFalseStart += () => driver.Reaction = 0.15;

        race.Drive(driver);

        string[] countdown = ["CountdownAmber", "CountdownAmber", "CountdownAmber", "CountdownGreen"];
        string[] shifts = ["ShiftGreat", "ShiftGreat", "ShiftGreat", "ShiftGreat"];
        Assert.Equal([.. countdown, "FalseStart", .. countdown, "LaunchPerfect", .. shifts, "Lose1"], heard);
    }

    [Fact]
    public void An_engine_follows_the_car_from_the_burnout_to_the_end_of_the_race()
    {
        BeginAgainstComputer();
        Assert.Equal("Burnout", Layers());

        var revPitches = new List<float>();
        var strayed = 0f;
        bool HasFinished()
        {
            if (Engine.RevSource.IsPlaying)
                revPitches.Add(Engine.RevSource.Pitch);
            if (race.Race.PlayerHumanCar!.CurrentGear > 1)
                strayed = Math.Max(strayed, Math.Abs(Engine.SustainSource.Pitch - PitchOfCar()));
            return race.Race.PlayerHumanCar.HasFinishedRace;
        }

        race.Run(HasFinished, new HeadlessDriver());

        Assert.Equal(0.6f, revPitches[0], 0.01f);
        Assert.InRange(revPitches[^1], 0.7f, 0.8f);
        Assert.InRange(strayed, 0.01f, 0.15f);
        Assert.Equal("Sustain", Layers());

        test.Advance(2.1);
        Assert.Equal((0.25f, 0.85f), (Engine.SustainSource.Volume, Engine.SustainSource.Pitch));

        test.World.Scenes.Load("Test");
        RunFrame();
        RunFrame();
        Assert.Equal(0, test.World.Audio.VoiceCount);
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

        race.Hub.RequestPause();
        race.Hub.QuitRace();
        Assert.Equal("", Layers());
    }

    private void BeginAgainstComputer()
    {
        race.Begin(new RaceEventOpponentModifier { Type = OpponentType.Bot });
        test.AdvanceFrames(2);
    }

    private string Layers() => string.Join(' ', new[]
    {
        ("Idle", Engine.IdleSource), ("Rev", Engine.RevSource), ("Sustain", Engine.SustainSource), ("Burnout", Engine.BurnoutSource),
    }.Where(static layer => layer.Item2.IsPlaying).Select(static layer => layer.Item1));

    private float PitchOfCar()
    {
        var car = race.Race.PlayerHumanCar!;
        return float.Lerp(car.VehicleConfig.EngineStartPitch, car.VehicleConfig.EngineEndPitch, car.VehicleConfig.GetNormalizedRpm(car.CurrentRPM));
    }

    private void Register(string name, float level, float seconds)
    {
        var clip = new AudioClip(name, [.. Enumerable.Repeat(level, (int)(seconds * AudioClip.SampleRate))]);
        test.World.Content.Register($"Sounds/{name}", () => clip);
    }

    private void RunFrame()
    {
        test.AdvanceFrames(1);
        test.World.Audio.Render(piece);

        // A sound in the middle reaches each ear with the root of half its power.
        var sum = (int)MathF.Round(MathF.ScaleB(piece[^1] * MathF.Sqrt(2f), Signals.Length));
        for (var i = 0; i < Signals.Length; i++)
        {
            var bit = 1 << (Signals.Length - i - 1);
            if ((sum & bit & ~sounding) != 0)
                heard.Add(Signals[i][(Signals[i].IndexOf('/') + 1)..]);
        }

        sounding = sum;
    }

    private sealed class Ears : IAudioOutput
    {
        public void Start()
        {
        }

        public void Stop()
        {
        }
    }
}
