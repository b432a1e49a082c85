using Engine.UI;
using Engine.UI.Graphics;

namespace PDLX.Gameplay.Hud;

/// <summary>A piece of advice that lies over the race.</summary>
public sealed class TutorialText : UiComponent
{
    /// <summary>Where its words stand.</summary>
    public required string TipId { get; set; }

    public required CanvasGroup Group { get; set; }

    public required Label Label { get; set; }
}
