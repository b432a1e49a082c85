using Engine.UI;
using Engine.UI.Graphics;

namespace PDLX.Kit.Controls;

/// <summary>The parts of a card that shows one part or car.</summary>
public sealed class PartCard : UiComponent
{
    public required Card Card { get; set; }

    public required Label Level { get; set; }

    public required Label Title { get; set; }

    public required Image Picture { get; set; }

    /// <summary>The progress of the material towards the next upgrade.</summary>
    public required ProgressBar Upgrade { get; set; }

    /// <summary>Shown when the next upgrade can be paid.</summary>
    public required SceneObject UpgradeMarker { get; set; }

    /// <summary>Shown when the card stands for several at once.</summary>
    public required SceneObject QuantityTag { get; set; }

    public required Label Quantity { get; set; }
}
