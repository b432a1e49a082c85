namespace Benchmarks;

/// <summary>Measures one thing. The class's name in lower case, without "Benchmark", is what the command line calls it.</summary>
public interface IBenchmark
{
    /// <summary>One line for the list of all benchmarks.</summary>
    string Purpose { get; }

    /// <param name="options">Whatever follows the name on the command line.</param>
    /// <exception cref="CannotRunException">Something is missing here that the benchmark needs, such as a display.</exception>
    Task RunAsync(Figures figures, IReadOnlyList<string> options);
}

/// <summary>Ends a benchmark with a message and an error code.</summary>
public sealed class CannotRunException(string message) : Exception(message);
