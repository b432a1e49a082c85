using Engine.UI.Events;
using Engine.UI.Graphics;

namespace Engine.UI.Controls;

/// <summary>A switch. In a group at most one is on.</summary>
public sealed class Toggle : Selectable, IPointerClickHandler, ISubmitHandler
{
    [Serialized]
    private bool isOn;

    [Serialized]
    private ToggleGroup? group;

    [Serialized]
    public UiEvent<bool> Changed { get; } = new();

    /// <summary>Raised by a press that changes nothing, because the group needs this toggle to stay on.</summary>
    [Serialized]
    public UiEvent PressedAgain { get; } = new();

    public ToggleGroup? Group
    {
        get => group;
        set
        {
            group?.Leave(this);
            group = value;
            if (IsAttached && IsActiveAndEnabled)
                group?.Enter(this);
        }
    }

    /// <summary>Shown only while the toggle is on.</summary>
    public Graphic? CheckMark { get; set; }

    public bool IsOn
    {
        get => isOn;
        set => Set(value, tellsListeners: true);
    }

    /// <summary>Sets the value without telling the listeners.</summary>
    public void SetSilently(bool value) => Set(value, tellsListeners: false);

    public void OnPointerClick(PointerEvent pointer) => Switch();

    public void OnSubmit() => Switch();

    protected internal override void OnEnabled()
    {
        base.OnEnabled();
        group?.Enter(this);
        ShowCheckMark();
    }

    protected internal override void OnDisabled()
    {
        base.OnDisabled();
        group?.Leave(this);
    }

    private void Switch()
    {
        if (!CanInteract)
            return;

        if (isOn && group is { AllowsNone: false })
            PressedAgain.Invoke();
        else
            IsOn = !isOn;
    }

    private void Set(bool value, bool tellsListeners)
    {
        if (isOn == value)
            return;

        isOn = value;
        ShowCheckMark();

        // The other toggles raise their events while this one is already on.
        if (value)
            group?.SwitchOffOthers(this, tellsListeners);
        if (tellsListeners)
            Changed.Invoke(value);
    }

    private void ShowCheckMark()
    {
        if (CheckMark is { } mark)
            mark.Renderer.Alpha = isOn ? 1f : 0f;
    }
}
