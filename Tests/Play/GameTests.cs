/*
 * Detects races that stay in memory by counting the loaded graphics assets after each of two races
 * that are started and quit.
 */
using Engine.Input;
using Engine.Rendering;

namespace Tests.Play;

public class GameTests
{
    [Fact]
    public void Races_that_are_over_leave_nothing_behind()
    {
        using var game = HeadlessGame.StartLicensed();

        StartAndQuitRace();
        // Counted after the first race, so that whatever is loaded once and kept belongs to the
        // baseline.
        var graphics = CountGraphics();
        StartAndQuitRace();

        Assert.True(CountGraphics() < graphics * 1.25, "Something holds on to the races that are over.");

        void StartAndQuitRace()
        {
            game.DriveToSecondGear();
            game.Player.PressKey(Key.Escape);
            game.Player.Press("Quit race");
            game.SettleAtHome();
        }
    }

    private static int CountGraphics()
    {
        // The second collection frees what the finalizers of the first have let go.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        GC.Collect();
        return GraphicsAsset.FindLoaded<GraphicsAsset>().Count;
    }
}
