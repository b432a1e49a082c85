using System.Reflection;
using Lattix.Util.VKS.Parser;

namespace Lattix.Util.VKS.Expressions;

/// <summary>A member of an object whose type is known only when the formula is evaluated. What is not there reads as nothing and ignores writes.</summary>
public sealed class UnboundObjectMemberReferenceExpression(IEvaluatorExpression obj, string memberName)
    : FieldOrPropertyReferenceExpression<object>(obj, memberName)
{
    public override bool IsAssignableFrom(IEvaluatorExpression expression) => true;

    protected override object? DoGetValue(object? obj) =>
        Resolve(obj) switch
        {
            FieldInfo field => field.GetValue(obj),
            PropertyInfo property => property.GetValue(obj, BindingFlags.DoNotWrapExceptions, null, null, null),
            _ => null,
        };

    protected override void DoAssign(object? obj, object? value)
    {
        switch (Resolve(obj))
        {
            case FieldInfo { IsInitOnly: false } field:
                field.SetValue(obj, value);
                break;
            case PropertyInfo property when ScriptTypes.CanWrite(property):
                property.SetValue(obj, value, BindingFlags.DoNotWrapExceptions, null, null, null);
                break;
        }
    }

    private MemberInfo? Resolve(object? obj) =>
        obj is null ? null : ScriptTypes.FindFieldOrProperty(obj.GetType(), MemberName, BindingFlags.Instance);
}
