using Engine.UI.Events;

namespace Engine.UI.Controls;

public sealed class Button : Selectable, IPointerClickHandler, ISubmitHandler
{
    [Serialized]
    public UiEvent Clicked { get; } = new();

    public void OnPointerClick(PointerEvent pointer) => Click();

    public void OnSubmit() => Click();

    /// <summary>As if the player had clicked: nothing happens while the button cannot be used.</summary>
    public void Click()
    {
        if (IsActiveAndEnabled && CanInteract)
            Clicked.Invoke();
    }
}
