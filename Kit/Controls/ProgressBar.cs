using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Kit.Motion;

namespace PDLX.Kit.Controls;

/// <summary>A bar that animates to its value and turns green when full. Setting the fill directly skips the animation.</summary>
public sealed class ProgressBar : UiComponent
{
    private const float FillSeconds = 0.5f;
    private const float FlashSeconds = 0.35f;

    private Glide glide = new(0f);
    private float flash;
    private bool isShownFull;

    public required Image Fill { get; set; }

    /// <summary>Covers the fill for a moment when the bar becomes full.</summary>
    public required Image Flash { get; set; }

    public required Label Text { get; set; }

    /// <summary>The progress from 0 to 1; the bar animates to it.</summary>
    [NotSerialized]
    public float Share
    {
        get => glide.IsMoving ? glide.Target : Fill.FillAmount;
        set
        {
            glide.JumpTo(Fill.FillAmount);
            glide.GoTo(Math.Clamp(value, 0f, 1f));
        }
    }

    /// <summary>Shows "current / total" and animates the bar to that share.</summary>
    public void Show(int count, int total)
    {
        Text.Text = $"{count:N0}/{total:N0}";
        Share = total > 0 ? (float)count / total : 1f;
    }

    protected override void OnEnabled() => ShowColor();

    protected override void Update()
    {
        if (glide.IsMoving)
        {
            glide.Advance(Clock.UnscaledDeltaTime, FillSeconds);
            Fill.FillAmount = glide.Value;
        }

        if (Fill.FillAmount >= 1f != isShownFull)
        {
            ShowColor();
            flash = isShownFull ? 1f : 0f;
            Flash.SceneObject.IsActive = isShownFull;
        }

        if (flash > 0f)
        {
            flash = Math.Max(0f, flash - (Clock.UnscaledDeltaTime / FlashSeconds));
            Flash.Color = Color.White.WithAlpha(flash);
            Flash.SceneObject.IsActive = flash > 0f;
        }
    }

    private void ShowColor()
    {
        isShownFull = Fill.FillAmount >= 1f;
        Fill.Gradient = isShownFull ? Palette.GoAcross : Palette.Heat;
    }
}
