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
    public static ulong Next()
    {
        var context = TestContext.Current;
        var name = context.Test?.TestDisplayName ?? "";
        var seed = ulong.TryParse(Environment.GetEnvironmentVariable(Variable), CultureInfo.InvariantCulture, out var given)
            ? given
            : name.Aggregate(0u, static (hash, letter) => unchecked((hash * 31) + letter));
        var calls = (int)context.KeyValueStorage.AddOrUpdate($"{Variable} {name}", 0, static (_, before) => (int)before! + 1)!;
        if (calls == 0)
            context.TestOutputHelper?.WriteLine($"{Variable}={seed}");
        return seed + (ulong)calls;
    }
}
