/*
 * Reads the target, adds the amount and stores the sum through AssignDirect, so value must also be
 * an IEvaluatorAssignee or the cast fails on evaluation.
 */
namespace Lattix.Util.VKS.Expressions;

/// <summary>Adds a fixed amount to an assignable target.</summary>
/// <param name="postfix">Yields the value from before the change.</param>
public sealed class IncrementExpression(ITypedEvaluatorExpression<double> value, double amount, bool postfix)
    : AbstractEvaluatorExpression<double>,
        IAssignmentExpression
{
    public override bool IsConstant => false;

    public override double GetValue(ref EvaluatorVariables? context)
    {
        var before = value.GetValue(ref context);
        var after = before + amount;
        ((IEvaluatorAssignee)value).AssignDirect(ref context, after);
        // For an amount of -1 and a target of 5, both forms store 4, but the postfix form yields
        // 5.
        return postfix ? before : after;
    }

    public override string ToString() =>
        amount switch
        {
            -1.0 => postfix ? $"{value}--" : $"--{value}",
            1.0 => postfix ? $"{value}++" : $"++{value}",
            < 0.0 => $"{value} -= {ValueConversion.ToText(-amount)}",
            _ => $"{value} += {ValueConversion.ToText(amount)}",
        };
}
