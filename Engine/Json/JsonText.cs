namespace Engine.Json;

/// <summary>JSON text from plain values, and back.</summary>
public static class JsonText
{
    /// <summary>
    /// Writes maps with text keys, lists, numbers, texts, booleans and null. Anything else is written as its own text, so an
    /// enumeration value gives its name.
    /// </summary>
    /// <param name="indent">What one level is indented by, such as a tab; null writes no white space at all.</param>
    public static string Write(object? value, string? indent = null)
    {
        using var writer = new JsonWriter(indent);
        writer.WriteValue(value);
        return writer.ToString();
    }

    /// <exception cref="FormatException">The text is not JSON; the message says where.</exception>
    public static object? Parse(ReadOnlySpan<char> text) => new JsonReader(text).ReadAll();

    /// <summary>Parses a text; returns false when it is not JSON.</summary>
    public static bool TryParse(ReadOnlySpan<char> text, out object? value)
    {
        try
        {
            value = Parse(text);
            return true;
        }
        catch (FormatException)
        {
            value = null;
            return false;
        }
    }

    /// <summary>Parses a JSON object; returns null for any other text.</summary>
    public static JsonMap? TryParseMap(ReadOnlySpan<char> text) => TryParse(text, out var value) ? value as JsonMap : null;

    /// <summary>Parses a JSON array; returns null for any other text.</summary>
    public static List<object?>? TryParseList(ReadOnlySpan<char> text) => TryParse(text, out var value) ? value as List<object?> : null;
}
