using Engine.Drawing;
using Engine.UI.Events;
using Engine.UI.Graphics;
using Engine.UI.Layout;

namespace Engine.UI;

/// <summary>What all canvases of a world share.</summary>
public sealed class UiSystem
{
    private readonly List<Canvas> canvases = [];
    private readonly List<Canvas> fromFront = [];

    internal UiSystem(World world)
    {
        Events = new EventSystem(world);
        FocusFrame = new FocusFrame(Events);

        // Lay out first, so that components which read sizes in their first frame get the final ones.
        world.FrameBegan += UpdateLayouts;
        world.PicturePrepares += Update;
        world.Layers.Add(FocusFrame);
    }

    public EventSystem Events { get; }

    public FocusFrame FocusFrame { get; }

    internal QuadRecorder Recorder { get; } = new();

    /// <summary>Updates the sizes, layouts and clipping of all canvases now. This also happens in every frame before drawing.</summary>
    public void Update()
    {
        UpdateLayouts();
        for (var i = 0; i < canvases.Count; i++)
        {
            if (canvases[i].IsRoot)
                canvases[i].Content.Update();
        }
    }

    private void UpdateLayouts()
    {
        for (var i = 0; i < canvases.Count; i++)
        {
            if (!canvases[i].IsRoot)
                continue;

            canvases[i].FitWindow();
            LayoutPass.Update(canvases[i].Rect);
        }
    }

    /// <summary>The root canvases, from front to back. The list is reused by the next call.</summary>
    internal List<Canvas> FindRootsFromFront()
    {
        fromFront.Clear();
        foreach (var canvas in canvases)
        {
            if (!canvas.IsRoot)
                continue;

            var place = 0;
            while (place < fromFront.Count && ScreenLayers.IsAbove(fromFront[place], canvas))
                place++;
            fromFront.Insert(place, canvas);
        }

        return fromFront;
    }

    internal void Add(Canvas canvas) => canvases.Add(canvas);

    internal void Remove(Canvas canvas) => canvases.Remove(canvas);
}
