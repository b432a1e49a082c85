using Engine.UI;
using Engine.UI.Graphics;

namespace PDLX.Kit.Controls;

/// <summary>The plate that shows a grade such as "Perfect!" during a race.</summary>
public sealed class FeedbackPlate : UiComponent
{
    /// <summary>Its colour lights only the ends of the plate.</summary>
    public required Image Plate { get; set; }

    public required Label Text { get; set; }
}
