/*
 * Checks how the helpers map bit numbers onto 64-bit words, whether those sit in a single number,
 * a list or an array, and what they do with bit numbers outside the words given.
 */
using Lattix.Util.Collections;

namespace Tests.Runtime.Util.Collections;

public class BitSetUtilTests
{
    [Fact]
    public void A_word_ignores_bits_that_it_does_not_have()
    {
        Assert.Equal((5UL, 5UL), (BitSetUtil.SetBit(5UL, 64), BitSetUtil.UnsetBit(5UL, -1)));
        Assert.False(BitSetUtil.IsBitSet(ulong.MaxValue, 64));
        Assert.Equal(1UL << 63, BitSetUtil.SetBit(0UL, 63));
    }

    [Theory]
    [InlineData(1, -1, 3)]
    [InlineData(1, 2, 1)]
    [InlineData(3, 2, 3)]
    public void A_list_grows_for_a_bit_up_to_its_limit(int words, int limit, int wordsAfter)
    {
        // Bit 130 lies in word 130 / 64 = 2, so it needs three words. A limit of -1 lets the list
        // grow, a limit of 2 leaves it as it was, and a list that already has three words takes
        // the bit despite that limit.
        var numbers = new List<ulong>(new ulong[words]);

        BitSetUtil.SetBit(numbers, 130, limit);

        Assert.Equal(wordsAfter, numbers.Count);
        Assert.Equal(wordsAfter == 3, BitSetUtil.IsBitSet(numbers, 130));
    }

    [Fact]
    public void An_array_is_copied_only_to_grow()
    {
        ulong[] numbers = [0];

        var grown = BitSetUtil.SetBit(numbers, 200);
        Assert.Equal([0UL], numbers);
        Assert.Equal(4, grown.Length);
        Assert.Same(grown, BitSetUtil.SetBit(grown, 64, true));
        // Clearing a bit past the end changes nothing and needs no room.
        BitSetUtil.UnsetBit(grown, 1000);
        Assert.Equal([64, 200], BitSetUtil.BitEnumerator(grown));
        Assert.Equal(2, BitSetUtil.NumberOfBitsSet(grown));
    }

    [Fact]
    public void A_missing_word_is_empty()
    {
        var bit = 70;

        Assert.Equal(0UL, BitSetUtil.Subset([ulong.MaxValue], ref bit));
        // The bit number comes back relative to its word: 70 - 64 = 6.
        Assert.Equal(6, bit);
        Assert.False(BitSetUtil.IsBitSet([ulong.MaxValue], -1));
    }
}
