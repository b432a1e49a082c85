using System.Runtime.CompilerServices;

namespace Lattix.Util.VKS;

/// <summary>
/// Watches what runs inside one another: programs, loops, user functions and variables that are formulas. The outermost one
/// begins with a fresh count of steps.
/// </summary>
internal static class ScriptRun
{
    private static int depth;
    private static int steps;

    /// <summary>Lasts until the result is disposed.</summary>
    public static Scope Enter()
    {
        if (depth == 0)
            steps = 0;
        if (depth >= ScriptLimits.RunDepth || !RuntimeHelpers.TryEnsureSufficientExecutionStack())
            throw new InvalidOperationException($"Formulas and functions call one another more than {depth} deep.");

        CountStep();
        depth++;
        return default;
    }

    public static void CountStep()
    {
        if (++steps > ScriptLimits.RunSteps)
            throw new TimeoutException($"A formula or program took more than {ScriptLimits.RunSteps} steps.");
    }

    internal readonly ref struct Scope
    {
        public void Dispose() => depth--;
    }
}
