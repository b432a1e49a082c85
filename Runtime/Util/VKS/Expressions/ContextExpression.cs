namespace Lattix.Util.VKS.Expressions;

/// <summary>The evaluating context itself, for functions that take it.</summary>
internal sealed class ContextExpression : AbstractEvaluatorExpression<EvaluatorVariables>
{
    public static readonly ContextExpression Instance = new();

    /// <summary>A function of the context alone is as constant as it says itself.</summary>
    public override bool IsConstant => true;

    public override EvaluatorVariables GetValue(ref EvaluatorVariables? context) => context ??= new EvaluatorVariables();

    public override string ToString() => "context";

    protected override ITypedEvaluatorExpression<EvaluatorVariables> CreateConstant(EvaluatorVariables? value) => this;
}
