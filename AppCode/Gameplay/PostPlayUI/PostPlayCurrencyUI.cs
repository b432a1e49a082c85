using Engine.UI.Graphics;
using Lattix.Saving;

namespace PDLX.Gameplay.PostPlayUI;

/// <summary>The amount of one currency that a race has paid.</summary>
public sealed class PostPlayCurrencyUI : Component
{
    public required CurrencyType CurrencyType { get; init; }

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
