using System.Linq.Expressions;

namespace Lattix.Util.VKS.Expressions;

/// <summary>A formula as machine code.</summary>
public delegate T? Evaluation<T>(ref EvaluatorVariables? context);

/// <summary>
/// Turns trees into machine code, which gives the same values several times faster. Making it takes about as long as some
/// thousand evaluations, so only formulas in steady use get it, and nobody waits for it.
/// </summary>
public static class FormulaCompiler
{
    internal const int WorthwhileEvaluations = 500;

    public static Evaluation<T> Compile<T>(ITypedEvaluatorExpression<T> formula)
    {
        var context = Expression.Parameter(typeof(EvaluatorVariables).MakeByRefType(), "context");
        return Expression.Lambda<Evaluation<T>>(Part(formula, context), context).Compile();
    }

    internal static void CompileInBackground<T>(ITypedEvaluatorExpression<T> formula, Action<Evaluation<T>> use) =>
        ThreadPool.UnsafeQueueUserWorkItem(_ => use(Compile(formula)), null);

    /// <summary>A call of the function that a node computes with.</summary>
    internal static Expression Call(Delegate function, params ReadOnlySpan<Expression> arguments) => function.Method.IsStatic && function.Target is null
        ? Expression.Call(function.Method, arguments.ToArray())
        : Expression.Invoke(Expression.Constant(function), arguments.ToArray());

    internal static Expression Part<T>(ITypedEvaluatorExpression<T> node, ParameterExpression context) =>
        ((AbstractEvaluatorExpression<T>)node).Compile(context);

    /// <summary>The truth of a number.</summary>
    internal static Expression Truth(ITypedEvaluatorExpression<double> node, ParameterExpression context) =>
        Expression.Call(((Func<double, bool>)NumberUtil.IsNonZero).Method, Part(node, context));
}
