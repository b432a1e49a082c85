using Lattix.Util.VKS.Expressions;

namespace Lattix.Util;

/// <summary>A parsed formula as a function of its variables.</summary>
public delegate T? EvaluatorFunc<T>(EvaluatorVariables? context = null);

/// <summary>
/// Turns formula text into expression trees. What does not parse gives null, or a tree of the default value where a type is
/// asked for; with logErrors the log says why.
/// </summary>
public static class ExpressionParser
{
    /// <summary>The reverse-Polish form of a formula, in which conditions are stored.</summary>
    public static string ParseInfixToRPN(string infix, bool logErrors) => throw new NotImplementedException();

    public static IEvaluatorExpression? ParseRPNToExpression(string? rpn, bool logErrors) => throw new NotImplementedException();

    public static ITypedEvaluatorExpression<T> ParseRPNToExpression<T>(string? rpn, bool logErrors) => throw new NotImplementedException();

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
}
