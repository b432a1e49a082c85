using Engine.Injection;
using Engine.UI;
using Engine.UI.Events;
using Lattix.Actions;
using Lattix.DependencyInjection;

namespace PDLX.Kit.Dragging;

/// <summary>
/// Lets the <see cref="IDraggable"/> on or above its object be dragged. A drop target finds this component on
/// <see cref="PointerEvent.DragHandler"/>, reads <see cref="Payload"/> and calls <see cref="ConsumeDroppedImage"/>.
/// </summary>
public sealed class DraggableImage : UiComponent, IInjectOnLoad, IBeginDragHandler, IDragHandler, IEndDragHandler
{
    private const float SnapBackSeconds = 0.125f;
    private const float FallbackSnapDistance = 64f;

    private RectTransform? source;
    private RectTransform? proxy;
    private int pointerId;
    private bool isConsumed;
    private bool wasReleased;

    public event Action? DragStarted;

    /// <summary>Raised once a drag, when the copy is let go.</summary>
    public event Action? DragEnded;

    /// <summary>Raised once a drag: when a target accepts the item, or else when the copy is gone.</summary>
    public event Action? Consumed;

    [NotSerialized]
    public object? Payload { get; private set; }

    public float DragScale { get; set; } = 1f;

    [InjectedProperty]
    private IInstantiator DI { get; set; } = null!;

    public void OnBeginDrag(PointerEvent pointer)
    {
        Payload = null;
        if (Canvas is not { } canvas || SceneObject.GetComponentInParent<IDraggable>() is not { } item || !item.CanBeginDrag())
            return;

        Payload = item.GetDragPayloadForDrop();
        source = item.DragSourceRect;
        proxy = DragProxy.Create(source, canvas.Root, DragScale, DI);
        pointerId = pointer.PointerId;
        isConsumed = wasReleased = false;
        OnDrag(pointer);
        DragStarted?.Invoke();
    }

    public void OnDrag(PointerEvent pointer)
    {
        if (proxy?.ParentRect is { } canvas && canvas.TryFindWorldPoint(pointer.Position, pointer.PressCamera, out var point))
            proxy.Position = point;
    }

    public void OnEndDrag(PointerEvent pointer) => EndDrag(maySnapBack: !isConsumed);

    public void ConsumeDroppedImage()
    {
        if (proxy is null || isConsumed)
            return;

        isConsumed = true;
        Consumed?.Invoke();
    }

    /// <summary>Ends a drag whose release was never reported, as when Escape resets the pointer.</summary>
    protected override void LateUpdate()
    {
        if (proxy is null)
            return;

        if (wasReleased)
            EndDrag(maySnapBack: false);
        wasReleased = World.Devices.FindTouch(pointerId) is not { IsPressed: true };
    }

    protected override void OnDisabled() => EndDrag(maySnapBack: false);

    private void EndDrag(bool maySnapBack)
    {
        if (proxy is not { } copy)
            return;

        proxy = null;
        if (maySnapBack && IsFarFromSource(copy))
            copy.SceneObject.AddAction(
                copy.MoveTo(SnapBackSeconds, source!.TransformPoint(new Vector3(source.Rect.Center, 0f))).ThenRun(Remove)
            );
        else
            Remove();
        DragEnded?.Invoke();

        void Remove()
        {
            copy.SceneObject.Destroy();
            if (!isConsumed && proxy is null)
                Consumed?.Invoke();
        }
    }

    private bool IsFarFromSource(RectTransform copy)
    {
        var scale = Vector3.Distance(copy.TransformPoint(Vector3.Zero), copy.TransformPoint(Vector3.UnitX));
        var reach = Math.Max(copy.Size.X, copy.Size.Y) * scale;
        return Vector3.Distance(source!.Position, copy.Position) >= (reach < 1f ? FallbackSnapDistance * scale : reach);
    }
}
