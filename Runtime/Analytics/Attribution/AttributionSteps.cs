namespace Lattix.Analytics.Attribution;

/// <summary>What the attribution back end has done since the launch, for the developer console.</summary>
public sealed class AttributionSteps
{
    private readonly List<string> lines = [];

    public IReadOnlyList<string> Lines => lines;

    /// <summary>Adds the step with a prefix, and writes it to the debug log.</summary>
    internal void Report(string step)
    {
        ProcessStep($"Attribution: {step}");
        Log.D(lines[^1]);
    }

    internal void ProcessStep(string line) => lines.Add(line);
}
