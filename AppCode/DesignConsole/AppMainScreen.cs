/*
 * Builds the root menu of the console in its constructor, in the order in which the buttons
 * appear. Each entry pairs a label with a factory for the screen it leads to, so the menu itself
 * holds no finished screens. The game's entries come first, then a gap, the backend entry and the
 * entries that the base class adds. The ratings prompt has no entry in the constructor and is
 * reached through the override at the end. To add a screen, add one line at the place where its
 * button should appear.
 */
using Lattix.DesignConsole;
using Lattix.DesignConsole.Controls;
using Lattix.DesignConsole.SceneBrowser;
using Lattix.DesignConsole.Screens.Backend;
using Lattix.DesignConsole.Screens.Economy;
using Lattix.Startup;
using PDLX.Crates;
using PDLX.Crates.Slots;
using PDLX.DesignConsole.Account;
using PDLX.DesignConsole.Career;
using PDLX.DesignConsole.Career.Missions;
using PDLX.DesignConsole.Career.Tips;
using PDLX.DesignConsole.Cars;
using PDLX.DesignConsole.Economy;
using PDLX.DesignConsole.Economy.Shop;
using PDLX.DesignConsole.Multiplayer;
using PDLX.DesignConsole.Picture;
using PDLX.DesignConsole.Racing;
using PDLX.DesignConsole.Tools;
using PDLX.GameData;

namespace PDLX.DesignConsole;

/// <summary>The game's root console screen: one button for each of its screens, then those of the framework.</summary>
public sealed class AppMainScreen : DesignConsoleMainScreen
{
    /// <summary>
    /// The hex values are red, green and blue with two digits each: orange is 0xFFA500, which makes
    /// red 255, green 165 and blue 0.
    /// </summary>
    private static readonly Color Magenta = Color.FromHex(0xFF00FF);
    private static readonly Color Orange = Color.FromHex(0xFFA500);
    private static readonly Color Teal = Color.FromHex(0x008080);

    /// <summary>
    /// Both arguments are needed while the menu is being built, so they come in as constructor
    /// parameters and not as injected properties, which the screens behind the buttons use.
    /// </summary>
    public AppMainScreen(TestEnvironmentInstance testEnvironmentInstance, AppConfiguration appConfiguration)
    {
        AddText("Environment", testEnvironmentInstance.EnvironmentString);
        // AddScreenButton returns the button it has added, which is why a colour can be set on the
        // same line. Entries without an assignment keep the default colour.
        AddScreenButton("Send Support Ticket", static () => new SupportTicketScreen()).BackgroundColor = Magenta;
        AddScreenButton("Quick Start", static () => new DesignConsoleQuickStartScreen());
        AddScreenButton("Ads", static () => new DesignConsoleAdsScreen());
        AddScreenButton("Save Game", static () => new DesignConsoleSaveGameScreen());
        AddScreenButton("Teams", static () => new DesignConsoleTeamsScreen());
        AddScreenButton("Browse Hierarchy", static () => new DesignConsoleBrowseRootGameObjects());
        AddScreenButton("Inventory", static () => new DesignConsoleBrowseInventoryDataScreen());
        AddScreenButton("Currency", static () => new DesignConsoleBrowseCurrencyDataScreen());
        AddScreenButton("Durability", static () => new DesignConsoleBrowseDurabilityScreen());
        // This factory reads the crates from the configuration, so it captures appConfiguration
        // and cannot be static like its neighbours. The crate list is fetched when the factory
        // runs and not while the menu is being built.
        AddScreenButton(
            "Crate Slots",
            () =>
                new KelvraTimedUnlockablesScreen<Crate, CrateSlotModel, CrateSlotController>(
                    "Crate Slots",
                    appConfiguration.Inventory.GetItems<Crate>()
                )
        );
        AddScreenButton("Crate Sequence", static () => new DesignConsoleCrateLoopScreen());
        AddScreenButton("Parts", static () => new DesignConsoleBrowsePartsScreen());
        AddScreenButton("Heat", static () => new DesignConsoleHeatScreen());
        // The player level screen passes the same title to its own base constructor, as do the
        // ladder and news popup screens. The label here is a separate string, so renaming one of
        // them takes a change in both places.
        AddScreenButton("Player Level", static () => new DesignConsolePlayerManagerScreen());
        AddScreenButton("Sponsorships/Expirables", static () => new DesignConsoleSponsorshipsScreen());
        AddScreenButton("Zaps", static () => new DesignConsoleZapsScreen());
        AddScreenButton("Race Events", static () => new DesignConsoleRaceEventsScreen());
        AddScreenButton("Daily Missions", static () => new DesignConsoleDailyMissionsScreen());
        AddScreenButton("Seasonal Missions", static () => new DesignConsoleSeasonalMissionsScreen());
        AddScreenButton("Career Milestones", static () => new DesignConsoleCareerMilestonesScreen());
        AddScreenButton("Ladder", static () => new DesignConsoleLadderScreen()).BackgroundColor = Teal;
        AddScreenButton("Camera", static () => new DesignConsoleCameraScreen());
        AddScreenButton("Crew", static () => new DesignConsoleCrewScreen());
        AddScreenButton("Racing", static () => new DesignConsoleRacingScreen());
        AddScreenButton("Async Multiplayer", static () => new DesignConsoleAsyncMultiplayerScreen());
        AddScreenButton("Shop", static () => new DesignConsoleShopScreen());
        AddScreenButton("App Configuration", static () => new DesignConsoleAppConfigurationScreen());
        AddScreenButton("Scene Picker", static () => new DesignConsoleScenePickerScreen());
        AddScreenButton("Game Scene Optimizations", static () => new DesignConsoleOptimizationsScreen());
        AddScreenButton("Device Performance Score", static () => new DesignConsoleDevicePerformanceScreen());
        AddScreenButton("Skybox", static () => new DesignConsoleSkyboxScreen());
        AddScreenButton("Orlan And Mireth Asked For This", static () => new DesignConsoleOrlanAndMirethAskedForThisScreen());
        AddScreenButton("Car Restoration", static () => new DesignConsoleCarRestorationScreen());
        AddScreenButton("Vehicle History", static () => new DesignConsoleVehicleHistoryScreen());
        AddScreenButton("News popup seen", static () => new DesignConsoleNewsPopupSeenScreen());
        AddScreenButton("Tips", static () => new DesignConsoleTipsScreen());
        AddScreenButton("Remote Assets", static () => new DesignConsoleRemoteAssetsScreen());
        AddScreenButton("Speech", static () => new DesignConsoleSpeechScreen());
        AddSpace();
        // The gap above and the colour set this entry apart from the game's own screens.
        AddScreenButton("Backend", static () => new DesignConsoleBackendScreen()).BackgroundColor = Orange;
        // Has to stay the last call, or the framework's buttons would land among those of the
        // game.
        AddSupplementaryScreens();
    }

    /// <summary>
    /// Replaces the framework's ratings screen with the game's subclass, which keeps the base
    /// controls and adds its own. Without this override the game's extra conditions could not be
    /// edited from here.
    /// </summary>
    protected override void GotoRatingsPromptScreen(DesignConsoleButtonControl.ButtonClickParameters parameters) =>
        parameters.Displayer.PushScreen(new DesignConsoleAppRatingsPromptScreen());
}
