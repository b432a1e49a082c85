using System.Collections;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Events;

namespace PDLX.Menu.Shop;

/// <summary>Scrolls the view on its object to a section. The player's own scrolling interrupts it.</summary>
public sealed class ShopScroller : Component, IScrollHandler, IBeginDragHandler, IPointerDownHandler
{
    public required ScrollView View { get; init; }

    /// <summary>Brings the target's upper edge to that of the view, as far as the content reaches.</summary>
    /// <param name="speed">1 crosses the whole content in a second.</param>
    public void ScrollToTarget(RectTransform? target, float speed)
    {
        StopScrolling();
        View.StopMovement();
        if (target.IsAlive() && IsActiveAndEnabled)
            StartRoutine(Scroll(target, speed));
    }

    public void StopScrolling() => StopAllRoutines();

    /// <summary>How far the target's upper edge lies above that of the view, in units; negative when it is below.</summary>
    public float HeightAboveView(RectTransform target) =>
        View.Rect.InverseTransformPoint(target.TransformPoint(new Vector3(0f, target.Rect.Top, 0f))).Y - View.Rect.Rect.Top;

    public void OnScroll(PointerEvent pointer) => StopScrolling();

    public void OnBeginDrag(PointerEvent pointer) => StopScrolling();

    public void OnPointerDown(PointerEvent pointer) => StopScrolling();

    private IEnumerator Scroll(RectTransform target, float speed)
    {
        var hiddenHeight = View.Content!.Size.Y - View.Rect.Size.Y;
        if (hiddenHeight <= 0f)
            yield break;

        var position = View.NormalizedPosition.Y;
        var goal = Math.Clamp(position + (HeightAboveView(target) / hiddenHeight), 0f, 1f);
        while (position != goal)
        {
            var step = speed * Clock.UnscaledDeltaTime;
            position = Math.Clamp(goal, position - step, position + step);
            View.NormalizedPosition = View.NormalizedPosition with { Y = position };
            yield return null;
        }
    }
}
