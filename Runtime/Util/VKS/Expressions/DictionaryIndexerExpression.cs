/*
 * Reads and writes one dictionary entry by key; an absent key reads as missing instead of
 * throwing, and a write adds the key or replaces its value.
 */
namespace Lattix.Util.VKS.Expressions;

public sealed class DictionaryIndexerExpression<TKey, TValue>(
    ITypedEvaluatorExpression<IDictionary<TKey, TValue>> dictionary,
    ITypedEvaluatorExpression<TKey> index
) : IndexerExpression<IDictionary<TKey, TValue>, TKey, TValue>(dictionary, index)
    where TKey : notnull
{
    protected override bool TryRead(IDictionary<TKey, TValue> items, TKey? index, out TValue? value) =>
        items.TryGetValue(index!, out value);

    /// <summary>
    /// Nothing is converted here, so the value has to be a TValue already.
    /// </summary>
    protected override void Write(IDictionary<TKey, TValue> items, TKey? index, object? value) => items[index!] = (TValue)value!;
}
