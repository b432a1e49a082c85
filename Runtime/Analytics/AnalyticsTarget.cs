namespace Lattix.Analytics;

/// <summary>Which services receive an event.</summary>
[Flags]
public enum AnalyticsTarget
{
    None = 0,

    /// <summary>The hosted analytics service.</summary>
    Backend = 2,

    /// <summary>The install-attribution service.</summary>
    Attribution = 4,

    All = 255,
}
