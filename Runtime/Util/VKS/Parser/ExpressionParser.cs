/*
 * Leads formula text to an evaluable tree in two steps: InfixConverter rewrites infix as
 * reverse-Polish text, and RPNReader builds the tree from that. The infix methods only put the
 * first step in front of their RPN counterparts, and the function variants hand out the GetValue
 * method of the resulting tree. Failures travel as values, an empty text after the first step and
 * null after the second, so callers need not catch what reading throws. The remembered context
 * types are shared between parses, and the untyped RPN method decides at its start whether they
 * survive.
 */
using System.Runtime.CompilerServices;
using Lattix.Util.VKS.Expressions;

namespace Lattix.Util.VKS.Parser;

/// <summary>A parsed formula as a function of its variables.</summary>
public delegate T? EvaluatorFunc<T>(EvaluatorVariables? context = null);

/// <summary>
/// Turns formula text into expression trees. What does not parse gives null, or a tree of the default value where a type is
/// asked for; with logErrors the log says why.
/// </summary>
public static partial class ExpressionParser
{
    /// <summary>The reverse-Polish form of a formula, in which conditions are stored.</summary>
    public static string ParseInfixToRPN(string infix, bool logErrors) =>
        CheckLength(infix, logErrors) ? new InfixConverter(infix, logErrors).Convert() : "";

    public static IEvaluatorExpression? ParseRPNToExpression(string? rpn, bool logErrors)
    {
        if (string.IsNullOrEmpty(rpn) || !CheckLength(rpn, logErrors))
            return null;

        // Forgetting happens before reading, so what this parse notes stays available after it.
        // While a TypeMemory is held the flag is false, and the types gathered earlier are kept.
        if (ShouldClearSuspectedContextValueTypes)
            suspectedContextValueTypes.Clear();

        using var run = ScriptRun.Enter();
        try
        {
            return new RPNReader(rpn, logErrors).Read();
        }
        catch (Exception failure)
        {
            // Constant parts are computed while they are read, and some cannot be, such as "Math.PI = 3".
            Warn(logErrors, $"Invalid expression; {failure.Message} - {rpn}");
            return null;
        }
    }

    public static ITypedEvaluatorExpression<T> ParseRPNToExpression<T>(string? rpn, bool logErrors)
    {
        var expression = ParseRPNToExpression(rpn, logErrors);
        if (expression is ITypedEvaluatorExpression<T> typed)
            return typed;
        // A truth value passes as a number, so a formula of type bool still serves where a double
        // is wanted. No other mismatch is converted.
        if (typeof(T) == typeof(double) && expression is ITypedEvaluatorExpression<bool>)
            return ConversionExpression<T>.Convert(expression);

        // A null tree is not reported again, since the untyped method has dealt with it.
        Warn(
            logErrors && expression is not null,
            $"Invalid expression return type {expression?.GetReturnType()} when looking for {typeof(T)}"
        );
        return new DefaultExpression<T>();
    }

    public static IEvaluatorExpression? ParseInfixToExpression(string infix, bool logErrors) =>
        ParseRPNToExpression(ParseInfixToRPN(infix, logErrors), logErrors);

    public static ITypedEvaluatorExpression<T> ParseInfixToExpression<T>(string infix, bool logErrors) =>
        ParseRPNToExpression<T>(ParseInfixToRPN(infix, logErrors), logErrors);

    public static EvaluatorFunc<object>? ParseRPNToFunction(string? rpn, out bool isConstant, bool logErrors)
    {
        var expression = ParseRPNToExpression(rpn, logErrors);
        isConstant = expression?.IsConstant ?? false;
        return expression is null ? null : expression.GetValue;
    }

    public static EvaluatorFunc<T> ParseRPNToFunction<T>(string? rpn, out bool isConstant, bool logErrors)
    {
        var expression = ParseRPNToExpression<T>(rpn, logErrors);
        isConstant = expression.IsConstant;
        return expression.GetValue;
    }

    public static EvaluatorFunc<object>? ParseInfixToFunction(string infix, out bool isConstant, bool logErrors) =>
        ParseRPNToFunction(ParseInfixToRPN(infix, logErrors), out isConstant, logErrors);

    public static EvaluatorFunc<T> ParseInfixToFunction<T>(string infix, out bool isConstant, bool logErrors) =>
        ParseRPNToFunction<T>(ParseInfixToRPN(infix, logErrors), out isConstant, logErrors);

    internal static void Warn(bool isWanted, string text)
    {
        if (isWanted)
            EngineLog.Warning(text);
    }

    /// <inheritdoc cref="Warn(bool, string)"/>
    internal static void Warn(bool isWanted, [InterpolatedStringHandlerArgument(nameof(isWanted))] ref WarningText text)
    {
        if (isWanted)
            EngineLog.Warning(text.ToStringAndClear());
    }

    /// <summary>
    /// The limit itself is still allowed. The reverse-Polish text is measured as well and can be
    /// the longer one, because texts are escaped in it: é grows from one character to the six of
    /// %C3%A9.
    /// </summary>
    private static bool CheckLength(string text, bool logErrors)
    {
        var isShortEnough = text.Length <= ScriptLimits.FormulaLength;
        Warn(logErrors && !isShortEnough, $"A formula of {text.Length} characters is too long");
        return isShortEnough;
    }
}
