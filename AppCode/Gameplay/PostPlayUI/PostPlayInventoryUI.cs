using Engine.UI.Graphics;

namespace PDLX.Gameplay.PostPlayUI;

/// <summary>The picture and the amount of one item that a race has paid.</summary>
public sealed class PostPlayInventoryUI : Component
{
    public required Image Image { get; init; }

    public required Label AmountText { get; init; }

    /// <summary>Null hides the amount.</summary>
    public int? Amount
    {
        set
        {
            AmountText.SceneObject.IsActive = value is not null;
            AmountText.Text = $"x{value}";
        }
    }
}
