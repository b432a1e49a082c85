using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Kit.Controls;

namespace PDLX.Menu.Loading;

/// <summary>Lights the starting tree with the progress of the load.</summary>
public sealed class LoadingLights : UiComponent
{
    /// <summary>Its fill amount is the progress.</summary>
    public required Image Progress { get; set; }

    public required StartingTree Tree { get; set; }

    protected override void Update() => Tree.Progress = Progress.FillAmount;
}
