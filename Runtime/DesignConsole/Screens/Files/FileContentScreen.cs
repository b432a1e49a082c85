using Engine.Text;

namespace Lattix.DesignConsole.Screens.Files;

/// <summary>Shows a file as text. Only the beginning of a very long one is read, since laying it out would freeze the window.</summary>
internal sealed class FileContentScreen : DesignConsoleScreen
{
    private const int MaxCharacters = 200_000;

    /// <summary>The text is cut into blocks, so that only the visible ones are drawn.</summary>
    private const int CharactersPerBlock = 4000;

    /// <param name="content">Is closed afterwards.</param>
    public FileContentScreen(string windowTitle, Stream content)
        : base(windowTitle)
    {
        using var reader = new StreamReader(content);
        var buffer = new char[MaxCharacters];
        ReadOnlySpan<char> rest = buffer.AsSpan(0, reader.ReadBlock(buffer));
        while (!rest.IsEmpty)
        {
            var block = FirstBlock(rest);
            AddText(Markup.Escape(block.TrimEnd('\n').ToString()));
            rest = rest[block.Length..];
        }

        if (!reader.EndOfStream)
            AddText($"<color=grey>(only the first {MaxCharacters} characters are shown)</color>");
    }

    /// <summary>Ends with a line where it can.</summary>
    private static ReadOnlySpan<char> FirstBlock(ReadOnlySpan<char> text)
    {
        if (text.Length <= CharactersPerBlock)
            return text;

        var lineEnd = text[..CharactersPerBlock].LastIndexOf('\n');
        return text[..(lineEnd < 0 ? CharactersPerBlock : lineEnd + 1)];
    }
}
