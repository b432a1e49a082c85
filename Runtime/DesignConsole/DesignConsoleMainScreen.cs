/*
 * Builds the console's root list of buttons, most of which open another screen. The constructor
 * adds the search field and the basic entries, while the diagnostic and service entries come from
 * AddSupplementaryScreens, which a derived class calls when it wants them. The search field writes
 * its text to filter, and ShouldShowControl tests the button titles against it. Screens are
 * created on click, so building the list creates none of them.
 */
using Lattix.DesignConsole.Controls;
using Lattix.DesignConsole.Screens.Backend;
using Lattix.DesignConsole.Screens.Device;
using Lattix.DesignConsole.Screens.Economy;
using Lattix.DesignConsole.Screens.Engagement;
using Lattix.DesignConsole.Screens.Files;
using Lattix.DesignConsole.Screens.Guilds;
using Lattix.DesignConsole.Screens.Logging;
using Lattix.DesignConsole.Screens.Time;
using Lattix.DesignConsole.Slots;
using Lattix.GameData;
using static Lattix.DesignConsole.Controls.DesignConsoleButtonControl;

namespace Lattix.DesignConsole;

/// <summary>The framework's root screen: a search field over a list of buttons. A game derives from it to add its own.</summary>
public class DesignConsoleMainScreen : DesignConsoleScreen, IDesignConsoleMainScreen
{
    private static readonly Color Emerald = Color.FromHex(0x50C878);
    private static readonly Color Silver = Color.FromHex(0xCBCBCB);

    private string filter = "";

    public DesignConsoleMainScreen()
        : this(includeDefaultControls: true) { }

    /// <summary>
    /// With false nothing is added, not even the search field, so a derived class decides on the
    /// content and its order.
    /// </summary>
    protected DesignConsoleMainScreen(bool includeDefaultControls)
    {
        if (!includeDefaultControls)
            return;

        AddTextField("Search", filter, text => filter = text);
        // Built directly because this title comes from a getter, whereas the AddScreenButton calls
        // below pass a ready string.
        AddControl(
            new DesignConsoleScreenButtonControl(
                static () => DesignConsoleSaveScreen.ButtonTitle,
                static () => new DesignConsoleSaveScreen()
            )
        );
        AddScreenButton($"Version Info (build {BuildInfo.BuildNumber})", static () => new DesignConsoleVersionInfoScreen());
        AddScreenButton("Time", static () => new DesignConsoleTimeScreen());
    }

    /// <summary>
    /// Controls other than buttons are always shown, so the search field cannot filter itself away.
    /// Typing "tim" keeps "Time" and hides "Files", as case is ignored.
    /// </summary>
    public override bool ShouldShowControl(DesignConsoleControl control) =>
        control is not DesignConsoleButtonControl button || button.Title.Contains(filter, StringComparison.InvariantCultureIgnoreCase);

    /// <summary>Appends the buttons of the framework's diagnostic and service screens.</summary>
    protected void AddSupplementaryScreens()
    {
        AddScreenButton("Consent", static () => new DesignConsoleUserMessagingPlatformConsentScreen());
        AddScreenButton("Local Notifications", static () => new DesignConsoleLocalNotificationsScreen());
        AddScreenButton("Files", static () => new DesignConsoleFilesScreen(allowNavigation: true));
        AddScreenButton("Logging", static () => new DesignConsoleLoggingScreen());
        AddScreenButton("Remote Content Cache", static () => new DesignConsoleRemoteCacheScreen());
        // The Goto methods are virtual, so this delegate calls a derived class's override; a
        // lambda that creates the screen here would bypass it.
        AddButton("Graphics", GotoGraphicsScreen);
        AddScreenButton("System Info", static () => new DesignConsoleSystemInfoScreen());
        AddButton("Ratings Prompt", GotoRatingsPromptScreen);
        AddButton("Other", GotoOtherScreen);
        AddScreenButton("AttributionOptOutCheckScreen", static () => new AttributionOptOutCheckScreen());
        AddScreenButton("In-App Purchases", static () => new DesignConsoleIAPScreen());
        // The builder returns the new button, so its colour can be set in the same statement.
        AddScreenButton("Guild Service", static () => new KelvraGuildsScreen()).BackgroundColor = Emerald;
        AddScreenButton("Lumisk", static () => new DesignConsoleLumiskScreen()).BackgroundColor = Silver;
        AddScreenButton("Attribution", static () => new DesignConsoleAttributionScreen());
        AddScreenButton("Culture and Region", static () => new DesignConsoleCultureRegionScreen());
    }

    // A game may put screens of its own in place of these three.

    protected virtual void GotoGraphicsScreen(ButtonClickParameters parameters) =>
        parameters.Displayer.PushScreen(new DesignConsoleGraphicsScreen());

    protected virtual void GotoOtherScreen(ButtonClickParameters parameters) =>
        parameters.Displayer.PushScreen(new DesignConsoleOtherScreen());

    protected virtual void GotoRatingsPromptScreen(ButtonClickParameters parameters) =>
        parameters.Displayer.PushScreen(new DesignConsoleRatingsPromptScreen());
}
