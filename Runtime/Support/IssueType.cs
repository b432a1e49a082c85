namespace Lattix.Support;

/// <summary>A category of the logs that the device keeps, each in a file of limited size. Its name is its identity.</summary>
public class IssueType(string name, int maxLogSizeBytes, bool logToCrashReport) : IEquatable<IssueType>
{
    public const int DefaultMaxBytes = 0x40000;

    public static readonly IssueType DebugLogs = new("DebugLogs", 0x80000, false);
    public static readonly IssueType Ads = new("Ads", DefaultMaxBytes, false);
    public static readonly IssueType IAP = new("IAP", DefaultMaxBytes, false);
    public static readonly IssueType Saving = new("Saving", 0x80000, false);
    public static readonly IssueType Crashing = new("Crashing", DefaultMaxBytes, true);
    public static readonly IssueType Purchases = new("Purchases", DefaultMaxBytes, false);
    public static readonly IssueType WebRequests = new("WebRequests", DefaultMaxBytes, false);
    public static readonly IssueType WebSockets = new("WebSockets", DefaultMaxBytes, false);

    public static readonly IReadOnlyList<IssueType> DefaultIssueTypes =
    [
        DebugLogs,
        Ads,
        IAP,
        Saving,
        Crashing,
        Purchases,
        WebRequests,
        WebSockets,
    ];

    public string Name { get; } = name;

    public int MaxLogSizeBytes { get; } = maxLogSizeBytes;

    /// <summary>Lines logged through <see cref="IssueManager"/> also travel with the next crash report.</summary>
    public bool LogToCrashReport { get; set; } = logToCrashReport;

    /// <summary>A category that receives every line of this one, too.</summary>
    public IssueType? ForwardLogsTo { get; set; }

    /// <summary>Drops what is logged through <see cref="IssueManager"/>.</summary>
    public bool Silenced { get; set; }

    public bool Equals(IssueType? other) => other is not null && other.Name == Name;

    public override bool Equals(object? obj) => obj is IssueType other && other.GetType() == GetType() && Equals(other);

    public override int GetHashCode() => Name.GetHashCode(StringComparison.Ordinal);

    public override string ToString() => Name;
}
