/*
 * Reads the formula once from left to right and writes operands at once, while operators wait on a
 * stack until a weaker operator, a closing bracket or the end releases them. Take picks the
 * handler by character, with the kind of the last token deciding between meanings, such as sign or
 * subtraction. Each handler leaves position on the last character it used, because the loop in
 * Convert steps on from there. A second stack keeps the argument counts of nested calls. The state
 * is not reset, so an instance converts one formula.
 */
using System.Text;

namespace Lattix.Util.VKS.Parser;

/// <summary>
/// Turns one formula into its reverse-Polish text. What is malformed becomes a text that does not parse.
/// The form of the text is fixed, because conditions are stored in it.
/// </summary>
internal sealed class InfixConverter(string infix, bool logErrors)
{
    private readonly StringBuilder output = new(infix.Length + 16);
    private readonly Stack<Operator> operators = new();

    /// <summary>One entry for each open parenthesis.</summary>
    private readonly Stack<Parenthesis> parentheses = new();

    private int position;
    /// <summary>
    /// Arguments ended so far in the innermost call. The last one has no comma behind it and is
    /// added at the closing parenthesis.
    /// </summary>
    private int argumentCount;
    private TokenType last = TokenType.None;

    private enum TokenType
    {
        None,

        /// <summary>A sign that belongs to the operand behind it.</summary>
        PartialArgument,
        Argument,
        Operator,
        Function,
        Method,
        ParameterSeparator,
    }

    private TokenType Call => parentheses.TryPeek(out var innermost) ? innermost.Call : TokenType.None;

    private char Next => position + 1 < infix.Length ? infix[position + 1] : '\0';

    public string Convert()
    {
        for (; position < infix.Length; position++)
            Take(infix[position]);
        while (operators.TryPop(out var rest))
            Append(rest);
        // Outside texts a tab has been copied with the operand, and here it becomes the separating
        // blank; within them it is already %09.
        return output.Replace('\t', ' ').ToString().Trim();
    }

    private void Take(char character)
    {
        switch (character)
        {
            case ' ' or '\n' or '\r':
                EndOperand();
                break;
            case '"':
                TakeText();
                break;
            case '(':
                OpenParenthesis();
                break;
            case ')':
                CloseParenthesis();
                break;
            case ']':
                CloseIndex();
                break;
            // With no call directly around it, a comma falls through to the operators and chains
            // evaluations.
            case ',' when last == TokenType.Argument && Call != TokenType.None:
                argumentCount++;
                last = TokenType.ParameterSeparator;
                break;
            case '/' when Next is '/' or '*':
                SkipComment();
                break;
            // In "a - -1" the first minus follows an operand and is an operator; the second
            // follows an operator and is written directly in front of the 1, giving "a -1 -".
            case '+' or '-' when Next != character && last is not (TokenType.Argument or TokenType.PartialArgument):
                BeginOperand();
                output.Append(character);
                last = TokenType.PartialArgument;
                break;
            case '@':
                TakeOperator(TokenType.Function);
                break;
            // Only straight behind "=>" does "$" begin a method name; otherwise it is the first
            // character of an operand, a context value.
            case '$' when last == TokenType.Operator && operators.TryPeek(out var call) && TextOf(call) is "=>":
                TakeOperator(TokenType.Method);
                break;
            case '!'
            or '#'
            or '{'
            or '~'
            or ','
            or '+'
            or '-'
            or '%'
            or '&'
            or '*'
            or '/'
            or ':'
            or '<'
            or '='
            or '>'
            or '?'
            or '['
            or '^'
            or '|':
                TakeOperator(TokenType.Operator);
                break;
            default:
                TakeOperand();
                break;
        }
    }

    private void TakeOperand()
    {
        BeginOperand();
        var start = position;
        while (char.IsAsciiLetterOrDigit(Next) || Next is '.' or '_')
            position++;
        output.Append(infix, start, position + 1 - start);
        last = TokenType.Argument;
    }

    private void TakeText()
    {
        BeginOperand();
        var start = position + 1;
        do
        {
            // A quote behind a backslash does not end the text. IndexOf gives -1 for a missing
            // end, which stops the loop, and the rest of the formula is then the text.
            position = infix.IndexOf('"', position + 1);
        } while (position > 0 && infix[position - 1] == '\\');

        if (position < 0)
            position = infix.Length;
        var text = infix[start..position].Replace("\\\"", "\"");
        // Escaping turns blanks into %20, so a text stays one word between the blanks of the
        // output.
        output.Append('"').Append(Uri.EscapeDataString(text)).Append('"');
        last = TokenType.Argument;
    }

    private void SkipComment()
    {
        var terminator = Next == '/' ? "\n" : "*/";
        var end = infix.IndexOf(terminator, position + 2, StringComparison.Ordinal);
        position = end < 0 ? infix.Length : end + terminator.Length - 1;
        EndOperand();
    }

    private void OpenParenthesis()
    {
        BeginOperand();
        var isCall = last is TokenType.Function or TokenType.Method;
        // The outer call's count is saved for EndCall to restore. Plain parentheses leave the
        // running count alone, as they may stand within an argument.
        parentheses.Push(new Parenthesis(isCall ? last : TokenType.None, argumentCount));
        if (isCall)
            argumentCount = 0;
        operators.Push(new Operator(position, 1, 0));
        last = TokenType.None;
    }

    private void CloseParenthesis()
    {
        if (last == TokenType.Argument && Call != TokenType.None)
            argumentCount++;

        EndInfixParentheses();
        operators.TryPop(out _);
        // Below the "(" lies the name that was called. The parenthesis entry is popped only after
        // EndCall, which reads the kind of call and the outer count from it.
        if (Call != TokenType.None && operators.TryPop(out var function))
            EndCall(TextOf(function));
        parentheses.TryPop(out _);
        last = TokenType.Argument;
    }

    private void EndCall(ReadOnlySpan<char> name)
    {
        AppendSpaceIfNeeded();
        output.Append(name);
        if (Call == TokenType.Method || TakesAnyNumberOfArguments(Operators.GetBaseFunctionName(name)))
            output.Append('$').Append(argumentCount);
        argumentCount = parentheses.Peek().OuterArgumentCount;
    }

    private bool TakesAnyNumberOfArguments(ReadOnlySpan<char> function)
    {
        if (EvaluatorFunctions.TryGetFunctionProperties(function, out var properties))
            return properties.Varargs;

        ExpressionParser.Warn(logErrors, $"Function can't be found: {function}");
        return false;
    }

    private void CloseIndex()
    {
        // The "[" is itself the index operator, written behind its operands: "a[i + 1]" gives "a i
        // 1 + [". Without one, the whole stack ends up emptied.
        while (operators.TryPop(out var inner))
        {
            Append(inner);
            if (TextOf(inner) is "[")
            {
                last = TokenType.Argument;
                return;
            }
        }

        ExpressionParser.Warn(logErrors, "Mismatched brackets in expression: Found ']' without a matching '['.");
        last = TokenType.Argument;
    }

    private void TakeOperator(TokenType type)
    {
        BeginOperand();
        var text = infix.AsSpan(position);
        text = text[..Operators.LengthOfFirst(text)];
        var precedence = Operators.Precedence(text);
        var isRightAssociative = Operators.RightAssociative(text);
        // Operators that bind tighter, or equally when they group from the left, already have
        // their operands: "a - b - c" gives "a b - c -". A "[" stops this whatever its precedence.
        while (
            operators.TryPeek(out var top)
            && TextOf(top) is not "["
            && (top.Precedence > precedence || (top.Precedence == precedence && !isRightAssociative))
        )
        {
            Append(operators.Pop());
        }

        if (text is ":")
            EndInnerConditional();

        // A postfix operator leaves last at Argument, so that in "i++ - 1" the minus is taken as
        // an operator and not as a sign.
        var isPostfix = last == TokenType.Argument && Operators.CanBePostfix(text);
        if (!isPostfix)
            last = type;
        AppendSpaceIfNeeded();
        operators.Push(new Operator(position, text.Length, precedence, isPostfix));
        position += text.Length - 1;
    }

    /// <summary>A ":" ends every conditional that already has its own, and belongs to the one before them: "a ? b ? 1 : 2 : 3".</summary>
    private void EndInnerConditional()
    {
        while (IsInSecondBranch())
        {
            Operator inner;
            do
            {
                inner = operators.Pop();
                Append(inner);
            } while (TextOf(inner) is not "?" && operators.TryPeek(out var next) && TextOf(next) is not ("(" or "["));
        }
    }

    private bool IsInSecondBranch()
    {
        // Enumerating a stack starts at its top, so the innermost open operator decides.
        foreach (var open in operators)
        {
            if (TextOf(open) is ":")
                return true;
            if (TextOf(open) is "?" or "(" or "[")
                return false;
        }

        return false;
    }

    /// <summary>The first operand behind a separating comma ends the argument before it.</summary>
    private void BeginOperand()
    {
        if (last != TokenType.ParameterSeparator)
            return;

        EndInfixParentheses();
        AppendSpaceIfNeeded();
    }

    /// <summary>A sign stays with its operand, also across a blank.</summary>
    private void EndOperand()
    {
        if (last != TokenType.PartialArgument)
            AppendSpaceIfNeeded();
    }

    private void EndInfixParentheses()
    {
        while (operators.TryPeek(out var top) && TextOf(top) is not "(")
            Append(operators.Pop());
    }

    private void Append(Operator op)
    {
        var text = TextOf(op);
        // The ":" only delimits the branches; the "?" alone stands for the conditional.
        if (text is ":")
            return;

        AppendSpaceIfNeeded();
        output.Append(text);
        // The repeated character tells "i++", written "+++", from "++i", written "++".
        if (op.IsPostfix)
            output.Append(text[0]);
    }

    private void AppendSpaceIfNeeded()
    {
        if (output.Length == 0 || output[^1] != ' ')
            output.Append(' ');
    }

    private ReadOnlySpan<char> TextOf(Operator op) => infix.AsSpan(op.Start, op.Length);

    /// <param name="Start">Where its text begins in the formula.</param>
    private readonly record struct Operator(int Start, int Length, int Precedence, bool IsPostfix = false);

    /// <param name="Call">Whether it holds the arguments of a function or method.</param>
    private readonly record struct Parenthesis(TokenType Call, int OuterArgumentCount);
}
