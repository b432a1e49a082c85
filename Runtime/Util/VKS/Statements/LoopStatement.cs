using System.Collections;

namespace Lattix.Util.VKS.Statements;

/// <summary>
/// What both kinds of loop share. A loop ends by its condition or a break; a return or continue inside ends only the current pass.
/// </summary>
public abstract class LoopStatement(IStatement body) : AbstractStatement
{
    /// <summary>A run at once may take one pass more than this and fails then, since nothing could end it from outside.</summary>
    public const int MaximumLoopRepetitionsOutsideCoroutine = 1000;

    protected IStatement Body => body;

    /// <summary>"while" or "for".</summary>
    protected abstract string Keyword { get; }

    private int PassWork => field > 0 ? field : field = ToCompactString().Length;

    public sealed override IEnumerator Start(EvaluatorVariablesRef context)
    {
        for (Begin(ref context.Value); IsConditionMet(ref context.Value); EndPass(ref context.Value))
        {
            ScriptRun.CountStep(PassWork);
            var steps = ThreadingUtil.FlattenCoroutine(body.Start(context));
            while (steps.MoveNext())
            {
                if (steps.Current is BreakStatement end)
                {
                    yield return end.ConsumeBreak();
                    yield break;
                }

                yield return steps.Current;
            }
        }
    }

    public sealed override IBreakingStatement? Run(ref EvaluatorVariables? context)
    {
        using var run = ScriptRun.Enter();
        Begin(ref context);
        for (var pass = 0; IsConditionMet(ref context); pass++)
        {
            ScriptRun.CountStep(PassWork);
            if (body.Run(ref context) is BreakStatement end)
                return end.ConsumeBreak();
            if (pass == MaximumLoopRepetitionsOutsideCoroutine)
                throw new TimeoutException(
                    $"Exceeded maximum repetitions in {Keyword} loop ({MaximumLoopRepetitionsOutsideCoroutine}) outside of coroutine"
                );

            EndPass(ref context);
        }

        return null;
    }

    public override Type? GetReturnType() => body.GetReturnType();

    protected virtual void Begin(ref EvaluatorVariables? context) { }

    protected abstract bool IsConditionMet(ref EvaluatorVariables? context);

    protected virtual void EndPass(ref EvaluatorVariables? context) { }
}
