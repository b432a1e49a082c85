/*
 * Reads and writes, through reflection, a property that is known when the node is built, and lets
 * exceptions from its accessors through unwrapped.
 */
using System.Reflection;
using Lattix.Util.VKS.Parser;

namespace Lattix.Util.VKS.Expressions;

public sealed class PropertyReferenceExpression<TResult>(IEvaluatorExpression obj, PropertyInfo member)
    : FieldOrPropertyReferenceExpression<TResult>(obj, member.Name)
{
    public override bool IsAssignableFrom(IEvaluatorExpression expression) => ScriptTypes.CanWrite(member) && TakesValuesOf(expression);

    protected override object? DoGetValue(object? obj) => member.GetValue(obj, BindingFlags.DoNotWrapExceptions, null, null, null);

    /// <summary>
    /// The conversion lets a formula's 2.0 be stored in an int property as 2.
    /// </summary>
    protected override void DoAssign(object? obj, object? value) =>
        member.SetValue(obj, ValueConversion.To(value, member.PropertyType), BindingFlags.DoNotWrapExceptions, null, null, null);
}
