using Engine.Injection;
using Lattix.DependencyInjection;

namespace PDLX.Menu.Dialogs;

/// <summary>The base of the panels that belong to a screen. One is open while its object is active, and Back closes it.</summary>
public abstract class FocusedPanel : Component, IFocusable, IInjectOnLoad
{
    public int FocusPriority => FocusPriorities.Panel;

    [InjectedProperty]
    private FocusManager FocusManager { get; set; } = null!;

    public virtual void Close() => SceneObject.IsActive = false;

    public virtual IFocusable.BackPressedResult BackPressed()
    {
        Close();
        return IFocusable.BackPressedResult.Handled;
    }

    protected override void OnEnabled() => FocusManager.PushFocus(this);

    protected override void OnDisabled() => FocusManager.PopFocus(this);
}
