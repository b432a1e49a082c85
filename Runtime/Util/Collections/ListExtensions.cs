using System.Collections;

namespace Lattix.Util.Collections;

public static class ListExtensions
{
    /// <summary>Copies the maps and lists inside, too; everything else is shared.</summary>
    public static List<object?> Clone(this IList list)
    {
        ArgumentNullException.ThrowIfNull(list);
        var copy = new List<object?>(list.Count);
        foreach (var element in list)
            copy.Add(DictionaryExtensions.CloneValue(element));
        return copy;
    }

    public static void AddIfUnique<T>(this List<T> list, T addedElement)
    {
        if (!list.Contains(addedElement))
            list.Add(addedElement);
    }

    /// <summary>Puts the item into the empty slot nearest to a position; without one the list stays as it is.</summary>
    /// <param name="forwardFirst">Which of two equally near slots it takes.</param>
    public static void AddToNearestNullPosition<T>(this List<T> list, int targetPosition, T item, bool forwardFirst = true)
    {
        if (list.Count > 0)
            ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual((uint)targetPosition, (uint)list.Count, nameof(targetPosition));

        for (var distance = 0; distance < list.Count; distance++)
        {
            var (first, second) = forwardFirst
                ? (targetPosition + distance, targetPosition - distance)
                : (targetPosition - distance, targetPosition + distance);
            if (TryFill(list, first, item) || TryFill(list, second, item))
                return;
        }
    }

    private static bool TryFill<T>(List<T> list, int position, T item)
    {
        if (position < 0 || position >= list.Count || list[position] is not null)
            return false;

        list[position] = item;
        return true;
    }
}
