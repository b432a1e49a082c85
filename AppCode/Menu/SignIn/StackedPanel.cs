/*
 * Takes the focus when enabled, ranked just above its current holder, and gives it back when
 * disabled; Back and Dismiss both work by deactivating the object. A subclass that overrides
 * OnEnabled or OnDisabled has to call the base method, or the focus is not updated.
 */
using Engine.Injection;
using Lattix.DependencyInjection;

namespace PDLX.Menu.SignIn;

/// <summary>A panel that opens over another one and answers Back before it, but after the game's dialogs.</summary>
public abstract class StackedPanel : Component, IInjectOnLoad, IFocusable
{
    private const int HighestPriority = 990;

    public int FocusPriority { get; private set; }

    [InjectedProperty]
    private FocusManager FocusManager { get; set; } = null!;

    public void Dismiss() => SceneObject.IsActive = false;

    public virtual IFocusable.BackPressedResult BackPressed()
    {
        Dismiss();
        return IFocusable.BackPressedResult.Handled;
    }

    protected override void OnEnabled()
    {
        // With a holder at 989 this gives 990, and with one at 990 it stays 990. Without a holder
        // it is one above FocusPriorities.Panel.
        FocusPriority = Math.Min((FocusManager.CurrentFocus?.FocusPriority ?? FocusPriorities.Panel) + 1, HighestPriority);
        FocusManager.PushFocus(this);
    }

    protected override void OnDisabled() => FocusManager.PopFocus(this);
}
