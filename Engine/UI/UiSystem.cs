using Engine.UI.Events;
using Engine.UI.Graphics;
using Engine.UI.Layout;

namespace Engine.UI;

/// <summary>What all canvases of a world share.</summary>
public sealed class UiSystem
{
    private readonly List<Canvas> canvases = [];

    internal UiSystem(World world)
    {
        Events = new EventSystem(world);
        world.PicturePrepares += Update;
    }

    public EventSystem Events { get; }

    /// <summary>All that run, also those that are part of others.</summary>
    public IReadOnlyList<Canvas> Canvases => canvases;

    internal QuadRecorder Recorder { get; } = new();

    /// <summary>Brings sizes, layouts and clipping of all canvases up to date now. Each frame does so by itself before its picture.</summary>
    public void Update()
    {
        for (var i = 0; i < canvases.Count; i++)
        {
            var canvas = canvases[i];
            if (canvas.Root != canvas)
                continue;

            canvas.FitWindow();
            LayoutPass.Update(canvas.Rect);
            canvas.Content.Update();
        }
    }

    internal void Add(Canvas canvas) => canvases.Add(canvas);

    internal void Remove(Canvas canvas) => canvases.Remove(canvas);
}
