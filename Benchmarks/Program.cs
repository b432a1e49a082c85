using System.Globalization;
using Benchmarks;

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
var benchmarks = new Dictionary<string, Action>
{
    ["frame"] = FrameBenchmark.Run,
};

if (args is not [var name] || !benchmarks.TryGetValue(name, out var run))
{
    Console.Error.WriteLine($"Name one of: {string.Join(", ", benchmarks.Keys)}");
    return 2;
}

try
{
    run();
    return 0;
}
catch (PDLX.Desktop.Window.WindowException failure)
{
    Console.Error.WriteLine(failure.Message);
    return 1;
}
