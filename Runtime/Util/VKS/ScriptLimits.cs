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

    /// <summary>Characters of a program.</summary>
    public const int ProgramLength = 200_000;

    /// <summary>Statements inside one another.</summary>
    public const int StatementDepth = 200;

    /// <summary>Loops, user functions and formula variables running inside one another.</summary>
    public const int RunDepth = 200;

    /// <summary>Passes of loops, calls of user functions and readings of formula variables in one run.</summary>
    public const int RunSteps = 100_000;

    /// <summary>Characters of code executed in one run; a loop's or function's code counts at every pass or call.</summary>
    public const int RunWork = 20_000_000;

    /// <summary>Characters of text made, compared or searched in one run.</summary>
    public const int RunText = 5_000_000;

    /// <summary>Arrays inside one another in the name of a type.</summary>
    public const int ArrayDepth = 4;
}
