/*
 * Finds list elements by a number that is cut toward zero, so 2.9 means position 2.
 */
namespace Lattix.Util.VKS.Expressions;

public sealed class ListIndexerExpression<T>(ITypedEvaluatorExpression<IList<T>> list, ITypedEvaluatorExpression<double> index)
    : IndexerExpression<IList<T>, double, T>(list, index)
{
    protected override bool TryRead(IList<T> items, double index, out T? value)
    {
        var position = (int)index;
        // With three items, positions 0 to 2 exist, and an index of -0.5 is cut to 0.
        var exists = position >= 0 && position < items.Count;
        value = exists ? items[position] : default;
        return exists;
    }

    protected override void Write(IList<T> items, double index, object? value)
    {
        var position = (int)index;
        // Checked here because the list itself would throw.
        if (position >= 0 && position < items.Count)
            items[position] = (T)value!;
    }
}
