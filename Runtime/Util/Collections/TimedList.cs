namespace Lattix.Util.Collections;

/// <summary>
/// A ring buffer of timestamped entries, for queries over the last few seconds. It grows up to its maximum and then overwrites the oldest
/// entry. Times are positive seconds and never decrease.
/// </summary>
public sealed class TimedList<T>
{
    private readonly int maxCapacity;
    private readonly float maxDuration;
    private float[] times;
    private T?[] objects;
    private int nextIndex;

    /// <param name="maxDuration">While there is room to grow, an entry younger than this is not overwritten.</param>
    public TimedList(int capacity, int maxCapacity, float maxDuration)
    {
        if (capacity < 1)
            throw new ArgumentException("Must have positive capacity", nameof(capacity));

        times = new float[capacity];
        objects = new T?[capacity];
        this.maxCapacity = Math.Max(capacity, maxCapacity);
        this.maxDuration = maxDuration;
    }

    public int Count { get; private set; }

    public bool Empty => Count == 0;

    private int Newest => GetPreviousIndex(nextIndex);

    public int GetPreviousIndex(int index) => index > 0 ? index - 1 : Math.Max(0, Count - 1);

    /// <returns>False when the time lies before that of the newest entry.</returns>
    public bool Add(T obj, float time)
    {
        if (!IsNext(time))
            return false;

        if (times.Length < maxCapacity)
            MakeRoom(time);
        else if (nextIndex == times.Length)
            nextIndex = 0;

        (times[nextIndex], objects[nextIndex]) = (time, obj);
        nextIndex++;
        Count = Math.Min(Count + 1, times.Length);
        return true;
    }

    /// <summary>Makes the object the newest entry.</summary>
    /// <returns>True when it was there already, within the given span before the new time.</returns>
    public bool UpdateOrAdd(T obj, float time, float maximumAllowedTimePassedSinceReferenceTime)
    {
        if (!IsNext(time))
            return false;

        var index = Find(obj);
        if (index < 0)
        {
            Add(obj, time);
            return false;
        }

        var prior = times[index];
        var newest = Newest;
        if (index <= newest)
        {
            Move(index + 1, index, newest - index);
            index = newest;
        }
        else
        {
            Move(nextIndex, nextIndex + 1, index - nextIndex);
            index = nextIndex++;
        }

        (times[index], objects[index]) = (time, obj);
        return prior > time - maximumAllowedTimePassedSinceReferenceTime;
    }

    /// <summary>Visits the entries of a span of time, the newest first.</summary>
    /// <param name="referenceTime">The end of the span; 0 for the time of the newest entry.</param>
    /// <param name="start">Receives the place of the newest entry, whatever its age.</param>
    /// <param name="iterator">Receives the places and says whether to go on.</param>
    public void Iterate(float maximumAllowedTimePassedSinceReferenceTime, float referenceTime, Action<int>? start, Func<int, bool> iterator)
    {
        var index = Newest;
        if (Empty || times[index] <= 0f)
            return;

        var end = referenceTime > 0f ? referenceTime : times[index];
        var cutoff = Math.Max(0f, end - maximumAllowedTimePassedSinceReferenceTime);
        start?.Invoke(index);
        for (var left = Count; left > 0 && times[index] >= cutoff && times[index] > 0f && iterator(index); left--)
            index = GetPreviousIndex(index);
    }

    /// <returns>How many entries were copied, the newest first.</returns>
    public int CopyTo(T?[] target, float maximumAllowedTimePassedSinceReferenceTime, float referenceTime)
    {
        var count = 0;
        if (target.Length > 0)
        {
            Iterate(
                maximumAllowedTimePassedSinceReferenceTime,
                referenceTime,
                null,
                index =>
                {
                    target[count++] = objects[index];
                    return count < target.Length;
                }
            );
        }

        return count;
    }

    /// <summary>The oldest entry of the span, or the newest of all when the span has none.</summary>
    public T? GetOldestElement(out float time, float maximumAllowedTimePassedSinceReferenceTime, float referenceTime)
    {
        var oldest = -1;
        Iterate(
            maximumAllowedTimePassedSinceReferenceTime,
            referenceTime,
            index => oldest = index,
            index =>
            {
                oldest = index;
                return true;
            }
        );
        time = oldest < 0 ? 0f : times[oldest];
        return oldest < 0 ? default : objects[oldest];
    }

    public T? GetOldestElement(float maximumAllowedTimePassedSinceMostRecentEntry, float referenceTime) =>
        GetOldestElement(out _, maximumAllowedTimePassedSinceMostRecentEntry, referenceTime);

    public T? GetMostRecentElement() => objects[Newest];

    public bool Contains(T elem, float maximumAllowedTimePassedSinceReferenceTime, float referenceTime) =>
        Find(elem, maximumAllowedTimePassedSinceReferenceTime, referenceTime) >= 0;

    public void Clear()
    {
        nextIndex = 0;
        Count = 0;
    }

    /// <returns>The place of the newest such entry within the span, or -1.</returns>
    private int Find(T elem, float maximumAllowedTimePassedSinceReferenceTime = float.PositiveInfinity, float referenceTime = 0f)
    {
        var found = -1;
        Iterate(
            maximumAllowedTimePassedSinceReferenceTime,
            referenceTime,
            null,
            index =>
            {
                if (EqualityComparer<T>.Default.Equals(objects[index], elem))
                    found = index;
                return found < 0;
            }
        );
        return found;
    }

    private bool IsNext(float time) => time > 0f && time >= times[Newest];

    /// <summary>Grows the buffer when the next slot is past the end or holds an entry that is still recent.</summary>
    private void MakeRoom(float time)
    {
        var isAtEnd = nextIndex == times.Length;
        if (!isAtEnd && (times[nextIndex] <= 0f || time - times[nextIndex] >= maxDuration))
            return;

        var oldest = isAtEnd ? 0 : nextIndex;
        nextIndex = times.Length;
        var length = Math.Min(maxCapacity, (times.Length * 3 / 2) + 1);
        times = Unroll(times, oldest, length);
        objects = Unroll(objects, oldest, length);
    }

    private static TItem[] Unroll<TItem>(TItem[] ring, int first, int length)
    {
        var unrolled = new TItem[length];
        ring.AsSpan(first).CopyTo(unrolled);
        ring.AsSpan(0, first).CopyTo(unrolled.AsSpan(ring.Length - first));
        return unrolled;
    }

    private void Move(int from, int to, int count)
    {
        Array.Copy(times, from, times, to, count);
        Array.Copy(objects, from, objects, to, count);
    }
}
