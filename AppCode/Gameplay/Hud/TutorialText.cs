using Engine.UI;
using Engine.UI.Graphics;

namespace PDLX.Gameplay.Hud;

/// <summary>One text overlay of the race's tutorials.</summary>
public sealed class TutorialText : UiComponent
{
    /// <summary>The ID of the tip that holds its text.</summary>
    public required string TipId { get; set; }

    public required CanvasGroup Group { get; set; }

    public required Label Label { get; set; }
}
