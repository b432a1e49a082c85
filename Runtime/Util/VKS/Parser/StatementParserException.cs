namespace Lattix.Util.VKS.Parser;

/// <summary>A mistake in the text of a program.</summary>
public sealed class StatementParserException : Exception
{
    public StatementParserException() { }

    /// <param name="position">How far the parser had come in the text.</param>
    public StatementParserException(string message, string text, int position)
        : base(message)
    {
        Position = position;
        Line = 1 + text.AsSpan(0, position).Count('\n');
    }

    public int Position { get; }

    /// <summary>1 for the first.</summary>
    public int Line { get; }
}
