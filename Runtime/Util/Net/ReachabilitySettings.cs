namespace Lattix.Util.Net;

public sealed record ReachabilitySettings
{
    public const string Section = "reachability";

    /// <summary>A small file on the web whose content the game knows.</summary>
    public required Uri TestFile { get; init; }
}
