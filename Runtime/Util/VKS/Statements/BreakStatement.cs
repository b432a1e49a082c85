namespace Lattix.Util.VKS.Statements;

/// <summary>Leaves loops and switches.</summary>
/// <param name="count">How many of them, at least one.</param>
public sealed class BreakStatement(int count) : AbstractStatement, IBreakingStatement
{
    public int BreakCount => count;

    /// <summary>What is left of the break once it has left a loop or switch.</summary>
    public BreakStatement? ConsumeBreak() => count < 2 ? null : new BreakStatement(count - 1);

    public override string ToCompactString() => ToString();

    public override string ToString() => count == 1 ? "break;" : $"break {count};";

    protected override object SimpleEvaluate() => this;
}
