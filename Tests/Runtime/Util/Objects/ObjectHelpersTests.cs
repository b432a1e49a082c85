/*
 * Checks delayed and repeated calls on a component, the conversion of strings to bytes and back,
 * and equality with null. The timing test advances a TestWorld and reads the counters of the
 * nested Host; the others call the static helpers directly.
 */
using Lattix.Util.Objects;

namespace Tests.Runtime.Util.Objects;

public class ObjectHelpersTests
{
    [Fact]
    public void Calls_come_later_again_and_again_until_cancelled()
    {
        using var test = new TestWorld();
        var host = test.Scene.Create("host").AddComponent<Host>();
        host.Invoke(host.Once, 1f);
        host.InvokeRepeating(host.Often, 1f, 0.5f);
        host.InvokeRepeating(host.OnlyTwice, 0.1f, 0.1f);

        // Once runs at 1.0, Often at 1.0, 1.5 and 2.0, and OnlyTwice at 0.1 and 0.2. The extra 0.1
        // keeps the last Often clear of the limit.
        test.Advance(2.1);
        Assert.Equal((1, 3, 2), (host.OnceCount, host.OftenCount, host.TwiceCount));

        host.CancelInvoke(host.Often);
        // Cancelling again, with nothing scheduled, is harmless.
        host.CancelInvoke(host.Often);
        test.Advance(1);
        Assert.Equal(3, host.OftenCount);
    }

    [Fact]
    public void Texts_survive_as_bytes_even_when_cut_inside_a_character()
    {
        // Each UTF-16 unit becomes two bytes, low byte first. Half a surrogate pair therefore
        // survives, and three bytes cannot form a string.
        Assert.Equal([0x41, 0x00, 0x62, 0x00], ObjectUtil.GetBytes("Ab"));
        Assert.Equal("a\uD83D", ObjectUtil.GetString(ObjectUtil.GetBytes("a\uD83D")));
        Assert.Throws<ArgumentException>(() => ObjectUtil.GetString([1, 2, 3]));
    }

    [Fact]
    public void Missing_things_equal_each_other_only()
    {
        Assert.True(ObjectUtil.IsEqual(null, null) && ObjectUtil.IsEqual(5, 5) && !ObjectUtil.IsEqual(5, null));
        Assert.True(ObjectUtil.ByteArraysAreEqual(null, null) && ObjectUtil.ByteArraysAreEqual([], []));
        // Null and an empty array are different, though each equals its own kind.
        Assert.False(ObjectUtil.ByteArraysAreEqual(null, []));
    }

    private sealed class Host : Component
    {
        public int OnceCount { get; private set; }

        public int OftenCount { get; private set; }

        public int TwiceCount { get; private set; }

        public void Once() => OnceCount++;

        public void Often() => OftenCount++;

        public void OnlyTwice()
        {
            // Cancels itself from inside the repeated call, which must prevent a third one.
            if (++TwiceCount == 2)
                this.CancelInvoke(OnlyTwice);
        }
    }
}
