namespace Engine.Text;

/// <summary>Helps to put together texts for labels that read tags.</summary>
public static class Markup
{
    /// <summary>Makes a text from a player or a server show as written, whatever tags or escapes it contains.</summary>
    public static string Escape(string text) => text.Replace(@"\", @"\u005C").Replace("<", @"\u003C");
}
