using Engine.UI.Controls;
using Engine.UI.Events;
using Engine.UI.Graphics;
using PDLX.Kit.Icons;

namespace PDLX.Menu.Hud.Options;

/// <summary>A volume slider with a loudspeaker that shows how loud it is. It stands on the slider's own object.</summary>
public sealed class HudSettingSlider : Component, IPointerUpHandler
{
    public event Action<float>? ValueChanged;

    /// <summary>Raised at every release of the pointer, also after a click.</summary>
    public event Action? DragEnded;

    public required Slider Slider { get; init; }

    public required Image Icon { get; init; }

    /// <summary>Shows a value without raising <see cref="ValueChanged"/>.</summary>
    public void Refresh(float value)
    {
        Slider.SetSilently(value);
        Icon.Sprite = GameIcons.Find(
            value switch
            {
                <= 0.01f => "speakerOff",
                <= 0.33f => "speakerLow",
                <= 0.66f => "speakerMid",
                _ => "speaker",
            }
        );
    }

    public void ConfigureRange(float minValue, float maxValue, bool wholeNumbers)
    {
        Slider.MinValue = minValue;
        Slider.MaxValue = maxValue;
        Slider.WholeNumbers = wholeNumbers;
    }

    public void OnPointerUp(PointerEvent pointer) => DragEnded?.Invoke();

    protected override void Start() => Slider.Changed.Add(OnChanged);

    private void OnChanged(float value)
    {
        Refresh(value);
        ValueChanged?.Invoke(value);
    }
}
