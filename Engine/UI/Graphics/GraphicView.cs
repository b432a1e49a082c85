/*
 * Keeps the quads a graphic painted last and reuses them until something they depend on changes.
 * Enter supplies the group and mask, UpdateCulling compares the graphic's bounds with the mask,
 * and Show and IsHit rely on the resulting flag. Show lets Refresh keep, shift or record the
 * quads, then hands them to the painter.
 */
using Engine.Drawing;
using Engine.Rendering;

namespace Engine.UI.Graphics;

/// <summary>Where a graphic stands in its canvas, and what it painted last.</summary>
internal sealed class GraphicView(Graphic graphic)
{
    private readonly PaintedQuads painted = new();
    private IAtlas? atlas;
    private int atlasGeneration;
    private int materialVersion;
    private Color tint;
    private Rect area;
    private Matrix3x2 place;
    private int placeVersion;
    private bool isMoving;
    private int culledAtPlace;
    private int culledAtShape;

    public Graphic Graphic { get; } = graphic;

    public CanvasGroup? Group { get; private set; }

    public Mask? Mask { get; private set; }

    /// <summary>Called when the canvas has put its graphics in order anew.</summary>
    public void Enter(CanvasGroup? group, Mask? mask)
    {
        // Version numbers of two masks may coincide, so the remembered one is dropped to force a
        // new test.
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

        // Without a mask this is false, so a graphic that leaves its mask is shown again.
        var isCulled = mask is not null && !mask.ScreenBounds.Overlaps(Graphic.FindScreenBounds());
        (culledAtShape, culledAtPlace) = (shape, Graphic.Rect.PlaceVersion);
        if (Graphic.Renderer.IsCulled == isCulled)
            return;

        // Set before the report, so that handlers already read the new state.
        Graphic.Renderer.IsCulled = isCulled;
        Graphic.ReportCulled(isCulled);
    }

    public bool IsHit(Vector2 screenPoint, Camera? camera)
    {
        // A graphic without a group passes the last test.
        if (!Graphic.IsHitTarget || Graphic.Renderer.IsCulled || Group is { BlocksAllHits: false })
            return false;
        if (Graphic.IsMaskable && Mask is { } mask && !mask.Contains(screenPoint))
            return false;

        return Graphic.Rect.TryFindPoint(screenPoint, camera, out var point) && Graphic.IsHit(point);
    }

    public void Show(Painter painter, Canvas canvas, QuadRecorder recorder)
    {
        var renderer = Graphic.Renderer;
        // The alphas multiply: 0.8, 0.5 and a group's 0.5 give 0.2. At 0 the method returns before
        // Refresh, so the dirty flag waits until the graphic is visible again.
        var shownTint = renderer.Tint.WithAlpha(renderer.Tint.A * renderer.Alpha * (Group?.TotalAlpha ?? 1f));
        if (shownTint.A <= 0f || renderer.IsCulled)
            return;

        Refresh(painter.Atlas, canvas, shownTint, recorder);
        painter.Clip = Graphic.IsMaskable ? Mask?.Shape : null;
        if (canvas.Mode == CanvasMode.Overlay)
            painted.AddTo(painter);
        else
            painted.AddProjectedTo(painter, canvas.ToClipSpace, canvas.WindowSize);
    }

    private void Refresh(IAtlas nowAtlas, Canvas canvas, in Color nowTint, QuadRecorder recorder)
    {
        var hasMoved = placeVersion != Graphic.Rect.PlaceVersion;
        var isStale =
            Graphic.IsDirty
            || tint != nowTint
            || atlas != nowAtlas
            || atlasGeneration != nowAtlas.Generation
            || materialVersion != (Graphic.Material?.Values.Version ?? 0);
        // The first frame at rest has neither moved nor become stale; isMoving alone lets it
        // through to be recorded at its final place.
        if (!hasMoved && !isStale && !isMoving)
            return;

        var (placeBefore, placeNow) = (place, canvas.ToPixels(Graphic.Rect));
        (place, placeVersion) = (placeNow, Graphic.Rect.PlaceVersion);

        // Letters stand on whole pixels, which would make them tremble on their way. While a graphic moves, its quads glide
        // along with it; when it has come to rest it is painted once more.
        isMoving = hasMoved && !isStale && Graphic.MovesWithPlace && area == Graphic.Area && IsShift(placeBefore, placeNow);
        if (isMoving)
        {
            // The shift counts from the previous call, which is why place is updated even when
            // nothing is recorded.
            painted.Move(placeNow.Translation - placeBefore.Translation);
            return;
        }

        area = Graphic.Area;
        // Cleared before recording, so a change made while painting still asks for another
        // repaint.
        Graphic.IsDirty = false;
        (atlas, atlasGeneration, tint) = (nowAtlas, nowAtlas.Generation, nowTint);
        materialVersion = Graphic.Material?.Values.Version ?? 0;
        recorder.Record(Graphic, nowAtlas, placeNow, canvas.ScaleFactor, nowTint, painted);
    }

    /// <summary>
    /// Compared exactly: after any turn or scaling, shifting the old quads would no longer be
    /// right.
    /// </summary>
    private static bool IsShift(in Matrix3x2 before, in Matrix3x2 now) =>
        before.M11 == now.M11 && before.M12 == now.M12 && before.M21 == now.M21 && before.M22 == now.M22;
}
