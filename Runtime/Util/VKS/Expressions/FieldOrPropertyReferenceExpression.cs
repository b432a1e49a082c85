namespace Lattix.Util.VKS.Expressions;

/// <summary>A field or property of the object that another node yields. Numbers and truth values of every width read as doubles.</summary>
/// <param name="objRef">For a static member the name of its type.</param>
public abstract class FieldOrPropertyReferenceExpression<TResult>(IEvaluatorExpression objRef)
    : AbstractEvaluatorExpression<TResult>, IEvaluatorAssignee
{
    public sealed override bool IsConstant => false;

    public bool ConditionallyAssignable => !typeof(TResult).IsValueType;

    protected abstract string MemberName { get; }

    public sealed override TResult? GetValue(ref EvaluatorVariables? context) => Read(objRef.GetValue(ref context));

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
        Write(holder, value);

        // A structure was read as a copy, which has to go back to where it came from.
        if (holder is ValueType && objRef is IEvaluatorAssignee place)
            place.AssignDirect(ref context, holder);
    }

    public IEvaluatorAssignee SetAssignedType<T>() => this;

    public bool Exists(EvaluatorVariables? context = null) => GetValue(ref context) is not null;

    public override string ToString() => $"{objRef}->{MemberName}";

    protected abstract TResult? Read(object? holder);

    protected abstract void Write(object? holder, object? value);

    protected static bool TakesValuesOf(IEvaluatorExpression expression) =>
        expression is ContextValueExpression<object> || (expression.GetReturnType()?.IsAssignableTo(typeof(TResult)) ?? false);
}
