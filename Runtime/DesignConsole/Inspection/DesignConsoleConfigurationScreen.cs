/*
 * Turns an injected configuration into a menu with a button for each item database. The buttons
 * are made in OnPush because Config is filled by injection, which comes after construction and
 * before that call. Pressing a button pushes a browser for the database it captured, with the
 * configuration's readable name in its title.
 */
using System.Text.RegularExpressions;
using Engine.Injection;
using Lattix.GameData;

namespace Lattix.DesignConsole.Inspection;

/// <summary>Offers one browser for each item database of a configuration. A game derives from it for its own class.</summary>
public abstract class DesignConsoleConfigurationScreen<T>(string windowTitle) : DesignConsoleScreen(windowTitle)
    where T : class, IAppConfiguration
{
    /// <summary>
    /// GameConfig gives "Game Config", but a run of capitals is not split: GameURLConfig gives
    /// "Game URLConfig".
    /// </summary>
    public static string ConfigName => TypeNameToHumanName(typeof(T).Name);

    [InjectedProperty]
    protected T Config { get; set; } = null!;

    /// <summary>Puts a blank before each capital letter that does not follow another.</summary>
    public static string TypeNameToHumanName(string name) => Regex.Replace(name, "(?<=[^A-Z])[A-Z]", " $0");

    /// <summary>
    /// An override has to call this method to keep these buttons, and can add its own databases
    /// with AddBrowseDatabaseButton.
    /// </summary>
    public override void OnPush()
    {
        AddBrowseDatabaseButton(Config.Inventory);
        AddBrowseDatabaseButton(Config.Store);
        AddBrowseDatabaseButton(Config.InAppPurchases);
        AddBrowseDatabaseButton(Config.Expirables);
        AddBrowseDatabaseButton(Config.UniversalCodes);
    }

    /// <summary>
    /// The plural is a bare "s": StoreItem gives "Browse Store Items". Use the other overload where
    /// that does not fit.
    /// </summary>
    protected void AddBrowseDatabaseButton<TItem>(IItemDatabase<TItem> database)
        where TItem : class, IItem => AddBrowseDatabaseButton($"Browse {TypeNameToHumanName(typeof(TItem).Name)}s", database);

    protected void AddBrowseDatabaseButton<TItem>(string buttonTitle, IItemDatabase<TItem> database)
        where TItem : class, IItem => AddButton(buttonTitle, click => BrowseDatabase(click.Displayer, database));

    protected static void BrowseDatabase<TItem>(IDesignConsoleDisplayer displayer, IItemDatabase<TItem> database)
        where TItem : class, IItem => displayer.PushScreen(new DesignConsoleItemDatabaseBrowserScreen<TItem>(database, ConfigName));
}
