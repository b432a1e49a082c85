namespace Lattix.Util.VKS.Expressions;

/// <summary>A field or property of the object that another node yields. Numbers and truth values of every width read as doubles.</summary>
/// <param name="objRef">For a static member the name of its type.</param>
public abstract class FieldOrPropertyReferenceExpression<TResult>(IEvaluatorExpression objRef, string memberName)
    : AbstractEvaluatorExpression<TResult>,
        IEvaluatorAssignee
{
    public sealed override bool IsConstant => false;

    public bool ConditionallyAssignable => !typeof(TResult).IsValueType;

    protected string MemberName => memberName;

    public sealed override TResult? GetValue(ref EvaluatorVariables? context) =>
        ValueConversion.To<TResult>(DoGetValue(objRef.GetValue(ref context)));

    public abstract bool IsAssignableFrom(IEvaluatorExpression expression);

    public object? Assign(ref EvaluatorVariables? context, IEvaluatorExpression expression)
    {
        var value = expression.GetValue(ref context);
        AssignDirect(ref context, value);
        return ValueConversion.To<TResult>(value);
    }

    public void AssignDirect(ref EvaluatorVariables? context, object? value)
    {
        var holder = objRef.GetValue(ref context);
        DoAssign(holder, value);

        // A struct was read as a copy, so it has to be written back.
        if (holder is ValueType && objRef is IEvaluatorAssignee place)
            place.AssignDirect(ref context, holder);
    }

    public IEvaluatorAssignee SetAssignedType<T>() => this;

    public bool Exists(EvaluatorVariables? context = null) => GetValue(ref context) is not null;

    public override string ToString() => $"{objRef}->{memberName}";

    protected abstract object? DoGetValue(object? obj);

    protected abstract void DoAssign(object? obj, object? value);

    protected static bool TakesValuesOf(IEvaluatorExpression expression) =>
        expression is ContextValueExpression<object> || (expression.GetReturnType()?.IsAssignableTo(typeof(TResult)) ?? false);
}
