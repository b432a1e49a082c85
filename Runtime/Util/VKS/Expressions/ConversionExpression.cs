namespace Lattix.Util.VKS.Expressions;

/// <summary>Converts a value to T, or to the default when it has no conversion. It is assignable when its operand is.</summary>
/// <param name="directCast">Every value of the argument is a T already.</param>
public sealed class ConversionExpression<T>(IEvaluatorExpression arg, bool directCast) : AbstractEvaluatorExpression<T>, IEvaluatorAssignee
{
    private IEvaluatorExpression arg = arg;

    public override bool IsConstant => arg.IsConstant;

    public bool ConditionallyAssignable => Place.ConditionallyAssignable;

    private IEvaluatorAssignee Place => (IEvaluatorAssignee)arg;

    public static ITypedEvaluatorExpression<T> Convert(IEvaluatorExpression arg) =>
        arg as ITypedEvaluatorExpression<T> ?? new ConversionExpression<T>(arg, arg.GetReturnType()?.IsAssignableTo(typeof(T)) ?? false);

    public override T? GetValue(ref EvaluatorVariables? context) => Convert(arg.GetValue(ref context));

    public bool IsAssignableFrom(IEvaluatorExpression expression) => arg is IEvaluatorAssignee place && place.IsAssignableFrom(expression);

    /// <summary>The target receives the unconverted value; the assignment yields the converted one.</summary>
    public object? Assign(ref EvaluatorVariables? context, IEvaluatorExpression expression) =>
        Convert(Place.Assign(ref context, expression));

    public void AssignDirect(ref EvaluatorVariables? context, object? value) => Place.AssignDirect(ref context, value);

    public IEvaluatorAssignee SetAssignedType<TValue>()
    {
        arg = (IEvaluatorExpression)Place.SetAssignedType<TValue>();
        return this;
    }

    public bool Exists(EvaluatorVariables? context = null) => Place.Exists(context);

    public override string ToString() => $"(({typeof(T).Name}){arg})";

    protected override ITypedEvaluatorExpression<T> CreateNonConstant() => Convert(arg.Condense());

    private T? Convert(object? value)
    {
        if (directCast || value is T)
            return (T?)value;

        try
        {
            return ValueConversion.To<T>(value);
        }
        catch (Exception failure) when (failure is InvalidCastException or FormatException or OverflowException)
        {
            return DefaultExpression<T>.GetDefaultValue();
        }
    }
}
