/*
 * Evaluates its value, keeps it and returns itself as the breaking statement, so that
 * FunctionStatement and VKSProgram can fetch the result from it.
 */
using System.Collections;
using Lattix.Util.VKS.Expressions;

namespace Lattix.Util.VKS.Statements;

public sealed class ReturnStatement(IEvaluatorExpression? value) : AbstractStatement, IBreakingStatement
{
    /// <summary>
    /// One field for all runs of this statement: in a recursive function the inner call sets it
    /// first, then the outer result replaces it.
    /// </summary>
    private object? returnValue;

    /// <summary>What the last run of this statement gave; read it right after that run.</summary>
    public object? GetReturnValue() => returnValue;

    public override IEnumerator Start(EvaluatorVariablesRef context)
    {
        yield return Run(ref context.Value);
    }

    public override IBreakingStatement Run(ref EvaluatorVariables? context)
    {
        returnValue = value?.GetValue(ref context);
        return this;
    }

    public override string ToCompactString() => ToString();

    public override Type? GetReturnType() => value?.GetReturnType();

    public override string ToString() => value is null ? "return;" : $"return {value};";
}
