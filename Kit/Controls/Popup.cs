using Engine.UI;
using Engine.UI.Animation;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using PDLX.Kit.Motion;

namespace PDLX.Kit.Controls;

/// <summary>Something that opens over the page and darkens it. It is invisible until it is opened.</summary>
public class Popup : UiComponent
{
    /// <summary>Raised when it is fully open.</summary>
    public event Action? Opened;

    /// <summary>Raised when the closing animation has ended.</summary>
    public event Action? Closed;

    public required Animator Animator { get; set; }

    /// <summary>Covers the page and takes the pointer.</summary>
    public required Button Background { get; set; }

    /// <summary>The parent of the popup's contents.</summary>
    public required SceneObject Content { get; set; }

    public void Open()
    {
        SceneObject.IsActive = true;
        Ask(ShowAndHide.Show, instead: ShowAndHide.Hide);
    }

    /// <summary>Hides it and switches it off.</summary>
    public void Close()
    {
        if (SceneObject.IsActive)
            Ask(ShowAndHide.Hide, instead: ShowAndHide.Show);
    }

    public void OnShown() => Opened?.Invoke();

    public void OnHidden()
    {
        SceneObject.IsActive = false;
        Closed?.Invoke();
    }

    /// <summary>It stays closed when its page is shown again: its animator starts anew, so it would cover the page unseen.</summary>
    protected override void OnDisabled() => SceneObject.IsActive = false;

    /// <summary>Skips the trigger if the animator is already in that state; it would stay set and fire later.</summary>
    private void Ask(string trigger, string instead)
    {
        Animator.ResetTrigger(instead);
        if (Animator.State != ShowAndHide.StateAfter(trigger))
            Animator.SetTrigger(trigger);
    }
}

/// <summary>A popup with a title and a way out.</summary>
public class PageFrame : Popup
{
    public required Label Title { get; set; }

    public required GameButton CloseButton { get; set; }
}

/// <summary>A popup with a title and a row of buttons.</summary>
public sealed class DialogFrame : PageFrame
{
    /// <summary>The row that holds the buttons.</summary>
    public required SceneObject Buttons { get; set; }
}
