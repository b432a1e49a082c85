/*
 * Shows an icon beside an amount; Show replaces both together and falls back to chalk when the
 * icon has no colour of its own.
 */
using System.Globalization;
using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Kit.Icons;

namespace PDLX.Kit.Controls;

/// <summary>An icon with an amount.</summary>
public sealed class PriceLabel : UiComponent
{
    public required Image Icon { get; set; }

    public required Label Amount { get; set; }

    /// <param name="icon">One of <see cref="GameIcons"/>.</param>
    public void Show(string icon, int amount)
    {
        (Icon.Sprite, Icon.Color) = (GameIcons.Find(icon), GameIcons.ColorOf(icon) ?? Palette.Chalk);
        // The invariant culture writes 12500 as "12,500" in every locale.
        Amount.Text = amount.ToString("N0", CultureInfo.InvariantCulture);
    }
}
