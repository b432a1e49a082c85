/*
 * Yields the first value unless it is null, and evaluates the second only then.
 */
namespace Lattix.Util.VKS.Expressions;

/// <summary>A value with another one for the case that it is missing.</summary>
public sealed class GenericNullCoalescingExpression<T>(ITypedEvaluatorExpression<T> result, ITypedEvaluatorExpression<T> otherResult)
    : AbstractEvaluatorExpression<T>
{
    /// <summary>
    /// A constant first value that is not null decides alone, so the second may vary; a constant
    /// null needs a constant second.
    /// </summary>
    public override bool IsConstant => result.IsConstant && (result.GetValue() is not null || otherResult.IsConstant);

    public override T? GetValue(ref EvaluatorVariables? context) => result.GetValue(ref context) ?? otherResult.GetValue(ref context);

    public override string ToString() => $"{result} ?? {otherResult}";

    protected override ITypedEvaluatorExpression<T> CreateNonConstant() =>
        new GenericNullCoalescingExpression<T>(result.Condense(), otherResult.Condense());
}
