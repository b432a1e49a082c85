using Engine.Input;
using Engine.UI.Events;

namespace Engine.UI.Controls;

/// <summary>The open list of a dropdown. Escape closes it before it means anything else.</summary>
internal sealed class DropdownList : Selectable, IKeyboardHandler
{
    public DropdownList() => IsTabStop = false;

    public Dropdown? Owner { get; set; }

    public bool OnKeyboard(InputEvent typed)
    {
        if (typed is not KeyPress { Key: Key.Escape })
            return false;

        Owner?.Close();
        return true;
    }
}
