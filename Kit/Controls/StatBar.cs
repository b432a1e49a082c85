using Engine.UI;
using Engine.UI.Graphics;

namespace PDLX.Kit.Controls;

/// <summary>The bar of a car's stat, with a second fill for a previewed gain.</summary>
public sealed class StatBar : UiComponent
{
    public required Image Fill { get; set; }

    /// <summary>Drawn behind <see cref="Fill"/>, up to the value plus the gain.</summary>
    public required Image Gain { get; set; }
}
