/*
 * Evaluates an expression for its effects and drops the result, so it never breaks off a run.
 */
using System.Collections;
using Lattix.Util.VKS.Expressions;

namespace Lattix.Util.VKS.Statements;

public sealed class ExpressionStatement(IEvaluatorExpression expression) : AbstractStatement
{
    public override IEnumerator Start(EvaluatorVariablesRef context)
    {
        // By ref, so that a context which the expression replaces reaches the statements after it.
        yield return Run(ref context.Value);
    }

    public override IBreakingStatement? Run(ref EvaluatorVariables? context)
    {
        expression.GetValue(ref context);
        return null;
    }

    public override string ToCompactString() => $"{expression.ToString()?.Trim()};";

    public override string ToString() => $"{expression};";
}
