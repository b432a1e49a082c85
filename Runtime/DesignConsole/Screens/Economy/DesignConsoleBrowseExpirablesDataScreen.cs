/*
 * Redraws its controls on each DrawContent call, so dates and button labels follow the current
 * state without any refresh step. Each button is drawn and answered in the same call, and its
 * action shows from the next draw on.
 */
using Engine.Injection;
using Lattix.DesignConsole.Controls;
using Lattix.GameData;
using Lattix.Saving;
using Lattix.Util.Time;

namespace Lattix.DesignConsole.Screens.Economy;

/// <summary>Lists the items that expire, and buys or expires them. A later date in a transaction keeps an item active.</summary>
public sealed class DesignConsoleBrowseExpirablesDataScreen(ISaveGameBase saveGame) : SaveGameScreen("Expirables Data")
{
    [InjectedProperty]
    private IAppConfiguration AppConfiguration { get; set; } = null!;

    protected override void DrawContent(IDesignConsoleDisplayer displayer)
    {
        foreach (var item in AppConfiguration.Expirables)
            Draw(item, GameTime.Now);
    }

    private void Draw(IExpirableItem item, DateTime now)
    {
        var expiry = saveGame.Expirables.GetExpirationDate(item);
        // An expiry equal to now already counts as inactive, which is why writing now as the date
        // can expire an item at once.
        var isActive = expiry > now;
        DesignConsoleTextControl.DisplayOnce($"<b>{item.Name}</b>: {(isActive ? expiry : "inactive")}");
        if (DesignConsoleButtonControl.DisplayOnce(isActive ? "Refresh" : "Purchase"))
            saveGame.Expirables.PurchaseInGame(item);
        // Uses the state from before a purchase in this same draw.
        if (isActive && DesignConsoleButtonControl.DisplayOnce("Expire Now"))
            saveGame.GameDataBase.Expirables.SetExpirationDate(item, now);
        if (isActive && DesignConsoleButtonControl.DisplayOnce("Expire In 15 Seconds"))
            saveGame.GameDataBase.Expirables.SetExpirationDate(item, now.AddSeconds(15));
    }
}
