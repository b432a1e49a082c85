using Engine.UI.Animation;

namespace PDLX.Menu.Navigation;

/// <summary>
/// The 3D world behind the menu. The player's car stands in the workshop while the garage page is active, and on the strip otherwise.
/// </summary>
public sealed class MenuWorld : Component
{
    /// <summary>The animator parameter that holds the active <see cref="MainMenuPages"/> value.</summary>
    public const string Page = "Page";

    /// <summary>The scene with the strip and the workshop; it is loaded beside the menu.</summary>
    public const string BackgroundScene = "MainMenuBackground";

    public required Animator Animator { get; set; }

    public bool IsInGarage => Animator.State == nameof(MainMenuPages.Garage);
}
