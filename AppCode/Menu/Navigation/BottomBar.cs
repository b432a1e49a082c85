using Engine.UI.Animation;

namespace PDLX.Menu.Navigation;

/// <summary>Highlights the tab of the active page.</summary>
public sealed class BottomBar : Component
{
    /// <summary>The animator parameter that holds a <see cref="MainMenuPages"/> value.</summary>
    public const string Page = "Page";

    public required Animator Animator { get; set; }

    public void SetPage(MainMenuPages page) => Animator.SetInt(Page, (int)page);
}
