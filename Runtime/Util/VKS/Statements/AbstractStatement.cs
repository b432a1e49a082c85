using System.Collections;

namespace Lattix.Util.VKS.Statements;

/// <summary>The base of all statements. One that runs in a single step only implements that step.</summary>
public abstract class AbstractStatement : IStatement
{
    public virtual IEnumerator Start(EvaluatorVariablesRef context)
    {
        yield return SimpleEvaluate();
    }

    public virtual IBreakingStatement? Run(ref EvaluatorVariables? context) => (IBreakingStatement?)SimpleEvaluate();

    public abstract string ToCompactString();

    public virtual Type? GetReturnType() => null;

    protected virtual object? SimpleEvaluate() => null;
}
