/*
 * Plays the real program through its window with a simulated mouse, each test starting from a
 * fresh temporary home folder. xunit builds a new instance for each test, so the field initialiser
 * makes the folder and Dispose removes it. StartScreen supplies the screen or skips the test. Two
 * tests then step the game frame by frame through WatchedProgram, where PressUntil repeats clicks
 * until an awaited state is seen. The third starts the program without a watcher and looks only at
 * its exit code and error output.
 */
namespace Tests.Desktop.RealProgram;

/// <summary>The real program in its window, from an empty home folder.</summary>
public sealed class ProgramWindowTests : IDisposable
{
    private const string FirstLesson = "Roll Out";
    private const string SecondLesson = "First Rival";

    /// <summary>The buttons that close the consent form and the tips.</summary>
    private static readonly string[] Interruptions = ["Allow", "Got it", "Next"];

    private readonly DirectoryInfo home = Directory.CreateTempSubdirectory();

    public void Dispose() => home.Delete(recursive: true);

    [Fact]
    public void A_new_player_wins_a_race_with_the_mouse_visits_the_garage_and_finds_the_progress_at_the_next_start()
    {
        using var screen = StartScreen();
        Assert.SkipUnless(ScreenHand.IsAvailable, "The virtual screen has no mouse: install libXtst to run this test.");

        // The first game ends before the second starts, because both use the same home folder and
        // the second must find what the first one wrote.
        using (var game = new WatchedProgram(screen, home.FullName))
        {
            // A first launch leads to the home page or straight into the race.
            PressUntil(game, () => game.Sight.Driver is not null, "the race", FirstLesson, "Race");
            game.Repeat(() => Drive(game), until: () => game.Sight.Shows("You Win!"), "a win");
            PressUntil(game, () => game.CanPress("Garage"), "the home page", "Continue");
            PressUntil(game, () => game.CanPress("Edit car"), "the garage", "Garage");

            // The garage's buttons show while it still slides in; only their answer proves that it has been entered.
            PressUntil(game, () => game.CanPress("Done"), "the car's parts", "Edit car");
            game.Close();
        }

        using (var game = new WatchedProgram(screen, home.FullName))
        {
            PressUntil(game, () => game.CanPress(SecondLesson), "the second lesson", "Race");
            game.Close();
        }

        Assert.Empty(home.GetDirectories("Kept", SearchOption.AllDirectories));
    }

    [Fact]
    public void A_signal_to_end_saves_the_game()
    {
        using var screen = StartScreen();
        using var game = new WatchedProgram(screen, home.FullName);
        PressUntil(game, () => game.Sight.Driver is not null || game.CanPress("Race"), "the first screen");

        // Returns only after the process has ended with code 0 and an empty error output, so the
        // search below sees the finished folder.
        game.Terminate();

        Assert.Single(home.GetFiles("Main.txt", SearchOption.AllDirectories));
    }

    [Fact]
    public void Without_the_OpenGL_that_it_needs_it_says_so()
    {
        using var screen = StartScreen();

        // Mesa then reports version 3.1, which is below the 3.3 that the message must name.
        using var program = WatchedProgram.Start(screen, home.FullName, ("MESA_GL_VERSION_OVERRIDE", "3.1"));
        var hasEnded = program.WaitForExit(TimeSpan.FromMinutes(3));
        program.Kill();

        Assert.Equal((true, 1), (hasEnded, program.ExitCode));
        Assert.Contains("OpenGL 3.3", program.StandardError.ReadToEnd());
    }

    private static VirtualScreen StartScreen()
    {
        Assert.SkipUnless(OperatingSystem.IsLinux(), "Only Linux has a virtual screen.");
        var screen = VirtualScreen.Start(isOwn: false);
        Assert.SkipWhen(screen is null, "There is no screen: install Xvfb to run this test.");
        return screen;
    }

    /// <summary>
    /// PressAny takes the first title that can be pressed, so an interruption is always closed
    /// before one of the goal's own buttons is tried.
    /// </summary>
    private static void PressUntil(WatchedProgram game, Func<bool> isReached, string goal, params string[] titles) =>
        game.Repeat(() => game.PressAny([.. Interruptions, .. titles]), isReached, goal);

    /// <summary>
    /// Steers to where the watcher reports the driver's mouse, unless an interruption can be
    /// pressed. Both branches run a frame, as Repeat requires of a step.
    /// </summary>
    private static void Drive(WatchedProgram game)
    {
        if (game.Sight.Driver is { } mouse && !Interruptions.Any(game.CanPress))
            game.Move(mouse);
        else
            game.PressAny(Interruptions);
    }
}
