using System.Collections;
using Engine.Frames;
using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Events;
using Engine.UI.Graphics;

namespace PDLX.Kit.Controls;

/// <summary>Reports a long press on the button of its object, and swallows the click that its release would make.</summary>
public sealed class LongPressButton : Component, IPointerDownHandler, IPointerUpHandler, IPointerExitHandler
{
    /// <summary>The indicator stays hidden this long, so that an ordinary click does not flash it.</summary>
    public const float MinimumShortPressDuration = 0.05f;

    private Button? button;
    private Routine? detection;
    private bool swallowsClick;
    private bool isButtonSuspended;

    public float LongPressDuration { get; set; } = 0.5f;

    [Serialized]
    public UiEvent OnLongPress { get; } = new();

    /// <summary>Appears under the pointer during the press.</summary>
    public SceneObject? LongPressIndicator { get; set; }

    /// <summary>Fills up until the press counts as long.</summary>
    public Image? LongPressProgressIndicator { get; set; }

    /// <summary>Makes the button ignore the click of the present press.</summary>
    public void CancelButtonClick() => swallowsClick = true;

    public void OnPointerDown(PointerEvent pointer)
    {
        if (button is { CanInteract: false })
            return;

        swallowsClick = false;
        detection?.Stop();
        detection = StartRoutine(Detect(pointer));
        if (
            LongPressIndicator is { IsUi: true } indicator
            && indicator.Rect.TryFindWorldPoint(pointer.Position, pointer.PressCamera, out var point)
        )
            indicator.Transform.Position = point;
    }

    public void OnPointerUp(PointerEvent pointer)
    {
        if (swallowsClick && button is { IsInteractable: true })
        {
            // The click is dispatched right after this handler, and a button that is switched off ignores it.
            button.IsInteractable = false;
            isButtonSuspended = true;
        }

        EndPress();
    }

    public void OnPointerExit(PointerEvent pointer) => EndPress();

    protected override void OnCreated()
    {
        button = GetComponent<Button>();
        LongPressIndicator?.IsActive = false;
    }

    protected override void LateUpdate() => ResumeButton();

    protected override void OnDisabled()
    {
        EndPress();
        ResumeButton();
    }

    private IEnumerator Detect(PointerEvent pointer)
    {
        if (LongPressIndicator is { } indicator && LongPressProgressIndicator is { } progress)
        {
            yield return new WaitSeconds(MinimumShortPressDuration);
            indicator.IsActive = true;
            for (var share = 0f; share < 1f; share += Clock.DeltaTime / (LongPressDuration - MinimumShortPressDuration))
            {
                progress.FillAmount = share;
                yield return null;
            }

            progress.FillAmount = 1f;
        }
        else
        {
            yield return new WaitSeconds(LongPressDuration);
        }

        // A slow drag may still be over the button when the time is up.
        if (pointer.IsDragging)
        {
            LongPressIndicator?.IsActive = false;
            yield break;
        }

        swallowsClick = true;
        OnLongPress.Invoke();
    }

    private void EndPress()
    {
        swallowsClick = false;
        detection?.Stop();
        LongPressIndicator?.IsActive = false;
    }

    private void ResumeButton()
    {
        if (isButtonSuspended)
            button?.IsInteractable = true;
        isButtonSuspended = false;
    }
}
