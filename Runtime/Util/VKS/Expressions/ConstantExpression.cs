/*
 * Yields a value fixed at construction, whatever the context; condensing puts such a node in place
 * of a constant subtree.
 */
namespace Lattix.Util.VKS.Expressions;

public class ConstantExpression<T>(T? value) : AbstractEvaluatorExpression<T>
{
    public readonly T? Value = value;

    public override bool IsConstant => true;

    public override T? GetValue(ref EvaluatorVariables? context) => Value;

    /// <summary>
    /// Backslashes are escaped before quotes, or those added for the quotes would be doubled.
    /// </summary>
    public override string ToString() =>
        Value is string text ? $"\"{text.Replace("\\", "\\\\").Replace("\"", "\\\"")}\"" : ValueConversion.ToText(Value);

    protected override ITypedEvaluatorExpression<T> CreateConstant(T? value) => this;
}
