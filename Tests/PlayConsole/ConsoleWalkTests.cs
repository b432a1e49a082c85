/*
 * Opens the console's screens one after another to show that each can be drawn, and compares the
 * screens visited with the screen classes in two assemblies. ConsoleWalk follows buttons from the
 * main screen, while screens that no button leads to are pushed directly with Visit.
 * FillEmptyLists must run before the walk, because some screens are reached only through list
 * entries. A second test puts one object of each class through the inspectors.
 */
using Engine.Drawing;
using Engine.Rendering.Materials;
using Lattix.DesignConsole;
using Lattix.DesignConsole.Inspection;
using Lattix.DesignConsole.SceneBrowser;
using Lattix.DesignConsole.Screens.Accounts;
using Lattix.DesignConsole.Screens.Guilds;
using Lattix.GameData;
using PDLX.AsyncMultiplayer;
using PDLX.DesignConsole;
using PDLX.GameData;
using PDLX.StateMachine.Game;

namespace Tests.Play.DesignConsole;

public sealed class ConsoleWalkTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Every_screen_opens_and_draws_without_an_error(bool inRace)
    {
        // The callback configures the game before it launches: one case goes straight into the
        // first race, the other to the licensed start.
        using var game = HeadlessGame.Create(game =>
        {
            game.LaunchesIntoFirstRace(inRace);
            if (inRace)
                game.Launch();
            else
                game.LaunchLicensed();
        });
        Assert.Equal(inRace, game.State is RaceState);
        FillEmptyLists(game);
        var probe = game.Test.World.Scenes.Persistent.Create(nameof(Probe)).AddComponent<Probe>();
        var console = game.OpenConsole();
        var walk = new ConsoleWalk(console);

        // The titles are copied before the walk because following them changes which buttons are
        // drawn. Dismiss is left out since it closes the window.
        foreach (var title in console.Buttons.Except(["Dismiss"]).ToList())
            walk.Follow(title);

        // Buttons that are drawn directly or push a screen from their own handler.
        var car = game.Resolve<IAppConfiguration>().Inventory.OfType<VehicleBody>().First();

        walk.Follow("App Configuration", "Browse IInventory Items", car.ID);
        walk.Follow("Files", "Test Write Access (AppUtils)", "Browse Persistent Data", "     <b>testFile</b> - 12b");
        walk.Follow("Browse Hierarchy", nameof(Probe), "edit");
        // Probe supplies a sprite and a material, so the pickers for both can be reached whatever
        // the scene holds.
        walk.Visit(new DesignConsoleEditComponentScreen(probe), "Badge : Badge", "Pick New Sprite");
        walk.Visit(
            new DesignConsoleEditComponentScreen(probe),
            "Paint : Paint",
            "View/Edit Material Values",
            "_MainTex=",
            "Pick New Texture"
        );

        // Nothing leads to these three.
        walk.Visit(new DesignConsoleIdentityProviderScreen());
        walk.Visit(new ChatMessageScreen(messageID: 1));
        walk.Visit(new RecoveryScreen(game), "Load data from local game", "Browse All Data...");

        // Fails when a screen class in either assembly was not visited, so a new screen needs a
        // button that the walk finds or a visit of its own above.
        Assert.Empty(walk.Missed(typeof(DesignConsoleScreen).Assembly, typeof(AppMainScreen).Assembly));
    }

    [Fact]
    public void The_inspectors_draw_every_class_of_component_and_of_catalogue_item()
    {
        using var game = HeadlessGame.StartLicensed();
        var config = game.Resolve<AppConfiguration>();
        IItem[] items = [.. config.Inventory, .. config.Store, .. config.Expirables, .. config.RaceEvents];
        var components = game.Test.World.Scenes.FindAll<Component>(includeInactive: true).ToList();
        var console = game.OpenConsole();

        // One item per runtime class is enough, since the inspector is tested for each class and
        // not for each item.
        foreach (var item in items.DistinctBy(static item => item.GetType()))
            new ConsoleWalk(console).Visit(new DesignConsoleObjectEditorScreen(item.ID, item));
        // The list of components was copied before the console opened, so drawing the inspectors
        // does not alter what is being looped over. Each screen is popped again, which is why the
        // main screen must be on top at the end.
        foreach (var component in components.DistinctBy(static component => component.GetType()))
            console.Push(new DesignConsoleEditComponentScreen(component)).Window.PopScreen();

        Assert.IsType<AppMainScreen>(console.Screen);
    }

    /// <summary>Some screens open only from an entry: a stored race, an event that the car may not enter, a linked sign-in.</summary>
    private static void FillEmptyLists(HeadlessGame game)
    {
        var folder = Directory.CreateDirectory(LocalAsyncMultiplayerAPIServiceBacking.GetGameDir());
        File.WriteAllText(Path.Combine(folder.FullName, "game_1.json"), """{"GameId":"1"}""");
        // Adds only the events missing from the pool, so none is listed twice. ToList finishes the
        // comparison with the pool before AddRange starts to change it.
        game.Data.RaceEventPool.RaceEventPool.AddRange(
            game.Resolve<AppConfiguration>().RaceEvents.Except(game.Data.RaceEventPool.RaceEventPool).ToList()
        );
        game.LinkEmail();
    }

    private sealed class Probe : Component
    {
        public Sprite? Badge { get; set; } = new BadgeSprite();

        public Material? Paint { get; set; } = new(new Shader("Paint", "uniform sampler2D _MainTex;\n"));
    }

    private sealed class BadgeSprite() : Sprite("Badge", Vector2.One);
}
