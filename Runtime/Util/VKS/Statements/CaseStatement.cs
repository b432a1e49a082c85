/*
 * Runs the body of one switch case and hands on the statement that broke it off; SwitchStatement
 * compares the labels and decides which case begins.
 */
using System.Collections;

namespace Lattix.Util.VKS.Statements;

/// <param name="label">Null for the default case.</param>
public sealed class CaseStatement(object? label, IStatement body) : AbstractStatement
{
    public object? Label => label;

    private string Head => label is null ? "default:" : $"case {Expressions.ValueConversion.ToText(label)}:";

    public override IEnumerator Start(EvaluatorVariablesRef context)
    {
        var steps = ThreadingUtil.FlattenCoroutine(body.Start(context));
        while (steps.MoveNext())
        {
            yield return steps.Current;
            // Ends only after the breaking step has gone out, so the switch sees it and nothing
            // later in the body runs.
            if (steps.Current is IBreakingStatement)
                yield break;
        }
    }

    public override IBreakingStatement? Run(ref EvaluatorVariables? context) => body.Run(ref context);

    public override string ToCompactString() => $"{Head}{body}";

    public override Type? GetReturnType() => body.GetReturnType();

    public override string ToString() => $"{Head}\n\t{body}";
}
