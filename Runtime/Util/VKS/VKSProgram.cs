using System.Collections;
using Lattix.Util.VKS.Parser;
using Lattix.Util.VKS.Statements;

namespace Lattix.Util.VKS;

/// <summary>A parsed program, run at once or over several frames.</summary>
public sealed class VKSProgram(IStatement statement)
{
    /// <exception cref="StatementParserException">The text has a mistake.</exception>
    public VKSProgram(string code)
        : this(StatementParser.ParseProgram(code)) { }

    public IStatement Statement => statement;

    /// <summary>Runs to the end; returns the break, continue or return that ended the program, or null.</summary>
    public IBreakingStatement? RunProgram(EvaluatorVariables? context)
    {
        using var run = ScriptRun.Enter();
        return statement.Run(ref context);
    }

    /// <summary>The program as a routine, which may wait. A return ends only the block around it.</summary>
    /// <param name="onReturn">Gets the value of the last return statement that the program reaches, if it reaches one.</param>
    public IEnumerator CoroutineProgram(EvaluatorVariables? context, Action<object?>? onReturn = null)
    {
        var steps = ThreadingUtil.FlattenCoroutine(statement.Start(new EvaluatorVariablesRef(context)));
        ReturnStatement? result = null;
        while (RunToWait(steps, ref result) is { } wait)
            yield return wait;

        if (result is not null)
            onReturn?.Invoke(result.GetReturnValue());
    }

    public override string ToString() => statement is BlockStatement block ? string.Join('\n', block.Statements) : $"{statement}";

    /// <summary>Null when the program has ended.</summary>
    private static RoutineWait? RunToWait(IEnumerator steps, ref ReturnStatement? result)
    {
        using var run = ScriptRun.Enter();
        while (steps.MoveNext())
        {
            if (steps.Current is RoutineWait wait)
                return wait;
            result = steps.Current as ReturnStatement ?? result;
        }

        return null;
    }
}
