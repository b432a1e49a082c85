using Engine.Drawing;
using Engine.Rendering;
using Engine.Text;
using Engine.UI.Layout;

namespace Engine.UI.Graphics;

/// <summary>Shows a text.</summary>
public sealed class Label : Graphic, ILayoutElement
{
    private TextLayout? layout;
    private Vector2 layoutRoom;
    private Vector2 preferredSize;
    private bool isInLayout;

    public string Text
    {
        get;
        set => SetText(ref field, value ?? "");
    } = "";

    /// <summary>All settings of the text at once; the properties below change single ones.</summary>
    public TextStyle Style
    {
        get;
        set => SetText(ref field, value);
    } = TextStyle.Default;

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

    /// <summary>When off, tags are shown literally. Turn it off for text from other players.</summary>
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

    /// <summary>Rim, shadow and gradient of the letters.</summary>
    public TextLook? Look
    {
        get;
        set => SetLook(ref field, value);
    }

    public Margins Margins
    {
        get;
        set => SetText(ref field, value);
    }

    /// <summary>How many characters are shown, for texts that appear letter by letter.</summary>
    public int MaxVisibleCharacters
    {
        get;
        set => SetLook(ref field, value);
    } = int.MaxValue;

    /// <summary>The text with every letter in its place, for the label's present size.</summary>
    public TextLayout Layout
    {
        get
        {
            var room = TextArea.Size;
            if (layout is null || layoutRoom != room)
                (layout, layoutRoom) = (TextEngine.Lay(Text, Style, room), room);
            return layout;
        }
    }

    float ILayoutElement.PreferredWidth => preferredSize.X;

    float ILayoutElement.PreferredHeight => preferredSize.Y;

    protected override float Overhang => Layout.FontSize / 2f;

    private Rect TextArea => Margins.Inside(Area);

    private ITextEngine TextEngine => (SceneObject.Scene?.World ?? World.Current).Text;

    /// <summary>The link under a point of the window; none where there is no link.</summary>
    public string? LinkAt(Vector2 screenPoint, Camera? camera = null) =>
        ToText(screenPoint, camera) is { } point
            ? Layout.Links.Cast<TextLink?>().FirstOrDefault(link => link!.Value.Area.Contains(point))?.Id
            : null;

    /// <summary>The link closest to a point of the window; none in a text without links.</summary>
    public string? NearestLink(Vector2 screenPoint, Camera? camera = null) =>
        ToText(screenPoint, camera) is { } point && Layout.Links.Count > 0
            ? Layout.Links.MinBy(link => link.Area.DistanceTo(point)).Id
            : null;

    /// <summary>The character of the text closest to a point of the window.</summary>
    public int CharacterAt(Vector2 screenPoint, Camera? camera = null) =>
        ToText(screenPoint, camera) is { } point ? Layout.IndexAt(point) : 0;

    void ILayoutElement.CalculateWidths()
    {
        isInLayout = true;
        preferredSize.X = MathF.Ceiling(TextEngine.Measure(Text, Style).X) + Margins.Left + Margins.Right;
    }

    void ILayoutElement.CalculateHeights() =>
        preferredSize.Y = TextEngine.Measure(Text, Style, Math.Max(TextArea.Width, 0f)).Y + Margins.Top + Margins.Bottom;

    protected internal override void Paint(Painter painter)
    {
        var area = TextArea;
        painter.Draw(ShownLayout, new Vector2(area.X, area.Top), Color, Look);
    }

    private TextLayout ShownLayout =>
        MaxVisibleCharacters >= Text.Length
            ? Layout
            : Layout with
            {
                Glyphs = [.. Layout.Glyphs.Where(glyph => glyph.TextIndex < MaxVisibleCharacters)],
                Icons = [.. Layout.Icons.Where(icon => icon.TextIndex < MaxVisibleCharacters)],
            };

    private Vector2? ToText(Vector2 screenPoint, Camera? camera)
    {
        if (!Rect.TryFindPoint(screenPoint, camera, out var point))
            return null;

        var area = TextArea;
        return point - new Vector2(area.X, area.Top);
    }

    private void SetText<T>(ref T setting, T value)
    {
        if (EqualityComparer<T>.Default.Equals(setting, value))
            return;

        setting = value;
        layout = null;
        MarkDirty();

        // A label that no layout has measured, such as a counter, must not trigger a layout in every frame.
        if (isInLayout)
            MarkLayoutDirty();
        isInLayout = false;
    }
}
