using System.Reflection;

namespace Lattix.Util.VKS.Expressions;

public sealed class FieldReferenceExpression<TResult>(IEvaluatorExpression obj, FieldInfo field) : FieldOrPropertyReferenceExpression<TResult>(obj)
{
    protected override string MemberName => field.Name;

    public override bool IsAssignableFrom(IEvaluatorExpression expression) =>
        !field.IsInitOnly && !field.IsLiteral && TakesValuesOf(expression);

    protected override TResult? Read(object? holder) => ValueConversion.To<TResult>(field.GetValue(holder));

    protected override void Write(object? holder, object? value) => field.SetValue(holder, ValueConversion.To(value, field.FieldType));
}
