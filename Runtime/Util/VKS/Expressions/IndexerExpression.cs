/*
 * Reads, writes and tests one element of a collection, while subclasses supply the lookup through
 * TryRead and Write. The collection is evaluated first and the index only when the collection is
 * not null, so a null collection reads as the default, has no existing element and ignores writes.
 */
namespace Lattix.Util.VKS.Expressions;

/// <summary>An element of a collection. One that is not there reads as the default, and writing never makes a collection longer.</summary>
public abstract class IndexerExpression<TCollection, TIndex, T>(
    ITypedEvaluatorExpression<TCollection> collection,
    ITypedEvaluatorExpression<TIndex> index
) : AbstractEvaluatorExpression<T>, IEvaluatorAssignee
    where TCollection : class
{
    /// <summary>
    /// The content of a collection can change between evaluations, even when the collection and
    /// index nodes are constant.
    /// </summary>
    public sealed override bool IsConstant => false;

    public bool ConditionallyAssignable => false;

    public sealed override T? GetValue(ref EvaluatorVariables? context) =>
        collection.GetValue(ref context) is { } items && TryRead(items, index.GetValue(ref context), out var value) ? value : default;

    /// <summary>
    /// An expression without a known type is refused.
    /// </summary>
    public bool IsAssignableFrom(IEvaluatorExpression expression) => expression.GetReturnType()?.IsAssignableTo(typeof(T)) ?? false;

    /// <summary>
    /// The value is evaluated before the collection and the index, and is returned even when no
    /// element was there to take it.
    /// </summary>
    public object? Assign(ref EvaluatorVariables? context, IEvaluatorExpression expression)
    {
        var value = expression.GetValue(context);
        AssignDirect(ref context, value);
        return value;
    }

    public void AssignDirect(ref EvaluatorVariables? context, object? value)
    {
        var local = context;
        if (collection.GetValue(ref local) is { } items)
            Write(items, index.GetValue(ref local), value);
    }

    public IEvaluatorAssignee SetAssignedType<TValue>() => this;

    public bool Exists(EvaluatorVariables? context = null) =>
        collection.GetValue(ref context) is { } items && TryRead(items, index.GetValue(ref context), out _);

    protected abstract bool TryRead(TCollection items, TIndex? index, out T? value);

    protected abstract void Write(TCollection items, TIndex? index, object? value);
}
