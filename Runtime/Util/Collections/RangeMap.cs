namespace Lattix.Util.Collections;

/// <summary>Gives every whole number the value of the range it lies in. Each range ends where the next begins.</summary>
public sealed class RangeMap<T>
{
    private readonly List<(long Key, T Value)> ranges = [];

    /// <summary>Ranges by their first numbers.</summary>
    public static RangeMap<T> FromKeyAndValuePairs(IEnumerable<KeyValuePair<long, T>>? rangeStarts, T valueForLessThanFirstKey)
    {
        var map = new RangeMap<T>();
        map.SetGreaterThanOrEqual(long.MinValue, valueForLessThanFirstKey);
        KeyValuePair<long, T>[] sorted = [.. (rangeStarts ?? []).OrderBy(pair => pair.Key)];
        for (var i = 0; i < sorted.Length; i++)
        {
            if (i > 0 && sorted[i].Key == sorted[i - 1].Key)
                throw EmptyRange();
            map.SetGreaterThanOrEqual(sorted[i].Key, sorted[i].Value);
        }

        return map;
    }

    /// <summary>Ranges by their last numbers.</summary>
    public static RangeMap<T> FromKeyAndValuePairsWithEndKeys(IEnumerable<KeyValuePair<long, T>>? rangeEnds, T valueForGreaterThanLastKey)
    {
        var map = new RangeMap<T>();
        var start = long.MinValue;
        foreach (var (end, value) in (rangeEnds ?? []).OrderBy(pair => pair.Key))
        {
            map.Add(start, end, value);
            start = end + 1;
        }

        map.SetGreaterThanOrEqual(start, valueForGreaterThanLastKey);
        return map;
    }

    /// <summary>Sets a range, ends included. Everything above it becomes one range with the value that follows it now.</summary>
    public void Add(long min, long max, T value)
    {
        if (max < min)
            throw EmptyRange();

        var next = GetValue(max + 1);
        SetGreaterThanOrEqual(min, value);
        SetGreaterThanOrEqual(max + 1, next!);
    }

    /// <summary>Sets everything below a number. The number and everything above become one range with the value it has now.</summary>
    public void SetLessThan(long key, T value)
    {
        var next = GetValue(key);
        SetGreaterThanOrEqual(long.MinValue, value);
        SetGreaterThanOrEqual(key, next!);
    }

    public void SetGreaterThanOrEqual(long key, T value)
    {
        var index = FindNodeIndex(key);
        if (index < 0)
            index = ~index;
        ranges.RemoveRange(index, ranges.Count - index);
        if (index == 0 || !EqualityComparer<T>.Default.Equals(ranges[^1].Value, value))
            ranges.Add((key, value));
    }

    /// <summary>The default value below the first range.</summary>
    public T? GetValue(long key)
    {
        var index = FindNodeIndex(key);
        if (index < 0)
            index = ~index - 1;
        return index < 0 ? default : ranges[index].Value;
    }

    /// <summary>The place of the range that begins with the key; otherwise the complement of the place where it would stand.</summary>
    public int FindNodeIndex(long key)
    {
        var (low, high) = (0, ranges.Count - 1);
        while (low <= high)
        {
            var middle = low + ((high - low) / 2);
            var order = ranges[middle].Key.CompareTo(key);
            if (order == 0)
                return middle;
            if (order < 0)
                low = middle + 1;
            else
                high = middle - 1;
        }

        return ~low;
    }

    public override string ToString() => string.Join('\n', ranges.Select(range => $"From {range.Key}: {range.Value}"));

    private static ArgumentException EmptyRange() => new("The minimum value of a range cannot be greater than the maximum value.");
}
