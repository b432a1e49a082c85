using Engine.UI;
using Engine.UI.Graphics;

namespace PDLX.Menu.Shop.Page;

/// <summary>The button for one section of the shop.</summary>
public sealed class ShopSectionTab : UiComponent
{
    /// <summary>The amber face, which fades in over the resting one.</summary>
    public required CanvasGroup ChosenFace { get; init; }

    [NotSerialized]
    public string HeaderId { get; private set; } = "";

    [NotSerialized]
    public RectTransform? Target { get; private set; }

    public void Initialize(ShopSectionHeaderConfigItem header, RectTransform target)
    {
        HeaderId = header.ID;
        Target = target;
        foreach (var label in SceneObject.GetComponentsInChildren<Label>(includeInactive: true))
            label.Text = header.Title;
    }

    /// <param name="selection">From 0 to 1.</param>
    public void Show(float selection, float scale)
    {
        ChosenFace.Alpha = selection;
        Rect.SetShownOffset(Vector2.Zero, scale);
    }
}
