using Engine.Drawing;

namespace Engine.UI.Graphics;

/// <summary>Where a graphic stands in its canvas, and what it painted last.</summary>
internal sealed class GraphicView(Graphic graphic)
{
    private readonly PaintedQuads painted = new();
    private IAtlas? atlas;
    private int atlasGeneration;
    private int placeVersion;
    private int materialVersion;
    private float alpha;
    private int culledAtPlace;
    private int culledAtShape;

    public Graphic Graphic { get; } = graphic;

    public CanvasGroup? Group { get; private set; }

    public Mask? Mask { get; private set; }

    /// <summary>Called when the canvas has put its graphics in order anew.</summary>
    public void Enter(CanvasGroup? group, Mask? mask)
    {
        if (Mask != mask)
            culledAtShape = -1;
        (Group, Mask) = (group, mask);
    }

    /// <summary>Finds out whether masks hide the graphic, and says so when that has changed.</summary>
    public void UpdateCulling()
    {
        var mask = Graphic.IsMaskable ? Mask : null;
        var shape = mask?.ShapeVersion ?? 0;
        if (culledAtShape == shape && culledAtPlace == Graphic.Rect.PlaceVersion)
            return;

        var isCulled = mask is not null && !mask.ScreenBounds.Overlaps(Graphic.FindScreenBounds());
        (culledAtShape, culledAtPlace) = (shape, Graphic.Rect.PlaceVersion);
        if (Graphic.Renderer.IsCulled == isCulled)
            return;

        Graphic.Renderer.IsCulled = isCulled;
        Graphic.ReportCulled(isCulled);
    }

    public void Show(Painter painter, Canvas canvas, QuadRecorder recorder)
    {
        var shownAlpha = Graphic.Renderer.Alpha * (Group?.TotalAlpha ?? 1f);
        if (shownAlpha <= 0f || Graphic.Renderer.IsCulled)
            return;

        if (IsStale(painter.Atlas, shownAlpha))
            Paint(painter.Atlas, canvas, shownAlpha, recorder);

        painter.Clip = Graphic.IsMaskable ? Mask?.Shape : null;
        if (canvas.Mode == CanvasMode.Overlay)
            painted.AddTo(painter);
        else
            painted.AddProjectedTo(painter, canvas.ToClipSpace, canvas.WindowSize);
    }

    private bool IsStale(IAtlas nowAtlas, float nowAlpha) =>
        Graphic.IsDirty || placeVersion != Graphic.Rect.PlaceVersion || alpha != nowAlpha
        || atlas != nowAtlas || atlasGeneration != nowAtlas.Generation || materialVersion != (Graphic.Material?.Values.Version ?? 0);

    private void Paint(IAtlas nowAtlas, Canvas canvas, float nowAlpha, QuadRecorder recorder)
    {
        Graphic.IsDirty = false;
        (atlas, atlasGeneration, alpha) = (nowAtlas, nowAtlas.Generation, nowAlpha);
        materialVersion = Graphic.Material?.Values.Version ?? 0;

        var toCanvas = canvas.ToPixels(Graphic.Rect);
        placeVersion = Graphic.Rect.PlaceVersion;
        recorder.Record(Graphic, nowAtlas, toCanvas, canvas.ScaleFactor, nowAlpha, painted);
    }
}
