using Engine.UI;
using Engine.UI.Graphics;

namespace PDLX.Services;

/// <summary>A short notice that slides in over the others, and out again by itself.</summary>
public class SimpleToast : UiComponent, IToast
{
    /// <summary>Units between two toasts, and between the first one and the window's edge.</summary>
    private const float StackSpacing = 30f;

    /// <summary>Just outside the window.</summary>
    private const int HiddenIndex = -1;

    /// <summary>The share of the remaining distance that it moves per second.</summary>
    private const float SlideSpeed = 10f;

    private const double SlideOutSeconds = 1.0;

    /// <summary>In units. A longer text takes several lines.</summary>
    private const float LongestLine = 660f;

    private readonly TaskCompletionSource dismissal = new();
    private Vector2 targetPosition;
    private double? dismissAt;
    private double? destroyAt;

    public event Action? Dismissed;

    public required Label Text { get; set; }

    public void Initialize(string title)
    {
        Text.Text = title;
        var lineWidth = Math.Min(World.Text.Measure(title, Text.Style).X, LongestLine);
        Rect.SizeDelta += new Vector2(Math.Max(0f, lineWidth - Text.Rect.Rect.Width), 0f);
        SetStackIndex(HiddenIndex);
        Rect.AnchoredPosition = targetPosition;
    }

    public void SetStackIndex(int index) =>
        targetPosition = Rect.AnchoredPosition with { Y = ((Rect.Rect.Height + StackSpacing) * index) + StackSpacing };

    /// <summary>Replaces an earlier schedule.</summary>
    public void ScheduleDismiss(float delaySeconds) => dismissAt = Clock.Time + delaySeconds;

    public Task WaitForDismissalAsync() => dismissal.Task;

    public void Dismiss()
    {
        TellDismissed();
        SceneObject.MoveToBack();
        SetStackIndex(HiddenIndex);
        (dismissAt, destroyAt) = (null, Clock.Time + SlideOutSeconds);
    }

    protected override void Update()
    {
        Rect.AnchoredPosition += (targetPosition - Rect.AnchoredPosition) * Math.Clamp(Clock.DeltaTime * SlideSpeed, 0f, 1f);
        if (dismissAt <= Clock.Time)
            Dismiss();
        else if (destroyAt <= Clock.Time)
            SceneObject.Destroy();
    }

    protected override void OnDestroyed() => TellDismissed();

    private void TellDismissed()
    {
        Dismissed?.Invoke();
        Dismissed = null;
        dismissal.TrySetResult();
    }
}
