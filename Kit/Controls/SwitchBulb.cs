using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using PDLX.Kit.Motion;

namespace PDLX.Kit.Controls;

/// <summary>The bulb of a switch: runs to the right and lights up when it is switched on.</summary>
internal sealed class SwitchBulb : UiComponent
{
    private const float MoveSeconds = 0.12f;

    private static readonly Color Off = Color.FromHex(0x6B6472);

    private Glide place = new(0f);

    public required Toggle Toggle { get; set; }

    /// <summary>How far the bulb moves to either side of the middle.</summary>
    public required float Way { get; set; }

    protected override void OnEnabled()
    {
        place.JumpTo(Toggle.IsOn ? 1f : 0f);
        Show();
    }

    protected override void Update()
    {
        place.GoTo(Toggle.IsOn ? 1f : 0f);
        if (!place.IsMoving)
            return;

        place.Advance(Clock.UnscaledDeltaTime, MoveSeconds);
        Show();
    }

    private void Show()
    {
        Rect.AnchoredPosition = new Vector2(Way * ((2f * place.Value) - 1f), 0f);
        GetComponent<Image>()!.Color = Color.Lerp(Off, Palette.Chalk, place.Value);
    }
}
