using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Kit.Controls;

namespace PDLX.Menu.Loading;

/// <summary>Moves the progress bar smoothly to the load's progress, and lights the starting tree with it.</summary>
public sealed class LoadingLights : UiComponent
{
    /// <summary>An invisible image whose fill amount holds the load's progress.</summary>
    public required Image Share { get; set; }

    public required ProgressBar Bar { get; set; }

    public required StartingTree Tree { get; set; }

    protected override void Update()
    {
        if (Share.FillAmount < Bar.Share)
            Bar.Fill.FillAmount = Share.FillAmount;
        else if (Share.FillAmount > Bar.Share)
            Bar.Share = Share.FillAmount;
        Tree.Progress = Bar.Fill.FillAmount;
    }
}
