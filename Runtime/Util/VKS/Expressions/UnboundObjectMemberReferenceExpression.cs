/*
 * Looks up a field or property by name on the actual type of the object, anew for each read and
 * write, so one node can serve objects of different types. Resolve does the lookup for both
 * directions and reports a missing member; DoAssign also reports one that formulas may not write.
 */
using System.Reflection;
using Lattix.Util.VKS.Parser;

namespace Lattix.Util.VKS.Expressions;

/// <summary>A member of an object whose type is known only when the formula is evaluated. What is not there reads as null, ignores writes and is logged.</summary>
public sealed class UnboundObjectMemberReferenceExpression(IEvaluatorExpression obj, string memberName)
    : FieldOrPropertyReferenceExpression<object>(obj, memberName)
{
    /// <summary>
    /// Shared by reads and writes of this node, so after the first report later ones stay silent,
    /// even for another type.
    /// </summary>
    private bool hasReportedRefusal;

    /// <summary>
    /// The member's type is unknown before evaluation, so DoAssign checks and converts instead.
    /// </summary>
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
            case FieldInfo field when ScriptTypes.CanWrite(field):
                // A value that cannot be converted to the field's type throws here; it is not
                // logged as a refusal.
                field.SetValue(obj, ValueConversion.To(value, field.FieldType));
                break;
            case PropertyInfo property when ScriptTypes.CanWrite(property):
                property.SetValue(
                    obj,
                    ValueConversion.To(value, property.PropertyType),
                    BindingFlags.DoNotWrapExceptions,
                    null,
                    null,
                    null
                );
                break;
            // The member exists but cannot be written. Null needs no case, as Resolve has already
            // reported a missing member.
            case not null:
                ReportRefusal(obj!, "change");
                break;
        }
    }

    private MemberInfo? Resolve(object? obj)
    {
        // A null object is skipped without a report.
        if (obj is null)
            return null;

        var member = ScriptTypes.FindFieldOrProperty(obj.GetType(), MemberName, BindingFlags.Instance);
        if (member is null)
            ReportRefusal(obj, "use");
        return member;
    }

    /// <summary>Logged once, because a formula may run in every frame.</summary>
    private void ReportRefusal(object obj, string verb)
    {
        if (!hasReportedRefusal)
            EngineLog.Warning($"Formulas cannot {verb} {obj.GetType().Name}.{MemberName}.");
        hasReportedRefusal = true;
    }
}
