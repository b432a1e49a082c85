namespace Lattix.DesignConsole.Screens;

/// <summary>Keeps tokens out of screenshots and recordings. A copy button still gives the whole token.</summary>
internal static class SecretText
{
    private const int ShownCharacters = 4;

    /// <summary>Enough to see that there is a token, and when it changes.</summary>
    public static string Mask(string? secret) =>
        string.IsNullOrEmpty(secret) ? ""
        : secret.Length > 4 * ShownCharacters ? $"********{secret[^ShownCharacters..]}"
        : "********";
}
