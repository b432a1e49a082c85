/*
 * Adds an info button to a scene object and opens a tip through TipsService when it is clicked.
 */
using Engine.Injection;
using Lattix.DependencyInjection;
using PDLX.Kit.Controls;

namespace PDLX.Tips;

/// <summary>Opens a tip when the button on its object is pressed.</summary>
public sealed class TipButton : Component, IInjectOnLoad
{
    /// <summary>
    /// Read at the click, so it may still be set on the component that AddTipButton returns.
    /// </summary>
    public string TipId { get; set; } = "";

    [InjectedProperty]
    private TipsService Tips { get; set; } = null!;

    public void ShowTip() => Tips.ShowTip(TipId, "tipButton");
}

public static class TipButtonTemplate
{
    public static TipButton AddTipButton(this SceneObject place, string tipId = "")
    {
        var tip = place.AddComponent(new TipButton { TipId = tipId });
        place.AddIconButton("info").Clicked.Bind(tip.ShowTip);
        return tip;
    }
}
