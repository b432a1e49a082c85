using System.Collections;
using Lattix.Util.VKS.Expressions;

namespace Lattix.Util.VKS.Statements;

/// <summary>Pauses a program that runs over several frames.</summary>
/// <param name="duration">In seconds; null for one frame.</param>
public sealed class WaitStatement(ITypedEvaluatorExpression<double>? duration) : AbstractStatement
{
    private const double SameDurationSeconds = 0.00001;

    /// <summary>Serves again as long as the duration stays the same.</summary>
    private WaitSeconds wait = new(0.0);

    public override IEnumerator Start(EvaluatorVariablesRef context)
    {
        if (duration is not null)
        {
            var seconds = (float)duration.GetValue(ref context.Value);
            if (!(Math.Abs(seconds - wait.Seconds) <= SameDurationSeconds))
                wait = new WaitSeconds(seconds);
        }

        yield return wait;
    }

    public override string ToCompactString() => ToString();

    public override string ToString() => duration is null ? "wait;" : $"wait {duration};";

    protected override object SimpleEvaluate() =>
        throw new InvalidOperationException("Trying to wait outside of a coroutine indicates a possible infinite loop.");
}
