/*
 * Supplies the steps that the base class calls in order: the initializer once, the condition
 * before each pass and the update after it.
 */
using Lattix.Util.Text;
using Lattix.Util.VKS.Expressions;

namespace Lattix.Util.VKS.Statements;

public sealed class ForLoopStatement(
    IStatement initializer,
    ITypedEvaluatorExpression<double> condition,
    IStatement update,
    IStatement body
) : LoopStatement(body)
{
    protected override string Keyword => "for";

    public override string ToCompactString() =>
        $"for({initializer.ToCompactString()}{condition};{update.ToCompactString().TrimEnd(';')}){Body.ToCompactString()}";

    public override string ToString() => $"for ({initializer} {condition}; {update.ToString()?.TrimEnd(';')})\n\t{Body}";

    protected override void Begin(ref EvaluatorVariables? context) => initializer.Run(ref context);

    protected override bool IsConditionMet(ref EvaluatorVariables? context) => NumberUtil.IsNonZero(condition.GetValue(ref context));

    /// <summary>
    /// Also runs after a pass that a continue cut short, but not after a break, which leaves the
    /// loop first.
    /// </summary>
    protected override void EndPass(ref EvaluatorVariables? context) => update.Run(ref context);
}
