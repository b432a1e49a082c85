/*
 * Registers with the FocusManager whenever its object becomes active and leaves when it is
 * disabled, so hiding the panel also ends its claim on Back.
 */
using Engine.Injection;
using Lattix.DependencyInjection;

namespace PDLX.Menu.Dialogs;

/// <summary>Makes any panel answer Back while it is active, by hiding it.</summary>
public sealed class GenericFocusableDialog : Component, IFocusable, IInjectOnLoad
{
    /// <summary>
    /// Read when the panel registers, so set it before activation; a later change does not move its
    /// place.
    /// </summary>
    public int DialogFocusPriority { get; set; } = FocusPriorities.Dialog;

    public int FocusPriority => DialogFocusPriority;

    [InjectedProperty]
    private FocusManager FocusManager { get; set; } = null!;

    public IFocusable.BackPressedResult BackPressed()
    {
        SceneObject.IsActive = false;
        return IFocusable.BackPressedResult.Handled;
    }

    protected override void OnEnabled() => FocusManager.PushFocus(this);

    protected override void OnDisabled() => FocusManager.PopFocus(this);
}
