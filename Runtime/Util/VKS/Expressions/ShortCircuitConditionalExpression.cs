/*
 * Evaluates the condition and then one branch with the same context, so the branch sees what the
 * condition assigned.
 */
using Lattix.Util.Text;

namespace Lattix.Util.VKS.Expressions;

/// <summary>One of two values; only the chosen one is evaluated.</summary>
public sealed class ShortCircuitConditionalExpression<T>(
    ITypedEvaluatorExpression<double> condition,
    ITypedEvaluatorExpression<T> a,
    ITypedEvaluatorExpression<T> b
) : AbstractEvaluatorExpression<T>
{
    /// <summary>
    /// Only the chosen branch counts: 1 ? 5 : x is constant although x is not.
    /// </summary>
    public override bool IsConstant => condition.IsConstant && (NumberUtil.IsNonZero(condition.GetValue()) ? a : b).IsConstant;

    public override T? GetValue(ref EvaluatorVariables? context) =>
        (NumberUtil.IsNonZero(condition.GetValue(ref context)) ? a : b).GetValue(ref context);

    public override string ToString() => $"{condition} ? {a} : {b}";
}
