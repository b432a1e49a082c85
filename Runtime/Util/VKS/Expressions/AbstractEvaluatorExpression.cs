namespace Lattix.Util.VKS.Expressions;

/// <summary>Base of the typed nodes. A node holds no state of an evaluation, so one tree serves any number of them.</summary>
public abstract class AbstractEvaluatorExpression<T> : ITypedEvaluatorExpression<T>
{
    public abstract bool IsConstant { get; }

    public abstract T? GetValue(ref EvaluatorVariables? context);

    public T? GetValue(EvaluatorVariables? context = null) => GetValue(ref context);

    object? IEvaluatorExpression.GetValue(EvaluatorVariables? context) => GetValue(context);

    object? IEvaluatorExpression.GetValue(ref EvaluatorVariables? context) => GetValue(ref context);

    public Type GetReturnType() => typeof(T);

    public ITypedEvaluatorExpression<T> Condense() => IsConstant ? CreateConstant(GetValue()) : CreateNonConstant();

    IEvaluatorExpression IEvaluatorExpression.Condense() => Condense();

    /// <summary>The node that replaces this one when its value is constant.</summary>
    protected virtual ITypedEvaluatorExpression<T> CreateConstant(T? value) => new ConstantExpression<T>(value);

    /// <summary>The node that replaces this one otherwise: itself, or a copy with condensed children.</summary>
    protected virtual ITypedEvaluatorExpression<T> CreateNonConstant() => this;
}
