/*
 * Reads and writes one array element picked by a numeric index; an index outside the array reads
 * as missing, and a write to it does nothing.
 */
namespace Lattix.Util.VKS.Expressions;

public sealed class ArrayIndexerExpression<T>(ITypedEvaluatorExpression<T[]> array, ITypedEvaluatorExpression<double> index)
    : IndexerExpression<T[], double, T>(array, index)
{
    protected override bool TryRead(T[] items, double index, out T? value)
    {
        // The cast cuts towards zero, so 2.9 gives element 2 and -0.5 gives element 0.
        var position = (int)index;
        var exists = position >= 0 && position < items.Length;
        value = exists ? items[position] : default;
        return exists;
    }

    protected override void Write(T[] items, double index, object? value)
    {
        var position = (int)index;
        if (position >= 0 && position < items.Length)
            items[position] = (T)value!;
    }
}
