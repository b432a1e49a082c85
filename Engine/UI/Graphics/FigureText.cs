using Engine.Drawing;
using Engine.Text;

namespace Engine.UI.Graphics;

/// <summary>
/// Shows a frequently changing number with fixed-width digits. Unlike a <see cref="Label"/>, it does not allocate when the number
/// changes.
/// </summary>
public sealed class FigureText : Graphic
{
    private const int MostCharacters = 32;

    private static readonly Dictionary<char, string> Letters = [];

    [Serialized]
    private char[] characters = new char[MostCharacters];

    [Serialized]
    private int count;

    /// <summary>The current text. For frequent changes call <see cref="Show"/>, which does not allocate.</summary>
    public string Text
    {
        get => new(characters, 0, count);
        set => Show(value);
    }

    /// <summary>The text has one line, and its size stays as it is.</summary>
    public TextStyle Style
    {
        get;
        set => SetLook(ref field, value with { FixedDigits = true, Wraps = false, AutoSize = null });
    } = TextStyle.Default;

    /// <summary>Rim, shadow and gradient of the letters.</summary>
    public TextLook? Look
    {
        get;
        set => SetLook(ref field, value);
    }

    protected override float Overhang => Style.Size / 2f;

    private ReadOnlySpan<char> Written => characters.AsSpan(0, count);

    /// <param name="text">Whatever goes beyond 32 characters is left out.</param>
    public void Show(ReadOnlySpan<char> text)
    {
        text = text[..Math.Min(text.Length, MostCharacters)];
        if (text.SequenceEqual(Written))
            return;

        text.CopyTo(characters);
        count = text.Length;
        MarkDirty();
    }

    protected internal override void Paint(Painter painter)
    {
        var width = 0f;
        foreach (var character in Written)
            width += Lay(character).Size.X;

        var area = Area;
        var room = area.Width - width;
        var x =
            area.X
            + (
                Style.Horizontal switch
                {
                    HorizontalAlignment.Right => room,
                    HorizontalAlignment.Center => room / 2f,
                    _ => 0f,
                }
            );
        var top = area.Center.Y + (Style.Size * TextLayout.LineHeight / 2f);
        foreach (var character in Written)
        {
            var letter = Lay(character);
            painter.Draw(letter, new Vector2(x, top), Color, Look);
            x += letter.Size.X;
        }
    }

    private TextLayout Lay(char character)
    {
        if (!Letters.TryGetValue(character, out var letter))
            Letters[character] = letter = character.ToString();
        return World.Text.Lay(letter, Style, new Vector2(float.PositiveInfinity));
    }
}
