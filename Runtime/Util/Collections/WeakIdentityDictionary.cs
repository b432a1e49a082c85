using System.Runtime.CompilerServices;

namespace Lattix.Util.Collections;

/// <summary>
/// Attaches values to objects without keeping these alive. An object is only equal to itself. An object that is gone, or that
/// the engine has destroyed, loses its entry at the next access.
/// </summary>
/// <remarks>Every access looks at all buckets, so that dead entries never pile up.</remarks>
public sealed class WeakIdentityDictionary<TKey, TValue>
    where TKey : class
{
    private const int InitialBucketCount = 16;

    /// <summary>Spreads neighbouring hashes over the buckets.</summary>
    private const int HashFactor = unchecked((int)0x9E3779B9);

    /// <summary>Their number is a power of two. Each holds the first entry of a chain.</summary>
    private WeakEntry?[] buckets = [];

    private int minThreshold;
    private int maxThreshold;

    public WeakIdentityDictionary() => Clear();

    /// <summary>As of the last access.</summary>
    public int Count { get; private set; }

    /// <summary>Reading an unknown key gives the default.</summary>
    [MaybeNull]
    public TValue this[TKey? key]
    {
        get => Find(key) is { } entry ? entry.Value : default;
        set
        {
            ArgumentNullException.ThrowIfNull(key);
            if (Find(key) is { } entry)
            {
                entry.Value = value;
                return;
            }

            Link(new WeakEntry(key, value));
            if (Count > maxThreshold)
                SetCapacity(buckets.Length * 2);
        }
    }

    public bool ContainsKey(TKey? key) => Find(key) is not null;

    /// <returns>True when there was a value.</returns>
    public bool Remove(TKey? key)
    {
        if (Find(key) is not { } entry)
            return false;

        Unlink(entry);
        return entry.Value is not null;
    }

    public void Clear()
    {
        Count = 0;
        SetBuckets(InitialBucketCount);
    }

    // Figures that tell how well the keys are spread

    /// <summary>1 when no two entries share a bucket.</summary>
    public float HashQuality() => Count == 0 ? 1f : (float)CountUsedBuckets() / Count;

    /// <summary>The share of buckets that hold anything.</summary>
    public float FillRate() => (float)CountUsedBuckets() / buckets.Length;

    public int MaxBucketSize() => Enumerable.Range(0, buckets.Length).Max(SizeOfBucket);

    public int SizeOfBucket(int index)
    {
        var length = 0;
        for (var entry = buckets[index]; entry is not null; entry = entry.Next)
            length++;
        return length;
    }

    public override string ToString()
    {
        Sweep();
        return $"{{{string.Join(", ", buckets.SelectMany(Chain))}}}";
    }

    private static IEnumerable<WeakEntry> Chain(WeakEntry? first)
    {
        for (var entry = first; entry is not null; entry = entry.Next)
            yield return entry;
    }

    private int CountUsedBuckets() => buckets.Count(static first => first is not null);

    private int IndexOf(TKey key) => unchecked((RuntimeHelpers.GetHashCode(key) >> 6) * HashFactor) & (buckets.Length - 1);

    private WeakEntry? Find(TKey? key)
    {
        if (key is null)
            return null;

        Clean();
        for (var entry = buckets[IndexOf(key)]; entry is not null; entry = entry.Next)
        {
            if (ReferenceEquals(entry.Target, key))
                return entry;
        }

        return null;
    }

    private void Clean()
    {
        Sweep();
        if (Count < minThreshold && buckets.Length > InitialBucketCount)
            SetCapacity(buckets.Length / 2);
    }

    private void Sweep()
    {
        foreach (var first in buckets)
        {
            for (var entry = first; entry is not null; entry = entry.Next)
            {
                if (!entry.Target.IsAlive())
                    Unlink(entry);
            }
        }
    }

    private void SetCapacity(int bucketCount)
    {
        WeakEntry[] entries = [.. buckets.SelectMany(Chain)];
        Count = 0;
        SetBuckets(bucketCount);
        Array.ForEach(entries, Link);
    }

    private void SetBuckets(int count)
    {
        buckets = new WeakEntry?[count];
        (minThreshold, maxThreshold) = (count / 4, count * 3 / 4);
    }

    /// <summary>Puts the entry at the head of its chain, unless its key has died meanwhile.</summary>
    private void Link(WeakEntry entry)
    {
        if (entry.Target is not TKey key)
            return;

        entry.BucketIndex = IndexOf(key);
        ref var first = ref buckets[entry.BucketIndex];
        (entry.Previous, entry.Next) = (null, first);
        if (first is not null)
            first.Previous = entry;
        first = entry;
        Count++;
    }

    /// <summary>The entry still knows its successor, so that a walk along the chain can go on.</summary>
    private void Unlink(WeakEntry entry)
    {
        if (entry.Previous is null)
            buckets[entry.BucketIndex] = entry.Next;
        else
            entry.Previous.Next = entry.Next;
        if (entry.Next is not null)
            entry.Next.Previous = entry.Previous;
        Count--;
    }

    private sealed class WeakEntry(TKey key, TValue? value) : WeakReference(key)
    {
        public TValue? Value { get; set; } = value;

        public int BucketIndex { get; set; }

        public WeakEntry? Previous { get; set; }

        public WeakEntry? Next { get; set; }

        public override string ToString() => Target is { } target ? $"{target}={Value}" : "(gone)";
    }
}
