using System.Reflection;

namespace Lattix.Util.VKS.Expressions;

public sealed class FieldReferenceExpression<TResult>(IEvaluatorExpression obj, FieldInfo member) : FieldOrPropertyReferenceExpression<TResult>(obj)
{
    protected override string MemberName => member.Name;

    public override bool IsAssignableFrom(IEvaluatorExpression expression) =>
        !member.IsInitOnly && !member.IsLiteral && TakesValuesOf(expression);

    protected override TResult? Read(object? holder) => ValueConversion.To<TResult>(member.GetValue(holder));

    protected override void Write(object? holder, object? value) => member.SetValue(holder, ValueConversion.To(value, member.FieldType));
}
