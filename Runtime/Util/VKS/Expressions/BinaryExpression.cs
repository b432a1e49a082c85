/*
 * Calls a two-operand function on the values of its child nodes. Operand a is evaluated before b
 * with the same context, so b sees what a stored there.
 */
namespace Lattix.Util.VKS.Expressions;

/// <param name="constant">The function gives the same result for the same operands.</param>
public sealed class BinaryExpression<TFirst, TSecond, TResult>(
    Func<TFirst?, TSecond?, TResult?> function,
    ITypedEvaluatorExpression<TFirst> a,
    ITypedEvaluatorExpression<TSecond> b,
    bool constant
) : AbstractEvaluatorExpression<TResult>
{
    public override bool IsConstant => constant && a.IsConstant && b.IsConstant;

    public override TResult? GetValue(ref EvaluatorVariables? context) => function(a.GetValue(ref context), b.GetValue(ref context));

    public override string ToString() => $"{function.Method.Name}({a}, {b})";

    /// <summary>
    /// Condense comes here only when this node is not constant, so the copy can carry false.
    /// </summary>
    protected override ITypedEvaluatorExpression<TResult> CreateNonConstant() =>
        new BinaryExpression<TFirst, TSecond, TResult>(function, a.Condense(), b.Condense(), constant: false);
}
