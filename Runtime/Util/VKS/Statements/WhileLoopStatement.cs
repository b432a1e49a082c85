/*
 * Repeats the body while the condition is nonzero; the base class drives the passes and asks for
 * the condition before each one.
 */
using Lattix.Util.Text;
using Lattix.Util.VKS.Expressions;

namespace Lattix.Util.VKS.Statements;

public sealed class WhileLoopStatement(ITypedEvaluatorExpression<double> condition, IStatement body) : LoopStatement(body)
{
    /// <summary>
    /// Evaluated once, without a context, when the condition is constant; null means that each pass
    /// must evaluate it.
    /// </summary>
    private readonly bool? constantCondition = condition.IsConstant ? NumberUtil.IsNonZero(condition.GetValue()) : null;

    protected override string Keyword => "while";

    public override string ToCompactString() => $"while({ConditionText("1", "0")}){Body.ToCompactString()}";

    public override string ToString() => $"while ({ConditionText("true", "false")}){(Body is BlockStatement ? " " : "\n\t")}{Body}";

    protected override bool IsConditionMet(ref EvaluatorVariables? context) =>
        constantCondition ?? NumberUtil.IsNonZero(condition.GetValue(ref context));

    /// <summary>
    /// A constant condition prints as its outcome: a condition of 3 gives true, or 1 in the compact
    /// text.
    /// </summary>
    private string? ConditionText(string always, string never) =>
        constantCondition is { } isMet ? (isMet ? always : never) : condition.ToString();
}
