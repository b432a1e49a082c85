/*
 * Passes the value of one operand to a typed delegate.
 */
namespace Lattix.Util.VKS.Expressions;

/// <param name="constant">The function gives the same result for the same operand.</param>
public sealed class UnaryExpression<TArg, TResult>(Func<TArg?, TResult?> function, ITypedEvaluatorExpression<TArg> a, bool constant)
    : AbstractEvaluatorExpression<TResult>
{
    /// <summary>
    /// Both are needed, as a function with varying results must run each time even for a constant
    /// operand.
    /// </summary>
    public override bool IsConstant => constant && a.IsConstant;

    public override TResult? GetValue(ref EvaluatorVariables? context) => function(a.GetValue(ref context));

    public override string ToString() => $"{function.Method.Name}({a})";

    /// <summary>
    /// Unlike its operand, the rebuilt node is not to be computed in advance, so it is marked as
    /// not constant.
    /// </summary>
    protected override ITypedEvaluatorExpression<TResult> CreateNonConstant() =>
        new UnaryExpression<TArg, TResult>(function, a.Condense(), constant: false);
}
