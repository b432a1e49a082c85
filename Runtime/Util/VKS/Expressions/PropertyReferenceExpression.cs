using System.Reflection;
using Lattix.Util.VKS.Parser;

namespace Lattix.Util.VKS.Expressions;

public sealed class PropertyReferenceExpression<TResult>(IEvaluatorExpression obj, PropertyInfo property)
    : FieldOrPropertyReferenceExpression<TResult>(obj)
{
    protected override string MemberName => property.Name;

    public override bool IsAssignableFrom(IEvaluatorExpression expression) => ScriptTypes.CanWrite(property) && TakesValuesOf(expression);

    protected override TResult? Read(object? holder) => ValueConversion.To<TResult>(property.GetValue(holder));

    protected override void Write(object? holder, object? value) => property.SetValue(holder, ValueConversion.To(value, property.PropertyType));
}
