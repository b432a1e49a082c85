namespace Lattix.Util.VKS.Statements;

/// <summary>Names namespaces and types for the parser; running it does nothing.</summary>
public sealed class UsingStatement(IReadOnlyList<string> entries) : AbstractStatement
{
    public override string ToCompactString() => ToString();

    public override string ToString() => $"using {string.Join(' ', entries)};";
}
