using Lattix.Util.Text;

namespace Lattix.Util.VKS.Expressions;

/// <summary>1 when both operands are true, else 0. The second is evaluated only when the first is true.</summary>
public sealed class ShortCircuitAndExpression(ITypedEvaluatorExpression<double> a, ITypedEvaluatorExpression<double> b)
    : AbstractEvaluatorExpression<double>
{
    public override bool IsConstant => a.IsConstant && (!NumberUtil.IsNonZero(a.GetValue()) || b.IsConstant);

    public override double GetValue(ref EvaluatorVariables? context) =>
        NumberUtil.IsNonZero(a.GetValue(ref context)) && NumberUtil.IsNonZero(b.GetValue(ref context)) ? 1.0 : 0.0;

    public override string ToString() => $"{a} && {b}";
}
