using System.Globalization;
using Lattix.Util.VKS.Expressions;

namespace Lattix.Util.VKS.Parser;

/// <summary>Builds the expression tree of one reverse-Polish text.</summary>
internal sealed class RPNReader(string rpn, bool logErrors)
{
    private const NumberStyles DecimalNumber =
        NumberStyles.AllowDecimalPoint | NumberStyles.AllowExponent | NumberStyles.AllowLeadingSign | NumberStyles.AllowTrailingSign;

    private readonly StackOfExpressions stack = new();

    public IEvaluatorExpression? Read()
    {
        foreach (var range in rpn.AsSpan().Split(' '))
        {
            var token = rpn.AsSpan(range);
            if (token.IsEmpty)
                continue;
            if (ReadToken(token) is not { } node)
                return null;
            if (!stack.Push(node))
            {
                ExpressionParser.Warn(logErrors, $"Formula too complex - {rpn}");
                return null;
            }
        }

        ExpressionParser.Warn(logErrors && stack.Count > 1, $"Invalid expression; too many results - {rpn}");
        ExpressionParser.Warn(logErrors && stack.Count == 0, $"Invalid expression; not enough results - {rpn}");
        return stack.Count == 0 ? null : stack.Peek().Condense();
    }

    private IEvaluatorExpression? ReadToken(ReadOnlySpan<char> token)
    {
        var isSigned = token is ['+' or '-', _, ..];
        var sign = isSigned && token[0] == '-' ? -1 : 1;
        var name = isSigned ? token[1..] : token;
        switch (name[0])
        {
            case '.' or (>= '0' and <= '9'):
                return ReadNumber(token, name, sign);
            case '"':
                return new ConstantExpression<string>(Uri.UnescapeDataString(name[1..^1].ToString()));
            case '@'
                when EvaluatorFunctions.TryGetFunctionProperties(Operators.GetBaseFunctionName(name), out var function)
                    && stack.Count >= function.ArgumentCount:
                return ReadCall(token, function) is { } call ? SignExpression.WithSign(call, sign) : null;
            case '$' when token[0] == '$' && token.LastIndexOf('$') > 1:
                return ReadMethod(token);
            case '$':
                return SignExpression.WithSign(CreateContextValue(name.ToString()), sign);
            case '_':
            case var letter when char.IsLetter(letter):
                return SignExpression.WithSign(new VariableExpression(name.ToString()), sign);
            default:
                return ReadOperator(token, name);
        }
    }

    private static IEvaluatorExpression CreateContextValue(string name)
    {
        var type = ExpressionParser.GetSuspectedContextValueType(name);
        return type == typeof(object)
            ? new ContextValueExpression<object>(name)
            : GenericClassInstantiator.CreateGenericInstance(typeof(ContextValueExpression<>), [type], name);
    }

    /// <summary>A text between "&lt;" and "&gt;", or null.</summary>
    private static string? TypeArgumentOf(ReadOnlySpan<char> token) =>
        token.IndexOf('<') is var start and >= 0 && token.IndexOf('>') is var end && end > start
            ? token[(start + 1)..end].ToString()
            : null;

    private IEvaluatorExpression? ReadNumber(ReadOnlySpan<char> token, ReadOnlySpan<char> name, int sign)
    {
        if (name is ['0', 'x' or 'X', .. var digits])
        {
            if (uint.TryParse(digits, NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out var bits))
                return new ConstantExpression<double>((double)(int)bits * sign);

            ExpressionParser.Warn(logErrors, $"Cannot parse hexadecimal number {name}");
            return null;
        }

        var isSingle = token[^1] is 'f' or 'F';
        if (double.TryParse(isSingle ? token[..^1] : token, DecimalNumber, CultureInfo.InvariantCulture, out var number))
            return isSingle ? new ConstantExpression<float>((float)number) : new ConstantExpression<double>(number);

        ExpressionParser.Warn(logErrors, $"Cannot parse number {token}");
        return null;
    }

    private IEvaluatorExpression? ReadCall(ReadOnlySpan<char> token, EvaluatorFunctions.FunctionProperties function)
    {
        var arguments = function.Varargs ? PopArguments(token, token[(token.IndexOf('$') + 1)..]) : PopArguments(function.ArgumentCount);
        return arguments is null
            ? null
            : FunctionExpression.CreateFunctionExpression(
                function.Function,
                logErrors,
                function.Constant,
                arguments,
                returnType: function.ReturnType
            );
    }

    private MethodCallExpression? ReadMethod(ReadOnlySpan<char> token) =>
        PopArguments(token, token[(token.LastIndexOf('$') + 1)..]) is { } arguments
            ? MethodCallExpression.Placeholder(Operators.GetBaseFunctionName(token)[1..].ToString(), TypeArgumentOf(token), arguments)
            : null;

    /// <summary>The arguments of a call that says how many it has.</summary>
    private IEvaluatorExpression[]? PopArguments(ReadOnlySpan<char> token, ReadOnlySpan<char> countText)
    {
        if (!int.TryParse(countText, NumberStyles.None, CultureInfo.InvariantCulture, out var count))
            ExpressionParser.Warn(logErrors, $"Cannot parse argument count {token}");
        else if (stack.Count < count)
            ExpressionParser.Warn(logErrors, $"Insufficient argument stack count for {token}; Need {count}");
        else
            return PopArguments(count);
        return null;
    }

    private IEvaluatorExpression[] PopArguments(int count)
    {
        var arguments = new IEvaluatorExpression[count];
        while (count > 0)
            arguments[--count] = stack.Pop();
        return arguments;
    }

    private IEvaluatorExpression? ReadOperator(ReadOnlySpan<char> token, ReadOnlySpan<char> name)
    {
        var operandCount = Operators.OperandCount(token);
        if (stack.Count < operandCount)
        {
            ExpressionParser.Warn(logErrors, $"Invalid token {name}");
            return null;
        }

        if (operandCount == 3)
            return stack.Peek().GetReturnType() == typeof(string) ? ReadConditional<string>() : ReadConditional<double>();
        if (operandCount == 1)
            return OperatorSelection.ParseOperator(token, stack.Pop(), logErrors);

        var right = stack.Pop();
        var left = stack.Pop();
        var node = OperatorSelection.ParseOperator(token, left, right, logErrors);
        ExpressionParser.Warn(logErrors && node is null, $"No implementation of {left.GetReturnType()} {token} {right.GetReturnType()}");
        return node;
    }

    private ShortCircuitConditionalExpression<T>? ReadConditional<T>() =>
        stack.Pop<T>(logErrors) is { } otherwise && stack.Pop<T>(logErrors) is { } then && stack.Pop<double>(logErrors) is { } condition
            ? new ShortCircuitConditionalExpression<T>(condition, then, otherwise)
            : null;
}
