/*
 * Evaluates to itself, which a loop takes as the end of the current pass.
 */
namespace Lattix.Util.VKS.Statements;

public sealed class ContinueStatement : AbstractStatement, IBreakingStatement
{
    public override string ToCompactString() => ToString();

    public override string ToString() => "continue;";

    protected override object SimpleEvaluate() => this;
}
