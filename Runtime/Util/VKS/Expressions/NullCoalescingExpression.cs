namespace Lattix.Util.VKS.Expressions;

/// <summary>A variable with a number for the case that neither the evaluating nor the global context has it.</summary>
public sealed class NullCoalescingExpression(VariableExpression variable, ITypedEvaluatorExpression<double> arg)
    : AbstractEvaluatorExpression<double>
{
    public override bool IsConstant => false;

    public override double GetValue(ref EvaluatorVariables? context) =>
        variable.TryGetValue(ref context, out var value) ? value : arg.GetValue(ref context);

    public override string ToString() => $"{variable} ?? {arg}";

    protected override ITypedEvaluatorExpression<double> CreateNonConstant() => new NullCoalescingExpression(variable, arg.Condense());
}
