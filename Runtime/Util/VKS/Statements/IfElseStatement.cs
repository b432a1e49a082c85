/*
 * Evaluates the condition once per run and hands the run to the chosen branch, whose waits and
 * breaking statements reach the caller unchanged.
 */
using System.Collections;
using Lattix.Util.Text;
using Lattix.Util.VKS.Expressions;
using Lattix.Util.VKS.Parser;

namespace Lattix.Util.VKS.Statements;

public sealed class IfElseStatement(ITypedEvaluatorExpression<double> condition, IStatement ifBody, IStatement? elseBody)
    : AbstractStatement
{
    /// <summary>
    /// With no branch to run, an empty enumerator takes its place, so the caller gets a sequence
    /// without steps instead of null.
    /// </summary>
    public override IEnumerator Start(EvaluatorVariablesRef context) =>
        Choose(ref context.Value)?.Start(context) ?? Array.Empty<object>().GetEnumerator();

    public override IBreakingStatement? Run(ref EvaluatorVariables? context) => Choose(ref context)?.Run(ref context);

    public override string ToCompactString()
    {
        var text = $"if({condition}){ifBody.ToCompactString()}";
        return elseBody is null ? text : $"{text}{Gap(ifBody)}else{Gap(elseBody)}{elseBody.ToCompactString()}";
    }

    public override Type? GetReturnType() => TypeFinder.FindSharedType(ifBody.GetReturnType(), elseBody?.GetReturnType());

    public override string ToString() => $"if ({condition}) {ifBody}{(elseBody is null ? "" : $"\nelse {elseBody}")}";

    /// <summary>
    /// Without the space, else and a body such as return 1; would merge into elsereturn 1; on the
    /// compact line.
    /// </summary>
    private static string Gap(IStatement body) => body is BlockStatement ? "" : " ";

    /// <summary>
    /// Null when the condition is zero and there is no else.
    /// </summary>
    private IStatement? Choose(ref EvaluatorVariables? context) =>
        NumberUtil.IsNonZero(condition.GetValue(ref context)) ? ifBody : elseBody;
}
