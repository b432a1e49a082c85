namespace Lattix.Util.VKS.Expressions;

/// <summary>The negative of a number.</summary>
public sealed class SignExpression(ITypedEvaluatorExpression<double> a) : AbstractEvaluatorExpression<double>
{
    public override bool IsConstant => a.IsConstant;

    /// <summary>Leaves what is no number, and what has no minus sign, as it is.</summary>
    public static IEvaluatorExpression WithSign(IEvaluatorExpression arg, int sign) =>
        sign < 1 && arg is ITypedEvaluatorExpression<double> number ? new SignExpression(number) : arg;

    public override double GetValue(ref EvaluatorVariables? context) => -a.GetValue(ref context);

    public override string ToString() => $"-{a}";

    protected override ITypedEvaluatorExpression<double> CreateNonConstant() => new SignExpression(a.Condense());
}
