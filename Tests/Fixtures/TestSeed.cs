using System.Globalization;

namespace Tests;

/// <summary>
/// Seeds the game's chance for a test. The seed follows from the test's name, so a test plays the same way on every run; set the
/// environment variable TEST_SEED to try another. A failing test prints its seed.
/// </summary>
public static class TestSeed
{
    private const string Variable = "TEST_SEED";

    /// <summary>Every call within one test gives a different seed, so that two devices or two launches do not repeat each other.</summary>
    /// <remarks>Benchmarks run outside any test; there each seed follows from the chance so far.</remarks>
    public static ulong Next()
    {
        var context = TestContext.Current;
        if (context.Test?.TestDisplayName is not { } name)
            return (ulong)SeededRandom.Shared.NextInt64();

        var seed = ulong.TryParse(Environment.GetEnvironmentVariable(Variable), CultureInfo.InvariantCulture, out var given)
            ? given
            : name.Aggregate(0u, static (hash, letter) => unchecked((hash * 31) + letter));
        var calls = (int)context.KeyValueStorage.AddOrUpdate($"{Variable} {name}", 0, static (_, before) => (int)before! + 1)!;
        if (calls == 0)
            context.TestOutputHelper?.WriteLine($"{Variable}={seed}");
        return seed + (ulong)calls;
    }
}
