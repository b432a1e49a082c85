namespace Lattix.Util.VKS;

/// <summary>
/// What a formula or program may use up. Formulas arrive from outside, and neither a stack overflow nor an endless run could
/// be caught; going beyond a limit is an ordinary error.
/// </summary>
internal static class ScriptLimits
{
    /// <summary>Characters of a formula, also in its reverse-Polish form.</summary>
    public const int FormulaLength = 50_000;

    /// <summary>Operators inside one another.</summary>
    public const int ExpressionDepth = 200;

    /// <summary>Nodes that one evaluation can visit.</summary>
    public const int ExpressionSize = 100_000;

    /// <summary>Characters of a text that a formula makes.</summary>
    public const int TextLength = 100_000;
}
