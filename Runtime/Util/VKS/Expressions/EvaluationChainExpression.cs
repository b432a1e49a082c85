/*
 * Runs two nodes in order on one context, so the second can read what the first stored there.
 * Condensing drops a constant first part, whose value nobody uses, and keeps this node when
 * neither part changed.
 */
namespace Lattix.Util.VKS.Expressions;

/// <summary>Evaluates the first part for its effect and yields the second.</summary>
public sealed class EvaluationChainExpression<T>(IEvaluatorExpression a, ITypedEvaluatorExpression<T> b) : AbstractEvaluatorExpression<T>
{
    public override bool IsConstant => a.IsConstant && b.IsConstant;

    public override T? GetValue(ref EvaluatorVariables? context)
    {
        a.GetValue(ref context);
        return b.GetValue(ref context);
    }

    public override string ToString() => $"{a},{b}";

    /// <summary>
    /// The second part condenses itself, so a DefaultExpression stays one instead of becoming a
    /// plain constant.
    /// </summary>
    protected override ITypedEvaluatorExpression<T> CreateConstant(T? value) => b.Condense();

    protected override ITypedEvaluatorExpression<T> CreateNonConstant()
    {
        var second = b.Condense();
        if (a.IsConstant)
            return second;

        var first = a.Condense();
        return first == a && second == b ? this : new EvaluationChainExpression<T>(first, second);
    }
}
