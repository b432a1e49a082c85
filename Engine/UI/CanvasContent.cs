using Engine.Drawing;
using Engine.UI.Events;
using Engine.UI.Graphics;

namespace Engine.UI;

/// <summary>The graphics of a canvas in drawing order. The list is rebuilt only when objects or components have changed.</summary>
internal sealed class CanvasContent(Canvas canvas)
{
    private readonly List<GraphicView> graphics = [];
    private readonly List<GraphicView> maskedGraphics = [];
    private readonly List<CanvasGroup> groups = [];
    private readonly List<Mask> masks = [];
    private int treeVersion = -1;

    /// <summary>Brings order, fades and clipping up to date.</summary>
    public void Update()
    {
        if (treeVersion != canvas.Rect.TreeVersion)
            Collect();

        foreach (var group in groups)
            group.FindTotalAlpha();
        foreach (var mask in masks)
            mask.UpdateShape();
        for (var i = 0; i < maskedGraphics.Count; i++)
            maskedGraphics[i].UpdateCulling();
    }

    public void Show(Painter painter, QuadRecorder recorder)
    {
        if (treeVersion != canvas.Rect.TreeVersion)
            Update();
        for (var i = 0; i < graphics.Count; i++)
            graphics[i].Show(painter, canvas, recorder);
    }

    /// <summary>Adds what a pointer meets at a point of the window, from the front to the back.</summary>
    public void FindHits(Vector2 screenPoint, List<UiHit> into)
    {
        if (treeVersion != canvas.Rect.TreeVersion)
            Update();

        var camera = canvas.Mode == CanvasMode.World ? canvas.Camera : null;
        if (canvas.Mode == CanvasMode.World && !camera.IsAlive())
            return;

        for (var i = graphics.Count - 1; i >= 0; i--)
        {
            if (graphics[i].IsHit(screenPoint, camera))
                into.Add(new UiHit(graphics[i].Graphic.SceneObject, graphics[i].Graphic, canvas));
        }
    }

    private void Collect()
    {
        treeVersion = canvas.Rect.TreeVersion;
        graphics.Clear();
        maskedGraphics.Clear();
        groups.Clear();
        masks.Clear();
        Collect(canvas.SceneObject, null, null);
    }

    private void Collect(SceneObject place, CanvasGroup? group, Mask? mask)
    {
        if (!place.IsActive || place.IsDestroyed)
            return;

        if (place.GetComponent<CanvasGroup>() is { IsEnabled: true } own)
        {
            own.Outer = group;
            groups.Add(group = own);
        }

        var maskInside = mask;
        foreach (var component in place.ComponentList)
        {
            if (component is Mask { IsEnabled: true } inner && canvas.Mode == CanvasMode.Overlay)
            {
                inner.Outer = mask;
                masks.Add(maskInside = inner);
            }
            else if (component is Graphic { IsEnabled: true } graphic)
            {
                Add(graphic.View, group, mask);
            }
        }

        foreach (var child in place.ChildList)
            Collect(child, group, maskInside);
    }

    private void Add(GraphicView view, CanvasGroup? group, Mask? mask)
    {
        view.Enter(group, mask);
        graphics.Add(view);
        if (mask is not null || view.Graphic.Renderer.IsCulled)
            maskedGraphics.Add(view);
    }
}
