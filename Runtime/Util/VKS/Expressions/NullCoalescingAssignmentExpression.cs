/*
 * Carries out "??=": when the target does not exist, the right side is evaluated and assigned;
 * otherwise it stays unevaluated and the target is read. The constructor rejects targets that
 * cannot tell whether they are unset, such as indexers.
 */
namespace Lattix.Util.VKS.Expressions;

/// <summary>Assigns to a target that is unset, and yields the target's value.</summary>
public sealed class NullCoalescingAssignmentExpression<TValue> : AbstractEvaluatorExpression<TValue>, IAssignmentExpression
{
    private readonly IEvaluatorAssignee lvalue;
    private readonly ITypedEvaluatorExpression<TValue> rvalue;

    public NullCoalescingAssignmentExpression(IEvaluatorAssignee assignee, ITypedEvaluatorExpression<TValue> arg)
    {
        if (!assignee.ConditionallyAssignable)
            throw new ArgumentException($"Cannot conditionally assign to {assignee}");

        // The target takes on TValue before the check below, so that the check applies to the type
        // that will be stored.
        lvalue = assignee.SetAssignedType<TValue>();
        if (!lvalue.IsAssignableFrom(arg))
            throw new ArgumentException($"Cannot assign to {lvalue} from {arg}");

        rvalue = arg;
    }

    public override bool IsConstant => false;

    public override TValue? GetValue(ref EvaluatorVariables? context)
    {
        if (!lvalue.Exists(context))
            return (TValue?)lvalue.Assign(ref context, rvalue);

        // A target typed as TValue is read without boxing; another one goes through the object
        // overload and a cast.
        return lvalue is ITypedEvaluatorExpression<TValue> place
            ? place.GetValue(ref context)
            : (TValue?)((IEvaluatorExpression)lvalue).GetValue(ref context);
    }

    public override string ToString() => $"{lvalue} ??= {rvalue}";

    protected override ITypedEvaluatorExpression<TValue> CreateNonConstant() =>
        new NullCoalescingAssignmentExpression<TValue>(lvalue, rvalue.Condense());
}
