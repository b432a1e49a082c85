using Engine.Drawing;
using Engine.UI.Events;
using Engine.UI.Graphics;

namespace Engine.UI.Controls;

public sealed record DropdownOption(string Text, Sprite? Picture = null);

/// <summary>Chooses from a list that opens on a click.</summary>
public sealed class Dropdown : Selectable, IPointerClickHandler, ISubmitHandler
{
    [Serialized]
    public UiEvent<int> Changed { get; } = new();

    public List<DropdownOption> Options { get; set; } = [];

    /// <summary>Several options may be chosen; the value holds one bit for each.</summary>
    public bool IsMultiSelect { get; set; }

    /// <summary>Shows what is chosen.</summary>
    public Label? Caption { get; set; }

    /// <summary>The list that opens: an inactive object whose toggle is copied for each option.</summary>
    public RectTransform? Template { get; set; }

    /// <summary>The chosen option's index, or a set of bits.</summary>
    public int Value { get; set; }

    public bool IsOpen { get; private set; }

    /// <summary>Sets the value without telling the listeners.</summary>
    public void SetSilently(int value) => Value = value;

    public void AddOptions(IEnumerable<string> texts) => Options.AddRange(texts.Select(text => new DropdownOption(text)));

    public void ClearOptions() => Options.Clear();

    public void Open() { }

    public void Close() { }

    public void OnPointerClick(PointerEvent pointer) { }

    public void OnSubmit() { }
}
