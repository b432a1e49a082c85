using Engine.Drawing;
using Engine.Text;
using Engine.UI.Layout;

namespace Engine.UI.Graphics;

/// <summary>Room between a label's rectangle and its text.</summary>
public readonly record struct Margins(float Left, float Top, float Right, float Bottom);

/// <summary>Shows a text.</summary>
public sealed class Label : Graphic, ILayoutElement
{
    public string Text { get; set => SetText(ref field, value ?? ""); } = "";

    /// <summary>All settings of the text at once; the properties below change single ones.</summary>
    public TextStyle Style { get; set => SetText(ref field, value); } = TextStyle.Default;

    public float FontSize
    {
        get => Style.Size;
        set => Style = Style with { Size = value, AutoSize = null };
    }

    public (float Smallest, float Largest)? AutoSize
    {
        get => Style.AutoSize;
        set => Style = Style with { AutoSize = value };
    }

    public FontWeight Weight
    {
        get => Style.Weight;
        set => Style = Style with { Weight = value };
    }

    public HorizontalAlignment Horizontal
    {
        get => Style.Horizontal;
        set => Style = Style with { Horizontal = value };
    }

    public VerticalAlignment Vertical
    {
        get => Style.Vertical;
        set => Style = Style with { Vertical = value };
    }

    public bool Wraps
    {
        get => Style.Wraps;
        set => Style = Style with { Wraps = value };
    }

    /// <summary>When off, tags are shown as they stand: for whatever other players wrote.</summary>
    public bool IsRich
    {
        get => Style.IsRich;
        set => Style = Style with { IsRich = value };
    }

    public TextOverflow Overflow
    {
        get => Style.Overflow;
        set => Style = Style with { Overflow = value };
    }

    public float CharacterSpacing
    {
        get => Style.CharacterSpacing;
        set => Style = Style with { CharacterSpacing = value };
    }

    /// <summary>Rim, shadow and gradient of the letters.</summary>
    public TextLook? Look { get; set => SetLook(ref field, value); }

    public Margins Margins { get; set => SetText(ref field, value); }

    /// <summary>How many characters are shown, for texts that appear letter by letter.</summary>
    public int MaxVisibleCharacters { get; set => SetLook(ref field, value); } = int.MaxValue;

    protected internal override void Paint(Painter painter)
    {
    }

    private void SetText<T>(ref T setting, T value)
    {
        if (EqualityComparer<T>.Default.Equals(setting, value))
            return;

        setting = value;
        MarkDirty();
        MarkLayoutDirty();
    }
}
