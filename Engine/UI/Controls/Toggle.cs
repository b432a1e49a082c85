using Engine.UI.Events;
using Engine.UI.Graphics;

namespace Engine.UI.Controls;

/// <summary>A switch. In a group at most one is on.</summary>
public sealed class Toggle : Selectable, IPointerClickHandler, ISubmitHandler
{
    [Serialized]
    private bool isOn;

    [Serialized]
    public UiEvent<bool> Changed { get; } = new();

    public ToggleGroup? Group { get; set; }

    /// <summary>Shown only while the toggle is on.</summary>
    public Graphic? CheckMark { get; set; }

    public bool IsOn
    {
        get => isOn;
        set => isOn = value;
    }

    /// <summary>Sets the value without telling the listeners.</summary>
    public void SetSilently(bool value) => isOn = value;

    public void OnPointerClick(PointerEvent pointer) { }

    public void OnSubmit() { }
}
