using System.Collections;

namespace Lattix.Util.VKS.Statements;

/// <summary>A statement of a parsed program, with its two ways to run: at once, or in steps that may wait.</summary>
public interface IStatement
{
    /// <summary>Runs over several frames. The steps are waits, breaking statements, nested sequences and nulls.</summary>
    IEnumerator Start(EvaluatorVariablesRef context);

    /// <summary>Runs to the end; returns the statement that broke off the run, or null.</summary>
    IBreakingStatement? Run(ref EvaluatorVariables? context);

    /// <summary>The statement on one line.</summary>
    string ToCompactString();

    /// <summary>The type of the values that the statement can return; null when it returns none.</summary>
    Type? GetReturnType();
}

/// <summary>A statement whose run ends the ones around it: break, continue and return.</summary>
public interface IBreakingStatement : IStatement;

/// <summary>The context of a run over several frames; a statement can replace it for those after it.</summary>
public sealed class EvaluatorVariablesRef(EvaluatorVariables? value)
{
    public EvaluatorVariables? Value = value;
}
