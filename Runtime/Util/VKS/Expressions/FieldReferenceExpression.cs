/*
 * Ties the reading and assigning steps of the base class to a field accessed by reflection. A
 * value is converted to the field's type before it is written, since SetValue would refuse a
 * double for an int field.
 */
using System.Reflection;
using Lattix.Util.VKS.Parser;

namespace Lattix.Util.VKS.Expressions;

public sealed class FieldReferenceExpression<TResult>(IEvaluatorExpression obj, FieldInfo member)
    : FieldOrPropertyReferenceExpression<TResult>(obj, member.Name)
{
    public override bool IsAssignableFrom(IEvaluatorExpression expression) => ScriptTypes.CanWrite(member) && TakesValuesOf(expression);

    protected override object? DoGetValue(object? obj) => member.GetValue(obj);

    protected override void DoAssign(object? obj, object? value) => member.SetValue(obj, ValueConversion.To(value, member.FieldType));
}
