/*
 * Maps the case labels to indices once, in the constructor; each run looks up the parameter's
 * value there to find its first case. From that index the cases run in order, without another look
 * at their labels. A break is used up by one level here and what is left goes on outwards, while a
 * continue or return passes unchanged to the statements around.
 */
using System.Collections;
using Lattix.Util.VKS.Expressions;
using Lattix.Util.VKS.Parser;

namespace Lattix.Util.VKS.Statements;

/// <summary>Begins at the case of a value and falls through the later ones until something breaks off.</summary>
public sealed class SwitchStatement : AbstractStatement
{
    private readonly IEvaluatorExpression parameter;
    private readonly IReadOnlyList<CaseStatement> cases;
    private readonly Dictionary<object, int> caseIndices = [];
    private readonly int defaultCaseIndex;

    public SwitchStatement(IEvaluatorExpression parameter, IReadOnlyList<CaseStatement> cases)
    {
        this.parameter = parameter;
        this.cases = cases;
        // One past the last case, so that a switch without a default runs nothing when no label
        // matches.
        defaultCaseIndex = cases.Count;
        for (var i = 0; i < cases.Count; i++)
        {
            if (cases[i].Label is { } label)
                caseIndices[label] = i;
            else
                defaultCaseIndex = i;
        }
    }

    public override IEnumerator Start(EvaluatorVariablesRef context)
    {
        for (var i = FindCase(ref context.Value); i < cases.Count; i++)
        {
            var steps = cases[i].Start(context);
            while (steps.MoveNext())
            {
                // For the statements around, break 2; becomes a plain break, and a plain break
                // becomes null, which ends nothing further.
                yield return steps.Current is BreakStatement end ? end.ConsumeBreak() : steps.Current;
                // Tests the step as the case gave it, since a plain break has gone out as null but
                // must still end the switch.
                if (steps.Current is IBreakingStatement)
                    yield break;
            }
        }
    }

    public override IBreakingStatement? Run(ref EvaluatorVariables? context)
    {
        for (var i = FindCase(ref context); i < cases.Count; i++)
        {
            if (cases[i].Run(ref context) is { } breaking)
                return breaking is BreakStatement end ? end.ConsumeBreak() : breaking;
        }

        return null;
    }

    public override string ToCompactString() =>
        $"switch({parameter}){{{string.Concat(cases.Select(static statement => statement.ToCompactString()))}}}";

    public override Type? GetReturnType() =>
        cases.Aggregate((Type?)null, static (type, statement) => TypeFinder.FindSharedType(type, statement.GetReturnType()));

    public override string ToString() =>
        $"switch ({parameter}) {{\n{string.Concat(cases.Select(static statement => $"\t{BlockStatement.Indent(statement)}\n"))}}}";

    /// <summary>A number never matches a text.</summary>
    private int FindCase(ref EvaluatorVariables? context) =>
        parameter.GetValue(ref context) is { } value ? caseIndices.GetValueOrDefault(value, defaultCaseIndex) : defaultCaseIndex;
}
