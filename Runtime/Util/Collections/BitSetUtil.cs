namespace Lattix.Util.Collections;

/// <summary>Sets of small numbers kept as bits: 0 to 63 in one word, more in a list or array of words.</summary>
public static class BitSetUtil
{
    private const int BitsInWord = 64;

    /// <summary>The word that holds a bit, 0 when none is stored; <paramref name="bit"/> becomes the place inside the word.</summary>
    public static ulong Subset(IReadOnlyList<ulong> numbers, ref int bit)
    {
        ArgumentNullException.ThrowIfNull(numbers);
        var index = SubsetIndex(ref bit);
        return index >= 0 && index < numbers.Count ? numbers[index] : 0UL;
    }

    /// <summary>Which word holds a bit; <paramref name="bit"/> becomes the place inside the word.</summary>
    public static int SubsetIndex(ref int bit)
    {
        var index = bit >> 6;
        bit &= BitsInWord - 1;
        return index;
    }

    public static bool IsBitSet(IReadOnlyList<ulong> numbers, int bit) => IsBitSet(Subset(numbers, ref bit), bit);

    public static bool IsBitSet(ulong number, int bit) => (number & BitOf(bit)) != 0UL;

    /// <param name="maxListSize">How many words the list may grow to; 0 or less sets no limit.</param>
    public static void SetBit(List<ulong> numbers, int bit, int maxListSize = -1)
    {
        var index = IndexOfWord(numbers, ref bit);
        if (index >= numbers.Count)
        {
            if (maxListSize > 0 && index >= maxListSize)
                return;

            numbers.AddRange(Enumerable.Repeat(0UL, index + 1 - numbers.Count));
        }

        numbers[index] |= BitOf(bit);
    }

    /// <returns>The same array, or a longer copy when the bit had no room.</returns>
    /// <param name="maxArraySize">How many words the array may grow to; 0 or less sets no limit.</param>
    public static ulong[] SetBit(ulong[] numbers, int bit, int maxArraySize = -1)
    {
        var index = IndexOfWord(numbers, ref bit);
        if (index >= numbers.Length)
        {
            if (maxArraySize > 0 && index >= maxArraySize)
                return numbers;

            Array.Resize(ref numbers, index + 1);
        }

        numbers[index] |= BitOf(bit);
        return numbers;
    }

    public static ulong SetBit(ulong number, int bit) => number | BitOf(bit);

    /// <summary>Works on lists and arrays alike.</summary>
    public static void UnsetBit(IList<ulong> numbers, int bit)
    {
        var index = IndexOfWord(numbers, ref bit);
        if (index < numbers.Count)
            numbers[index] &= ~BitOf(bit);
    }

    public static ulong UnsetBit(ulong number, int bit) => number & ~BitOf(bit);

    /// <inheritdoc cref="SetBit(List{ulong}, int, int)"/>
    public static void SetBit(List<ulong> numbers, int bit, bool value, int maxListSize = -1)
    {
        if (value)
            SetBit(numbers, bit, maxListSize);
        else
            UnsetBit(numbers, bit);
    }

    /// <inheritdoc cref="SetBit(ulong[], int, int)"/>
    public static ulong[] SetBit(ulong[] numbers, int bit, bool value, int maxArraySize = -1)
    {
        if (value)
            return SetBit(numbers, bit, maxArraySize);

        UnsetBit(numbers, bit);
        return numbers;
    }

    public static ulong SetBit(ulong number, int bit, bool value) => value ? SetBit(number, bit) : UnsetBit(number, bit);

    public static int NumberOfBitsSet(IReadOnlyList<ulong> numbers) => numbers.Sum(NumberOfBitsSet);

    public static int NumberOfBitsSet(ulong number) => BitOperations.PopCount(number);

    /// <summary>The numbers in the set, smallest first.</summary>
    public static IEnumerable<int> BitEnumerator(IReadOnlyList<ulong> numbers)
    {
        ArgumentNullException.ThrowIfNull(numbers);
        return Enumerate(numbers);

        static IEnumerable<int> Enumerate(IReadOnlyList<ulong> numbers)
        {
            for (int i = 0, count = numbers.Count; i < count; i++)
            {
                foreach (var bit in BitEnumerator(numbers[i]))
                    yield return (i * BitsInWord) + bit;
            }
        }
    }

    /// <inheritdoc cref="BitEnumerator(IReadOnlyList{ulong})"/>
    public static IEnumerable<int> BitEnumerator(ulong number)
    {
        for (; number != 0UL; number &= number - 1UL)
            yield return BitOperations.TrailingZeroCount(number);
    }

    /// <summary>Nothing for a bit that a word does not have.</summary>
    private static ulong BitOf(int bit) => bit is >= 0 and < BitsInWord ? 1UL << bit : 0UL;

    private static int IndexOfWord(IList<ulong> numbers, ref int bit)
    {
        ArgumentNullException.ThrowIfNull(numbers);
        ArgumentOutOfRangeException.ThrowIfNegative(bit);
        return SubsetIndex(ref bit);
    }
}
