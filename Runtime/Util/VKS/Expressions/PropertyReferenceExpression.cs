using System.Reflection;
using Lattix.Util.VKS.Parser;

namespace Lattix.Util.VKS.Expressions;

public sealed class PropertyReferenceExpression<TResult>(IEvaluatorExpression obj, PropertyInfo member)
    : FieldOrPropertyReferenceExpression<TResult>(obj)
{
    protected override string MemberName => member.Name;

    public override bool IsAssignableFrom(IEvaluatorExpression expression) => ScriptTypes.CanWrite(member) && TakesValuesOf(expression);

    protected override TResult? Read(object? holder) => ValueConversion.To<TResult>(member.GetValue(holder));

    protected override void Write(object? holder, object? value) => member.SetValue(holder, ValueConversion.To(value, member.PropertyType));
}
