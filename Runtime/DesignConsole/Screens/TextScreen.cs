/*
 * Escapes each text once, on construction, so that markup characters in it are shown rather than
 * interpreted.
 */
using Engine.Text;

namespace Lattix.DesignConsole.Screens;

/// <summary>A screen of fixed, plain texts.</summary>
internal sealed class TextScreen : DesignConsoleScreen
{
    public TextScreen(string windowTitle, params IEnumerable<string> texts)
        : base(windowTitle)
    {
        foreach (var text in texts)
            AddText(Markup.Escape(text));
    }
}
