using System.Globalization;
using Engine.Json;
using Lattix.Util.Collections;

namespace Lattix.Util.Net;

/// <summary>
/// Turns the flat keys and texts of hosted remote configuration into maps within maps: dots and double underscores in a key
/// lead from one map into the next.
/// </summary>
public static class BackendRemoteConfigUtil
{
    /// <summary>How far a text is searched for its first sign of JSON.</summary>
    private const int ExaminedCharacters = 8;

    /// <summary>A text that is a number, a JSON object or a JSON array is stored as such.</summary>
    public static void AddToDictionary(IDictionary<string, object?> map, string key, string value) => Put(map, key, ToValue(key, value));

    /// <summary>Replaces whatever stands in the way.</summary>
    public static void Put(IDictionary<string, object?> map, string key, object? value)
    {
        var path = key.Replace("__", ".").Split('.');
        map.CreateChildDictionary(path.AsSpan(..^1))[path[^1]] = value;
    }

    public static bool LooksLikeJSONObject(string text) => FindFirstSigns(text) is ['{', '"' or '}', ..];

    public static bool LooksLikeJSONArray(string text) => FindFirstSigns(text) is ['[', ..];

    private static object ToValue(string key, string value)
    {
        if (long.TryParse(value, NumberStyles.Integer, CultureInfo.InvariantCulture, out var whole))
            return whole;
        if (double.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out var real) && double.IsFinite(real))
            return real;
        if (value.Length < 2 || !(LooksLikeJSONObject(value) || LooksLikeJSONArray(value)))
            return value;

        try
        {
            return JsonText.Parse(value) ?? value;
        }
        catch (FormatException mistake)
        {
            // Plain texts begin with a bracket too, as in "[Beta] New cars".
            if (LooksLikeJSONObject(value))
                Log.E($"The remote configuration of {key} is no JSON and stays a text. {mistake.Message}");
            return value;
        }
    }

    private static string FindFirstSigns(string text) =>
        string.Concat(text.Take(ExaminedCharacters).Where(character => !char.IsWhiteSpace(character)));
}
