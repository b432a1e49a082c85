namespace Lattix.Util.VKS.Expressions;

/// <summary>Base of the typed nodes. A node holds no state of an evaluation, so one tree serves any number of them.</summary>
public abstract class AbstractEvaluatorExpression<T> : ITypedEvaluatorExpression<T>
{
    public abstract bool IsConstant { get; }

    public abstract T? GetValue(ref EvaluatorVariables? context);

    public T? GetValue(EvaluatorVariables? context = null) => GetValue(ref context);

    object? IEvaluatorExpression.GetValue(EvaluatorVariables? context) => GetValue(ref context);

    object? IEvaluatorExpression.GetValue(ref EvaluatorVariables? context) => GetValue(ref context);

    public Type GetReturnType() => typeof(T);

    public ITypedEvaluatorExpression<T> Condense() => IsConstant ? CreateConstant(GetValue()) : CreateNonConstant();

    IEvaluatorExpression IEvaluatorExpression.Condense() => Condense();

    /// <summary>What stands for this node when it always has the given value.</summary>
    protected virtual ITypedEvaluatorExpression<T> CreateConstant(T? value) => new ConstantExpression<T>(value);

    /// <summary>What stands for this node otherwise: itself, or a copy over condensed children.</summary>
    protected virtual ITypedEvaluatorExpression<T> CreateNonConstant() => this;
}
