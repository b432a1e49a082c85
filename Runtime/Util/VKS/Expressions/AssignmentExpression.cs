/*
 * Evaluation hands the right side to the target unevaluated; the target evaluates it, stores the
 * value and returns what this node yields. Condensing builds a new node only when one of the sides
 * changed.
 */
namespace Lattix.Util.VKS.Expressions;

/// <summary>Stores a value in an assignable target, and yields the target's result.</summary>
public sealed class AssignmentExpression<TResult, TValue>(IEvaluatorAssignee lvalue, ITypedEvaluatorExpression<TValue> rvalue)
    : AbstractEvaluatorExpression<TResult>,
        IAssignmentExpression
{
    /// <summary>
    /// The target may answer with a different node for the value's type, as ContextValueExpression
    /// does, so its answer has to be kept.
    /// </summary>
    private readonly IEvaluatorAssignee lvalue = lvalue.SetAssignedType<TValue>();

    public override bool IsConstant => false;

    public override TResult? GetValue(ref EvaluatorVariables? context) => (TResult?)lvalue.Assign(ref context, rvalue);

    public override string ToString() => $"{lvalue} = {rvalue}";

    protected override ITypedEvaluatorExpression<TResult> CreateNonConstant()
    {
        // A target has to condense to an assignable node again, or this cast throws.
        var place = (IEvaluatorAssignee)((IEvaluatorExpression)lvalue).Condense();
        var value = rvalue.Condense();
        return place == lvalue && value == rvalue ? this : new AssignmentExpression<TResult, TValue>(place, value);
    }
}
