/*
 * Edits a list with a field for each element and buttons that change its length, create it or drop
 * it. Fields write straight into the list. Each button makes its change, passes the list to the
 * setter and rebuilds the screen. The data field holds the current list, or null, and Build
 * chooses the controls by it.
 */
using System.Collections;
using Lattix.DesignConsole.Controls;

namespace Lattix.DesignConsole.Inspection;

/// <summary>Edits, adds and removes the elements of a list. With a setter the list itself can be created or dropped.</summary>
public sealed class DesignConsoleListEditorScreen : DesignConsoleEditorScreen
{
    private readonly Type elementType;
    private readonly Type listType;
    private readonly Action<object?>? setter;
    private IList? data;
    /// <summary>
    /// Each Build resets this along with its toggle, so deletion has to be enabled again after
    /// every change made by a button.
    /// </summary>
    private bool itemDeletionEnabled;

    public DesignConsoleListEditorScreen(string title, IList? list, Type elementType, Action<object?>? setter, Type listType)
        : base(title)
    {
        data = list;
        this.elementType = elementType;
        this.setter = setter;
        this.listType = listType;
        Build();
    }

    /// <summary>
    /// Element edits do not call the setter, so the list is handed back when the user leaves, by
    /// popping the screen or closing the console.
    /// </summary>
    public override void OnPop() => WriteBack();

    public override void OnHide() => WriteBack();

    protected override string ObjectTitle(string name, object? value) => $"{name} {value}";

    private void Build()
    {
        Clear();
        itemDeletionEnabled = false;
        if (data is not { } list)
        {
            AddText("List is null");
            if (setter is not null)
                AddControl(ChangeButton("Create Empty List", () => data = (IList?)Activator.CreateInstance(listType)));
            return;
        }

        foreach (var i in Enumerable.Range(0, list.Count))
        {
            AddField($"[{i}]", elementType, () => list[i], value => list[i] = value);
            AddGroup(() => itemDeletionEnabled, ChangeButton($"Delete [{i}]", () => list.RemoveAt(i)));
        }

        // A new int element starts as 0, and a new string as null, since string has no
        // parameterless constructor.
        AddControl(ChangeButton("Add Item", () => list.Add(CreateEmptyInstance(elementType))));
        if (setter is not null)
            AddControl(ChangeButton("Delete list (set to null)", () => data = null));
        AddToggle("Enable Item Deletion", false, isOn => itemDeletionEnabled = isOn);
    }

    private DesignConsoleButtonControl ChangeButton(string title, Action change) =>
        new(
            title,
            () =>
            {
                // WriteBack must follow the change, as the change may have replaced data. Build
                // comes last because the closures hold fixed indexes: after [1] of three items is
                // deleted, the former [2] has to be shown as [1].
                change();
                WriteBack();
                Build();
            }
        );

    private void WriteBack() => setter?.Invoke(data);
}
