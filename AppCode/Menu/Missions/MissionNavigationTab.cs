using Engine.UI;

namespace PDLX.Menu.Missions;

/// <summary>The button for one section of the missions panel.</summary>
public sealed class MissionNavigationTab : UiComponent
{
    /// <summary>The section that it scrolls to.</summary>
    public required RectTransform Target { get; init; }

    /// <summary>The amber face, which fades in over the resting one.</summary>
    public required CanvasGroup ChosenFace { get; init; }

    /// <param name="selection">From 0 to 1.</param>
    public void Show(float selection, float scale)
    {
        ChosenFace.Alpha = selection;
        Rect.SetShownOffset(Vector2.Zero, scale);
    }
}
