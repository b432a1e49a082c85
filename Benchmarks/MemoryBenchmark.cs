/*
 * Plays five races through the game's own controls and records working set and managed heap on the
 * home page, once before the first race and once after each. Race goes from the home page through
 * a race and back, and RunUntil drives each leg by repeating an action and a frame until a
 * condition holds. Time is simulated in fixed steps, so the course does not hang on the machine's
 * speed.
 */
using Engine.Input;
using PDLX.Desktop.Window;
using PDLX.Ladder;
using PDLX.Menu.Home;
using PDLX.Menu.License;
using PDLX.StateMachine.Race;
using PDLX.Tips;
using Tests.Play;

namespace Benchmarks;

/// <summary>Drives the first races in a window, and reads the memory on the home page after each of them.</summary>
public sealed class MemoryBenchmark : IBenchmark
{
    private const int Races = 5;
    /// <summary>
    /// Counted in rounds of RunUntil, at least 60 seconds of game time at 20 frames a second; a
    /// successful Press adds a frame of its own.
    /// </summary>
    private const int LongestWaitFrames = 1_200;
    private const double FrameSeconds = 1.0 / 20.0;
    private const double BytesPerMegabyte = 1024 * 1024;

    public string Purpose => "the memory of the process and of its live objects after each of five races, in a window";

    public Task RunAsync(Figures figures, IReadOnlyList<string> options)
    {
        using var window = new GameWindow("Benchmark");
        using var game = new MeasuredGame(window, intoFirstRace: false);
        game.WaitForSave();
        game.Resolve<TipsService>().MarkAllSeen();
        // Round 0 only reads the starting level, so there are six readings for five races.
        for (var races = 0; races <= Races; races++)
        {
            if (races > 0)
                Race(game);
            RunUntil(game, () => game.World.Scenes.Find<HomePage>() is { HasFinishedStartup: true }, () => Press(game, "Got it"));
            // Read before the forced collection below, so it may still include garbage, whereas
            // the heap figure counts what survives.
            figures[$"memory-mb-{races}"] = Environment.WorkingSet / BytesPerMegabyte;
            figures[$"heap-mb-{races}"] = GC.GetTotalMemory(forceFullCollection: true) / BytesPerMegabyte;
        }

        return Task.CompletedTask;
    }

    private static void Race(MeasuredGame game)
    {
        var scenes = game.World.Scenes;
        // A function rather than a value, because the active card is looked up afresh for each
        // press. Without one, the button "Race" is pressed instead.
        var lesson = () => scenes.FindAll<LicenseEventCard>().FirstOrDefault(static card => card.State == LicenseEventState.Active);
        RunUntil(game, () => scenes.Find<HomePage>() is null, () => Press(game, lesson()?.Name ?? "Race"));
        // The driver is created once, and its Act is called before each frame until the results
        // show.
        RunUntil(game, () => game.Resolve<RaceStateMachine>().CurrentState is RacingResultsState, new GameDriver(game.World).Act);
        RunUntil(game, () => scenes.Find<HomePage>() is not null, () => Press(game, "Continue"));
    }

    private static void RunUntil(MeasuredGame game, Func<bool> isMet, Action act)
    {
        for (var frames = 0; !isMet(); frames++)
        {
            if (frames > LongestWaitFrames)
                throw new CannotRunException(
                    $"The game is stuck at {string.Join(", ", ReachableControl.FindAll(game.World).Select(static found => found.Control.Name))}."
                );
            act();
            game.RunFrame(FrameSeconds);
        }
    }

    /// <summary>Does nothing while no such control can be pressed.</summary>
    private static void Press(MeasuredGame game, string name)
    {
        // Takes the first match only, should several controls share the name.
        foreach (var (_, place) in ReachableControl.FindAll(game.World).Where(found => found.Control.Name == name).Take(1))
        {
            game.World.Input.Enqueue(new Touch(0, place, IsPressed: true));
            game.RunFrame(FrameSeconds);
            // The release is handled in a later frame than the press, the next one that the caller
            // runs.
            game.World.Input.Enqueue(new Touch(0, place, IsPressed: false));
        }
    }
}
