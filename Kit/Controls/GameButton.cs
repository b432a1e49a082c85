using Engine.UI;
using Engine.UI.Controls;
using Engine.UI.Graphics;
using PDLX.Kit.Motion;
using PDLX.Kit.Sounds;
using static PDLX.Kit.Sounds.ButtonClickSound;

namespace PDLX.Kit.Controls;

/// <summary>A styled button with its title, icon and price.</summary>
public sealed class GameButton : UiComponent
{
    private const float PriceHeight = 0.66f;
    private const float PriceText = 0.54f;

    private bool isShownDisabled;

    public required Button Button { get; set; }

    /// <summary>The container of title, icon and price; it moves when the button is pressed.</summary>
    public required SceneObject Content { get; set; }

    public Label? Title { get; set; }

    public Image? Icon { get; set; }

    public PriceLabel? Price { get; set; }

    /// <summary>The band of light that crosses race buttons.</summary>
    public SceneObject? Sheen { get; set; }

    public UiEvent Clicked => Button.Clicked;

    public required ButtonStyle Style
    {
        get;
        set
        {
            field = value;
            if (IsAttached && IsActiveAndEnabled)
                ShowStyle();
        }
    }

    /// <summary>Adds a dark chip with what a press costs.</summary>
    public GameButton WithPrice(string icon, int amount)
    {
        var height = MathF.Round(Placement.WindowArea(Rect).Height * PriceHeight);
        var chip = Content.Cell(height: height);
        chip.AddSurface(Surfaces.Chip, leans: true).IsHitTarget = false;
        Price = chip.AddPrice(icon, amount, MathF.Round(height * PriceText), margin: 14);
        return this;
    }

    /// <summary>Changes what a press sounds like.</summary>
    public GameButton Sounding(ButtonSoundType kind)
    {
        SceneObject.GetOrAddComponent<ButtonClickSound>().ClickType = kind;
        return this;
    }

    /// <summary>Shakes the button red, to show that the action is not available.</summary>
    public void Refuse() => SceneObject.GetOrAddComponent<Refusal>().Play();

    protected override void OnEnabled() => ShowStyle();

    protected override void Update()
    {
        if (Button.State == ControlState.Disabled != isShownDisabled)
            ShowStyle();
    }

    private void ShowStyle()
    {
        isShownDisabled = !Button.CanInteract;
        var text = isShownDisabled ? Style.DisabledText : Style.Text;
        if (Title is not null)
            Title.Color = text;
        if (Icon is not null)
            Icon.Color = text;
        if (GetComponent<Image>() is { } surface)
            surface.Sprite = Style.Surface;
        Button.Look = Style.Look;
        if (Style == ButtonStyle.Race)
            Sheen ??= Motion.Sheen.AddTo(SceneObject);
        if (Sheen is not null)
            Sheen.IsActive = Style == ButtonStyle.Race && !isShownDisabled;
    }
}
