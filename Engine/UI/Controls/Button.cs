using Engine.UI.Events;

namespace Engine.UI.Controls;

public sealed class Button : Selectable, IPointerClickHandler, ISubmitHandler
{
    [Serialized]
    public UiEvent Clicked { get; } = new();

    public void OnPointerClick(PointerEvent pointer) => Click();

    public void OnSubmit() => Click();

    /// <summary>Simulates a click; ignored while the button is not interactable.</summary>
    public void Click()
    {
        if (IsActiveAndEnabled && CanInteract)
            Clicked.Invoke();
    }
}
