using System.Collections;

namespace Lattix.Util.VKS.Statements;

/// <summary>Base of the statements. One that takes a single step need only say what that does.</summary>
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
