using System.Linq.Expressions;
using System.Reflection;
using Lattix.Util.Text;
using Lattix.Util.VKS.Parser;

namespace Lattix.Util.VKS.Expressions;

/// <summary>A formula as machine code.</summary>
public delegate T? Evaluation<T>(ref EvaluatorVariables? context);

/// <summary>A node that can put its part into the machine code of a formula.</summary>
internal interface ICompilable
{
    Expression Compile(ParameterExpression context);
}

/// <summary>
/// Compiles expression trees to delegates that run several times faster. Compiling costs as much as a few thousand evaluations, so only
/// frequently used formulas are compiled, in the background.
/// </summary>
public static class FormulaCompiler
{
    internal const int WorthwhileEvaluations = 500;

    private static readonly Expression True = Expression.Constant(1.0);
    private static readonly Expression False = Expression.Constant(0.0);

    private static readonly Dictionary<MethodInfo, ExpressionType> Comparisons = new (
        Func<double, double, double> Function,
        ExpressionType Kind
    )[]
    {
        (NumberOperations.Less, ExpressionType.LessThan),
        (NumberOperations.Greater, ExpressionType.GreaterThan),
        (NumberOperations.LessOrEqual, ExpressionType.LessThanOrEqual),
        (NumberOperations.GreaterOrEqual, ExpressionType.GreaterThanOrEqual),
        (NumberOperations.Equal, ExpressionType.Equal),
        (NumberOperations.NotEqual, ExpressionType.NotEqual),
    }.ToDictionary(static comparison => comparison.Function.Method, static comparison => comparison.Kind);

    public static Evaluation<T> Compile<T>(ITypedEvaluatorExpression<T> formula)
    {
        var context = Expression.Parameter(typeof(EvaluatorVariables).MakeByRefType(), "context");
        return Expression.Lambda<Evaluation<T>>(Part(formula, context), context).Compile();
    }

    /// <summary>If compiling fails, the tree stays in use.</summary>
    internal static void CompileInBackground<T>(ITypedEvaluatorExpression<T> formula, Action<Evaluation<T>> use) =>
        ThreadPool.UnsafeQueueUserWorkItem(
            _ =>
            {
                try
                {
                    use(Compile(formula));
                }
                catch (Exception failure)
                {
                    EngineLog.Exception(failure, formula);
                }
            },
            null
        );

    /// <summary>A call of the function that a node computes with.</summary>
    internal static Expression Call(Delegate function, params ReadOnlySpan<Expression> arguments)
    {
        if (Comparisons.TryGetValue(function.Method, out var comparison))
            return TruthAsNumber(Expression.MakeBinary(comparison, arguments[0], arguments[1]));

        if (function.Method.DeclaringType == typeof(Math))
            return CallWithVariables(function.Method, arguments.ToArray());

        return function.Method.IsStatic && function.Target is null
            ? Expression.Call(function.Method, arguments.ToArray())
            : Expression.Invoke(Expression.Constant(function), arguments.ToArray());
    }

    internal static Expression Part(IEvaluatorExpression node, ParameterExpression context) => ((ICompilable)node).Compile(context);

    /// <summary>1 or 0.</summary>
    internal static Expression TruthAsNumber(Expression truth) => Expression.Condition(truth, True, False);

    /// <summary>The truth of a number; that of a comparison is taken before it becomes one.</summary>
    internal static Expression Truth(ITypedEvaluatorExpression<double> node, ParameterExpression context)
    {
        var number = Part(node, context);
        return number is ConditionalExpression { IfTrue: var yes, IfFalse: var no, Test: var test } && yes == True && no == False
            ? test
            : Expression.Call(((Func<double, bool>)NumberUtil.IsNonZero).Method, number);
    }

    /// <summary>
    /// Evaluates the arguments into variables first: when one argument of Math.Min or Math.Max is NaN, the JIT may skip the other one and
    /// its side effects.
    /// </summary>
    private static BlockExpression CallWithVariables(MethodInfo method, Expression[] arguments)
    {
        var variables = Array.ConvertAll(arguments, static argument => Expression.Variable(argument.Type));
        return Expression.Block(variables, [.. variables.Zip(arguments, Expression.Assign), Expression.Call(method, variables)]);
    }
}
