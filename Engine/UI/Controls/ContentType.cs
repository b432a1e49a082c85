namespace Engine.UI.Controls;

/// <summary>What may be typed into a field.</summary>
public enum ContentType
{
    Standard,
    Autocorrected,
    IntegerNumber,
    DecimalNumber,
    Alphanumeric,
    Name,
    EmailAddress,

    /// <summary>Anything, shown as dots.</summary>
    Password,

    /// <summary>Digits, shown as dots.</summary>
    Pin,

    /// <summary>Only the field's filter decides.</summary>
    Custom,
}

internal static class ContentTypeExtensions
{
    public static bool IsHidden(this ContentType type) => type is ContentType.Password or ContentType.Pin;

    /// <summary>Whether a character may stand at a place of a text.</summary>
    public static bool Allows(this ContentType type, char character, Func<string> text, int place) =>
        type switch
        {
            ContentType.IntegerNumber => char.IsAsciiDigit(character) || IsSign(character, text, place),
            ContentType.DecimalNumber => char.IsAsciiDigit(character)
                || IsSign(character, text, place)
                || (character == '.' && !text().Contains('.')),
            ContentType.Alphanumeric => char.IsAsciiLetterOrDigit(character),
            ContentType.Name => char.IsLetter(character) || (character is ' ' or '\'' or '-' && place > 0),
            ContentType.EmailAddress when character == '@' => !text().Contains('@'),
            ContentType.EmailAddress => char.IsAsciiLetterOrDigit(character) || "!#$%&'*+-/=?^_`{|}~.".Contains(character),
            ContentType.Pin => char.IsAsciiDigit(character),
            _ => true,
        };

    private static bool IsSign(char character, Func<string> text, int place) => character == '-' && place == 0 && !text().StartsWith('-');
}
