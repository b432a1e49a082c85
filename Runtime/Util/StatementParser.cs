using Lattix.Util.VKS.Statements;

namespace Lattix.Util;

/// <summary>Turns program text into statements.</summary>
public static class StatementParser
{
    /// <exception cref="StatementParserException">The text has a mistake.</exception>
    public static IStatement ParseProgram(string text) => throw new NotImplementedException();
}
