/*
 * Runs its statements in order, either straight through with Run or step by step with Start, whose
 * caller drives the enumerators it yields.
 */
using System.Collections;
using Lattix.Util.VKS.Parser;

namespace Lattix.Util.VKS.Statements;

public sealed class BlockStatement(IEnumerable<IStatement> statements) : AbstractStatement
{
    /// <summary>
    /// Copied once, so a lazy sequence is not enumerated again at each run.
    /// </summary>
    public IReadOnlyList<IStatement> Statements { get; } = [.. statements];

    public override IEnumerator Start(EvaluatorVariablesRef context)
    {
        foreach (var statement in Statements)
        {
            yield return statement.Start(context);
            if (statement is IBreakingStatement)
                yield break;
        }
    }

    public override IBreakingStatement? Run(ref EvaluatorVariables? context)
    {
        foreach (var statement in Statements)
        {
            // The breaking statement goes up to the caller, and the rest is skipped. A context
            // that one statement puts into the ref reaches the next.
            if (statement.Run(ref context) is { } breaking)
                return breaking;
        }

        return null;
    }

    public override string ToCompactString() => $"{{{string.Concat(Statements.Select(static statement => statement.ToCompactString()))}}}";

    /// <summary>
    /// Null stands for no type and drops out: null, int, string gives object.
    /// </summary>
    public override Type? GetReturnType() =>
        Statements.Aggregate((Type?)null, static (type, statement) => TypeFinder.FindSharedType(type, statement.GetReturnType()));

    public override string ToString() => $"{{\n{string.Concat(Statements.Select(static statement => $"\t{Indent(statement)}\n"))}}}";

    /// <summary>The statement's text, ready to stand one step further to the right.</summary>
    internal static string Indent(IStatement statement) => $"{statement}".Replace("\n", "\n\t");
}
