using Lattix.DesignConsole.Controls;
using Lattix.GameData;

namespace Lattix.DesignConsole.Inspection;

/// <summary>Lists the items of a database under the names of their classes, and opens them for editing. Edits are not saved.</summary>
public class DesignConsoleItemDatabaseBrowserScreen<T> : DesignConsoleScreen
    where T : class, IItem
{
    public DesignConsoleItemDatabaseBrowserScreen(IItemDatabase<T> database, string configurationFileName)
        : base($"{configurationFileName} {typeof(T).Name} Browser")
    {
        Type? heading = null;
        foreach (var item in database)
        {
            var type = item.GetType();
            if (type != typeof(T) && type != heading)
            {
                heading = type;
                AddText($"          <b><size=20>{type.Name}</size></b>");
            }

            AddButton(item.ID, OpenItem, item);
        }
    }

    protected virtual void OpenItem(DesignConsoleButtonControl.ButtonClickParameters parameters)
    {
        var item = (T)parameters.Context!;
        parameters.Displayer.PushScreen(new DesignConsoleObjectEditorScreen(item.ID, item));
    }
}
