using Lattix.Util.VKS.Statements;

namespace PDLX.GameData;

/// <summary>Makes the contexts in which the formulas of a save game are evaluated.</summary>
public sealed partial class EvaluatorVariablesFactory
{
    /// <summary>Calls every function whose name begins with the prefix, in the order in which they were stored.</summary>
    public static void ExecutePostProcess(EvaluatorVariables finalContext, string prefix, object[]? args) => throw new NotImplementedException();
}
