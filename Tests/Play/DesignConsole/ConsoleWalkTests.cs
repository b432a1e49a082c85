/*
 * Crawls through the design console from its root, in a race and outside one, to show that its
 * screens can be built and drawn. Walk goes depth first: it follows the links that LinksAmong
 * finds on a screen, pushes each new one and pops it again before the next. The set of visited
 * classes is shared by both walks of a test, so the second only opens what the first did not
 * reach.
 */
using Lattix.DesignConsole;
using Lattix.DesignConsole.Controls;
using Lattix.DesignConsole.Screens.Accounts;
using PDLX.DesignConsole.Volumes;
using PDLX.StateMachine.Game;

namespace Tests.Play.DesignConsole;

public sealed class ConsoleWalkTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_screen_opens_and_draws_without_an_error(bool inRace)
    {
        using var game = HeadlessGame.Create(game =>
        {
            game.LaunchesIntoFirstRace(inRace);
            if (inRace)
                game.Launch();
            else
                game.LaunchLicensed();
        });
        Assert.Equal(inRace, game.State is RaceState);
        var visited = new HashSet<Type>();
        var console = game.OpenConsole();

        Walk(console, visited);
        Walk(console.Push(new DesignConsoleIdentityProviderScreen()), visited);

        // Guards against a walk that passes because it hardly went anywhere.
        Assert.Contains(typeof(DesignConsoleVolumeProfileSaveSlotScreen), visited);
    }

    /// <summary>Opens one screen of each class that the current screen leads to, and walks on from there.</summary>
    private static void Walk(ConsoleDriver console, HashSet<Type> visited)
    {
        var here = console.Screen;
        foreach (var screen in LinksAmong(here.GetControls()).Select(static link => link.CreateScreen()))
        {
            // A class is opened once, except the plain DesignConsoleScreen, whose instances differ
            // in content and are therefore followed each time.
            if (!visited.Add(screen.GetType()) && screen.GetType() != typeof(DesignConsoleScreen))
                continue;

            Walk(console.Push(screen), visited);
            console.Window.PopScreen();
            // The loop goes on with links of this very screen, so a pop that ended elsewhere would
            // push them in the wrong place.
            Assert.Same(here, console.Screen);
        }
    }

    /// <summary>
    /// The arm for hidden groups must stand before the one for containers, or links the player
    /// can't see would be followed. A group without a visibility check falls through to the later
    /// arms.
    /// </summary>
    private static IEnumerable<DesignConsoleScreenButtonControl> LinksAmong(IEnumerable<DesignConsoleControl> controls) =>
        controls.SelectMany(static control =>
            control switch
            {
                DesignConsoleScreenButtonControl link => [link],
                DesignConsoleControlGroup { ShouldBeVisible: { } isVisible } when !isVisible() => [],
                IDesignConsoleMultiControl container => LinksAmong(container.GetControls()),
                _ => [],
            }
        );
}
