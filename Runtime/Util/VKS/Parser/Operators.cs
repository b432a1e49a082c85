namespace Lattix.Util.VKS.Parser;

/// <summary>The operators of the script language: how tightly they bind, and which text is one.</summary>
internal static class Operators
{
    public const int CallPrecedence = int.MaxValue;

    /// <summary>0 for what is no operator.</summary>
    public static int Precedence(ReadOnlySpan<char> op) =>
        op switch
        {
            "," => 1,
            "=" or "+=" or "-=" or "*=" or "/=" or "&=" or "|=" or "^=" or "??=" => 2,
            "?" or ":" or "?:" => 3,
            "??" => 4,
            "||" => 5,
            "&&" => 6,
            "|" => 7,
            "^" => 8,
            "&" => 9,
            "==" or "!=" or "~=" => 10,
            "<" or ">" or "<=" or ">=" => 11,
            "<<" or ">>" => 12,
            "+" or "-" => 13,
            "*" or "/" or "%" => 14,
            "**" => 15,
            "!" or "~" or "#" or "{" => 16,
            "++" or "--" or "+++" or "---" => 17,
            "->" or "=>" or "[" => 18,
            ['@', ..] when EvaluatorFunctions.ValidFunctionName(op) => CallPrecedence,
            ['$', .. var method] when method.Length > 0 && !method.ContainsAny("$ ()") => CallPrecedence,
            ['{', .., '}'] => 16,
            _ => 0,
        };

    public static bool RightAssociative(ReadOnlySpan<char> op) =>
        op is "!" or "~" or "++" or "--" or "**" or ['{', .., '}'] || Precedence(op) is >= 2 and <= 4;

    public static int OperandCount(ReadOnlySpan<char> op) =>
        op is "?" ? 3
        : Precedence(op) is 16 or 17 ? 1
        : 2;

    public static bool CanBePostfix(ReadOnlySpan<char> op) => op is "++" or "--";

    /// <summary>The length of the operator, conversion or function name at the start of the text; the longest one counts.</summary>
    public static int LengthOfFirst(ReadOnlySpan<char> text) =>
        text[0] switch
        {
            '@' or '$' => Math.Max(1, 1 + LengthUntil(text[1..], "$ ()")),
            '{' => LengthOfConversion(text),
            _ => LengthOfSymbol(text),
        };

    /// <summary>The name of a function or method without its type argument and argument count.</summary>
    public static ReadOnlySpan<char> GetBaseFunctionName(ReadOnlySpan<char> functionName)
    {
        var end = functionName.IndexOf('<') is var typeArgument and > 0 ? typeArgument : functionName.LastIndexOf('$');
        return end > 0 ? functionName[..end] : functionName;
    }

    private static int LengthUntil(ReadOnlySpan<char> text, ReadOnlySpan<char> ends) =>
        text.IndexOfAny(ends) is var end and >= 0 ? end : text.Length;

    private static int LengthOfSymbol(ReadOnlySpan<char> text)
    {
        // "+++" and "---" exist only in reverse-Polish text.
        var length = 1;
        while (length < text.Length && Precedence(text[..(length + 1)]) > 0 && text[..(length + 1)] is not ("+++" or "---"))
            length++;
        return length;
    }

    /// <summary>A type name in braces, such as "{int[]}"; 1 when the braces hold anything else.</summary>
    private static int LengthOfConversion(ReadOnlySpan<char> text)
    {
        for (var i = 1; i < text.Length; i++)
        {
            var character = text[i];
            if (character == '}')
                return i + 1;

            var isAllowed =
                char.IsLetterOrDigit(character)
                || character is '.' or '_'
                || (i > 1 && character is ',' or '[')
                || (i > 2 && text[(i - 1)..] is ['[', ']', '}', ..]);
            if (!isAllowed)
                break;
        }

        return 1;
    }
}
