/*
 * Takes the first argument as a benchmark's name and passes the others to it as options. The exit
 * code is 0 after a run, 1 when the name is missing or unknown, and 2 when the benchmark reports
 * that it cannot run; other exceptions pass through.
 */
using PDLX.Desktop;

namespace Benchmarks;

/// <summary>Finds the benchmarks of this program by their names and runs one.</summary>
internal static class Catalogue
{
    /// <summary>
    /// A new benchmark needs no registration, but two types that shorten to the same name make
    /// ToDictionary throw.
    /// </summary>
    private static readonly SortedDictionary<string, Type> Benchmarks = new(
        typeof(Catalogue)
            .Assembly.GetTypes()
            .Where(type => type is { IsClass: true, IsAbstract: false } && type.IsAssignableTo(typeof(IBenchmark)))
            .ToDictionary(NameOf)
    );

    public static async Task<int> RunAsync(string[] arguments)
    {
        if (arguments is not [var name, .. var options] || !Benchmarks.TryGetValue(name, out var type))
        {
            List();
            return 1;
        }

        var figures = new Figures();
        try
        {
            await Create(type).RunAsync(figures, options);
        }
        catch (Exception reason) when (reason is CannotRunException or LaunchException)
        {
            Console.Error.WriteLine(reason.Message);
            return 2;
        }

        figures.Print(Console.Out);
        return 0;
    }

    private static void List()
    {
        Console.Error.WriteLine("Usage: dotnet run -c Release --project Benchmarks -- NAME");
        foreach (var (name, type) in Benchmarks)
            Console.Error.WriteLine($"  {name, -12} {Create(type).Purpose}");
    }

    /// <summary>
    /// Each benchmark needs a public constructor without parameters.
    /// </summary>
    private static IBenchmark Create(Type type) => (IBenchmark)Activator.CreateInstance(type)!;

    /// <summary>
    /// AccountsBenchmark becomes "accounts".
    /// </summary>
    private static string NameOf(Type type) => type.Name.Replace("Benchmark", "").ToLowerInvariant();
}
