/*
 * Finds the longest frame of game code while menu views open and scroll, in a game without a
 * window. OwnEverything first fills the save and waits for it to settle, and an unrecorded Measure
 * absorbs the aftermath. Then the views are opened one after another, each from the state that the
 * previous one left, and Measure scrolls the lists on each. MeasureConsole comes last, as it
 * leaves the console open.
 */
using System.Diagnostics;
using Engine.Drawing;
using Engine.UI.Controls;
using Lattix.DesignConsole;
using Lattix.GameData;
using Lattix.Saving;
using PDLX.GameData;
using PDLX.Gameplay.Tuning;
using PDLX.Ladder;
using PDLX.Menu.Home;
using PDLX.Menu.Navigation;
using PDLX.SaveData;
using PDLX.StateMachine.GaragePage;
using PDLX.Tips;

namespace Benchmarks;

/// <summary>Opens each page and view of the main menu for a player who owns everything, and scrolls its lists from end to end.</summary>
public sealed class MenusBenchmark : IBenchmark
{
    private const int FramesPerView = 90;
    private const double FrameSeconds = 1.0 / 60.0;

    public string Purpose => "the longest frame of game code while the menu's pages open and scroll, and a frame of the console";

    public Task RunAsync(Figures figures, IReadOnlyList<string> options)
    {
        using var game = new MeasuredGame(window: null, intoFirstRace: false);
        game.RunUntil(() => game.World.Scenes.Find<HomePage>() is { HasFinishedStartup: true });
        OwnEverything(game);

        // Being given everything at once, and saving that, is no part of opening a page.
        Measure(game, static () => { });

        // Resolved only now, because these services belong to the current save game, which
        // OwnEverything causes to be loaded again.
        var (navigation, garage) = (game.Resolve<MainMenuNavigationController>(), game.Resolve<GaragePageStateMachine>());
        (string Name, Action Open)[] views =
        [
            ("shop", () => navigation.RequestPage(MainMenuPages.Store)),
            ("garage", () => navigation.RequestPage(MainMenuPages.Garage)),
            ("edit-car", garage.TransitionTo<MainGarageState.TransitionToEditCarState>),
            ("garage", garage.TransitionTo<EditCarState.TransitionToMainGarageState>),
            ("crew", garage.TransitionTo<MainGarageState.TransitionToManageCrewState>),
            ("garage", garage.TransitionTo<ManageCrewState.TransitionToMainGarageState>),
            ("teams", () => navigation.RequestPage(MainMenuPages.Teams)),
            ("tournaments", () => navigation.RequestPage(MainMenuPages.Tournaments)),
            ("home", () => navigation.RequestPage(MainMenuPages.Home)),
            ("choose-race", () => game.World.Scenes.Find<HomePage>()!.ShowRaceSelector()),
        ];
        // ToArray runs the views here, once and in order. Left lazy, the grouping and the maximum
        // below would each walk through the menu again.
        var longest = views.Select(view => (view.Name, Milliseconds: Measure(game, view.Open))).ToArray();
        // The garage is entered three times and reported once, with its worst time: 12, 9 and 15
        // ms give 15.
        foreach (var view in longest.GroupBy(static view => view.Name, static view => view.Milliseconds))
            figures[$"{view.Key}-ms"] = view.Max();
        figures["longest-game-ms"] = longest.Max(static view => view.Milliseconds);
        figures["console-ms"] = MeasureConsole(game);
        return Task.CompletedTask;
    }

    private static void OwnEverything(MeasuredGame game)
    {
        game.Resolve<TipsService>().MarkAllSeen();
        var license = game.Resolve<PDLX.SaveData.GameData>().License;
        // Both counts get the full number of events, so that no completed event is left without
        // its animation counted.
        license.AnimatedEventCount = license.CompletedEventCount = game.Resolve<LicenseManager>().LicenseEventCount;
        ((GameplayConfigurationConstants)game.Resolve<GameplayConfigurationConstantsManager>().Constants).AccessLockedMenuPages = true;
        foreach (
            var item in game.Resolve<AppConfiguration>()
                .Inventory.GetItems<InventoryItem>()
                .Where(static item => item is VehiclePart or CrewMember)
        )
            game.Resolve<InventoryManager>().AwardInGame(item.ID, 1);

        // With the licence comes an account, which loads the save once more.
        var saves = game.Resolve<PDLXSaveManager>();
        saves.EnsureUserExists();
        // Waits for the account's saving ID and for the sync to finish, or that work would run
        // into the measured frames.
        game.RunUntil(() => saves.Backing.SavingId is not null && saves.WaitForSyncToComplete(synchronize: false).IsCompleted);
    }

    /// <summary>The median frame with the console's parts browser open, including the painting of the UI into a draw list.</summary>
    private static double MeasureConsole(MeasuredGame game)
    {
        game.Resolve<DesignConsoleToggler>().DisplayConsole();
        if (!game.World.Gui.Press("Parts"))
            throw new CannotRunException("The console offers no parts browser.");

        var list = new DrawList();
        var painter = new Painter(list, new HeadlessAtlas());
        var frames = new double[FramesPerView];
        for (var frame = 0; frame < frames.Length; frame++)
        {
            var began = Stopwatch.GetTimestamp();
            game.RunFrame(FrameSeconds);
            // The list is reused, so it is emptied before each painting to hold one frame only.
            list.Clear();
            game.World.Layers.Paint(painter);
            frames[frame] = Stopwatch.GetElapsedTime(began).TotalMilliseconds;
        }

        // Index 45 of 90 sorted times, the upper of the two middle ones.
        return frames.Order().ElementAt(frames.Length / 2);
    }

    /// <summary>The view is opened within a frame, so that what its state does on entry counts, too.</summary>
    private static double Measure(MeasuredGame game, Action open)
    {
        // Only queues the action; the first RunFrame below carries it out and thereby includes it
        // in that frame's time.
        game.World.MainThread.Post(_ => open(), null);
        var longest = 0.0;
        // Runs 91 frames, so that the position reaches exactly 1 at frame 90.
        for (var frame = 0; frame <= FramesPerView; frame++)
        {
            // Searched again in each frame, since the view being opened may bring lists of its
            // own. The position goes from (0, 1) through (0.5, 0.5) at frame 45 to (1, 0).
            foreach (var list in game.World.Scenes.FindAll<ScrollView>())
                list.NormalizedPosition = new(frame / (float)FramesPerView, 1f - (frame / (float)FramesPerView));
            game.RunFrame(FrameSeconds);
            // Takes the time that RunFrame noted for the world's frame, so the search and the
            // scrolling above are not in it.
            longest = Math.Max(longest, game.GameMilliseconds);
        }

        return longest;
    }
}
