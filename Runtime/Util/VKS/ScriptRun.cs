using System.Runtime.CompilerServices;

namespace Lattix.Util.VKS;

/// <summary>
/// The budget of one run: its depth, steps, work and text. Programs, loops, user functions, formula variables and the parser
/// each enter a scope; the outermost scope starts a fresh budget, and all inside it share that.
/// </summary>
internal static class ScriptRun
{
    [ThreadStatic]
    private static int depth;

    [ThreadStatic]
    private static Usage used;

    /// <summary>Lasts until the result is disposed.</summary>
    /// <param name="work">The length of the code that is about to run.</param>
    public static Scope Enter(int work = 0)
    {
        if (depth == 0)
            used = default;
        if (depth >= ScriptLimits.RunDepth || !RuntimeHelpers.TryEnsureSufficientExecutionStack())
            throw new InvalidOperationException($"Formulas and functions call one another more than {depth} deep.");

        CountStep(work);
        depth++;
        return default;
    }

    /// <param name="work">The length of the code that is about to run.</param>
    public static void CountStep(int work)
    {
        if (++used.Steps > ScriptLimits.RunSteps)
            throw new TimeoutException($"A formula or program took more than {ScriptLimits.RunSteps} steps.");
        if ((used.Work += work) > ScriptLimits.RunWork)
            throw new TimeoutException("A formula or program did more work than one run may.");
    }

    /// <summary>Called before a text of this length is made or searched.</summary>
    public static void CountText(long length)
    {
        if (length > ScriptLimits.TextLength)
            throw new InvalidOperationException($"A formula cannot make a text of {length} characters.");
        if (depth > 0 && (used.Text += length) > ScriptLimits.RunText)
            throw new InvalidOperationException($"A formula or program went through more than {ScriptLimits.RunText} characters of text.");
    }

    internal readonly ref struct Scope
    {
        public void Dispose() => depth--;
    }

    private struct Usage
    {
        public int Steps;
        public long Work;
        public long Text;
    }
}
