/*
 * Shows a field for each key and a text box for a new one. Adding a key parses the text, stores an
 * empty value and rebuilds the screen, since fields exist only for the keys found while building.
 * A null dictionary gets a message and no controls.
 */
using System.Collections;
using System.ComponentModel;
using Lattix.DesignConsole.Controls;

namespace Lattix.DesignConsole.Inspection;

/// <summary>Edits the values of a dictionary in place, and adds keys.</summary>
public sealed class DesignConsoleDictionaryEditorScreen : DesignConsoleEditorScreen
{
    private readonly Type valueType;

    public DesignConsoleDictionaryEditorScreen(string title, IDictionary? dictionary, Type valueType)
        : base(title)
    {
        this.valueType = valueType;
        if (dictionary is null)
            AddText("Dictionary is null");
        else
            Show(dictionary);
    }

    /// <summary>
    /// Only value-type keys are converted, so for int keys the text "12" becomes 12, and text that
    /// the converter rejects throws. Other keys remain strings.
    /// </summary>
    private static object ParseKey(IDictionary dictionary, string text) =>
        dictionary.GetType().GenericTypeArguments is [var keyType, _] && keyType.IsValueType
            ? TypeDescriptor.GetConverter(keyType).ConvertFromInvariantString(text)!
            : text;

    private void Show(IDictionary dictionary)
    {
        Clear();
        foreach (var key in dictionary.Keys)
            AddField($"{key}", valueType, () => dictionary[key], value => dictionary[key] = value);

        var newItemKey = AddTextField("New Key", "", null);
        AddButton("Add Item", () => AddItem(dictionary, newItemKey));
    }

    private void AddItem(IDictionary dictionary, DesignConsoleTextFieldControl newItemKey)
    {
        var key = ParseKey(dictionary, newItemKey.Text);
        // A key that exists keeps its value; without this check the empty instance would overwrite
        // it.
        if (dictionary.Contains(key))
        {
            newItemKey.Text = "";
            return;
        }

        dictionary[key] = CreateEmptyInstance(valueType);
        Show(dictionary);
    }
}
