using System.Collections;
using Engine.UI;
using Engine.UI.Events;
using Engine.UI.Graphics;
using Lattix.Actions;
using PDLX.Gameplay.Race;
using PDLX.Gameplay.Timing;
using PDLX.Kit;
using RaceState = PDLX.Gameplay.Race.RacingGameManager.RaceState;

namespace PDLX.Gameplay.Hud;

/// <summary>
/// The launch handle that the player pulls back and releases. A band stretches to it, and a line ahead of the car shows the aim. Only the
/// handle takes the pointer: it reports the requested pull, and is drawn at the actual one.
/// </summary>
public sealed class SlingshotUIController : UiComponent, IPointerDownHandler, IPotentialDragHandler, IDragHandler, IPointerUpHandler
{
    private const float FadeSeconds = 0.25f;
    private const float AimLength = 0.25f;
    private const float DecorationDimming = 0.5f;

    /// <summary>The pull that fully dims the decorations, as a share of the band's rectangle.</summary>
    private const float DimmingWay = 0.2f;

    private static readonly Vector2 Middle = new(0.5f);

    private RacingGameManager raceManager = null!;
    private HumanInputController humanInput = null!;

    /// <summary>From the finger to the handle, as it was grabbed.</summary>
    private Vector2 grabOffset;

    private Vector2 desiredPosition;

    public required CanvasGroup SlingshotCanvasGroup { get; set; }

    /// <summary>Shows where the launch is aimed. It is moved from the HUD onto the road ahead of the car.</summary>
    public required UILineBezierGraphic SlingshotLine { get; set; }

    /// <summary>The handle. It rests on its parent's pivot.</summary>
    public required Graphic SlingshotHandle { get; set; }

    public required UILineBezierGraphic SlingshotStretchyLine { get; set; }

    /// <summary>Decorations that dim as the handle is pulled.</summary>
    public required CanvasGroup ComponentsToFadeOnStart { get; set; }

    public Color Green { get; set; } = Palette.SignalGreen;

    public Color Yellow { get; set; } = Palette.GradeYellow;

    public Color Red { get; set; } = Palette.SignalRed;

    /// <summary>From the handle's rest position to where the finger drags it, in pixels. Valid only while the handle is held.</summary>
    public Vector2 DesiredPullbackVector => desiredPosition - RestPosition;

    public bool IsDragging { get; private set; }

    /// <summary>In pixels, for the window's current size.</summary>
    private Vector2 RestPosition => Flat(SlingshotHandle.Rect.ParentRect!.Position);

    public void Initialize(RacingGameManager gameManager, HumanInputController humanInputController)
    {
        raceManager = gameManager;
        humanInput = humanInputController;
        raceManager.RaceStateChanged += OnRaceStateChanged;
        raceManager.PlayerDisqualified += ShrinkAndHide;
        raceManager.PlayerStartedRace += _ => ShrinkAndHide();
        MoveSlingshotLineToPlayerCar(raceManager.PlayerHumanCar!.AimingLineContainer);
    }

    /// <summary>Waits until the player grabs the handle. Ends at once outside the pull-back phase.</summary>
    public IEnumerator WaitForSlingshotStart() => WaitForGrab(RaceState.PreLaunchPullback);

    /// <summary>Waits until the player grabs the handle again. Ends at once if it is still held, or outside the countdown.</summary>
    public IEnumerator WaitForSlingshotRestartIfNeeded()
    {
        if (!IsDragging)
            yield return WaitForGrab(RaceState.LaunchReady);
    }

    public void StartDragSlingshotHandle(PointerEvent pointer)
    {
        IsDragging = true;
        desiredPosition = Flat(SlingshotHandle.Rect.Position);
        grabOffset = desiredPosition - pointer.Position;
        SlingshotStretchyLine.SceneObject.IsActive = true;
        SlingshotStretchyLine.EndPosition = WorldToStretchyLineNormalized(RestPosition);
    }

    public void DragSlingshotHandle(PointerEvent pointer)
    {
        if (IsDragging)
            desiredPosition = pointer.Position + grabOffset;
    }

    public void ReleaseSlingshotHandle(PointerEvent pointer)
    {
        ResetHandle();
        SlingshotStretchyLine.SceneObject.IsActive = false;
    }

    /// <summary>Fades the control out after the launch or a disqualification.</summary>
    public void ShrinkAndHide()
    {
        var fades =
            new FadeAction(SlingshotCanvasGroup, FadeSeconds, 0f)
            & new FadeAction(SlingshotLine.Renderer, FadeSeconds, 0f)
            & new RunnableBezierAction(FadeSeconds, scales => Rect.SetShownOffset(Vector2.Zero, scales[0]), [1f, 0f]);
        this.AddAction(
            FadeSeconds
                + fades.EaseIn()
                + (
                    () =>
                    {
                        SceneObject.IsActive = false;
                        SlingshotLine.SceneObject.IsActive = false;
                    }
                )
        );
    }

    void IPointerDownHandler.OnPointerDown(PointerEvent pointer) => StartDragSlingshotHandle(pointer);

    void IPotentialDragHandler.OnPotentialDrag(PointerEvent pointer) => pointer.UsesDragThreshold = false;

    void IDragHandler.OnDrag(PointerEvent pointer) => DragSlingshotHandle(pointer);

    void IPointerUpHandler.OnPointerUp(PointerEvent pointer) => ReleaseSlingshotHandle(pointer);

    private static Vector2 Flat(Vector3 position) => new(position.X, position.Y);

    private IEnumerator WaitForGrab(RaceState phase)
    {
        if (raceManager.CurrentRaceState != phase)
            yield break;

        ResetHandle();
        while (!IsDragging)
            yield return null;
    }

    private void ResetHandle()
    {
        IsDragging = false;
        MoveHandle(Vector2.Zero);
    }

    /// <param name="way">From its rest, in pixels.</param>
    private void MoveHandle(Vector2 way) => SlingshotHandle.Rect.Position = new Vector3(RestPosition + way, 0f);

    private void MoveSlingshotLineToPlayerCar(RectTransform? container)
    {
        var line = SlingshotLine.SceneObject;
        line.IsActive = false;
        if (container is null)
            return;

        line.SetParent(container.SceneObject, keepWorldPlacement: false);
        line.Rect.LocalRotation = Quaternion.Identity;
        line.Rect.LocalScale = Vector3.One;
        line.Rect.Stretch();
    }

    private void OnRaceStateChanged(RaceState state)
    {
        if (state == RaceState.PreLaunchPullback)
            ShowSlingshotHandle();
        else if (state == RaceState.LaunchStaging)
            StartRoutine(ShowLaunch());
    }

    private void ShowSlingshotHandle()
    {
        // After a false start the control may still be fading out.
        this.GetActionRunner().RemoveAllActions();
        SceneObject.IsActive = true;
        Rect.SetShownOffset(Vector2.Zero, 1f);
        SlingshotCanvasGroup.Alpha = SlingshotLine.Renderer.Alpha = ComponentsToFadeOnStart.Alpha = 1f;
        SlingshotLine.SceneObject.IsActive = SlingshotStretchyLine.SceneObject.IsActive = false;
        SlingshotHandle.SceneObject.IsActive = true;

        if (SlingshotLine.Canvas is { Mode: CanvasMode.World } road)
        {
            // The line's canvas is detached so that it does not swing with the car.
            road.SceneObject.SetParent(null);
            road.Camera = World.Rendering.MainCamera;
        }
    }

    private IEnumerator ShowLaunch()
    {
        SlingshotLine.SceneObject.IsActive = true;
        while (raceManager.CurrentRaceState is RaceState.LaunchStaging or RaceState.LaunchReady)
        {
            ShowAim();
            ShowPull();
            yield return null;
        }
    }

    private void ShowAim()
    {
        var angle = humanInput.AngleValue;
        SlingshotLine.EndPosition = Middle + new Vector2(angle, AimLength);
        SlingshotLine.Color = humanInput.LaunchAngleWindowRange?.GetResult(angle).Result switch
        {
            QTEResult.Perfect => Green,
            QTEResult.Good => Yellow,
            QTEResult.Early or QTEResult.Late => Red,
            _ => Palette.GradeGrey,
        };
    }

    private void ShowPull()
    {
        MoveHandle(IsDragging ? humanInput.SlingshotVector : Vector2.Zero);
        SlingshotStretchyLine.EndPosition = WorldToStretchyLineNormalized(Flat(SlingshotHandle.Rect.Position));
        var way = Vector2.Distance(SlingshotStretchyLine.EndPosition, Middle);
        ComponentsToFadeOnStart.Alpha = 1f - (DecorationDimming * Math.Clamp(way / DimmingWay, 0f, 1f));
    }

    private Vector2 WorldToStretchyLineNormalized(Vector2 point)
    {
        var line = SlingshotStretchyLine.Rect;
        if (!line.TryFindPoint(point, null, out var local))
            return Middle;

        var size = line.Size;
        return line.Pivot + (local / new Vector2(size.X < 1e-5f ? 1f : size.X, size.Y < 1e-5f ? 1f : size.Y));
    }
}
