/*
 * Tests a dictionary that compares keys by identity and doesn't keep them alive. Entries go when
 * their key is removed, destroyed as a component or garbage collected, and the table of buckets
 * grows and shrinks with the number left. The tests share one field, which xUnit creates anew for
 * each test.
 */
using System.Runtime.CompilerServices;
using Lattix.Util.Collections;

namespace Tests.Runtime.Util.Collections;

public sealed class WeakIdentityDictionaryTests
{
    private readonly WeakIdentityDictionary<object, string> values = new();

    /// <summary>
    /// Works the number of buckets out of the public figures and rounds off float error. It needs
    /// at least one entry, because an empty dictionary has a fill rate of 0.
    /// </summary>
    private float BucketCount => MathF.Round(values.HashQuality() * values.Count / values.FillRate());

    [Fact]
    public void Attached_values_go_with_their_objects()
    {
        using var test = new TestWorld();
        // Both twins are equal as records, so only identity can keep their values apart.
        var (one, other, host) = (new Twin(), new Twin(), test.Scene.Create("host").AddComponent<Host>());

        (values[one], values[other], values[host]) = ("1", "2", "3");
        values[one] = "1b";
        Assert.Equal((3, "1b", "2", null), (values.Count, values[one], values[other], values[new Twin()]));
        host.Destroy();
        test.AdvanceFrames(1);
        Assert.Equal((null, 2), (values[host], values.Count));
        Assert.True(values.Remove(one));
        Assert.False(values.Remove(one));
        Assert.False(values.Remove(null));
        Assert.Equal("{Twin { }=2}", values.ToString());
        Assert.Throws<ArgumentNullException>(() => values[null] = "");
    }

    [Fact]
    public void It_has_room_for_what_lives()
    {
        using var test = new TestWorld();
        Assert.Equal((1f, 0f, 0), (values.HashQuality(), values.FillRate(), values.MaxBucketSize()));
        List<object> keys = [.. Enumerable.Range(0, 12).Select(Attach)];
        // Twelve entries still fit 16 buckets, and the thirteenth doubles them.
        Assert.Equal(16, BucketCount);
        keys.Add(Attach(12));
        Assert.Equal((13, 32), (values.Count, BucketCount));
        Assert.Equal(13, Enumerable.Range(0, 32).Sum(values.SizeOfBucket));

        AttachToNothing();
        GC.Collect();
        Assert.False(values.ContainsKey(this));
        Assert.Equal(13, values.Count);

        // The list still refers to these six hosts, so their entries go because of the destruction
        // and not through garbage collection. The seven left fit 16 buckets again.
        foreach (var host in keys.Skip(7).Cast<Host>())
            host.Destroy();
        test.AdvanceFrames(1);
        Assert.False(values.ContainsKey(this));
        Assert.Equal((7, 16), (values.Count, BucketCount));
        Assert.All(keys.Take(7), key => Assert.Equal("kept", values[key]));

        object Attach(int number)
        {
            var host = test.Scene.Create($"host {number}").AddComponent<Host>();
            values[host] = "kept";
            return host;
        }
    }

    /// <summary>
    /// Without inlining, the key can't live on in the caller's frame, where it could survive the
    /// collection.
    /// </summary>
    [MethodImpl(MethodImplOptions.NoInlining)]
    private void AttachToNothing() => values[new object()] = "lost";

    private sealed record Twin;

    private sealed class Host : Component;
}
