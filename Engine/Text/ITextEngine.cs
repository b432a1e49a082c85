namespace Engine.Text;

/// <summary>Measures and places text. Needs no window: the same layout serves tests and the screen. For the main thread only.</summary>
public interface ITextEngine
{
    /// <summary>The icons, colours and styles that texts can name.</summary>
    TextLibrary Library { get; }

    /// <param name="size">The box to fill; an infinite part sets no limit.</param>
    TextLayout Lay(string text, TextStyle style, Vector2 size);

    /// <summary>The preferred size of a text within a width.</summary>
    Vector2 Measure(string text, TextStyle style, float maxWidth = float.PositiveInfinity);

    /// <summary>True when the font itself or the icon table can show the character.</summary>
    bool CanDraw(int codePoint);
}
