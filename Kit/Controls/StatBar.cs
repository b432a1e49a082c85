using Engine.UI;
using Engine.UI.Graphics;
using PDLX.Kit.Motion;

namespace PDLX.Kit.Controls;

/// <summary>How much a part gives, and how much more it would give.</summary>
public sealed class StatBar : UiComponent
{
    private const float FillSeconds = 0.5f;

    private Glide value = new(0f);
    private Glide total = new(0f);

    public required Image Fill { get; set; }

    /// <summary>Reaches behind the fill.</summary>
    public required Image Gain { get; set; }

    /// <param name="share">Of the bar, from 0 to 1.</param>
    /// <param name="gain">What comes on top of it.</param>
    public void Show(float share, float gain = 0f)
    {
        value.GoTo(share);
        total.GoTo(share + gain);
    }

    protected override void OnEnabled()
    {
        value.JumpTo(Fill.FillAmount);
        total.JumpTo(Gain.FillAmount);
    }

    protected override void Update()
    {
        if (!value.IsMoving && !total.IsMoving)
            return;

        value.Advance(Clock.UnscaledDeltaTime, FillSeconds);
        total.Advance(Clock.UnscaledDeltaTime, FillSeconds);
        (Fill.FillAmount, Gain.FillAmount) = (value.Value, total.Value);
    }
}
