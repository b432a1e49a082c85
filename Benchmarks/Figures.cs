using System.Globalization;

namespace Benchmarks;

/// <summary>The results of a benchmark, which close its output as plain lines "name: value" to be followed over time.</summary>
public sealed class Figures
{
    private readonly OrderedDictionary<string, double> values = [];

    public double this[string name]
    {
        get => values[name];
        set => values[name] = value;
    }

    public void Print(TextWriter output)
    {
        foreach (var (name, value) in values)
            output.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{name}: {value:0.###}"));
    }
}
