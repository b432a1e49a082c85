/*
 * Passes three operands to a typed delegate, evaluating a, b and c in this order with one context,
 * so that c sees what a assigned.
 */
namespace Lattix.Util.VKS.Expressions;

/// <param name="constant">The function gives the same result for the same operands.</param>
public sealed class TernaryExpression<TFirst, TSecond, TThird, TResult>(
    Func<TFirst?, TSecond?, TThird?, TResult?> function,
    ITypedEvaluatorExpression<TFirst> a,
    ITypedEvaluatorExpression<TSecond> b,
    ITypedEvaluatorExpression<TThird> c,
    bool constant
) : AbstractEvaluatorExpression<TResult>
{
    /// <summary>
    /// Constant operands are not enough: a function that returns random numbers must still run on
    /// each evaluation.
    /// </summary>
    public override bool IsConstant => constant && a.IsConstant && b.IsConstant && c.IsConstant;

    public override TResult? GetValue(ref EvaluatorVariables? context) =>
        function(a.GetValue(ref context), b.GetValue(ref context), c.GetValue(ref context));

    public override string ToString() => $"{function.Method.Name}({a}, {b}, {c})";

    protected override ITypedEvaluatorExpression<TResult> CreateNonConstant() =>
        new TernaryExpression<TFirst, TSecond, TThird, TResult>(function, a.Condense(), b.Condense(), c.Condense(), constant);
}
