/*
 * Shows one field for each array element and writes edits straight into the array. An array has a
 * fixed length, so adding an item copies it into one that is longer by one, hands that to the
 * setter and rebuilds the controls around it.
 */
namespace Lattix.DesignConsole.Inspection;

/// <summary>Edits the elements of an array. With a setter the array can also grow, by being replaced.</summary>
public sealed class DesignConsoleArrayEditorScreen : DesignConsoleEditorScreen
{
    private readonly Type elementType;
    private readonly Action<object?>? setter;

    public DesignConsoleArrayEditorScreen(string title, Array? array, Type elementType, Action<object?>? setter)
        : base(title)
    {
        this.elementType = elementType;
        this.setter = setter;
        Show(array ?? Array.CreateInstance(elementType, 0));
    }

    protected override string ObjectTitle(string name, object? value) => $"{name} {value}";

    private void Show(Array array)
    {
        Clear();
        // The foreach gives each pair of closures its own i. The variable of a for loop would be
        // shared, and would equal the length by the time they run.
        foreach (var i in Enumerable.Range(0, array.Length))
            AddField($"[{i}]", elementType, () => array.GetValue(i), value => array.SetValue(value, i));
        if (setter is not null)
            AddButton("Add Item", () => Grow(array));
    }

    private void Grow(Array array)
    {
        var longer = Array.CreateInstance(elementType, array.Length + 1);
        array.CopyTo(longer, 0);
        longer.SetValue(CreateEmptyInstance(elementType), array.Length);
        // The owner must receive the new array, because the controls that Show builds next write
        // into that one.
        setter!(longer);
        Show(longer);
    }
}
