namespace Lattix.Util.Maths;

/// <summary>The generator that services share through their container.</summary>
public sealed class RandomNumberGenerator
{
    public readonly Random Random;

    public RandomNumberGenerator() => Random = new SeededRandom();

    public RandomNumberGenerator(int seed) => Random = new Random(seed);
}
