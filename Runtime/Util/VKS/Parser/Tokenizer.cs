namespace Lattix.Util.VKS.Parser;

/// <summary>A cursor over the text of a program.</summary>
internal sealed class Tokenizer(string text)
{
    public string Str => text;

    /// <summary>The next unread character.</summary>
    public int Pos { get; private set; }

    /// <summary>True when nothing but white space and comments is left, which are skipped.</summary>
    public bool IsDone
    {
        get
        {
            ConsumeWhitespaceAndComments();
            return Pos == text.Length;
        }
    }

    /// <summary>Takes the words in order, all or none, with any white space and comments before each.</summary>
    public bool Consume(params ReadOnlySpan<string> words)
    {
        var start = Pos;
        foreach (var word in words)
        {
            ConsumeWhitespaceAndComments();
            if (!IsAt(word))
            {
                Pos = start;
                return false;
            }

            Pos += word.Length;
        }

        return true;
    }

    /// <summary>Whether <see cref="Consume"/> would take the words.</summary>
    public bool CanConsume(params ReadOnlySpan<string> words)
    {
        var start = Pos;
        var can = Consume(words);
        Pos = start;
        return can;
    }

    /// <summary>Takes the text up to the index.</summary>
    public string ConsumeTo(int end)
    {
        var start = Pos;
        Pos = end;
        return text[start..end];
    }

    public void Advance(int count) => Pos += count;

    private static bool IsNameCharacter(char character) => char.IsLetterOrDigit(character) || character == '_';

    /// <summary>A word is not found at the beginning of a longer one.</summary>
    private bool IsAt(string word)
    {
        var rest = text.AsSpan(Pos);
        return rest.StartsWith(word) && !(IsNameCharacter(word[^1]) && rest.Length > word.Length && IsNameCharacter(rest[word.Length]));
    }

    private void ConsumeWhitespaceAndComments()
    {
        while (Pos < text.Length)
        {
            var rest = text.AsSpan(Pos);
            if (char.IsWhiteSpace(rest[0]))
                Pos++;
            else if (rest is ['/', '/', ..])
                SkipPast("\n");
            else if (rest is ['/', '*', ..])
                SkipPast("*/");
            else
                return;
        }
    }

    private void SkipPast(string terminator)
    {
        var end = text.IndexOf(terminator, Pos + 2, StringComparison.Ordinal);
        Pos = end < 0 ? text.Length : end + terminator.Length;
    }
}
