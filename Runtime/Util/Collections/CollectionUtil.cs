namespace Lattix.Util.Collections;

/// <summary>Stack and queue operations on lists, random picks and combinations.</summary>
public static class CollectionUtil
{
    /// <summary>Serves callers that bring no generator of their own.</summary>
    public static Random CollectionUtilRandom
    {
        get => World.State<State>().Random;
        set => World.State<State>().Random = value;
    }

    public static void Push<T>(this List<T> stack, T obj) => stack.Add(obj);

    public static T Pop<T>(this List<T> stack)
    {
        var last = stack[^1];
        stack.RemoveAt(stack.Count - 1);
        return last;
    }

    public static T Peek<T>(this List<T> stack) => stack[^1];

    public static void Enqueue<T>(this List<T> queue, T obj) => queue.Add(obj);

    public static T Dequeue<T>(this List<T> queue)
    {
        var first = queue[0];
        queue.RemoveAt(0);
        return first;
    }

    public static T? RandomElement<T>(this IReadOnlyList<T>? list, Random? rng = null) =>
        list is null or [] ? default : list[(rng ?? CollectionUtilRandom).Next(0, list.Count)];

    /// <summary>An element weighing twice as much comes up twice as often.</summary>
    /// <param name="weightFunction">Is asked more than once and must answer the same.</param>
    public static T? RandomElementWeighted<T>(this IReadOnlyList<T>? list, Func<T, float> weightFunction, Random? rng = null)
    {
        if (list is null or [])
            return default;

        var total = (float)list.Sum(element => (double)weightFunction(element));
        var target = total * (float)(rng ?? CollectionUtilRandom).NextDouble();
        var (sum, last) = (0f, default(T));
        foreach (var element in list)
        {
            var weight = weightFunction(element);
            sum += weight;
            if (sum >= target)
                return element;
            if (weight > 0f)
                last = element;
        }

        // Rounding may keep the sum just below the highest draws.
        return last;
    }

    public static void Shuffle<T>(this IList<T> list, Random? rng = null)
    {
        ArgumentNullException.ThrowIfNull(list);
        rng ??= CollectionUtilRandom;
        for (var i = 0; i < list.Count - 1; i++)
        {
            var other = rng.Next(i, list.Count);
            (list[i], list[other]) = (list[other], list[i]);
        }
    }

    public static List<T> ToShuffledList<T>(this IEnumerable<T> collection, Random? rng = null) =>
        collection.ToShuffledList((rng ?? CollectionUtilRandom).Next);

    /// <param name="rng">Gives a number from the first bound up to, but not including, the second.</param>
    public static List<T> ToShuffledList<T>(this IEnumerable<T> collection, Func<int, int, int> rng)
    {
        var shuffled = new List<T>();
        foreach (var element in collection)
        {
            var place = rng(0, shuffled.Count + 1);
            shuffled.Add(element);
            (shuffled[place], shuffled[^1]) = (shuffled[^1], shuffled[place]);
        }

        return shuffled;
    }

    /// <summary>Every way to choose <paramref name="r"/> elements, in the order of the source.</summary>
    public static List<List<T>> GenerateAllCombinations<T>(IReadOnlyList<T> source, int r)
    {
        var combinations = new List<List<T>>();
        GenerateCombinationsUtil(source, new T[r], combinations, 0, source.Count - 1, 0, r);
        return combinations;
    }

    /// <summary>Adds every combination that fills <paramref name="data"/> from <paramref name="index"/> on with elements from start to end.</summary>
    public static void GenerateCombinationsUtil<T>(
        IReadOnlyList<T> arr,
        T[] data,
        List<List<T>> target,
        int start,
        int end,
        int index,
        int r
    )
    {
        if (index == r)
        {
            target.Add([.. data]);
            return;
        }

        for (var i = start; end - i + 1 >= r - index; i++)
        {
            data[index] = arr[i];
            GenerateCombinationsUtil(arr, data, target, i + 1, end, index + 1, r);
        }
    }

    private sealed class State
    {
        public Random Random { get; set; } = SeededRandom.Shared;
    }
}
