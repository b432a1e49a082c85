namespace Lattix.DesignConsole.Inspection;

/// <summary>Edits the fields of one object.</summary>
public sealed class DesignConsoleObjectEditorScreen : DesignConsoleEditorScreen
{
    /// <param name="valueTypeAssignment">Gives an edited copy of a struct back to its owner.</param>
    public DesignConsoleObjectEditorScreen(string windowTitle, object? item, Action<object?>? valueTypeAssignment = null)
        : base(windowTitle)
    {
        if (item is null)
        {
            AddText($"Field '{windowTitle}' is null");
            return;
        }

        foreach (var field in GetAllFields(item))
            AddField(item, valueTypeAssignment, field);
    }

    public static List<InspectedField> GetAllFields(object item) => InspectedField.Of(item.GetType());
}
