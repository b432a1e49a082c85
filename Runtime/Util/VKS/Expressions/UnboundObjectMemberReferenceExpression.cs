using System.Reflection;
using Lattix.Util.VKS.Parser;

namespace Lattix.Util.VKS.Expressions;

/// <summary>A member of an object whose type is known only when the formula is evaluated. What is not there reads as nothing and ignores writes.</summary>
public sealed class UnboundObjectMemberReferenceExpression(IEvaluatorExpression obj, string memberName)
    : FieldOrPropertyReferenceExpression<object>(obj)
{
    protected override string MemberName => memberName;

    public override bool IsAssignableFrom(IEvaluatorExpression expression) => true;

    protected override object? Read(object? holder) => Resolve(holder) switch
    {
        FieldInfo field => field.GetValue(holder),
        PropertyInfo property => property.GetValue(holder),
        _ => null,
    };

    protected override void Write(object? holder, object? value)
    {
        switch (Resolve(holder))
        {
            case FieldInfo { IsInitOnly: false } field:
                field.SetValue(holder, value);
                break;
            case PropertyInfo property when ScriptTypes.CanWrite(property):
                property.SetValue(holder, value);
                break;
        }
    }

    private MemberInfo? Resolve(object? holder) =>
        holder is null ? null : ScriptTypes.FindFieldOrProperty(holder.GetType(), memberName, BindingFlags.Instance);
}
