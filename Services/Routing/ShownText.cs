namespace PDLX.Server.Routing;

/// <summary>Judges the texts that other players are shown.</summary>
internal static class ShownText
{
    /// <returns>False for a blank text, and for one that is too long or has control characters, such as line breaks.</returns>
    public static bool IsFit(string text, int maxLength) =>
        text.Length <= maxLength && !string.IsNullOrWhiteSpace(text) && !text.Any(char.IsControl);
}
