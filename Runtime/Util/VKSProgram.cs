using System.Collections;
using Lattix.Util.VKS.Statements;

namespace Lattix.Util;

/// <summary>A parsed program, run at once or over several frames.</summary>
public sealed class VKSProgram(IStatement statement)
{
    /// <exception cref="StatementParserException">The text has a mistake.</exception>
    public VKSProgram(string code)
        : this(StatementParser.ParseProgram(code))
    {
    }

    public IStatement Statement => statement;

    /// <summary>Runs to the end; returns the break, continue or return that ended the program, or null.</summary>
    public IBreakingStatement? RunProgram(EvaluatorVariables? context) => statement.Run(ref context);

    /// <summary>The program as a routine, which may wait.</summary>
    /// <param name="onReturn">Gets the value of the last return statement that the program reaches.</param>
    public IEnumerator CoroutineProgram(EvaluatorVariables? context, Action<object?>? onReturn = null) => throw new NotImplementedException();
}
